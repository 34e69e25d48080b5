/*
 * Checks that a movie survives being written to bytes and read back, and what read does with bytes
 * that are cut short, altered or inconsistent. The tests share smallMovie as their sample, and
 * read answers with the fault it found or an empty string. A file cut short is no fault, only not
 * yet loaded in full. The comparisons allow for what writing changes: equal drawings are merged,
 * points may shift a little, and repeated keys are dropped.
 */
#include <gtest/gtest.h>

#include <cstring>

#include "stage/Movie.h"
#include "stage/Packing.h"
#include "stage/ShapeHits.h"

namespace stage {
namespace {

using Bytes = std::vector<uint8_t>;
const std::vector<std::string> preloader = {"mcPreloader"};

// All coordinates scale with size, so the tests can give their tolerance as a fraction of it.
Shape drawnShape(float size) {
    Path path;
    path.fill.kind = Paint::Kind::Radial;
    path.fill.gradient = {size, 0, 0, size, 1, 2};
    path.fill.stops = {{0, 0xffffffff}, {0.25f, 0x00ff0080}, {1, 0}};
    path.verbs = {Path::Move, Path::Line, Path::Curve, Path::Close, Path::Move, Path::Line};
    // Seven points for six verbs: one for each Move and Line, three for the Curve and none for
    // Close.
    path.points = {0, 0, size, 0, size, size / 2, size / 4, size, 0, size, size / 8, 0, size / 8, size};
    Path line = path;
    line.fill = {};
    line.stroke.kind = Paint::Kind::Solid;
    line.stroke.colour = 0x190f2bff;
    line.strokeWidth = size / 8;
    line.cap = Path::Cap::Square;
    line.join = Path::Join::Bevel;
    line.evenOdd = true;
    Shape shape{{path, line, line}, {}};
    measure(shape);
    return shape;
}

Movie smallMovie() {
    Movie movie;
    // Shapes 1 and 2 are equal, so that a test can see them merged; 0 belongs to the letter and 3
    // to the arm.
    movie.shapes = {drawnShape(1), drawnShape(64), drawnShape(64), drawnShape(800)};

    Track still{Track::Makes::Shape, 1, "", 1, 3, {{1, {}}}, ""};
    // Points at clip 1, the arm, which stands behind the figure in this list. In a movie that was
    // read, a clip comes after those it contains, so the order and this index change on the way.
    Track moving{Track::Makes::Clip, 1, "mcBrazo", 1, 3, {}, "mcMascara"};
    moving.keys = {{1, {10.25f, -3, 1, 1, 0.5f, 1, true}},
                   {2, {20, -3, 0.85f, -1, 359.99f, 0.5f, true}},
                   {3, {32.75f, -3, 1, 1, 0, 1, false}}};
    Track late{Track::Makes::Shape, 2, "", 3, 3, {{3, {7, 8}}}, ""};

    ClipDef figure;
    figure.name = "movTobal";
    figure.frames = 3;
    figure.labels = {{"Stand_Front", 1}, {"Cae", 2}};
    figure.marks = {{3, "walk", "Front"}};
    figure.tracks = {still, moving, late};
    ClipDef arm;
    arm.name = "movTobal_brazo";
    arm.area = true;
    arm.tracks = {{Track::Makes::Shape, 3, "", 1, 1, {{1, {}}}, ""}};
    ClipDef caption;
    caption.kind = ClipDef::Kind::Text;
    caption.name = "mcPreloader";
    caption.text = {120.5, 30, 15, 0xff0000ff, TextStyle::Align::Right, true, true, "¡Hola!"};
    movie.clips = {figure, arm, caption};

    movie.font.glyphs[U'a'] = {0, 0.5625f};
    movie.sounds["fondo_celda"] = {{1, 2, 3, 255}, 12.5};
    movie.texts["inicio.hola"] = {"Hola", "Hello", "Olá", "Salut", "Hallo", "Ciao", "Привет"};
    // Wider than 32 bits, so a print cut short in the file would show.
    movie.treePrints["mcCuartoInicio"] = 0x123456789abcdef0;
    movie.areaPrints["mcCuartoInicio"] = 7;
    return movie;
}

Bytes writtenMovie() { return smallMovie().write(preloader); }

// Corrects the checksums, as if a faulty tool had written the file.
void seal(Bytes& file) {
    // The file opens with 8 bytes of signature and twelve entries of 20 bytes, one for each part,
    // holding its size at offset 0 and its checksum at 12. At 248 follows the checksum of
    // everything before it, and at 256 the first part.
    constexpr size_t signature = 8, parts = 12, aboutPart = 20, sumsAt = signature + parts * aboutPart;
    size_t start = sumsAt + sizeof(uint64_t);
    for (size_t at = signature; at < sumsAt; at += aboutPart) {
        uint32_t size = 0;
        std::memcpy(&size, &file[at], sizeof size);
        // An altered size may reach past the end; the sums of this part and the later ones are
        // then left as they are.
        if (start + size > file.size()) break;
        const uint64_t sum = checksum(std::span(file).subspan(start, size));
        std::memcpy(&file[at + 12], &sum, sizeof sum);
        start += size;
    }
    // Comes last, as it covers the entries whose sums the loop has just changed.
    const uint64_t sum = checksum(std::span(file).first(sumsAt));
    std::memcpy(&file[sumsAt], &sum, sizeof sum);
}

TEST(Movie, GivesBackTheWholeMovie) {
    const Bytes file = writtenMovie();
    Movie movie;
    ASSERT_EQ(movie.read(file), "");
    ASSERT_EQ(movie.loaded(), Movie::Loaded::All);
    // Compared with a second writing and not with the first file: once a movie has been read,
    // writing and reading it again must give the same bytes.
    const Bytes again = movie.write(preloader);
    Movie copy;
    ASSERT_EQ(copy.read(again), "");
    EXPECT_TRUE(copy.write(preloader) == again);

    const ClipDef& figure = *movie.find("movTobal");
    EXPECT_EQ(figure.frames, 3);
    EXPECT_EQ(figure.labels[1].name, "Cae");
    EXPECT_EQ(figure.marks[0].argument, "Front");
    const Track& arm = figure.tracks[1];
    EXPECT_EQ(movie.clips[arm.index].name, "movTobal_brazo");
    EXPECT_TRUE(movie.clips[arm.index].area);
    EXPECT_EQ(arm.maskedBy, "mcMascara");
    ASSERT_EQ(arm.keys.size(), 3u);
    // Poses must come back exactly, even 0.85f and 359.99f, unlike the points of drawings.
    const std::vector<Track::Key> keys = smallMovie().clips[0].tracks[1].keys;
    for (size_t i = 0; i < keys.size(); ++i) EXPECT_EQ(arm.keys[i].pose, keys[i].pose) << i;

    const TextStyle& text = movie.find("mcPreloader")->text;
    EXPECT_EQ(text.text, "¡Hola!");
    EXPECT_EQ(text.width, 120.5);
    EXPECT_EQ(text.align, TextStyle::Align::Right);
    EXPECT_EQ(movie.sounds["fondo_celda"].ogg, (Bytes{1, 2, 3, 255}));
    EXPECT_EQ(movie.texts["inicio.hola"][6], "Привет");
    EXPECT_EQ(movie.treePrints["mcCuartoInicio"], 0x123456789abcdef0u);
    EXPECT_EQ(movie.find("mcNadie"), nullptr);
}

TEST(Movie, KeepsDrawingsBelowWhatOneSees) {
    Movie movie;
    // The bytes are gone after this statement, so the movie must own whatever it has taken from
    // them.
    ASSERT_EQ(movie.read(writtenMovie()), "");
    const auto& tracks = movie.find("movTobal")->tracks;
    EXPECT_EQ(tracks[0].index, tracks[2].index) << "drawings that look the same are kept once";
    const std::pair<const Shape*, float> shapes[] = {
        {&movie.shapes[movie.font.glyphs[U'a'].shape], 1},
        {&movie.shapes[tracks[0].index], 64},
        {&movie.shapes[movie.find("movTobal_brazo")->tracks[0].index], 800}};
    // The tolerance grows with the drawing: 0.0005 for size 1, 0.032 for 64 and 0.4 for 800.
    // Stroke widths and colours have to match exactly.
    for (const auto& [shape, size] : shapes) {
        const Shape original = drawnShape(size);
        ASSERT_EQ(shape->paths.size(), original.paths.size());
        EXPECT_NEAR(shape->bounds.right(), original.bounds.right(), size / 2000);
        for (size_t i = 0; i < original.paths.size(); ++i) {
            const Path &path = shape->paths[i], &drawn = original.paths[i];
            EXPECT_EQ(path.verbs, drawn.verbs);
            ASSERT_EQ(path.points.size(), drawn.points.size());
            for (size_t k = 0; k < path.points.size(); ++k)
                EXPECT_NEAR(path.points[k], drawn.points[k], size / 2000);
            EXPECT_EQ(path.fill.stops.size(), drawn.fill.stops.size());
            EXPECT_EQ(path.strokeWidth, drawn.strokeWidth);
            EXPECT_EQ(path.stroke.colour, drawn.stroke.colour);
            EXPECT_EQ(path.cap, drawn.cap);
            EXPECT_EQ(path.evenOdd, drawn.evenOdd);
        }
    }
}

TEST(Movie, LeavesOutKeysThatRepeat) {
    Movie movie = smallMovie();
    ClipDef& figure = movie.clips[0];
    // The clip has to grow along with its track, as a track that outlasts its clip is refused.
    figure.frames = 200;
    Track& track = figure.tracks[0];
    track.last = 200;
    track.keys.clear();
    // The pose changes once, from x = 1 on frame 99 to x = 2 on frame 100, so only the keys of
    // frames 1 and 100 tell something new.
    for (uint16_t frame = 1; frame <= 200; ++frame)
        track.keys.push_back({frame, {frame < 100 ? 1.0f : 2.0f}});
    Movie read;
    ASSERT_EQ(read.read(movie.write(preloader)), "");
    const auto& keys = read.find("movTobal")->tracks[0].keys;
    ASSERT_EQ(keys.size(), 2u);
    EXPECT_EQ(keys[1].frame, 100);
    EXPECT_EQ(keys[1].pose.x, 2);
}

TEST(Movie, ThePreloaderPlaysWhileTheRestComes) {
    const Bytes file = writtenMovie();
    Movie movie;
    const ClipDef* shown = nullptr;
    const Shape* letter = nullptr;
    // The same movie reads every prefix, from no bytes to all of them. Each call gets the bytes
    // from the start again and not just the new one, and none may report a fault.
    for (size_t size = 0; size <= file.size(); ++size) {
        ASSERT_EQ(movie.read(std::span(file).first(size)), "") << size;
        // Done once, at the first size that completes the preloader; the pointers are compared
        // again after the last read.
        if (!shown && movie.loaded() == Movie::Loaded::Preloader) {
            shown = movie.find("mcPreloader");
            letter = &movie.shapes.at(movie.font.glyphs.at(U'a').shape);
            ASSERT_TRUE(shown);
            EXPECT_EQ(movie.find("movTobal"), nullptr);
        }
        EXPECT_EQ(movie.loaded() == Movie::Loaded::All, size == file.size());
    }
    // Later reads may add clips and shapes but must not move those already handed out, or a
    // preloader that is playing would point at freed memory.
    EXPECT_EQ(movie.find("mcPreloader"), shown);
    EXPECT_EQ(&movie.shapes[movie.font.glyphs[U'a'].shape], letter);
    EXPECT_TRUE(movie.find("movTobal"));
}

TEST(Movie, EveryAlteredByteIsNoticed) {
    const Bytes file = writtenMovie();
    for (size_t i = 0; i < file.size(); ++i) {
        Bytes altered = file;
        // The mask runs from 1 to 255 and is never 0, so the byte really changes.
        altered[i] ^= uint8_t(1 + i % 255);
        Movie movie;
        EXPECT_NE(movie.read(altered), "") << i;
        EXPECT_NE(movie.loaded(), Movie::Loaded::All) << i;
    }
    Bytes longer = file;
    longer.push_back(0);
    EXPECT_NE(Movie().read(longer), "");
    // Three bytes are fewer than a signature but already differ from it, so they aren't taken for
    // a file that is still coming.
    EXPECT_EQ(Movie().read(Bytes{'P', 'N', 'G'}), "it is no movie");
    // The eighth byte of the signature tells the version and is judged first: the spare byte at
    // the end is a fault as well, but not the one reported.
    longer[7] = '0';
    EXPECT_EQ(Movie().read(longer), "it belongs to another version of the game");
}

TEST(Movie, FaultyContentNeverLeadsAstray) {
    const Bytes file = writtenMovie();
    for (size_t i = 8; i < file.size(); ++i) {
        // The cast below wraps, so 0xff + 1 becomes 0 and 0 - 1 becomes 0xff. Some values equal
        // the old byte, which leaves the file whole; hence no fault is demanded here.
        for (int value : {0, 1, 0x7f, 0x80, 0xff, file[i] + 1, file[i] - 1, file[i] ^ 0x40}) {
            Bytes altered = file;
            altered[i] = uint8_t(value);
            // Otherwise the checksums would refuse the change before the content behind them is
            // looked at.
            seal(altered);
            Movie movie;
            const std::string fault = movie.read(altered);
            EXPECT_EQ(fault.find('\n'), std::string::npos);
            // Whatever was taken can be used.
            for (const ClipDef& clip : movie.clips) {
                for (const Track& track : clip.tracks) {
                    if (track.makes == Track::Makes::Clip) {
                        // A clip is made only of clips before it, so none can contain itself,
                        // directly or through others. An index outside the list makes at() throw
                        // and the test fail.
                        EXPECT_LT(&movie.clips.at(track.index), &clip);
                    } else {
                        // These two only have to get through the drawing; their results don't
                        // matter here.
                        shapeBounds(movie.shapes.at(track.index), {1, 1, -1, 1, 0, 0});
                        hitsShape(movie.shapes.at(track.index), {1, 1});
                    }
                }
            }
        }
    }
}

TEST(Movie, NamesTheClipThatCannotBe) {
    // In turn: the arm contains the figure that contains the arm, a drawing 99 where there are
    // four, a track up to frame 2 in a clip of one frame, and a label on frame 4 of three.
    const std::pair<void (*)(Movie&), const char*> cases[] = {
        {[](Movie& m) { m.clips[1].tracks[0] = m.clips[0].tracks[1], m.clips[1].tracks[0].index = 0; },
         "movTobal"},
        {[](Movie& m) { m.clips[0].tracks[0].index = 99; }, "movTobal"},
        {[](Movie& m) { m.clips[1].tracks[0].last = 2; }, "movTobal_brazo"},
        {[](Movie& m) { m.clips[0].labels[0].frame = 4; }, "Stand_Front"},
    };
    for (const auto& [spoil, name] : cases) {
        Movie movie = smallMovie();
        spoil(movie);
        // Writing takes the spoilt movie as it is; reading refuses it, with the name of the clip
        // or label in the message.
        EXPECT_NE(Movie().read(movie.write(preloader)).find(name), std::string::npos) << name;
    }
}

}  // namespace
}  // namespace stage
