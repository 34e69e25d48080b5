/*
 * Turns one drawn part into a clip that moves as if its owner talked. speakingPart picks a picture
 * or a pose for each frame from one fixed string of signs, so clips that start together keep the
 * same beat. Finished clips go into the library under a name and are found there the next time.
 * The nod of a head is separate: a pose worked out from the frame number and the neck alone.
 */
#include "tools/movie/Speech.h"

#include <cmath>
#include <numbers>
#include <string_view>

#include "tools/movie/Motion.h"

namespace movie::speech {

namespace {

// One sign for two frames: W wide open, o round, - closed. Words of different length, and breath between
// them.
constexpr std::string_view syllables = "Wo-WW-o-Wo--WW-oW-o-W--o-WWo-W---";
constexpr int signFrames = 2;

// Frame 1 is rest, frames 2 and 3 give the first sign, 4 and 5 the second. Frame 0, or one past
// the clip's end, would read outside the string.
char signAt(int frame) { return frame == 1 ? '-' : syllables[size_t(frame - 2) / signFrames]; }

// The first of these pictures that the part has
const Part* pictureOf(const Part& part, std::initializer_list<std::string_view> words) {
    for (const std::string_view word : words)
        if (const auto found = part.variants.find(word); found != part.variants.end())
            return found->second.get();
    return nullptr;
}

// What a mouth shows for each sign. Who laughs speaks laughing, all others with "talk" or "open".
struct Mouth {
    const Part *still, *closed, *wide, *round;
};

// A shown "open" or "laugh" is itself the wide mouth and closes to the part's plain drawing. A
// shown picture that is none of the speaking ones stays as the closed mouth, so the expression
// returns between words. `wide` is null when the part has no picture to open with, and mouthAt
// must cope with that.
Mouth mouthOf(const Part& part, const Part& shown, bool closes) {
    const Part *open = pictureOf(part, {"open"}), *round = pictureOf(part, {"o", "oh"});
    const bool laughs = &shown == open || &shown == pictureOf(part, {"laugh"});
    const Part* wide = laughs ? &shown : pictureOf(part, {"talk", "open", "o"});
    const bool isClosed = !laughs && &shown != round && &shown != wide;
    return {closes ? &part : &shown, isClosed ? &shown : &part, wide, round ? round : wide};
}

Sprite mouthAt(Library& library, const Mouth& mouth, char sign) {
    Sprite sprite;
    const Part* picture = sign == 'W' ? mouth.wide : sign == 'o' ? mouth.round : mouth.closed;
    sprite.index = library.shape(picture ? *picture : *mouth.still);
    if (picture) return sprite;
    // With no picture for the sign, the still mouth is stretched. The shift keeps its top edge in
    // place: a top at 10 scales to 16, and 10 * (1 - 1.6) = -6 brings it back.
    constexpr float opened = 1.6f;
    sprite.pose.scaleY = opened;
    sprite.pose.y = float(library.movie.shapes[sprite.index].bounds.top() * (1 - opened));
    return sprite;
}

}  // namespace

bool moves(const std::string& part) {
    return part.starts_with("mouth") || part.starts_with("jaw") || part.starts_with("stache");
}

uint32_t speakingPart(Library& library, const Part& part, const Part& shown, bool rests) {
    const bool closes = rests && &shown == pictureOf(part, {"open"});
    // The name is the key for reuse, so it must differ wherever the frames differ: the same open
    // picture has one clip that closes and one that doesn't.
    const std::string name = shown.address + (closes ? " speaking, then closed" : " speaking");
    if (const uint32_t* made = library.find(name)) return *made;
    stage::ClipDef clip;
    clip.name = name;
    // 33 signs of two frames and the resting frame make 67.
    clip.frames = uint16_t(1 + signFrames * int(syllables.size()));
    const bool isMouth = part.name.starts_with("mouth"), isJaw = part.name.starts_with("jaw");
    const Mouth mouth = mouthOf(part, shown, closes);
    const double side = part.name.ends_with("Left") ? -1 : 1;
    Rows rows;
    for (int frame = 1; frame <= clip.frames; frame++) {
        const char sign = signAt(frame);
        // Half-open counts as 0.6: a jaw drops by 4.8 instead of 8, a stache turns by 5.4 instead
        // of 9.
        const double open = sign == 'W' ? 1 : sign == 'o' ? 0.6 : 0;
        Sprite sprite;
        if (isMouth && frame > 1) {
            sprite = mouthAt(library, mouth, sign);
        } else {
            sprite.index = library.shape(isMouth ? *mouth.still : shown);
            if (isJaw) sprite.pose.y = float(8 * open);
            if (!isMouth && !isJaw) sprite.pose.rotation = float(9 * side * open);
        }
        rows.put({}, frame, std::move(sprite));
    }
    clip.tracks = rows.tracks();
    waitForWords(clip);
    return library.add(std::move(clip));
}

// Two swings that don't fit together, and soft at both ends
stage::Pose nod(int frame, stage::Point neck) {
    const double time = double(frame - 1) / nodFrames, turn = 2 * std::numbers::pi * time;
    // Rises from 0 at frame 1 to 1 at frame 10 and falls again from frame 64. Without it the
    // second sine, which starts at an offset, would make the head jump.
    const double soft = std::min(1.0, 8 * std::min(time, 1 - time));
    const double degrees = soft * (2 * std::sin(3 * turn) + 1.4 * std::sin(5 * turn + 1));
    const double lift = -1.2 * soft * std::abs(std::sin(4 * turn));
    Place place{neck.x, neck.y + lift};
    place.turn = degrees;
    // Read from the right: the neck goes to the origin, the head turns there, then it goes back,
    // moved by the lift.
    return poseOf(matrixOf(place) * stage::Matrix{1, 0, 0, 1, -neck.x, -neck.y});
}

// Replaces the labels and marks that the clip has, so others must be added afterwards.
void waitForWords(stage::ClipDef& clip) {
    clip.labels = {{"Habla", 2}};
    clip.marks = {{1, "rest", ""}};
}

}  // namespace movie::speech
