/*
 * Makes the static fields of seven owners from their lists, and gives them their start values
 * again. Each list is included twice here: first with a FIELD that defines the variable, then,
 * inside Reset(), with one that assigns to it. A field added to a list therefore gets both without
 * further code.
 */
#include "engine/debug/DebugLog.h"
#include "engine/debug/DebugView.h"
#include "engine/inventory/Inventario.h"
#include "engine/save/Storage.h"
#include "engine/sound/Effects.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/Random.h"
#include "engine/state/Reset.h"
#include "engine/state/WebPage.h"
#include "engine/talk/Speech.h"

// A static class has its fields in a list of their own, a line each: type, name, start value. Its header
// declares them from it; here it makes them, and gives them their start values again.

namespace {

// T comes from the field alone, and the start value is converted to it.
template <class T>
void startAgain(T& field, std::type_identity_t<T> start) {
    field = std::move(start);
}

}  // namespace

// The type is read back from the declaration, so a list may use a type nested in its class, such
// as Main's Operation, without its prefix. An empty start value gives {}.
#define FIELD(type, name, ...) decltype(OWNER::name) OWNER::name = {__VA_ARGS__};
#define OWNER DebugLog
#include "engine/debug/DebugLog.fields"
#undef OWNER
#define OWNER Main
#include "engine/state/Main.fields"
#undef OWNER
#define OWNER WebPage
#include "engine/state/WebPage.fields"
#undef OWNER
#define OWNER Engine
#include "engine/state/EngineState.fields"
#undef OWNER
#define OWNER Inventario
#include "engine/inventory/Inventario.fields"
#undef OWNER
#define OWNER Effects
#include "engine/sound/Effects.fields"
#undef OWNER
#define OWNER Speech
#include "engine/talk/Speech.fields"
#undef OWNER
#undef FIELD

// Inside a Reset() the bare name is found in its own owner, so OWNER isn't needed.
#define FIELD(type, name, ...) startAgain(name, decltype(name){__VA_ARGS__});
void DebugLog::Reset() {
#include "engine/debug/DebugLog.fields"
}
void Main::Reset() {
#include "engine/state/Main.fields"
}
void WebPage::Reset() {
#include "engine/state/WebPage.fields"
}
void Engine::Reset() {
#include "engine/state/EngineState.fields"
}
void Inventario::Reset() {
#include "engine/inventory/Inventario.fields"
}
void Effects::Reset() {
#include "engine/sound/Effects.fields"
}
void Speech::Reset() {
#include "engine/talk/Speech.fields"
}
#undef FIELD

// The order differs from that of the definitions above, so a start value that reads another
// owner's field has to suit both.
void resetGame() {
    Main::Reset();
    WebPage::Reset();
    DebugLog::Reset();
    DebugView::Reset();
    Engine::Reset();
    Inventario::Reset();
    Speech::Reset();
    Effects::Reset();
    Storage::FirstLogSave = true;
    Random::seed(0);
}
