/*
 * Draws one of four codes at random on the room's first frame and ties it to the saved data.
 * Saving writes number and code, and loading finds the number again from the code.
 */
#include "clips/DoorCode.h"

#include <iterator>

#include "engine/save/DataSlot.h"
#include "engine/state/Engine.h"
#include "engine/state/Random.h"

namespace {

constexpr std::string_view candidates[] = {"6859", "6195", "6519", "6915"};
constexpr int codeCount = int(std::size(candidates));

void setCode(Clip& room, int index) {
    room.set("codeIndex", index);
    room.set("mcSolucionCarta2", candidates[index - 1]);
}

std::string save(const Clip& room) {
    return room.get("codeIndex").text() + std::string(Engine::RecordSeparator) +
           room.get("mcSolucionCarta2").text();
}

void load(Clip& room, std::string_view saved) {
    const Texts parts = Engine::Split(saved, Engine::RecordSeparator);
    // Text without exactly two parts, or with an unknown code, leaves the drawn one standing.
    for (int index = 1; index <= codeCount; ++index)
        if (parts.size() == 2 && parts[1] == candidates[index - 1]) setCode(room, index);
}

}  // namespace

void DoorCode::firstFrame(Clip& room) {
    // A draw of 0.6 gives 0.6 * 4 = 2.4, cut to 2, so index 3 and "6519". setCode does not check
    // its range.
    setCode(room, 1 + int(Random::next() * codeCount));
    DataSlot* slot = Engine::AddData("CLAVE_PREVIO_GALLINA");
    const ClipRef kept(&room);
    slot->Save = [kept] { return save(*kept); };
    slot->Load = [kept](const std::string& saved) { load(*kept, saved); };
}
