/*
 * Turns the YAML words for poses, acts and eases into plain records. Names of other poses and acts
 * are kept as written, and PoseBook looks them up later. An act reads its keys through readPose,
 * which reads each part through readPartPose and hands a key's own ease back through a pointer. A
 * bare scalar is a short form for a whole part, pose or act and is dealt with before the entries.
 * Mistakes are reported on the node they belong to.
 */
#include "tools/movie/PoseReader.h"

#include <algorithm>

namespace movie {

namespace {

PartPose readPartPose(Yaml& yaml, const YAML::Node& value) {
    PartPose part;
    part.where = yaml.where(value);
    if (value.IsScalar()) {
        double turn = 0;
        // Numbers are tried first: 30 is a turn, while "open" names a picture. A picture whose
        // name is itself a number needs the long form with "draw".
        if (Yaml::isNumber(value.Scalar(), turn))
            part.turn = turn;
        else
            part.draw = value.Scalar();
        return part;
    }
    for (const auto& [word, v] : yaml.entries(value)) {
        if (word == "turn") {
            part.turn = yaml.number(v);
        } else if (word == "at") {
            const std::vector<double> at = yaml.numbers(v, 2, 2);
            part.x = at[0], part.y = at[1];
        } else if (word == "scale") {
            const std::vector<double> scale = yaml.numbers(v, 1, 2);
            // With one number, front and back of the list are the same, so 2 scales both ways,
            // while 1 and 2 give scaleX 1 and scaleY 2.
            part.scaleX = scale[0], part.scaleY = scale.back();
        } else if (word == "stretch") {
            part.stretch = yaml.number(v);
        } else if (word == "alpha") {
            part.alpha = yaml.number(v);
        } else if (word == "draw") {
            part.draw = yaml.text(v);
        } else if (word == "blink") {
            part.blink = yaml.flag(v);
        } else if (word == "over") {
            part.over = yaml.text(v);
        } else if (word == "under") {
            part.under = yaml.text(v);
        } else {
            yaml.wrong(v, "unknown word \"" + word + "\"");
        }
    }
    return part;
}

}  // namespace

Ease readEase(Yaml& yaml, const YAML::Node& value) {
    const std::pair<const char*, Ease> words[] = {
        {"both", Ease::Both}, {"in", Ease::In},         {"out", Ease::Out},   {"even", Ease::Even},
        {"back", Ease::Back}, {"bounce", Ease::Bounce}, {"hold", Ease::Hold}, {"flow", Ease::Flow}};
    const std::string text = yaml.text(value);
    for (const auto& [word, ease] : words)
        if (text == word) return ease;
    yaml.wrong(value, "ease is both, in, out, even, back, bounce, hold or flow");
    return Ease::Both;
}

PoseText readPose(Yaml& yaml, const YAML::Node& value, Ease* ease) {
    PoseText pose;
    pose.where = yaml.where(value);
    if (value.IsScalar()) {
        pose.from = value.Scalar();
        return pose;
    }
    for (const auto& [word, v] : yaml.entries(value)) {
        if (word == "from" || word == "mirror" || word == "pose") {
            // The three words fill the same field, so a second one in the same pose is a mistake.
            if (!pose.from.empty()) yaml.wrong(v, "a pose builds on one other");
            pose.from = yaml.text(v);
            pose.mirror = word == "mirror";
        } else if (word == "view") {
            pose.view = yaml.text(v);
        } else if (word == "plant") {
            if (v.IsSequence())
                for (const YAML::Node& part : v) pose.plant.push_back(yaml.text(part));
            else
                pose.plant.push_back(yaml.text(v));
        } else if (word == "ease" && ease) {
            *ease = readEase(yaml, v);
        } else {
            // What is no word of the pose itself is taken as the name of a part. Whether the
            // figure has it can't be known here; Puppet::check tests that against the drawing.
            pose.parts.emplace_back(word, readPartPose(yaml, v));
        }
    }
    return pose;
}

ActText readAct(Yaml& yaml, const YAML::Node& value) {
    ActText act;
    act.where = yaml.where(value);
    if (value.IsScalar()) {
        act.name = value.Scalar();
        return act;
    }
    // The act's own ease is read in a pass of its own, so that it also holds for keys written
    // above it.
    Ease usual = Ease::Both;
    const Yaml::Entries entries = yaml.entries(value);
    for (const auto& [word, v] : entries)
        if (word == "ease") usual = readEase(yaml, v);
    for (const auto& [word, v] : entries) {
        double frame = 0;
        if (word == "play") {
            act.name = yaml.text(v);
            // The two words may come in either order: "times" 3 followed by "play" stays 3, and
            // "play" alone counts as once.
            act.times = std::max(act.times, 1);
        } else if (word == "times") {
            act.times = std::clamp(yaml.whole(v), 1, 100);
        } else if (word == "ground") {
            const std::vector<double> ground = yaml.numbers(v, 1, 2);
            act.groundX =
                ground.size() > 1 ? ground[0] : -ground[0];  // one number: forwards, and it looks left
            act.groundY = ground.size() > 1 ? ground[1] : 0;
        } else if (Yaml::isNumber(word, frame) && frame >= 1 && frame == int(frame)) {
            ActText::Key key{frame, {}, usual};
            // The key starts with the act's usual ease, which readPose overwrites only when the
            // key names one.
            key.pose = readPose(yaml, v, &key.ease);
            if (!act.keys.empty() && act.keys.back().frame >= frame)
                yaml.wrong(v, "poses stand in the order of their frames, counted from 1 at the act's start");
            act.keys.push_back(std::move(key));
        } else if (word != "ease") {
            yaml.wrong(v, "an act is poses on frames: {1: stand, 9: reach}, not \"" + word + "\"");
        }
    }
    // Equal means that both are missing or both are there, and either is a mistake.
    if (act.name.empty() == act.keys.empty())
        yaml.wrong(value, "an act either has poses or plays another act");
    return act;
}

}  // namespace movie
