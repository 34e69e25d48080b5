/*
 * Turns a passage of text into notes whose times are in beats. Tokens are taken one by one: a bar
 * line checks the count, a phrase in brackets reads its own passage by recursion, and the rest are
 * notes or pauses. The position, the current length and the waiting grace notes are members shared
 * by all depths, so a phrase goes on where its caller stands. Mistakes are collected and reading
 * goes on, so one run can show several.
 */
#include "tools/sound/Notation.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <optional>
#include <sstream>

namespace sound {
namespace {

constexpr double graceBeats = 0.12;
constexpr int deepest = 8;  // phrases within phrases

// Letter, perhaps # or b, and one digit, with nothing after it. The result counts half tones as
// MIDI does: c4 is 60, f#3 is 5 + 1 + 48 = 54, and cb4 is 59, the same as b3.
std::optional<double> readPitch(const std::string& name) {
    static const std::string letters = "c d ef g a b";  // the place is the half tone
    if (name.size() < 2 || name[0] == ' ') return {};
    size_t halfTone = letters.find(name[0]);
    if (halfTone == std::string::npos) return {};
    double pitch = static_cast<double>(halfTone);
    size_t at = 1;
    if (name[at] == '#')
        pitch += 1, ++at;
    else if (name[at] == 'b')
        pitch -= 1, ++at;
    if (at + 1 != name.size() || name[at] < '0' || name[at] > '9') return {};
    return pitch + 12 * (name[at] - '0' + 1);
}

// "2", "0.75", "1/3"
std::optional<double> readLength(const std::string& text) {
    // strtod leaves end at the first character it can't use, so an end that hasn't moved means
    // there was no number. The same test serves for the part below the slash.
    char* end = nullptr;
    double length = std::strtod(text.c_str(), &end);
    if (end == text.c_str()) return {};
    if (*end == '/') {
        const char* below = end + 1;
        length /= std::strtod(below, &end);
        if (end == below) return {};
    }
    // Refuses leftovers as in "2x", and also "1/0", whose division has given infinity.
    if (*end || !std::isfinite(length) || length <= 0) return {};
    return length;
}

// An empty text gives no parts at all; readNotes uses this to notice a token with marks but no
// note, such as "!".
std::vector<std::string> split(const std::string& text, char at) {
    std::vector<std::string> parts;
    std::istringstream in(text);
    for (std::string part; std::getline(in, part, at);) parts.push_back(part);
    return parts;
}

std::string plain(double number) {
    std::ostringstream out;
    out << number;
    return out.str();
}

}  // namespace

std::vector<Note> Notation::read(const Passage& passage) {
    notes_.clear();
    graces_.clear();
    beat_ = 0;
    readPassage(passage, 0);
    // A member isn't moved out by itself on return. What is left of it is cleared when the next
    // passage is read.
    return std::move(notes_);
}

// The bar's start is local, so a phrase counts its own bars from where it begins. The length goes
// back to one beat here and again at the end, so none leaks into a phrase or out of it.
void Notation::readPassage(const Passage& passage, int depth) {
    length_ = 1;
    double barStart = beat_;
    std::istringstream lines(passage.text);
    int number = passage.line;
    for (std::string line; std::getline(lines, line); ++number) {
        std::istringstream tokens(line);
        // A # begins a remark only at the start of a token, so f#3 is still a note.
        for (std::string token; tokens >> token && token[0] != '#';) {
            if (token[0] == '|')
                endBar(barStart, number);
            else if (token[0] == '(')
                readPhrase(token, number, depth);
            else
                readNotes(token, number);
        }
    }
    // The last bar needs no bar line. The counter has run one past the last line by now, except
    // for an empty text, where max keeps the passage's own line.
    endBar(barStart, std::max(passage.line, number - 1));
}

// Any whole number of bars will do, even none, so a line may begin with "|". In a meter of 4, 8
// beats pass and 6 don't; the tolerance is for lengths such as 1/3 that don't add up exactly.
void Notation::endBar(double& barStart, int line) {
    if (beatsInBar_ > 0) {
        double bars = (beat_ - barStart) / beatsInBar_;
        if (std::abs(bars - std::round(bars)) > 1e-6)
            complain(line, "a bar of " + plain(beat_ - barStart) + " beats, where the meter is " +
                               plain(beatsInBar_));
    }
    barStart = beat_;
    length_ = 1;
}

void Notation::readPhrase(const std::string& token, int line, int depth) {
    size_t end = token.find(')');
    // Without a closing bracket the name is all the rest, so that the complaint can quote it.
    std::string name = token.substr(1, end == std::string::npos ? end : end - 1);
    auto found = phrases_.find(name);
    if (end == std::string::npos || found == phrases_.end()) {
        complain(line, "there is no phrase \"" + name + "\"");
        return;
    }
    int times = 1;
    std::string rest = token.substr(end + 1);
    if (!rest.empty()) {
        // atoi gives 0 when no digits follow the x, and the test below refuses that.
        times = rest[0] == 'x' ? std::atoi(rest.c_str() + 1) : 0;
        if (times < 1 || times > 1000) {
            complain(line, "\"" + token + "\": after a phrase comes nothing or x and how often");
            return;
        }
    }
    // This is what ends a phrase that plays itself, directly or through others. Honest nesting
    // deeper than eight gets the same complaint.
    if (depth >= deepest) {
        complain(line, "the phrase \"" + name + "\" holds itself");
        return;
    }
    for (int i = 0; i < times; ++i) readPassage(found->second, depth + 1);
}

void Notation::readNotes(std::string token, int line) {
    const std::string whole = token;
    double force = 1, held = 1;
    bool grace = token[0] == '~';
    if (grace) token.erase(0, 1);
    // Marks come off the end first, so that "c4:2!" leaves a clean length behind the colon. They
    // add up: "!!" makes the force 2.25.
    while (!token.empty() && std::string("!?'").find(token.back()) != std::string::npos) {
        if (token.back() == '!') force *= 1.5;
        if (token.back() == '?') force /= 1.5;
        if (token.back() == '\'') held *= 0.45;
        token.pop_back();
    }
    if (size_t colon = token.find(':'); colon != std::string::npos) {
        auto length = readLength(token.substr(colon + 1));
        if (!length) return complain(line, "\"" + whole + "\": after the colon comes a length in beats");
        // The length stays for the notes that follow until the bar ends, so in "c4:2 e4" both last
        // 2 beats.
        length_ = *length;
        token.resize(colon);
    }
    if (token != "-") {
        std::vector<Note> chord;
        for (const std::string& name : split(token, '+')) {
            size_t glide = name.find('>');
            auto from = readPitch(name.substr(0, glide));
            auto to = glide == std::string::npos ? from : readPitch(name.substr(glide + 1));
            if (!from || !to)
                return complain(line, "\"" + whole + "\" is no note; one looks like c4, f#3 or bb4:1/2");
            // A held mark shortens only what sounds; the beat below still moves on by the full
            // length.
            chord.push_back({beat_, length_ * held, *from, *to, force});
        }
        if (chord.empty()) return complain(line, "\"" + whole + "\" is no note");
        // Grace notes take no time of their own: beat_ stays, and they wait, even over a pause,
        // until a full note comes.
        if (grace) {
            for (Note& note : chord) note.length = graceBeats, note.force *= 0.8;
            graces_.insert(graces_.end(), chord.begin(), chord.end());
            return;
        }
        // Grace notes come on the beat and push their note a little back.
        double lean = 0;
        // Two grace notes before a note of one beat at beat 4 sound at 4 and 4.12, and the note
        // follows at 4.24 with 0.76 beats left.
        for (Note& small : graces_) {
            small.start = beat_ + lean;
            lean += graceBeats;
            notes_.push_back(small);
        }
        graces_.clear();
        for (Note& note : chord) {
            note.start += lean;
            // The least length holds without grace notes too: c4:1/4' would come to 0.1125 beats
            // and gets 0.12.
            note.length = std::max(note.length - lean, graceBeats);
            notes_.push_back(note);
        }
    }
    beat_ += length_;
}

void Notation::complain(int line, std::string text) {
    // A phrase that is played often has its mistake once.
    bool known = std::any_of(mistakes_.begin(), mistakes_.end(),
                             [&](const Mistake& m) { return m.line == line && m.text == text; });
    if (!known) mistakes_.push_back({line, std::move(text)});
}

}  // namespace sound
