/*
 * Turns a YAML file of texts into texts of the movie, and builds the clips that show them.
 * readTexts has to run before makeCaption and makeField, since both look up their text in
 * movie.texts by its key, "screen.word". On its way in, a text gets its typographic signs, is
 * checked against the font and has the spaces around its signs made unbreakable. A caption becomes
 * one clip with a frame for each language, and each frame is laid out and shrunk on its own.
 */
#include "tools/movie/Texts.h"

#include <filesystem>

#include "engine/talk/Languages.h"
#include "stage/TextLayout.h"
#include "stage/Value.h"
#include "tools/movie/Yaml.h"

namespace movie {

namespace {

std::string languageName(int place) { return std::string(spokenLanguages[size_t(place)].Name); }

// The first letter that the font can't draw, or "".
std::string missingLetter(const std::string& text, const stage::Font& font) {
    // Steps through the UTF-8 by whole letters: the first byte tells the length, and the mask
    // strips the bits that say so. For "é", bytes C3 A9, the length is 2, C3 & 1F leaves 3, and 3
    // << 6 | 29 gives E9, all in hex.
    for (size_t at = 0; at < text.size();) {
        const auto first = static_cast<unsigned char>(text[at]);
        const size_t length = first < 0x80 ? 1 : first < 0xe0 ? 2 : first < 0xf0 ? 3 : 4;
        char32_t letter = length == 1 ? first : first & (0xffu >> (length + 1));
        for (size_t i = 1; i < length && at + i < text.size(); i++)
            letter = letter << 6 | (static_cast<unsigned char>(text[at + i]) & 0x3f);
        // Line breaks and other control characters need no glyph. While the font has no glyphs
        // nothing is reported, so the check counts only once the font has been read.
        if (letter >= ' ' && !font.glyphs.empty() && !font.glyphs.contains(letter))
            return text.substr(at, length);
        at += length;
    }
    return {};
}

void replaceAll(std::string& text, const std::string& what, const std::string& with) {
    // The search goes on behind the inserted text, so a replacement that contains `what` isn't
    // replaced again. `what` must not be empty, or the loop wouldn't end.
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size())
        text.replace(at, what.size(), with);
}

// Texts are typed with the keys that all keyboards have: ' in "don't", ", and three dots.
void setSigns(std::string& text) {
    replaceAll(text, "...", "…");
    // A single " '" leaves all the ' of the text as they are, those inside words too.
    if (text.find(" '") == text.npos) replaceAll(text, "'", "’");  // else they are quotation marks
    for (size_t at = 0; (at = text.find('"', at)) != text.npos;) {
        // At the start or after a space it opens, anywhere else it closes: say "yes" now becomes
        // say “yes” now.
        const bool opens = at == 0 || text[at - 1] == ' ';
        text.replace(at, 1, opens ? "“" : "”");
    }
}

// French sets its signs apart, and a dash follows its word: no line may begin with one of them.
void keepSignsInLine(std::string& text) {
    // A plain space that already stands before the sign becomes a no-break space: "Quoi ?" can't
    // be parted any more, while "What?" has no space and stays as it is.
    for (const std::string sign : {"!", "?", ":", ";", "»", "—", "…"})
        replaceAll(text, " " + sign, "\u00a0" + sign);
    replaceAll(text, "« ", "«\u00a0");
}

}  // namespace

void readTexts(const std::string& path, const std::string& shownPath, stage::Movie& movie,
               Mistakes& mistakes) {
    Yaml yaml(shownPath, mistakes);
    const std::string screen = std::filesystem::path(path).stem().string();
    for (const auto& [key, value] : yaml.entries(yaml.load(path))) {
        // A single text in place of a list counts as no language at all; it isn't taken for the
        // first one.
        const size_t given = value.IsSequence() ? value.size() : 0;
        auto& texts = movie.texts[screen + "." + key];
        for (size_t i = 0; i < size_t(stage::languageCount); i++) {
            if (i < given) texts[i] = yaml.text(value[i]);
            setSigns(texts[i]);
            // This stands after setSigns, so that the curly quotes and "…" are looked up too, and
            // before keepSignsInLine, so that the font needs no glyph for the no-break space.
            if (const std::string letter = missingLetter(texts[i], movie.font); !letter.empty())
                yaml.wrong(value[i], "the font has no \"" + letter + "\"");
            keepSignsInLine(texts[i]);
            if (texts[i].empty()) yaml.wrong(value, "text \"" + key + "\" is missing in " + languageName(i));
        }
        if (given > size_t(stage::languageCount))
            yaml.wrong(value, "text \"" + key + "\" has more than seven languages");
    }
}

uint32_t makeCaption(Library& library, const Drawings& drawings, const Child& child, Mistakes& mistakes) {
    stage::TextStyle style = child.text.style;
    const double width = style.width, height = style.height;
    // Captions that agree in all of this share one clip. What makes two of them look different
    // belongs in here, or the second would get the clip of the first.
    const std::string content = "caption " + child.text.key + " " + child.plate + " " +
                                std::to_string(width) + " " + std::to_string(height) + " " +
                                std::to_string(style.size) + " " + std::to_string(style.colour) + " " +
                                std::to_string(int(style.align));
    if (const uint32_t* known = library.known(content)) return *known;
    const std::string name = "caption " + std::to_string(library.movie.clips.size());
    // The place is taken first and filled through its index at the very end. library.add, called
    // in between, may move the list of clips, so a reference into it wouldn't last.
    const uint32_t index = library.reserve(name);
    library.know(content, index);
    stage::ClipDef clip;
    clip.name = name;
    clip.frames = stage::languageCount;
    clip.marks.push_back({1, "language", ""});
    const auto found = library.movie.texts.find(child.text.key);
    if (found == library.movie.texts.end())
        mistakes.add(child.where, "there is no text \"" + child.text.key + "\"");
    const Part* plate = child.plate.empty() ? nullptr : drawings.find(child.plate);
    if (!plate && !child.plate.empty())
        mistakes.add(child.where, "there is no drawing \"" + child.plate + "\"");
    Rows rows;
    for (int i = 0; i < stage::languageCount; i++) {
        if (plate) {
            Sprite below;
            below.index = library.shape(*plate);
            rows.put({0}, i + 1, std::move(below));
        }
        clip.labels.push_back({languageName(i), uint16_t(i + 1)});
        // Without its text the clip still gets its labels and its plate, and the mistake, noted
        // above the loop, isn't repeated for each language.
        if (found == library.movie.texts.end()) continue;
        stage::ClipDef text;
        text.kind = stage::ClipDef::Kind::Text;
        text.name = name + " " + languageName(i);
        text.text = style;
        text.text.text = found->second[size_t(i)];
        text.text.wrap = text.text.multiline = true;
        stage::TextLayout layout = stage::layOut(library.movie, text.text.text, text.text);
        // Reads `layout` by reference, so each call judges the newest one. The 0.01 forgives
        // rounding.
        auto fits = [&] { return layout.width <= width + 0.01 && layout.height <= height + 0.01; };
        // Goes down by halves and stops at 6 or just below, even if the text is still too large
        // for the box.
        while (!fits() && text.text.size > 6) {
            text.text.size -= 0.5;
            layout = stage::layOut(library.movie, text.text.text, text.text);
        }
        // From size 20 the limit is 17.5: a text set at 17.5 passes in silence, one set at 17 is
        // warned about.
        if (text.text.size < style.size * 7 / 8)  // nobody notices less
            mistakes.warn(child.where, "\"" + child.text.key + "\" is set smaller in " + languageName(i) +
                                           ": " + stage::numberText(text.text.size) + " instead of " +
                                           stage::numberText(style.size));
        // The field becomes as tall as its text, so moving it up by half its height centres it: in
        // a box 100 wide, a text 24 high starts at (-50, -12).
        text.text.height = layout.height;
        Sprite sprite;
        sprite.makes = stage::Track::Makes::Clip;
        sprite.name = "txtCaption";
        sprite.pose.x = float(-width / 2), sprite.pose.y = float(-layout.height / 2);
        sprite.index = library.add(std::move(text));
        rows.put({1}, i + 1, std::move(sprite));
    }
    clip.tracks = rows.tracks();
    library.movie.clips[index] = std::move(clip);
    return index;
}

uint32_t makeField(Library& library, const std::string& name, const Child& child, Mistakes& mistakes) {
    stage::ClipDef text;
    text.kind = stage::ClipDef::Kind::Text;
    text.name = name;
    text.text = child.text.style;
    // Without a key the style's own text stays. With one, the field starts with the text of the
    // first language, at its full size: nothing is fitted here as it is in makeCaption.
    if (!child.text.key.empty()) {
        const auto found = library.movie.texts.find(child.text.key);
        if (found != library.movie.texts.end())
            text.text.text = found->second[0];
        else
            mistakes.add(child.where, "there is no text \"" + child.text.key + "\"");
    }
    return library.add(std::move(text));
}

}  // namespace movie
