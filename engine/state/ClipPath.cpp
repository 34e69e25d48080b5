/*
 * Follows a path piece by piece from clip to clip and returns the value at its end. eval starts
 * from the scope or the root, and tries the current room only when that way breaks off.
 */
#include "engine/state/ClipPath.h"

#include <optional>

#include "engine/scene/Scene.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"

namespace {

Texts piecesOf(std::string_view path) {
    return Engine::Split(path, path.find('/') == path.npos ? "." : "/");  // with "/", a name may hold dots
}

// No value when the way breaks off before its last piece.
std::optional<Value> walk(Clip* scope, const Texts& pieces) {
    size_t next = 0;
    Clip* start = Main::Root;
    if (pieces[0] == "_root") {
        next = 1;
    } else if (pieces[0] == "Main" && pieces.size() > 1 && pieces[1] == "Root") {
        next = 2;
    } else {
        // An empty Value is an answer, not a broken way, so eval does not go on to the room.
        if (!scope) return Value();
        if (scope->get(pieces[0]).isSet()) start = scope;
    }
    Value reached(start);
    for (; next < pieces.size(); ++next) {
        // In a.b.c, an unset b ends the walk with no value, while an unset c comes back as an
        // empty Value.
        if (!reached.isSet()) return {};
        const Clip* clip = reached.clip();
        reached = clip ? clip->get(pieces[next]) : Value();
    }
    return reached;
}

}  // namespace

Value ClipPath::eval(Clip* scope, const Value& path) {
    if (path.kind() != Value::Kind::Text) return path;
    if (path.text().empty()) return {};
    const Texts pieces = piecesOf(path.text());
    if (const std::optional<Value> found = walk(scope, pieces)) return *found;
    Clip* room = Engine::curScene ? Engine::curScene->Movie : nullptr;
    return room && room != scope ? walk(room, pieces).value_or(Value()) : Value();
}
