/*
 * Reads a score from YAML and turns its notes from beats into seconds. Settings, meter and phrases
 * are read before the parts, because each part's notes depend on them. Every map is read through a
 * helper that remembers which keys were asked for and can then report the unknown ones. Mistakes
 * in content are collected while reading goes on, and a score comes back even then, so the caller
 * has to look at the list of mistakes before using it.
 */
#include "tools/sound/Score.h"

#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <cmath>
#include <sstream>

#include "tools/sound/Noise.h"
#include "tools/sound/Notation.h"

namespace sound {
namespace {

// One YAML map that is asked for its keys and then complains of those that nobody asked for.
class Fields {
  public:
    Fields(const YAML::Node& map, std::vector<Mistake>& mistakes) : map_(map), mistakes_(mistakes) {}

    void complain(const YAML::Node& at, std::string text) const {
        mistakes_.push_back({std::max(1, at.Mark().line + 1), std::move(text)});
    }

    // The key counts as asked for even if it is absent. If this is no map, each key looks absent,
    // the defaults stay, and end() complains.
    YAML::Node node(const std::string& key) {
        asked_.push_back(key);
        return map_.IsMap() ? map_[key] : YAML::Node(YAML::NodeType::Undefined);
    }

    template <class T>
    void read(const std::string& key, T& value) {
        YAML::Node found = node(key);
        if (!found) return;
        if (!found.IsScalar() || !YAML::convert<T>::decode(found, value))
            complain(found, "\"" + key + "\" can't be that");
    }

    void read(const std::string& key, double& value, double least, double most) {
        read(key, value);
        // Written as what is allowed, so that a value that is not a number fails too.
        if (value >= least && value <= most) return;
        std::ostringstream text;
        text << "\"" << key << "\" goes from " << least << " to " << most;
        complain(node(key), text.str());
    }

    // Has to come after all reads, since a key not yet asked for would be reported as unknown.
    void end() const {
        if (!map_.IsMap()) return complain(map_, "here come keys with values");
        for (const auto& field : map_) {
            std::string key = field.first.Scalar();
            if (std::find(asked_.begin(), asked_.end(), key) == asked_.end())
                complain(field.first, "nobody knows what \"" + key + "\" means here");
        }
    }

  private:
    YAML::Node map_;
    std::vector<Mistake>& mistakes_;
    std::vector<std::string> asked_;
};

// Tells when a beat comes, in seconds. The beats of a bar may differ in length: such music limps.
class Clock {
  public:
    Clock(double tempo, std::vector<double> bar) : beatSeconds_(60 / tempo), bar_(std::move(bar)) {
        double sum = 0;
        for (double beat : bar_) sum += beat;
        // Scales the beats to an average of 1, so that the tempo still holds over a whole bar:
        // lengths 3 and 2 become 1.2 and 0.8.
        for (double& beat : bar_) beat *= static_cast<double>(bar_.size()) / sum;
    }

    // Whole bars are counted first, then the beats of the bar that has begun. With beats of 1.2
    // and 0.8, beat 2.5 is one bar and half a beat: 2 + 0.6 = 2.6, or 2.6 seconds at tempo 60.
    double at(double beat) const {
        if (bar_.empty()) return beat * beatSeconds_;
        double size = static_cast<double>(bar_.size());
        // The small addition lets a beat that rounding has left just short of a bar line count as
        // on it. The rest may then be slightly below 0, which the clamp takes care of.
        double bars = std::floor(beat / size + 1e-9), rest = beat - bars * size, passed = bars * size;
        for (double length : bar_) {
            passed += length * std::clamp(rest, 0.0, 1.0);
            rest -= 1;
        }
        return passed * beatSeconds_;
    }

  private:
    double beatSeconds_;
    std::vector<double> bar_;
};

// Holds what the parts share while one score is read. It keeps the source's lines as well, because
// the parsed YAML doesn't tell where the text of a block begins.
class ScoreReader {
  public:
    ScoreReader(const std::string& source, std::vector<Mistake>& mistakes) : mistakes_(mistakes) {
        std::istringstream in(source);
        for (std::string line; std::getline(in, line);) lines_.push_back(line);
    }

    Score read(const YAML::Node& root) {
        Fields fields(root, mistakes_);
        fields.read("loop", score_.loop);
        fields.read("stereo", score_.stereo);
        fields.read("rate", score_.rate);
        if (score_.rate < 8000 || score_.rate > 48000)
            fields.complain(fields.node("rate"), "\"rate\" goes from 8000 to 48000");
        fields.read("quality", score_.quality, -0.1, 1);
        fields.read("loudness", score_.loudness, -80, -8);
        fields.read("room", score_.roomSeconds, 0, 10);
        fields.read("tempo", tempo_, 10, 400);
        fields.read("loose", loose_, 0, 0.1);
        if (YAML::Node meter = fields.node("meter")) readMeter(fields, meter);
        if (YAML::Node phrases = fields.node("phrases"); phrases.IsMap())
            for (const auto& phrase : phrases) phrases_[phrase.first.Scalar()] = passage(phrase.second);
        YAML::Node parts = fields.node("parts");
        if (!parts.IsSequence() || parts.size() == 0)
            fields.complain(root, "\"parts\" lists who plays");
        else
            for (const YAML::Node& part : parts) readPart(part);
        fields.end();
        // Asked only when nothing else is wrong, since a mistake may itself be why there is no
        // length.
        if (mistakes_.empty() && score_.seconds == 0) fields.complain(root, "there is not one note in it");
        return std::move(score_);
    }

  private:
    // A number only sets how many beats a bar has; a list also sets how long each one is, which
    // Clock uses.
    void readMeter(Fields& fields, const YAML::Node& meter) {
        double beats = 0;
        if (meter.IsScalar() && YAML::convert<double>::decode(meter, beats) && beats >= 1 && beats <= 16) {
            beatsInBar_ = beats;
            return;
        }
        if (meter.IsSequence())
            for (const YAML::Node& beat : meter)
                if (YAML::convert<double>::decode(beat, beats) && beats > 0) bar_.push_back(beats);
        // An entry that is no positive number was left out above, so the sizes differ and the
        // whole list is refused. The meter then becomes 0, which turns off bar counting and spares
        // complaints about each bar.
        if (bar_.empty() || bar_.size() != meter.size()) {
            bar_.clear();
            fields.complain(meter, "\"meter\" is a number of beats, or a list of their lengths");
        }
        beatsInBar_ = static_cast<double>(bar_.size());
    }

    Passage passage(const YAML::Node& text) const {
        auto mark = text.Mark();
        if (mark.line < 0 || !text.IsScalar()) return {};
        // After "|" the notes begin on the next line.
        size_t at = static_cast<size_t>(mark.line), column = static_cast<size_t>(mark.column);
        bool below = at < lines_.size() && column < lines_[at].size() && lines_[at][column] == '|';
        return {text.Scalar(), mark.line + (below ? 2 : 1)};
    }

    void readPart(const YAML::Node& node) {
        Fields fields(node, mistakes_);
        Part part;
        fields.read("play", part.instrument);
        const InstrumentInfo* instrument = findInstrument(part.instrument);
        // An unknown instrument doesn't end the reading, so that the other mistakes of the part
        // are found as well.
        if (!instrument)
            fields.complain(
                node, "there is no instrument \"" + part.instrument + "\"; there are " + instrumentNames());
        fields.read("gain", part.gain, -60, 20);
        fields.read("pan", part.pan, -1, 1);
        fields.read("width", part.width, 0, 1);
        fields.read("room", part.room, 0, 1);
        fields.read("bright", part.manner.bright, 0, 1);
        fields.read("ring", part.manner.ring, 0.05, 10);
        fields.read("attack", part.manner.attack, 0.05, 20);
        fields.read("vibrato", part.manner.vibrato, 0, 10);
        YAML::Node notes = fields.node("notes");
        if (!notes.IsDefined() || !notes.IsScalar())
            fields.complain(node, "\"notes\" are missing");
        else
            readNotes(part, passage(notes), instrument && instrument->glides);
        fields.end();
        score_.parts.push_back(std::move(part));
    }

    // People lean on the first beat of a bar and pass over what lies between the beats.
    double stress(double beat) const {
        // Without a meter the beat is taken from the start of the part, so only its very beginning
        // is stressed. In a meter of 4, beat 4 gives 1.12, beat 5 gives 1 and beat 5.5 gives 0.88.
        double inBar = beatsInBar_ > 0 ? std::fmod(beat, beatsInBar_) : beat;
        return inBar < 0.01 ? 1.12 : std::abs(inBar - std::round(inBar)) > 0.01 ? 0.88 : 1;
    }

    void readNotes(Part& part, const Passage& text, bool glides) {
        Notation notation(phrases_, beatsInBar_, mistakes_);
        part.notes = notation.read(text);
        Clock clock(tempo_, bar_);
        // Seeded by the part's place in the list, so parts stray differently from each other but
        // alike in each run.
        Noise hand(static_cast<uint32_t>(score_.parts.size() + 1));
        for (Note& note : part.notes) {
            if (note.pitch != note.pitchTo && !glides) {
                mistakes_.push_back({text.line, "\"" + part.instrument + "\" can't glide from note to note"});
                break;
            }
            if (loose_ > 0) note.force *= stress(note.start) * (1 + 0.1 * hand.next());
            // Taken before the start is overwritten, while both are still in beats. The end stays
            // on the clock, and only the start strays, by at most loose_ seconds.
            double end = clock.at(note.start + note.length);
            note.start = std::max(0.0, clock.at(note.start) + loose_ * hand.next());
            // A start that strays past the end of a very short note would otherwise leave a length
            // of 0 or less.
            note.length = std::max(0.01, end - note.start);
        }
        double seconds = clock.at(notation.beats());
        // Parts that loop together have to be equally long. The first has nothing to be compared
        // with, and after a mistake the lengths may be wrong only because of it.
        if (score_.loop && mistakes_.empty() && score_.seconds > 0 &&
            std::abs(seconds - score_.seconds) > 1e-6) {
            std::ostringstream lengths;
            lengths << "this part lasts " << notation.beats() << " beats, the one before it " << lastBeats_;
            mistakes_.push_back({text.line, lengths.str()});
        }
        lastBeats_ = notation.beats();
        // The longest part decides how long the score is.
        score_.seconds = std::max(score_.seconds, seconds);
    }

    std::vector<Mistake>& mistakes_;
    std::vector<std::string> lines_;
    Score score_;
    std::map<std::string, Passage> phrases_;
    std::vector<double> bar_;
    double tempo_ = 60, loose_ = 0, beatsInBar_ = 0, lastBeats_ = 0;
};

}  // namespace

Score readScore(const std::string& source, std::vector<Mistake>& mistakes) {
    try {
        return ScoreReader(source, mistakes).read(YAML::Load(source));
    } catch (const YAML::Exception& mistake) {
        mistakes.push_back({mistake.mark.line + 1, mistake.msg});
        return {};
    }
}

}  // namespace sound
