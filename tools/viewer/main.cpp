// Shows people who draw what their clips look like.

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <string_view>

#include "host/files/MovieFile.h"
#include "stage/Stage.h"
#include "tools/viewer/Notes.h"
#include "tools/viewer/Sheet.h"

namespace {

// The values in brackets are what holds without the option. They are set in Options, in the
// constructor of Viewer and in run(), and must be changed there as well.
constexpr const char* usage = R"(viewer CLASS[@LABEL or @FRAME] [options]

Renders a clip of the movie to a PNG, at frame 1 or at a label or frame.

  -o FILE         the picture (CLASS.png)
  --sheet         all labels of the clip, each with its name
  --strip LABEL   the frames from a label to the next one
  --frames A-B    the frames A to B
  --columns N     stills in a row (8)
  --scale N       pixels per unit (2; sheets and strips 1)
  --ground COLOR  behind the clip, rrggbb or rrggbbaa (8a8fa0)
  --stage         shows what the stage shows, 800 x 600: for rooms
  --areas         shows floors, footprints, targets and other areas, each kind in its colour, with their names
  --things        writes the names of its children at their places
  --advance N     lets the clips inside run for N frames first
  --language NAME captions in English, Portugues, Frances, Aleman, Italiano or Ruso (Spanish)
  --movie FILE    another movie than the one beside this program
  --list [WORD]   names all clips, or those with WORD in their name
)";

// An empty text or a 0 means that the option wasn't given; Viewer then chooses the scale and the
// columns.
struct Options {
    std::string clip, place, output, strip, language = "Spanish", movie = movieBesideProgram();
    int first = 0, last = 0, columns = 0, advance = 0;
    double scale = 0;
    stage::Colour ground = 0x8a8fa0ff;
    bool sheet = false, stage = false, areas = false, things = false, list = false;
};

// Ends the program at once, so callers go on only with values that passed their test.
[[noreturn]] void fail(const std::string& message) {
    std::fprintf(stderr, "%s\n", message.c_str());
    std::exit(1);
}

// The whole text must be the number: 12a, an empty text, a negative number and one too big for an
// int all end the program.
int readNumber(std::string_view text, const std::string& what) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || number < 0)
        fail(what + " needs a number, not \"" + std::string(text) + "\"");
    return number;
}

stage::Colour readColour(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    uint32_t colour = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), colour, 16);
    // The length is tested as well, since fff can be read as a number but is no full colour.
    if (error != std::errc() || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8))
        fail("--ground needs a colour such as ffffff, not \"" + std::string(text) + "\"");
    // Six digits move up to make room for full opacity: ffffff becomes ffffffff.
    return text.size() == 6 ? colour << 8 | 0xff : colour;
}

Options readOptions(int count, char** arguments) {
    Options o;
    for (int i = 1; i < count; ++i) {
        const std::string name = arguments[i];
        // Moves i on to the value, so that the loop doesn't take it for an option or a clip.
        auto value = [&]() -> std::string {
            if (i + 1 >= count) fail(name + " needs a value");
            return arguments[++i];
        };
        if (name == "--help" || name == "-h") {
            std::fputs(usage, stdout);
            std::exit(0);
        } else if (name == "-o") {
            o.output = value();
        } else if (name == "--sheet") {
            o.sheet = true;
        } else if (name == "--strip") {
            o.strip = value();
        } else if (name == "--frames") {
            const std::string range = value();
            const size_t dash = range.find('-');
            o.first = readNumber(range.substr(0, dash), name);
            // 3-7 gives 3 and 7; 5 alone gives 5 for both. With nothing after the dash,
            // readNumber() ends the program.
            o.last = dash == std::string::npos ? o.first : readNumber(range.substr(dash + 1), name);
        } else if (name == "--columns") {
            o.columns = readNumber(value(), name);
        } else if (name == "--advance") {
            o.advance = readNumber(value(), name);
        } else if (name == "--scale") {
            o.scale = std::atof(value().c_str());
            // Asked this way round, it also refuses what is not a number, for which both
            // comparisons are false. Text without a number reads as 0 and is refused too.
            if (!(o.scale > 0 && o.scale <= 100)) fail("--scale needs a number above 0 and at most 100");
        } else if (name == "--ground") {
            o.ground = readColour(value());
        } else if (name == "--stage") {
            o.stage = true;
        } else if (name == "--areas") {
            o.areas = true;
        } else if (name == "--things") {
            o.things = true;
        } else if (name == "--language") {
            o.language = value();
        } else if (name == "--list") {
            o.list = true;
        } else if (name == "--movie") {
            // A second name without a dash ends here too, as only one clip can be shown.
            o.movie = value();
        } else if (name.starts_with("-") || !o.clip.empty()) {
            fail("Unknown option " + name + "\n\n" + usage);
        } else {
            const size_t at = name.find('@');
            o.clip = name.substr(0, at);
            if (at != std::string::npos) o.place = name.substr(at + 1);
        }
    }
    // With --list the clip is the word to look for and may be missing.
    if (o.clip.empty() && !o.list) fail(usage);
    if (o.output.empty()) o.output = o.clip + ".png";
    return o;
}

// Takes stills of one clip and puts them on a sheet. All of them use the same stage, one after the
// other. The movie and the options are kept as references and must outlive it.
class Viewer {
  public:
    Viewer(const stage::Movie& movie, const Options& options)
        : movie_(movie),
          options_(options),
          stage_(movie),
          sheet_(movie,
                 options.scale > 0 ? options.scale
                 : several()       ? 1
                                   : 2,
                 options.ground) {
        stage_.log = [](const std::string& line) { std::fprintf(stderr, "%s\n", line.c_str()); };
        // In the game, too, heads and other clips with labels rest until a script moves them.
        stage_.handleMark("rest", [](stage::Clip& clip, const std::string&) { clip.stop(); });
        // A clip with this mark goes to the label named like the language, or stays where it is
        // when it has none.
        stage_.handleMark("language", [this](stage::Clip& clip, const std::string&) {
            if (!clip.gotoAndStop(options_.language)) clip.stop();
        });
        // This clip is only a test and is dropped again. run() and take() rely on it and use what
        // create() gives them without asking.
        if (!stage_.create(options.clip))
            fail("There is no clip \"" + options.clip + "\". --list names them all.");
    }

    // When several choices are given, --sheet goes before --strip, --strip before --frames, and
    // these before the label or frame after the @.
    void run() {
        const stage::Ref<stage::Clip> clip = stage_.create(options_.clip);
        if (options_.sheet) {
            for (const stage::Label& label : clip->labels()) take(label.frame, label.name);
            // A clip without labels still gets a sheet, with its first frame.
            if (clip->labels().empty()) take(1, "1");
        } else if (!options_.strip.empty()) {
            const int first = frameOf(*clip, options_.strip);
            // Looks for the nearest label behind the first frame, in whatever order the labels
            // come. With labels at 1, 10 and 20 of 30 frames, a strip from 10 ends at 19 and one
            // from 20 at 30.
            int last = clip->frameCount();
            for (const stage::Label& label : clip->labels())
                if (label.frame > first) last = std::min(last, label.frame - 1);
            takeAll(first, last);
        } else if (options_.first > 0) {
            if (options_.last < options_.first || options_.last > clip->frameCount())
                fail("\"" + options_.clip + "\" has the frames 1-" + std::to_string(clip->frameCount()));
            takeAll(options_.first, options_.last);
        } else {
            take(options_.place.empty() ? 1 : frameOf(*clip, options_.place), "");
        }
        const int across = options_.columns > 0 ? options_.columns : 8;
        if (options_.stage) sheet_.cutToStage();
        if (!sheet_.writePng(options_.output, across)) fail("Cannot write " + options_.output);
        // Only the path goes to the standard output here; errors and the log of the stage go to
        // the other one, so that a script can read the path.
        std::puts(options_.output.c_str());
    }

  private:
    // Also called while sheet_ is being made, so it may use only members declared before that one.
    bool several() const { return options_.sheet || !options_.strip.empty() || options_.first > 0; }

    int frameOf(const stage::Clip& clip, const std::string& place) {
        // Labels go first: one that is called 5 wins over frame 5.
        if (const int frame = clip.labelFrame(place)) return frame;
        const bool number = place.find_first_not_of("0123456789") == std::string::npos;
        // Only digits go to readNumber(); any other word becomes 0 and so gets the message below,
        // which lists the labels.
        const int frame = number ? readNumber(place, "A frame") : 0;
        if (frame < 1 || frame > clip.frameCount()) {
            std::string known;
            for (const stage::Label& label : clip.labels()) known += " " + label.name;
            fail("\"" + options_.clip + "\" has no label or frame \"" + place + "\". It has " +
                 std::to_string(clip.frameCount()) + " frames and these labels:" + known);
        }
        return frame;
    }

    void takeAll(int first, int last) {
        for (int frame = first; frame <= last; ++frame) take(frame, std::to_string(frame));
    }

    // Each still is of a new clip, so that it looks the same whatever was shown before. The stage leaves out
    // what lies outside it: the clip stands in its middle, much smaller, and the drawing is enlarged again.
    void take(int frame, const std::string& name) {
        // At this size the stage has room for 40000 x 30000 units of the clip.
        constexpr double smaller = 0.02;
        const stage::Ref<stage::Clip> clip = stage_.create(options_.clip);
        stage::Clip* root = stage_.root();
        root->setScaleX(smaller);
        root->setScaleY(smaller);
        root->setPosition(stage::Stage::width / 2, stage::Stage::height / 2);
        root->addChild(clip);
        clip->gotoAndStop(frame);
        for (int i = 0; i < options_.advance; ++i) stage_.advance();
        stage::Drawing still = stage_.draw();
        // Undoes the scale and position of the root: a point at 10 in the clip stands at 400.2 on
        // a stage 800 wide, and (400.2 - 400) / 0.02 is 10 again.
        const stage::Matrix back = stage::Matrix{smaller, 0, 0, smaller, root->x(), root->y()}.inverse();
        for (stage::DrawItem& item : still) {
            item.matrix = back * item.matrix;
            // The matrix doesn't reach this width, so it is enlarged on its own.
            item.glowWidth = float(double(item.glowWidth) / smaller);
        }
        // Must come after the loop: what the notes append is already in the units of the still and
        // would be enlarged a second time.
        Notes notes(movie_, back, sheet_.scale(), still);
        // Areas first, so that the names of the things lie above them.
        if (options_.areas) notes.areas(*clip);
        if (options_.things) notes.things(*clip);
        sheet_.add(still, name);
        // Leaves the root without this clip, or it would show in the next still.
        root->removeChild(clip);
    }

    // The order matters: members are made in the order they are declared, and the scale of sheet_
    // is chosen from options_.
    const stage::Movie& movie_;
    const Options& options_;
    stage::Stage stage_;
    Sheet sheet_;
};

}  // namespace

int main(int count, char** arguments) {
    const Options options = readOptions(count, arguments);
    stage::Movie movie;
    // An empty text means that the movie was loaded.
    if (const std::string fault = loadMovie(options.movie, movie); !fault.empty()) fail(fault);
    // Comes before the Viewer, which would refuse a mere part of a name. An empty word is found in
    // each name, so --list alone names all clips.
    if (options.list) {
        for (const stage::ClipDef& clip : movie.clips)
            if (clip.name.find(options.clip) != std::string::npos)
                std::printf("%s, %d frames, %zu labels\n", clip.name.c_str(), int(clip.frames),
                            clip.labels.size());
        return 0;
    }
    Viewer(movie, options).run();
}
