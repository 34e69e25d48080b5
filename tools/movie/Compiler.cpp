/*
 * Turns the folders of drawings, fonts, texts, clips and sounds into one movie. run() reads every
 * kind of source first, then bakes the clips into library_ and checks the result, while mistakes
 * from each step gather in mistakes_. write() and list() do no work of their own on the sources:
 * they show what run() left in library_ and content_, so they must come after it.
 */
#include "tools/movie/Compiler.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <ostream>

#include "tools/movie/Baker.h"
#include "tools/movie/Checks.h"
#include "tools/movie/ClipReader.h"
#include "tools/movie/SvgReader.h"
#include "tools/movie/Texts.h"

namespace movie {

namespace fs = std::filesystem;

namespace {

// The last page says how many samples there are, the first packet how many make a second.
double secondsOf(const std::vector<uint8_t>& ogg) {
    // Puts a little-endian number together from its highest byte down: 44 ac 00 00 becomes 0xac44,
    // which is 44100.
    auto number = [&](auto at, int bytes) {
        uint64_t value = 0;
        for (int i = bytes - 1; i >= 0; i--) value = value << 8 | at[i];
        return double(value);
    };
    // The seven bytes of `head` open the Vorbis identification packet; four bytes of version and
    // one of channels follow, so the rate starts at 12. In a page the sample position starts at 6.
    const std::string_view head = "\1vorbis", page = "OggS";
    const auto first = std::search(ogg.begin(), ogg.end(), head.begin(), head.end());
    const auto last = std::find_end(ogg.begin(), ogg.end(), page.begin(), page.end());
    // A search that finds nothing returns end(), a distance of 0, so this catches missing marks as
    // well as files cut short before the numbers end.
    if (ogg.end() - first < 16 || ogg.end() - last < 14) return 0;
    const double rate = number(first + 12, 4);
    // 88200 samples at a rate of 44100 give 2 seconds. A rate of 0 gives 0, which readSounds()
    // reports.
    return rate > 0 ? number(last + 6, 8) / rate : 0;
}

}  // namespace

// Sorted, so that the same sources always give the same movie.
std::vector<std::string> Compiler::files(const std::string& folder, const std::string& ending) const {
    std::vector<std::string> files;
    std::error_code none;
    // With an error code, a folder that isn't there gives an empty list instead of an exception.
    // The paths are relative to source_ and use forward slashes, so they read the same in messages
    // on every platform.
    for (const auto& entry : fs::recursive_directory_iterator(fs::path(source_) / folder, none))
        if (entry.path().extension() == ending)
            files.push_back(fs::path(entry.path()).lexically_relative(source_).generic_string());
    std::sort(files.begin(), files.end());
    return files;
}

bool Compiler::run() {
    const fs::path source(source_);
    Drawings drawings;
    for (const std::string& file : files("art/drawings", ".svg"))
        drawings.read((source / file).string(), file, mistakes_);
    for (const std::string& file : files("art/fonts", ".ttf"))
        readFont((source / file).string(), file, library_, mistakes_);
    for (const std::string& file : files("texts", ".yaml"))
        readTexts((source / file).string(), file, library_.movie, mistakes_);
    for (const std::string& file : files("art/clips", ".yaml")) {
        // The class name is the bare file name, so two files in different subfolders can clash.
        // The first in sorted order stays and the second isn't even read.
        const std::string name = fs::path(file).stem().string();
        if (const auto other = content_.find(name); other != content_.end())
            mistakes_.add({file, 0}, "there is another clip \"" + name + "\": " + other->second.where.file);
        else
            content_.emplace(name, ClipReader(file, mistakes_).read((source / file).string()));
    }
    readSounds();
    // Clips may name drawings, letters and texts, so baking waits until these are read. The checks
    // run even after mistakes in baking, so that one run reports both.
    Baker(content_, drawings, library_, mistakes_).bakeAll();
    checkClips(content_, library_, mistakes_);
    if (mistakes_.any()) return false;
    printRooms(content_, library_);
    return true;
}

// Picks the clips by the start of their names, so a clip "mcPreloaderBar" would go into the first
// part too.
std::vector<uint8_t> writeMovie(const stage::Movie& movie) {
    std::vector<std::string> preloader;
    for (const stage::ClipDef& clip : movie.clips)
        if (clip.name.starts_with("mcPreloader")) preloader.push_back(clip.name);
    return movie.write(preloader);
}

void Compiler::readSounds() {
    if (sounds_.empty()) return;
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(sounds_, none)) {
        if (entry.path().extension() != ".ogg") continue;
        std::ifstream in(entry.path(), std::ios::binary);
        // The file name without its ending becomes the sound's key. A file that can't be opened
        // leaves no bytes, so its length is 0 and it's reported below like a file of another
        // format.
        stage::SoundData& sound = library_.movie.sounds[entry.path().stem().string()];
        sound.ogg.assign(std::istreambuf_iterator<char>(in), {});
        sound.seconds = secondsOf(sound.ogg);
        if (sound.seconds <= 0) mistakes_.add({entry.path().string(), 0}, "this is no Ogg Vorbis sound");
    }
}

std::vector<uint8_t> Compiler::write() const { return writeMovie(library_.movie); }

void Compiler::list(std::ostream& out, const std::string& className) const {
    for (const auto& [name, body] : content_) {
        const uint32_t* clip = library_.find(name);
        // A clip may be in content_ without having a number in the library; it's passed over.
        if (!clip || (!className.empty() && name != className)) continue;
        out << name << '\n';
        listInside(out, library_.movie.clips[*clip], "  ");
    }
}

// Labels with the mark that ends their segment, then the named children; a clip that has no file of its own
// is shown with what is in it.
void Compiler::listInside(std::ostream& out, const stage::ClipDef& clip, const std::string& indent) const {
    if (clip.frames > 1) out << indent << clip.frames << " frames\n";
    for (const stage::Label& label : clip.labels) {
        out << indent << label.frame << ' ' << label.name;
        // Looks for the first mark at or after the label that can end a segment, and stops there,
        // so marks have to be in frame order.
        for (const stage::Mark& mark : clip.marks) {
            if (mark.frame < label.frame || mark.kind == "rest" || mark.kind == "language" ||
                mark.kind == "sound")
                continue;
            // The mark belongs to this label unless another label starts in between. With labels
            // on 1 and 10 and a cue on 20, the cue is shown beside the label on 10 and not beside
            // the one on 1.
            const bool before =
                std::none_of(clip.labels.begin(), clip.labels.end(), [&](const stage::Label& next) {
                    return next.frame > label.frame && next.frame <= mark.frame;
                });
            if (before)
                out << " … " << mark.frame << ' ' << mark.kind << (mark.argument.empty() ? "" : " ")
                    << mark.argument;
            break;
        }
        out << '\n';
    }
    std::vector<std::string> seen;
    for (const stage::Track& track : clip.tracks) {
        const bool shape = track.makes == stage::Track::Makes::Shape;
        // A child that comes and goes has several tracks under one name, but is listed once, with
        // the clip of its first track.
        if (shape || isNumbered(track.name) || std::find(seen.begin(), seen.end(), track.name) != seen.end())
            continue;
        seen.push_back(track.name);
        const stage::ClipDef& child = library_.movie.clips[track.index];
        const bool file = content_.contains(child.name);
        out << indent << "- " << track.name
            << (child.area ? " (area)"
                : file     ? ": " + child.name
                           : "")
            << '\n';
        // A child with a file is just named, since list() has an entry for it; others are opened
        // here, one step further in.
        if (!file && !child.area) listInside(out, child, indent + "    ");
    }
}

}  // namespace movie
