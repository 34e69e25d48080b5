/*
 * Writes small drawings, clips and texts to a temporary folder, compiles them, and checks the
 * resulting movie or the list of mistakes. In the fixture, write lays down the sources, compile
 * replaces the compiler and fills said, and clip, track and find then read the movie which that
 * compiler holds. What they point to lasts only until the next compile, so a test that compiles
 * again must look its clips up afresh. The parts of the sample drawing have a colour each, and by
 * that colour find tells where a part has ended up.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <sstream>

#include "tools/movie/Compiler.h"
#include "tools/movie/Motion.h"

namespace {

using stage::ClipDef;
using stage::Matrix;
using stage::Track;

// Sources in a folder of their own, gone after the test.
class MovieCompiler : public testing::Test {
  protected:
    MovieCompiler() {
        // The test's name and the process number keep tests that run side by side out of each
        // other's folders.
        const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
        folder_ = std::filesystem::temp_directory_path() /
                  (std::string("movie-") + test.name() + std::to_string(getpid()));
        // The nested groups are joints, each placed from the one around it. A leg hangs at y -60,
        // the shin 30 below and the foot 25 below that, so the ankle is at -5; the foot is 5 high,
        // which puts the sole on the ground at y 0.
        write("art/drawings/man.svg", R"svg(<svg xmlns="http://www.w3.org/2000/svg">
 <g id="side">
  <g id="side.legFar" transform="translate(0 -60)"><path d="M-5 0h10v30h-10z" fill="#000001"/>
   <g id="side.shinFar" transform="translate(0 30)"><path d="M-5 0h10v25h-10z" fill="#000002"/>
    <g id="side.footFar" transform="translate(0 25)"><path d="M-12 0h16v5h-16z" fill="#000003"/></g></g></g>
  <g id="side.legNear" transform="translate(0 -60)"><path d="M-5 0h10v30h-10z" fill="#000004"/>
   <g id="side.shinNear" transform="translate(0 30)"><path d="M-5 0h10v25h-10z" fill="#000005"/>
    <g id="side.footNear" transform="translate(0 25)"><path d="M-12 0h16v5h-16z" fill="#000006"/></g></g></g>
  <g id="side.body"><path d="M-10 -100h20v40h-20z" fill="#000007"/></g>
  <g id="side.head" transform="translate(0 -100)"><path d="M-9 -20h18v20h-18z" fill="#000008"/>
   <g id="side.mouth"><path d="M-9 -5h5v2h-5z" fill="#000009"/></g>
   <g id="side.mouth-open"><path d="M-9 -5h5v4h-5z" fill="#00000a"/></g></g>
  <g id="side.arm" transform="translate(4 -95)"><path d="M-2 0h4v20h-4z" fill="#00000b"/>
   <g id="side.hand" transform="translate(0 20)"><path d="M-2 0h4v4h-4z" fill="#00000c"/></g></g>
 </g>
 <g id="lamp"><circle r="5" fill="#0000f0"/></g>
 <g id="crate"><rect x="-20" y="-10" width="40" height="10" fill="#0000f1"/></g>
</svg>)svg");
    }
    ~MovieCompiler() override { std::filesystem::remove_all(folder_); }

    void write(const std::string& file, const std::string& text) {
        const std::filesystem::path path = folder_ / file;
        std::filesystem::create_directories(path.parent_path());
        // Opening empties an existing file, so a test can write the same source again. An empty
        // text leaves an empty file, not a missing one. The stream closes at the end of the
        // statement, before a compile can read the file.
        std::ofstream(path) << text;
    }

    // The movie, or nothing; `said` is what the compiler has to say.
    const stage::Movie* compile() {
        // This destroys the compiler of the run before, together with the movie that earlier
        // results point into.
        compiler_.emplace(folder_.string(), "");
        const bool good = compiler_->run();
        std::ostringstream out;
        // Printed after a good run as well, because warnings don't make it fail.
        compiler_->mistakes().print(out);
        said = out.str();
        return good ? &compiler_->movie() : nullptr;
    }
    const ClipDef& clip(const std::string& name) {
        for (const ClipDef& one : compiler_->movie().clips)
            if (one.name == name) return one;
        // The test is marked as failed but goes on, so the caller still needs something to refer
        // to; the static one outlives the call.
        ADD_FAILURE() << "no clip " << name;
        static const ClipDef none;
        return none;
    }
    const Track* track(const ClipDef& clip, const std::string& name, int frame = 1) {
        // Both ends of a track count as covered. Several tracks can share a name at different
        // times, so the frame decides between them. The result points at the track itself, so
        // equal pointers mean one and the same child.
        for (const Track& one : clip.tracks)
            if (one.name == name && one.first <= frame && one.last >= frame) return &one;
        return nullptr;
    }

    // Where on a frame the shape of that colour stands, also inside other clips.
    std::optional<Matrix> find(const ClipDef& clip, int frame, stage::Colour colour) {
        // Takes the tracks in order, goes down into inner clips, and returns the first match.
        // Inner clips are looked at on their frame 1, whatever the outer frame is.
        const stage::Movie& movie = compiler_->movie();
        for (const Track& one : clip.tracks) {
            if (one.first > frame || one.last < frame) continue;
            stage::Pose pose;
            // The last key at or before the frame holds; nothing is blended between keys. This
            // relies on the keys being in the order of their frames.
            for (const Track::Key& key : one.keys)
                if (key.frame <= frame) pose = key.pose;
            const Matrix own =
                movie::matrixOf(movie::Place{pose.x, pose.y, pose.scaleX, pose.scaleY, pose.rotation});
            if (one.makes == Track::Makes::Shape) {
                // The shift drops the lowest byte and leaves the three of the drawing's fill, so
                // #00000c is found as 0x00000c.
                for (const stage::Path& path : movie.shapes[one.index].paths)
                    if (path.fill.colour >> 8 == colour) return own;
            } else if (const auto inner = find(movie.clips[one.index], 1, colour)) {
                // The inner matrix applies first and the outer one to its result, so a match deep
                // inside comes back in the coordinates of the clip that was asked for.
                return own * *inner;
            }
        }
        return {};
    }

    std::vector<uint8_t> written() const { return compiler_->write(); }

    std::string said;

  private:
    std::filesystem::path folder_;
    std::optional<movie::Compiler> compiler_;
};

// One run has to tell all of these, so a mistake in one file must not keep the others from being
// read. The output is searched and not compared, which leaves the order and further messages free.
TEST_F(MovieCompiler, ListsAllMistakesAtOnceWithFileAndLine) {
    write("art/drawings/bad.svg",
          "<svg>\n<g id=\"a\">\n<text>hi</text>\n<path d=\"M0 0 L5\" class=\"q\"/>\n<rect width=\"5\" "
          "height=\"5\" filter=\"url(#x)\"/>\n</g>\n</svg>");
    write("art/clips/mcThing.yaml",
          "children:\n"
          "  - man#lamb\n"
          "  - mcA: {draw: man#lamp, att: [1, 2]}\n"
          "  - mcB: {clip: mcNone}\n"
          "  - mcC: {caption: x.y}\n"
          "  - mcD: man#lamp\n"
          "  - mcD: man#lamp\n"
          "marks: {4: kue, 9: cue}\n"
          "frames: 5\n");
    // Segment A has frames 1 to 5 but its act has a key on 9, and B starts on 4, which A still
    // holds.
    write("art/clips/movMan.yaml",
          "puppet: {drawing: man}\n"
          "poses:\n"
          "  wave: {arn: 20}\n"
          "segments:\n"
          "  - {label: A, frames: 1-5, act: {1: wave, 9: {from: nothing}}}\n"
          "  - {label: B, frames: 4-8, pose: {mouth: shut}}\n"
          "areas: {mcBlock: rect 0 0 5}\n");
    write("art/clips/mcFlechaX.yaml", "frames: 2\n");
    // Six texts for seven languages, so the last one, Ruso, goes without.
    write("texts/x.yaml", "z: [a, b, c, d, e, f]\n");
    EXPECT_EQ(compile(), nullptr);
    for (const char* expected : {
             "art/drawings/bad.svg:3: <text> can't be used in a drawing",
             "art/drawings/bad.svg:4: path data: 'L' needs 2 numbers",
             "art/drawings/bad.svg:4: there is no class \"q\"",
             "art/drawings/bad.svg:5: filter can't be used",
             "art/clips/mcThing.yaml:2: there is no drawing \"man#lamb\"",
             "art/clips/mcThing.yaml:3: unknown word \"att\"",
             "art/clips/mcThing.yaml:4: there is no clip \"mcNone\"",
             "art/clips/mcThing.yaml:5: there is no text \"x.y\"",
             "there are two children \"mcD\"",
             "art/clips/mcThing.yaml:8: there is no mark \"kue\"",
             "a mark lies behind the clip's last frame",
             "art/clips/movMan.yaml:3: the figure has no part \"arn\"",
             "art/clips/movMan.yaml:5: the act needs 9 frames, the segment has 5",
             "art/clips/movMan.yaml:5: there is no pose \"nothing\"",
             "art/clips/movMan.yaml:6: frame 4 belongs to the segment before",
             "art/clips/movMan.yaml:6: part \"mouth\" has no picture \"shut\"",
             "art/clips/movMan.yaml:7: an area is",
             "a walking figure also needs Walk_Front",
             "an exit's arrow has one frame, not 2",
             "texts/x.yaml:1: text \"z\" is missing in Ruso",
         })
        EXPECT_NE(said.find(expected), said.npos) << expected;
}

// The first clip in there that can speak, or null
const ClipDef* speaking(const stage::Movie& movie, const ClipDef& clip) {
    // A clip is tested before its own children, so the outermost speaking clip is found first. One
    // that speaks inside another is reached by searching again from the one found.
    for (const Track& track : clip.tracks) {
        if (track.makes != Track::Makes::Clip) continue;
        const ClipDef& inner = movie.clips[track.index];
        if (!inner.labels.empty() && inner.labels[0].name == "Habla") return &inner;
        if (const ClipDef* found = speaking(movie, inner)) return found;
    }
    return nullptr;
}

TEST_F(MovieCompiler, MouthsAndHeadsCanSpeakWithoutALine) {
    write("art/clips/movMan.yaml",
          "puppet: {drawing: man}\n"
          "segments: [{label: Stand, pose: {}}, {label: Laugh, pose: {mouth: open}}, {label: Nod, act: {1: "
          "{}, 9: "
          "{head: 9}}}]\n");
    write("art/clips/mcStatue.yaml", "puppet: {drawing: man, speaks: no}\npose: {}\n");
    const stage::Movie* movie = compile();
    ASSERT_TRUE(movie) << said;
    // The head is found first because it encloses the mouth; the second search starts inside the
    // head.
    const ClipDef* head = speaking(*movie, clip("movMan"));
    ASSERT_TRUE(head);
    EXPECT_TRUE(find(*head, 1, 8)) << "it nods as a whole";
    const ClipDef* mouth = speaking(*movie, *head);
    ASSERT_TRUE(mouth);
    const auto framesWith = [&](stage::Colour picture) {
        int count = 0;
        // Frame 1 is the resting picture, so only the frames of the speaking loop are counted.
        for (int frame = 2; frame <= mouth->frames; frame++)
            count += find(*mouth, frame, picture).has_value();
        return count;
    };
    EXPECT_TRUE(find(*mouth, 1, 9)) << "closed until somebody lets it speak";
    EXPECT_EQ(mouth->marks[0].kind, "rest");
    // Both pictures must show for more than ten frames: a mouth that hardly opens, or hardly
    // closes, would not pass.
    EXPECT_GT(framesWith(9), 10);
    EXPECT_GT(framesWith(10), 10);
    EXPECT_FALSE(speaking(*movie, clip("mcStatue")));
}

TEST_F(MovieCompiler, NestedPartsTurnAboutTheirJoints) {
    write("art/clips/movMan.yaml",
          "puppet: {drawing: man, breathes: no}\n"
          "poses: {up: {all: {at: [100, 0]}, arm: 90, hand: -90}}\n"
          "segments:\n"
          "  - {label: Left, pose: up}\n"
          "  - {label: Right, pose: {from: up, all: {at: [100, 0], scale: [-1, 1]}}}\n"
          "  - {label: Move, act: {1: {}, 5: {arm: 90, ease: even}}}\n");
    ASSERT_TRUE(compile()) << said;
    // The arm hangs from (4, -95); turned by 90 degrees it points left, and the hand at its end hangs down.
    const auto left = find(clip("movMan"), 1, 0x00000c), right = find(clip("movMan"), 2, 0x00000c);
    ASSERT_TRUE(left && right);
    // The figure stands at 100, the shoulder 4 to the right of it, and the arm's length of 20 now
    // points left: 100 + 4 - 20 = 84. The hand's -90 cancels the arm's 90, so its own axes are
    // upright again and a is 1.
    EXPECT_NEAR(left->tx, 100 + 4 - 20, 1e-3);
    EXPECT_NEAR(left->ty, -95, 1e-3);
    EXPECT_NEAR(left->a, 1, 1e-5);
    // Mirrored about the figure's own x of 100, the offset of -16 becomes +16, which gives 116,
    // and a changes its sign.
    EXPECT_NEAR(right->tx, 100 - 4 + 20, 1e-3);
    EXPECT_NEAR(right->a, -1, 1e-5);
    // Left and Right take one frame each, so Move runs from 3 to 7. Frame 5 is its middle, where
    // even easing has turned the arm by half of 90 degrees.
    const auto half = find(clip("movMan"), 5, 0x00000b);
    EXPECT_NEAR(half->a, std::cos(45 * M_PI / 180), 1e-4);
}

TEST_F(MovieCompiler, APlantedFootMovesWithTheGround) {
    // The segments follow one another: Walk has frames 1 to 17 and Squat 18 to 34. Long needs 49
    // frames, 35 to 83, because three rounds of 16 steps share the frames where they meet, and one
    // more closes the last.
    write("art/clips/movMan.yaml",
          "puppet: {drawing: man}\n"
          "poses:\n"
          "  contact: {legNear: 30, legFar: -24, shinFar: -10, footNear: 14, plant: footNear}\n"
          "  pass: {legNear: 2, legFar: 24, shinFar: -50}\n"
          "acts:\n"
          "  walk: {1: contact, 5: pass, 9: {mirror: contact}, 13: {mirror: pass}, 17: contact, ease: flow, "
          "ground: 7}\n"
          "  squat: {1: {plant: [footNear, footFar]}, 9: {all: {at: [8, 15]}, body: -10}, 17: {}}\n"
          "segments:\n"
          "  - {label: Walk, act: walk}\n"
          "  - {label: Squat, act: squat}\n"
          "  - {label: Long, frames: 35-83, act: {play: walk, times: 3}}\n");
    ASSERT_TRUE(compile()) << said;
    const ClipDef& man = clip("movMan");
    auto sole = [&](int frame, stage::Colour foot) {
        // The foot's picture reaches from 0 to 5 below the ankle, so this point is the sole under
        // the joint.
        return find(man, frame, foot)->apply(stage::Point{0, 5});
    };
    // The near foot is planted from frame 1 to 9. The mirrored contact on 9 hands over to the far
    // foot, which holds until 17. While planted, a sole must move by the act's ground speed of 7
    // in each frame, or it would slide.
    for (int frame = 2; frame <= 9; frame++) {
        EXPECT_NEAR(sole(frame, 6).x - sole(frame - 1, 6).x, 7, 0.05) << "near foot, frame " << frame;
        EXPECT_NEAR(sole(frame + 8, 3).x - sole(frame + 7, 3).x, 7, 0.05) << "far foot, frame " << frame + 8;
    }
    for (int frame = 1; frame <= 17; frame++) {  // both feet, also while they swing, go on without a jump
        // Frame 17 has the pose of frame 1 again, so the step after it is the one to frame 2;
        // comparing with 1 would measure no movement.
        const auto now = sole(frame, 6), next = sole(frame == 17 ? 2 : frame + 1, 6);
        EXPECT_LT(std::hypot(next.x - now.x, next.y - now.y), 25) << frame;
    }
    EXPECT_NEAR(sole(1, 6).x, sole(17, 6).x, 0.05);
    // Through the whole squat the far sole stays where it stood, though the figure moves by up to
    // 8 and 15 and its body tilts. The leg has to make up for all of it.
    for (int frame = 18; frame <= 34; frame++) {
        EXPECT_NEAR(sole(frame, 3).x, 0, 0.1) << frame;
        EXPECT_NEAR(sole(frame, 3).y, 0, 0.1) << frame;
    }
    // Round two starts on frame 35 + 16 = 51, which is 34 + 16 + 1, and has to repeat the first
    // walk frame by frame.
    for (int frame = 1; frame <= 16; frame++)  // the act three times over
        EXPECT_NEAR(sole(frame, 6).x, sole(34 + 16 + frame, 6).x, 0.1) << frame;
}

TEST_F(MovieCompiler, APlantedLegWithoutAFootReachesTheGroundAndNoFurther) {
    write("art/drawings/stick.svg", R"svg(<svg xmlns="http://www.w3.org/2000/svg">
 <g id="side"><g id="side.legNear" transform="translate(0 -60)"><path d="M-5 0h10v60h-10z" fill="#000004"/></g>
  <g id="side.body"><path d="M-10 -100h20v40h-20z" fill="#000007"/></g></g></svg>)svg");
    write("art/clips/movStick.yaml",
          "puppet: {drawing: stick, breathes: no}\n"
          "segments:\n"
          "  - {label: Up, act: {1: {plant: legNear}, 9: {all: {at: [0, -12]}}, 17: {}}}\n");
    ASSERT_TRUE(compile()) << said;
    const auto leg = find(clip("movStick"), 9, 4);  // stands 72 above the ground, and is 60 long
    ASSERT_TRUE(leg);
    EXPECT_NEAR(leg->apply(stage::Point{0, 60}).y, 0, 0.1);
    // Without a knee to straighten, the leg is stretched: 72 / 60 = 1.2. The end at 60 then
    // reaches 72, exactly the ground.
    EXPECT_NEAR(leg->d, 1.2, 0.01);
}

TEST_F(MovieCompiler, SegmentsOutOfTheirOrderAreNamed) {
    write("art/clips/mcLamp.yaml",
          "segments:\n  - {label: Late, frames: 40-60}\n  - {label: Early, frames: 1-5}\n"
          "children:\n  - man#lamp\n");
    EXPECT_FALSE(compile());
    EXPECT_NE(said.find("mcLamp.yaml:3: "), said.npos) << said;
    EXPECT_NE(said.find("frame 1 belongs to the segment before"), said.npos) << said;
}

TEST_F(MovieCompiler, AddressedPartsAreChildrenWithTheirLabels) {
    write("art/clips/movMan.yaml",
          "puppet: {drawing: man, named: {head: mcCabeza}}\n"
          "labels: {mcCabeza: {Normal: {}, Alegre: {mouth: open}}}\n"
          "segments:\n"
          "  - {label: Walk, frames: 1-5, act: {1: {}, 5: {head: 10}}, ends: walk Front}\n"
          "  - {label: [Stand, Wait], pose: {}}\n"
          "  - {label: Laugh, pose: {head: Alegre}}\n");
    ASSERT_TRUE(compile()) << said;
    const ClipDef& man = clip("movMan");
    ASSERT_TRUE(track(man, "mcCabeza") && track(man, "mcCabeza", 6) && track(man, "mcCabeza", 7));
    // The tracks are compared by address. Two tracks of equal content would not do, since the
    // child would be replaced between Walk and Stand.
    EXPECT_EQ(track(man, "mcCabeza"), track(man, "mcCabeza", 6))
        << "one child for as long as it is the same head";
    // This compiles again, so the reference man above is no longer valid from here on; that is why
    // the lines below call clip afresh.
    const auto& clips = compile()->clips;
    const ClipDef& normal = clips[track(clip("movMan"), "mcCabeza")->index];
    const ClipDef& laughing = clips[track(clip("movMan"), "mcCabeza", 7)->index];
    ASSERT_EQ(normal.labels.size(), 2u);
    EXPECT_EQ(normal.labels[1].name, "Alegre");
    EXPECT_FALSE(find(normal, 1, 0x00000a));
    EXPECT_TRUE(find(normal, 2, 9)) << "a face that is worn for long laughs with its mouth closed";
    // Laugh begins with another clip, whose first label has to be the wanted face, so that the
    // open mouth shows without a jump to a label.
    EXPECT_EQ(laughing.labels[0].name, "Alegre") << "a new clip stands on frame 1";
    EXPECT_TRUE(find(laughing, 1, 0x00000a));
    std::map<std::string, int> labels;
    for (const stage::Label& label : clip("movMan").labels) labels[label.name] = label.frame;
    EXPECT_EQ(labels, (std::map<std::string, int>{{"Walk", 1}, {"Stand", 6}, {"Wait", 6}, {"Laugh", 7}}));
    ASSERT_EQ(clip("movMan").marks.size(), 2u);  // it rests on frame 1, too
    EXPECT_EQ(clip("movMan").marks[1].kind, "walk");
    EXPECT_EQ(clip("movMan").marks[1].argument, "Front");
    EXPECT_EQ(clip("movMan").marks[1].frame, 5);
}

TEST_F(MovieCompiler, AnActionThatEndsWithABangStillEnds) {
    write("art/clips/mcDoor.yaml",
          "segments: [{label: Cierra, frames: 2-5, ends: cue, children: [man#lamp]}]\n"
          "marks: {5: sound golpe}\n");
    ASSERT_TRUE(compile()) << said;
    std::string last;
    for (const stage::Mark& mark : clip("mcDoor").marks)
        if (mark.frame == 5) last += mark.kind + " " + mark.argument + ";";
    // Both marks fall on frame 5, the last of the segment. The sound must not push out the cue,
    // and comes before it. The cue has no argument, hence the blank before the semicolon.
    EXPECT_EQ(last, "sound golpe;cue ;");
}

TEST_F(MovieCompiler, DecorationLeavesTheTreeAsItIs) {
    // This part stays the same in all three versions, so differences in the prints come only from
    // the children put in front of it.
    const std::string room =
        "  - {draw: man#lamp, loop: {1: {}, 20: {turn: 5}, 40: {}}}\n"
        "  - mcPuerta: {graph: man#crate, areas: {mcTarget: point 5 5}}\n"
        "areas:\n  mcWalkRange: polygon 0,0 10,0 10,10\n";
    write("art/clips/mcCuartoX.yaml", "children:\n  - man#crate\n" + room);
    ASSERT_TRUE(compile()) << said;
    auto names = [&] {
        std::vector<std::string> all;
        for (const Track& one : clip("mcCuartoX").tracks) all.push_back(one.name);
        return all;
    };
    const auto before = names();
    EXPECT_EQ(before.size(), 4u);  // ground, loop, door, floor
    // The prints are copied as numbers, because each compile here throws away the movie of the one
    // before.
    const uint64_t tree = compile()->treePrints.at("mcCuartoX"),
                   areas = compile()->areaPrints.at("mcCuartoX");

    // The two more drawings have no name and no movement. They must join the ground's track, so
    // there are still four tracks and both prints stay.
    write("art/clips/mcCuartoX.yaml",
          "children:\n  - man#crate\n  - {draw: man#lamp, at: [50, 0]}\n  - man#crate\n" + room);
    ASSERT_TRUE(compile()) << said;
    EXPECT_EQ(names(), before);
    EXPECT_EQ(compile()->treePrints.at("mcCuartoX"), tree);
    EXPECT_EQ(compile()->areaPrints.at("mcCuartoX"), areas);

    // A child with a name changes the tree, but it brings no area, so only the tree's print may
    // differ.
    write("art/clips/mcCuartoX.yaml", "children:\n  - man#crate\n  - mcNew: man#lamp\n" + room + "  \n");
    ASSERT_TRUE(compile()) << said;
    EXPECT_NE(compile()->treePrints.at("mcCuartoX"), tree);
    EXPECT_EQ(compile()->areaPrints.at("mcCuartoX"), areas);
}

TEST_F(MovieCompiler, AClipCanHaveAreasOfItsOwnWhereItIsPlaced) {
    write("art/clips/mcArrow.yaml", "graph: man#lamp\nareas: {mcTarget: point 5 5}\n");
    write("art/clips/mcRoom.yaml",
          "children:\n  - mcLeft: {clip: mcArrow, areas: {mcGraphTouch: rect 0 0 10 10}}\n  - mcRight: "
          "mcArrow\n");
    ASSERT_TRUE(compile()) << said;
    // The placed clip becomes one of its own, named after the room and the child, with the arrow's
    // parts and the added area.
    for (const char* name : {"mcGraph", "mcTarget", "mcGraphTouch"})
        EXPECT_TRUE(track(clip("mcRoom.mcLeft"), name)) << name;
    // The shared arrow must stay as it was, or mcRight would get the area, too.
    EXPECT_FALSE(track(clip("mcArrow"), "mcGraphTouch"));

    // An added area can't replace one that the clip already has; the equal names are a mistake.
    write("art/clips/mcRoom.yaml", "children:\n  - mcLeft: {clip: mcArrow, areas: {mcTarget: point 0 0}}\n");
    EXPECT_FALSE(compile());
    EXPECT_NE(said.find("two children \"mcTarget\""), said.npos) << said;
    // A clip placed inside itself would have no end, so it must be reported instead of being
    // followed.
    write("art/clips/mcRoom.yaml", "children:\n  - mcLeft: {clip: mcRoom, areas: {mcTarget: point 0 0}}\n");
    EXPECT_FALSE(compile());
    EXPECT_NE(said.find("which holds it"), said.npos) << said;
}

TEST_F(MovieCompiler, AThingToHoldFitsItsBox) {
    write("art/clips/mcCaja.yaml",
          "graph: {states: {Normal: man#crate, Rota: man#lamp}}\ninventory: yes\nareas: {mcTarget: "
          "point 0 9}\n");
    ASSERT_TRUE(compile()) << said;
    const ClipDef& crate = clip("mcCaja");
    // Frame 1 is the thing in the room and frame 2, with the label Inventory, the thing in its
    // box. The area to walk to belongs only to the first.
    ASSERT_EQ(crate.frames, 2);
    EXPECT_EQ(crate.labels[1].name, "Inventory");
    EXPECT_FALSE(track(crate, "mcTarget", 2));
    // The crate is 40 wide and goes from y -10 to 0. In the box it is 44 wide, a scale of 1.1, so
    // its left edge moves from -20 to -22 and its middle height, -5, comes to lie on 0.
    const Matrix inBox = *find(crate, 2, 0x0000f1);
    EXPECT_NEAR(inBox.apply(stage::Point{-20, -5}).x, -22, 1e-3);  // 44 wide around the middle
    EXPECT_NEAR(inBox.apply(stage::Point{-20, -5}).y, 0, 1e-3);
    // One track covers both frames, so the picture remains the same child when the thing changes
    // to its box.
    EXPECT_EQ(track(crate, "mcGraph", 1), track(crate, "mcGraph", 2));
}

TEST_F(MovieCompiler, ACaptionIsSetSmallerOnlyWhereItDoesNotFit) {
    write("texts/menu.yaml", "play: [Ya, Go, Ja, Oui, Ein ausgesprochen langes Wort, Sì, Да]\n");
    // The path is relative, so the test has to run from a directory that has this font under
    // art/fonts.
    std::ifstream font("art/fonts/Comfortaa-Bold.ttf", std::ios::binary);
    write("art/fonts/Comfortaa-Bold.ttf", {std::istreambuf_iterator<char>(font), {}});
    write("art/clips/mcMenu.yaml",
          "children:\n  - mcPlay: {caption: menu.play, at: [50, 50], box: [100, 20], size: 16}\n");
    write("texts/other.yaml", "tea:\n  - a\n  - b\n  - c\n  - 茶\n  - e\n  - f\n  - g\n");
    EXPECT_FALSE(compile());
    EXPECT_NE(said.find("texts/other.yaml:5: the font has no \"茶\""), said.npos) << said;
    // Emptied so that the mistake is gone and the next compile can succeed.
    write("texts/other.yaml", "");

    const stage::Movie* movie = compile();
    ASSERT_TRUE(movie) << said;
    // The caption still compiles; that it had to be set smaller is only a warning, which names the
    // language.
    EXPECT_NE(said.find("mcMenu.yaml:2: warning"), said.npos);
    EXPECT_NE(said.find("Aleman"), said.npos);
    const ClipDef& caption = movie->clips[track(clip("mcMenu"), "mcPlay")->index];
    ASSERT_EQ(caption.labels.size(), 7u);
    EXPECT_EQ(caption.labels[6].name, "Ruso");
    for (int frame = 1; frame <= 7; frame++) {
        const Track* text = track(caption, "txtCaption", frame);
        ASSERT_TRUE(text);
        const stage::TextStyle& style = movie->clips[text->index].text;
        // Frame 5 holds the long German text, the only one that doesn't fit at size 16.
        EXPECT_EQ(style.size == 16, frame != 5) << frame;
        // A text whose height is 20 has to start at y -10. The height is read for each frame,
        // since the smaller one must be centred as well.
        EXPECT_NEAR(text->keys[0].pose.y * 2, -style.height, 1e-3) << "in the middle of its box";
    }
}

TEST_F(MovieCompiler, NoLineBeginsWithASignThatStandsApart) {
    write("texts/x.yaml", "tea: [a b, a b, a b, \"« Du thé ? » !\", a b, a b, Чай — это чай]\n");
    const stage::Movie* movie = compile();
    ASSERT_TRUE(movie) << said;
    const auto& tea = movie->texts.at("x.tea");
    EXPECT_EQ(tea[0], "a b");
    // The blanks inside the quotes and before ? and ! no longer allow a break, while the one
    // between the two words still does.
    EXPECT_EQ(tea[3], "«\u00a0Du thé\u00a0?\u00a0»\u00a0!");
    // Only the blank before the dash is tied. A line may end after the dash but not begin with it.
    EXPECT_EQ(tea[6], "Чай\u00a0— это чай");
}

TEST_F(MovieCompiler, LargeLightMovesInSteps) {
    const auto write9 = [&](const std::string& every) {
        write("art/clips/mcLight.yaml",
              "frames: 9\nchildren: [{draw: man#lamp, keys: {1: {}, 9: {at: [80, 0], ease: even}, every: " +
                  every + "}}]\n");
    };
    write9("3");
    ASSERT_TRUE(compile()) << said;
    std::vector<std::pair<int, float>> steps;
    for (const Track::Key& key : clip("mcLight").tracks.at(0).keys) steps.emplace_back(key.frame, key.pose.x);
    // Every third frame gets the place it has on the even way: 3 of 8 steps is 30, 6 of 8 is 60.
    // The last key stays on 9 with 80, although the next step would fall on 10.
    EXPECT_EQ(steps, (std::vector<std::pair<int, float>>{{1, 0}, {4, 30}, {7, 60}, {9, 80}}));

    // Steps of no frames would never get from one key to the next, so they must be refused.
    write9("0");
    EXPECT_FALSE(compile());
    EXPECT_NE(said.find("every: 8"), std::string::npos) << said;
}

TEST_F(MovieCompiler, TextsAreTypedWithPlainKeysAndSetWithPrintedSigns) {
    write("texts/x.yaml", "tea: [El libro 'Té', \"\\\"Don't!\\\" Hm...\", a, a, Hm ... ja, a, a]\n");
    const stage::Movie* movie = compile();
    ASSERT_TRUE(movie) << said;
    const auto& tea = movie->texts.at("x.tea");
    EXPECT_EQ(tea[0], "El libro 'Té'");
    // Straight double quotes turn into an opening and a closing one, the apostrophe inside the
    // word is bent, and three dots become one sign. The single quotes around the word in the first
    // text stay as typed.
    EXPECT_EQ(tea[1], "“Don’t!” Hm…");
    // The blank before the dots is tied as well, so they can't begin a line.
    EXPECT_EQ(tea[4], "Hm\u00a0… ja");
}

TEST_F(MovieCompiler, TheSameSourcesGiveTheSameBytes) {
    write("art/clips/movMan.yaml",
          "puppet: {drawing: man}\nsegments:\n  - {label: A, act: {1: {}, 9: {arm: 50, ease: bounce}}, ends: "
          "cue}\n");
    write("art/clips/mcCuartoX.yaml",
          "children:\n  - {puppet: movMan, act: A, at: [5, 5]}\n  - {draw: man#lamp, loop: {1: {}, 9: {at: "
          "[1, 1]}, 19: {}}}\n");
    ASSERT_TRUE(compile()) << said;
    // Kept as a copy, because the second compile replaces the compiler that wrote it.
    const std::vector<uint8_t> first = written();
    ASSERT_TRUE(compile()) << said;
    EXPECT_FALSE(first.empty());
    EXPECT_EQ(first, written());
}

}  // namespace
