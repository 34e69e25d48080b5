/*
 * Checks the loaded rooms for names and labels that lead nowhere, before a player meets them.
 * findMistakes first lets the headless host load the rooms, because the checks read the engine's
 * own lists of scenes, things, flows and tasks. RoomChecker then goes from scene to thing to flow
 * to task and compares what each names with the engine and with the clip definitions of the movie.
 * The result joins these mistakes with the complaints from the log.
 */
#include "tools/rooms/RoomChecker.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/depth/SortRule.h"
#include "engine/flow/ConditionCodes.h"
#include "engine/flow/ConditionTests.h"
#include "engine/flow/Friend.h"
#include "engine/flow/Task.h"
#include "engine/scene/Item.h"
#include "engine/scene/Scene.h"
#include "engine/state/ClipProperties.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/tasks/ClipTasks.h"
#include "host/headless/HeadlessHost.h"
#include "roomkit/Slips.h"

namespace {

std::string quoted(std::string_view name) { return "\"" + std::string(name) + "\""; }

// Paths that begin with this start at Main::Root and not in a room.
constexpr std::string_view root = "Main.Root.";

// Such a name gets its value while the game runs, so the lookups below pass over it without a
// mistake.
bool hasVariable(std::string_view name) { return name.find('<') != name.npos; }

// Clips may do without these: they then stay as they are.
bool mayBeMissing(std::string_view label) { return label == "Normal" || label == "Escenary"; }

// Without a dot rfind gives npos, and npos + 1 is 0, so the whole path is returned: "mcA.mcB"
// gives "mcB", and "mcB" stays "mcB".
std::string lastName(const std::string& path) { return path.substr(path.rfind('.') + 1); }

const Clip* pictureOf(const Item& item) { return childOf(item.mc, "mcGraph"); }

// What a task moves when it plays a label
const Clip* movedBy(const Item& item) { return movesAsAWhole(item) ? item.mc.get() : pictureOf(item); }

// item_, flow_ and task_ say where the walk is at the moment. The checks read them, and wrong()
// builds its message from them, so they have to be set before a check and set back to null when it
// leaves a flow or a task.
class RoomChecker {
  public:
    explicit RoomChecker(const stage::Movie& movie) : movie_(movie) {}

    std::vector<std::string> run() {
        for (const Scene* scene : Engine::Scenes) {
            for (const Item* item : scene->Items) check(*item);
            checkOrder(*scene);
        }
        // Hands the list over and leaves the checker without it, so a checker is good for one run.
        return std::move(mistakes_);
    }

  private:
    // The thing, and its flows

    void check(const Item& item) {
        item_ = &item;
        // Still points into the thing before; left so, a mistake of this thing would be put down
        // to a foreign flow.
        flow_ = nullptr;
        task_ = nullptr;
        // Ends here, as the checks of the flows look for clips inside this one.
        if (item.Tipo == "W" && !item.mc) return wrong("it has no clip");
        if (item.Tipo == "W" && !item.IsCharacter && !pictureOf(item)) wrong("its clip has no mcGraph");
        for (const Friend* flow : item.Friends) check(*flow);
    }

    // Where several people walk, only what stands in the room's first order can cover them. What lies low has
    // nobody to cover.
    void checkOrder(const Scene& scene) {
        constexpr double knee = 50;
        const auto isPerson = [](const Item* item) { return item->IsCharacter; };
        // With fewer than two people, or without the sorting for several, the order in the room
        // isn't in question.
        if (!scene.MultiCharacterSort || std::ranges::count_if(scene.Items, isPerson) < 2) return;
        flow_ = nullptr;
        task_ = nullptr;
        for (const Item* item : scene.Items) {
            // Gives null for a person, who is then passed over below: this concerns the things
            // that people walk around.
            const Clip* picture = item->IsCharacter ? nullptr : pictureOf(*item);
            if (item->ID.starts_with("FLECHA_") || item->ID.starts_with("BOTON_")) continue;
            // The height is measured in the room's own coordinates, so the scale of the thing
            // counts too.
            if (!picture || !childOf(item->mc, "mcFront") || picture->bounds(scene.Movie).height < knee)
                continue;
            const SortRule* order = scene.MainSortRule;
            item_ = item;
            if (!order || std::ranges::find(order->Items, item) == order->Items.end())
                wrong("it has an mcFront, but the room's first frontToBack doesn't name it");
        }
    }

    void check(const Friend& flow) {
        flow_ = &flow;
        task_ = nullptr;
        // Has to come before the tasks are checked, since clip() and hero() search in these rooms.
        places_ = placesOf(flow);
        const bool hasStart = flow.StartTask || flow.StartInvTask || flow.EventTask;
        if (!flow.Tasks.empty() && !hasStart) wrong("nothing starts it");
        // A flow that bears the name of another thing is the one for dropping that thing here, and
        // dropping needs the area mcDrag.
        const Item* dropped = item_->Tipo == "W" ? Engine::FindItem(flow.Name) : nullptr;
        if (dropped && dropped->Tipo == "W" && !descendant(item_->mc, "mcDrag"))
            wrong("its clip has no mcDrag on which things are dropped");
        // FindTask looks tasks up by name, so two of the same name in one flow couldn't be told
        // apart.
        std::set<std::string> names;
        for (const Task* task : flow.Tasks) {
            task_ = task;
            if (!names.insert(task->ID).second) wrong("another task has the same name");
            checkParents();
            checkTask();
        }
    }

    // Where its tasks may run: in its own room, in those that it enters, and anywhere for what is held and
    // for what follows a countdown that goes on in other rooms.
    std::vector<Scene*> placesOf(const Friend& flow) const {
        // The thing's own room comes first, and the searches stop at the first find, so it wins
        // over the others. A room may stand here twice; that costs time but changes nothing.
        std::vector<Scene*> places{item_->Scene};
        // A scene that isn't found is left out here without a word; checkScene reports it.
        for (const Task* task : flow.Tasks)
            if (Scene* scene = task->SubType == GOTO_SCENE ? Engine::FindScene(task->SceneName) : nullptr)
                places.push_back(scene);
        if (flow.StartInvTask || followsCountdown(flow))
            for (Scene* scene : Engine::Scenes) places.push_back(scene);
        return places;
    }

    bool followsCountdown(const Friend& flow) const {
        // Looks through all flows of the same thing for an event that launches this one and isn't
        // bound to its own scene.
        for (const Friend* other : item_->Friends)
            for (const Task* task : other->Tasks)
                if (task->Type == EVENT && task->FriendToLunch == flow.Name && !task->OnlyInOwnScene)
                    return true;
        return false;
    }

    void checkParents() {
        // Tasks wait for tasks of their own flow, so the names are looked up there and nowhere
        // else.
        const auto check = [this](const Texts& names) {
            for (const std::string& name : names)
                if (!flow_->FindTask(name)) wrong("it waits for " + quoted(name) + ", which is no task");
        };
        check(task_->ParentNames);
        check(task_->FinishParentNames);
    }

    void checkTask() {
        const Task& task = *task_;
        // The lookup is made for its report, hence the (void). A check further down may look up
        // the same name again; wrong() drops the repeated message when it follows directly.
        for (const std::string& name : {task.ItemName, task.CharacterName, task.Item.name()})
            if (!name.empty()) (void)item(name);
        if (!task.CharacterMovieName.empty() && !hasVariable(task.CharacterMovieName))
            person(task.CharacterMovieName);
        if (task.Type == CONDITIONAL) checkBranches();
        if (task.Type == EVENT && task.SubType == HIT_CHAR) (void)clip(task.HitMovieName);
        if (task.Type == ITEM) checkItem();
        if (task.Type == MOVIE) checkMovie();
        if (task.Type == MASK) checkMask();
        if (task.Type == WALK) checkWalk();
        if (task.Type == MOVE) checkMove();
        if (task.Type == ZOOM && !task.MovieName.empty()) (void)clip(task.MovieName);
        if (task.Type == EXPRESSION && task.SubType != UNLOCK)
            checkFace(heroOr(task.CharacterName), task.Expresion);
        if (task.Type == PANEL || task.Type == TALK) checkFace(heroOr(task.ItemName), task.Expresion);
        if (task.Type == INVENTORY && task.SubType == ITEM) checkInventory();
        if (task.Type == SCENE) checkScene();
        if (task.Type == CHARACTER && task.SubType == SET_SCENE) (void)scene(task.SceneName);
        if (task.Type == MAP && task.SubType != UPDATE) (void)scene(task.val.text());
        if (task.Type == SCREEN) checkScreen();
        if (task.Type == SOUND) checkSound(task.SoundName);
        if (!task.FriendToLunch.empty()) checkLaunched();
        if (task.Type == TALK) checkDialogue(task.BlockName);
    }

    // What tasks name

    void checkBranches() {
        for (const auto& branch : task_->Branches) {
            checkTests(*branch);
            checkZones(*branch);
        }
        // "NADA" is a target without a task. Other targets have to be in this same flow.
        for (const auto& branch : task_->Branches)
            if (branch->Target != "NADA" && !flow_->FindTask(branch->Target))
                wrong("it branches to " + quoted(branch->Target) + ", which is no task");
        // The test for an empty list has to come first, as back() needs an element. A conditional
        // without branches gets the same message.
        if (task_->Branches.empty() || task_->Branches.back()->Condition != ELSE)
            wrong("its last branch is not for all other cases");
    }

    void checkTests(const TaskBranch& branch) {
        // A condition may join several tests with ";", each with its argument after "@":
        // "HIT_CHAR@mcZona" is looked up as HIT_CHAR. A term without "@" is taken whole, because
        // substr accepts npos.
        for (const std::string& term : Engine::Split(branch.Condition, ";"))
            if (const std::string name = term.substr(0, term.find('@'));
                !ConditionTest::exists(name) && name != ELSE)
                wrong("it asks for " + quoted(name) + ", which is no test of a condition");
    }

    // "HIT_CHAR@mcZona"
    void checkZones(const TaskBranch& branch) {
        // A branch with clips in its own fields isn't searched for clips in its condition.
        if (!branch.MovieName.empty() || !branch.MovieA.empty()) return;
        for (const std::string& term : Engine::Split(branch.Condition, ";"))
            for (const std::string_view test :
                 {HIT_CHAR, DONTHIT_CHAR, MOUSE_OVER_MOVIE, MOUSE_NOT_OVER_MOVIE})
                if (term.starts_with(std::string(test) + "@")) (void)clip(term.substr(test.size() + 1));
    }

    void checkItem() {
        const Item* target = item(task_->ItemName);
        // item() has already reported a name that it doesn't know, and a thing without a clip has
        // no labels to check.
        if (!target || !target->mc) return;
        // This label belongs to the mcGraph, even for a thing that moves as a whole; the labels
        // for stopping and playing go to whichever of the two moves.
        if (task_->SubType == GRAPH_LABEL) return checkLabel(pictureOf(*target), task_->GraphLabel);
        if (task_->SubType == STOP_LABEL || task_->SubType == PLAY_LABEL)
            checkLabel(movedBy(*target), task_->Label);
    }

    void checkMask() {
        // Other kinds of mask task aren't asked for clips.
        if (task_->SubType != START) return;
        clipOfRoom(task_->val.text());
        clipOfRoom(task_->MovieName);
    }

    void checkMovie() {
        const stage::ClipDef* target = task_->MovieName.empty() ? nullptr : clip(task_->MovieName);
        if (target && (task_->SubType == STOP_LABEL || task_->SubType == PLAY_LABEL))
            checkLabel(*target, lastName(task_->MovieName), task_->Label);
    }

    void checkWalk() {
        // For a click the target is the thing that owns the flow. Other kinds of walk leave it
        // null and skip the checks of mcTarget.
        const Item* target = task_->SubType == CLICKED_ITEM ? item_
                             : task_->SubType == ITEM       ? item(task_->ItemName)
                                                            : nullptr;
        if (target && !childOf(target->mc, "mcTarget")) wrong(target->ID + " has no mcTarget to walk to");
        if (task_->SubType == MOVIE) clipOfRoom(task_->MovieName);
        if (target) checkGround(childOf(target->mc, "mcTarget"));
        // The first room that has the guide decides; a clip of the same name in a later room isn't
        // looked at.
        if (task_->SubType == MOVIE)
            for (const Scene* place : places_)
                if (const Clip* guide = descendantOf(place->Movie, task_->MovieName))
                    return checkGround(guide);
    }

    void checkGround(const Clip* guide) {
        const Scene* scene = guide ? sceneOf(*guide) : nullptr;
        // A guide outside any scene, or a scene without bounds for walking, has no ground to
        // compare with.
        if (!scene || !scene->WalkBounds) return;
        // The origin of the guide is where the walk ends. It goes through stage coordinates into
        // those of the room, so it may lie at any depth.
        const Point place = scene->Movie->toOwn(guide->toStage({0, 0}));
        // With the top at 200 and cells 10 high, y = 237 gives row 3. floor matters above the top:
        // y = 195 gives -1, outside the grid, where a plain cast would give row 0.
        const int row = int(std::floor((place.y - scene->WalkBounds->top()) / scene->CellHeight));
        const int col = int(std::floor((place.x - scene->WalkBounds->left()) / scene->CellWidth));
        if (!Engine::IsWalkableCell(scene->TerrainMask, row, col))
            wrong("it walks to " + pathIn(*scene, *guide) + ", which doesn't lie on the ground");
    }

    static const Scene* sceneOf(const Clip& clip) {
        // Climbs from the clip itself upwards, so the nearest scene wins.
        for (const Clip* part = &clip; part; part = part->parent())
            if (const Scene* scene = Engine::FindSceneByMovie(part->name())) return scene;
        return nullptr;
    }

    static std::string pathIn(const Scene& scene, const Clip& clip) {
        // Puts the names of the parents in front, up to but without the room's own clip, so the
        // message shows a path like those in the tasks.
        std::string path = clip.name();
        for (const Clip* part = clip.parent(); part && part != scene.Movie; part = part->parent())
            path = part->name() + "." + path;
        return path;
    }

    // Who stands in another room goes to a guide of that room.
    void checkMove() {
        const Item* moved = task_->ItemName.empty() ? nullptr : item(task_->ItemName);
        Clip* room = moved && moved->mc ? moved->mc->parent() : nullptr;
        // The room where the moved thing stands is asked first, and a find there is enough.
        // Otherwise clip() searches the rooms of the flow and reports a failure.
        if (!descendantOf(room, task_->TargetMovieName)) (void)clip(task_->TargetMovieName);
    }

    void checkInventory() {
        const Item* target = item(task_->ItemName);
        // Taking a thing out of the inventory doesn't need its look there, so REMOVE asks for no
        // label.
        if (target && target->mc && task_->InventoryOp != REMOVE) checkLabel(target->mc, "Inventory");
    }

    void checkScene() {
        if (task_->SubType == CHANGE_SCENE_SOUND) return checkSound(task_->SoundName);
        if (task_->SubType != GOTO_SCENE) return;
        const Scene* target = scene(task_->SceneName);
        // An empty name is fine: the task then gives no clip to come in at.
        if (target && !task_->MovieName.empty() && !descendantOf(target->Movie, task_->MovieName))
            wrong(target->Name + " has no clip " + task_->MovieName + " to come in at");
    }

    void checkScreen() {
        const Clip* screen = Main::child(task_->MovieName);
        if (!screen) return wrong("there is no screen " + quoted(task_->MovieName));
        if (!task_->Label.empty()) checkLabel(screen, task_->Label);
    }

    void checkSound(const std::string& name) {
        if (!name.empty() && !movie_.sounds.contains(name)) wrong("there is no sound " + quoted(name));
    }

    void checkLaunched() {
        const Item* target = item(task_->ItemName);
        if (target && !target->FindFriend(task_->FriendToLunch))
            wrong(target->ID + " has no flow " + quoted(task_->FriendToLunch));
    }

    // A dialogue starts tasks of the flow in which it is held.
    void checkDialogue(const std::string& first) {
        // Names are marked as known before they are followed, so a dialogue that leads back to an
        // earlier line ends here, and a missing line is reported once.
        std::set<std::string> known;
        std::vector<std::string> open{first};
        while (!open.empty()) {
            const std::string name = open.back();
            open.pop_back();
            if (name.empty() || !known.insert(name).second) continue;
            const Block* block = Engine::DialogAdmin->Blocks.at(Engine::DialogAdmin->blockIndex(name));
            if (!block) {
                wrong("there is no dialogue line " + quoted(name));
                continue;
            }
            checkLine(*block);
            // A line that ends the dialogue may still name a next one, which isn't followed. Its
            // options are followed in any case.
            if (!block->EndsDialog) open.push_back(block->NextBlock);
            for (const auto& option : block->Options) open.push_back(option->NextBlock);
        }
    }

    void checkLine(const Block& line) {
        if (!line.Speaker.empty()) (void)item(line.Speaker);
        for (const std::string& face : {line.MainStartExpression, line.MainEndExpression})
            checkFace(hero(), face);
        // The actions are looked up in the flow that is being checked, so the same line can be
        // right in one flow and wrong in another.
        for (const std::string& name : {line.StartAction, line.EndAction})
            if (!name.empty() && !flow_->FindTask(name))
                wrong("its line " + line.Name + " starts " + quoted(name) +
                      ", which is no task of this flow");
        // Any one of these is enough: the end of the dialogue, the marker of the last option, or a
        // next line.
        const bool leads = line.EndsDialog || line.lastOptionMarker || !line.NextBlock.empty();
        if (line.BlockType == "B" && !leads) wrong("nothing follows its line " + line.Name);
    }

    // Looking up. Each of these reports what it doesn't find.

    const Item* hero() const {
        // Takes the first match in the order of places_, thus from the thing's own room if the
        // hero stands there. Null when no room has him; the checks of faces then pass in silence.
        for (const Scene* scene : places_)
            for (const Item* item : scene->Items)
                if (item->mc && item->mc->name() == Engine::StartCharacterMovieName) return item;
        return nullptr;
    }

    const Item* heroOr(const std::string& name) { return name.empty() ? hero() : item(name); }

    const Item* item(const std::string& name) {
        if (name == CURRENT_CHARACTER || name == CURRENT_CHARACTER_ALIAS) return hero();
        // Both words stand for the thing whose flow is being checked.
        if (name == CLICKED_ITEM || name == CURRENT_DELAY) return item_;
        // What is dragged is known only during play. So null can mean "not known here" as well as
        // "reported as missing", and callers have to accept it without a message of their own.
        if (name == DRAGGED_ITEM || hasVariable(name)) return nullptr;
        const Item* found = Engine::FindItem(name);
        if (!found) wrong("there is no item " + quoted(name));
        return found;
    }

    void person(const std::string& clipName) {
        if (!Engine::FindMovieCharacter(clipName)) wrong("there is nobody called " + quoted(clipName));
    }

    const Scene* scene(const std::string& name) {
        const Scene* found = Engine::FindScene(name);
        if (!found) wrong("there is no scene " + quoted(name));
        return found;
    }

    // Walks and masks know only the clips of the room that is seen.
    void clipOfRoom(const std::string& path) {
        // Has to come before clip(), which would accept a path from the root.
        if (path.starts_with(root)) return wrong(quoted(path) + " has to be a clip of the room");
        (void)clip(path);
    }

    // In any room where the flow may run, or from the root.
    const stage::ClipDef* clip(const std::string& path) {
        if (hasVariable(path)) return nullptr;
        if (path.starts_with(root)) {
            const std::string fromRoot = path.substr(root.size());
            // A find from the root ends the search; otherwise the path goes on, still with its
            // beginning, to the searches below.
            if (const stage::ClipDef* found = descendant(Main::Root, fromRoot)) return found;
        }
        if (const stage::ClipDef* found = descendant(Main::Root, path)) return found;
        for (const Scene* place : places_)
            if (const stage::ClipDef* found = descendant(place->Movie, path)) return found;
        wrong("there is no clip " + quoted(path));
        return nullptr;
    }

    // On whatever frame it is there: a flow may show that frame first.
    const stage::ClipDef* descendant(const Clip* from, const std::string& path) const {
        // Walks the definitions and not the living clips, so a child that appears on a later frame
        // is found as well. `from` must not be null.
        const stage::ClipDef* found = movie_.find(from->className());
        for (const std::string& name : Engine::Split(path, ".")) {
            if (!found) return nullptr;
            // Shapes have no children to go into, so tracks that make clips are the ones compared.
            // The first of that name is followed.
            const auto track = std::ranges::find_if(found->tracks, [&](const stage::Track& child) {
                return child.makes == stage::Track::Makes::Clip && child.name == name;
            });
            found = track == found->tracks.end() ? nullptr : &movie_.clips[track->index];
        }
        return found;
    }

    void checkFace(const Item* who, const std::string& face) {
        // A person without an mcCabeza has no face to check and passes.
        const Clip* head = who ? childOf(who->mc, "mcCabeza") : nullptr;
        if (head && !face.empty() && !head->hasLabel(face))
            wrong("the head of " + who->mc->name() + " has no label " + quoted(face));
    }

    void checkLabel(const Clip* clip, const std::string& label) {
        // Goes from the living clip to its definition, where the labels stand with their frames
        // and the marks can be read.
        const stage::ClipDef* def = clip ? movie_.find(clip->className()) : nullptr;
        if (def) checkLabel(*def, clip->name(), label);
    }

    void checkLabel(const stage::ClipDef& clip, const std::string& name, const std::string& label) {
        if (hasVariable(label)) return;
        // Many things have an mcGraph, so that name would say little; the name of the definition
        // is shown instead.
        const std::string who = name == "mcGraph" ? clip.name : name;
        const auto found = std::ranges::find(clip.labels, label, &stage::Label::name);
        if (found == clip.labels.end()) {
            if (!mayBeMissing(label)) wrong(who + " has no label " + quoted(label));
        } else if (task_->SubType == PLAY_LABEL && task_->WaitMode == WAIT &&
                   !reachesCue(clip, found->frame)) {
            wrong(who + " plays " + quoted(label) + " without a cue at its end");
        }
    }

    // The task waits for a mark in this very segment.
    static bool reachesCue(const stage::ClipDef& clip, int first) {
        // The segment ends before the next label, or with the clip. With labels on 1, 10 and 25 in
        // 40 frames, the one on 10 reaches to 24: a cue on 24 counts, one on 25 doesn't. Labels on
        // the same frame don't cut it short.
        int last = clip.frames;
        for (const stage::Label& other : clip.labels)
            if (other.frame > first) last = std::min(last, int(other.frame) - 1);
        return std::ranges::any_of(clip.marks, [&](const stage::Mark& mark) {
            return mark.frame >= first && mark.frame <= last && mark.kind == "cue";
        });
    }

    void wrong(const std::string& what) {
        // The scene's name has to come first with a space after it, since findMistakes reads the
        // room from the beginning of the message.
        std::string place = item_->Scene->Name + " / " + item_->ID;
        const Item* mouse = item_->Scene->MouseItem;
        // A flow named after the scene's MouseItem is the one for a plain click, and its name is
        // left out.
        if (flow_ && !(mouse && flow_->Name == mouse->ID))
            place += " / " + flow_->Name;  // a click needs no word
        if (task_) place += " / " + task_->ID;
        place += ": " + what;
        // Drops a message that repeats the one just before it. The same words further back in the
        // list are kept as a second entry.
        if (mistakes_.empty() || mistakes_.back() != place) mistakes_.push_back(place);
    }

    const stage::Movie& movie_;
    std::vector<std::string> mistakes_;

    // Where it is now
    const Item* item_ = nullptr;
    // Null, like task_, while the thing as a whole is checked; wrong() then leaves that part out
    // of the place.
    const Friend* flow_ = nullptr;
    const Task* task_ = nullptr;
    std::vector<Scene*> places_;
};

bool isComplaint(const std::string& line) {
    // The word has to begin the line; an ordinary line that mentions an error further on isn't a
    // complaint.
    for (const char* word : {"FATAL", "CRITICAL", "ERROR", "WARNING", "SORTRULE", "No se encontró"})
        if (line.starts_with(word)) return true;
    return false;
}

// What the log complains of while the rooms load.
std::vector<std::string> load(HeadlessHost& host) {
    std::vector<std::string> complaints;
    Main::skipPresentation = Main::logEnabled = Main::SaveLogEnabled = true;
    // Gives up after 3000 rounds, so rooms that never come up end in a message and not in an
    // endless wait.
    for (int frame = 0; frame < 3000 && Engine::GameState != Engine::STATE_RUNNING; ++frame) {
        host.frames();
        for (const std::string& line : Engine::Split(DebugLog::gameLog, Engine::CRLF))
            if (isComplaint(line)) complaints.push_back(line);
        // The log is emptied after each reading, or its lines would be collected again in the next
        // round.
        DebugLog::gameLog.clear();
    }
    if (Engine::GameState != Engine::STATE_RUNNING) complaints.push_back("The rooms don't load.");
    return complaints;
}

}  // namespace

// Needs rooms that are already loaded, as it goes through Engine::Scenes.
std::vector<std::string> findRoomMistakes(const stage::Movie& movie) { return RoomChecker(movie).run(); }

std::vector<std::string> findMistakes(HeadlessHost& host, const stage::Movie& movie,
                                      const std::vector<std::string>& rooms) {
    // Comes first, because both the rooms asked for and the checks depend on loaded scenes. If
    // loading fails, the complaints are all there is to tell.
    const std::vector<std::string> complaints = load(host);
    if (Engine::GameState != Engine::STATE_RUNNING) return complaints;
    std::vector<std::string> mistakes = Slips::all;
    for (const std::string& room : rooms)
        if (!Engine::FindScene(room)) mistakes.push_back("There is no room " + room);
    for (std::string& mistake : findRoomMistakes(movie)) {
        // Cuts at the first space: "Room1 / DOOR: ..." belongs to Room1. With an empty list of
        // rooms the mistakes of all rooms are kept.
        const std::string room = mistake.substr(0, mistake.find(' '));
        if (rooms.empty() || std::ranges::find(rooms, room) != rooms.end()) mistakes.push_back(mistake);
    }
    // Complaints from loading come last and whole; they aren't sorted out by room.
    std::ranges::copy(complaints, std::back_inserter(mistakes));
    return mistakes;
}
