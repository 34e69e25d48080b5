#include "tests/engine/save/Inputs.h"

#include <cstdlib>

#include "tests/engine/save/TwoRooms.h"

namespace {

// One run of the game for each: what one input leaves behind doesn't reach the next.
TwoRooms& game() {
    static TwoRooms game;
    return game;
}

// As much as possible goes on at once: a dialogue, a walk, a slide, a fade, a zoom, a countdown.
std::string goodSave() {
    TwoRooms& rooms = game();
    rooms.start();
    rooms.run("VE");
    rooms.play->waitUntilFree();
    Engine::AddFlag("ENCIENDE");
    Engine::FindMiniGame("JUEGO")->State = MiniGame::PLAYING;
    rooms.play->take(rooms.play->bucket);
    for (const char* flow : {"DESLIZA", "APAGA", "ACERCA", "CAMINA"}) rooms.run(flow, true);
    rooms.run("HABLA");
    rooms.play->frames(5);
    if (!rooms.save()) std::abort();
    return rooms.slotText();
}

}  // namespace

// Few inputs are a whole packed file, so each is also read as what such a file holds.
void readAsFile(std::string_view bytes) {
    (void)FileCodec::decode(bytes);
    const std::string text = FileCodec::UnscrambleText(bytes);
    (void)SavedGame::ParseSaveBuffer(text);
    if (FileCodec::decode(*FileCodec::encode(text)) != text) std::abort();
}

void loadAsGame(std::string_view text) {
    static const SavedGame good = *SavedGame::ParseSaveBuffer(goodSave());
    const std::optional<SavedGame> input = SavedGame::ParseSaveBuffer(text);
    if (!input) return;
    SavedGame mixed;
    for (const auto& [name, record] : good.records()) {
        const std::string* other = input->GetSaveRecord(name);
        mixed.SaveFile2(name, other ? *other : record);
    }
    TwoRooms& rooms = game();
    rooms.host.replaceFile(Storage::slotFile(), *FileCodec::encode(mixed.SaveBuffer()));
    rooms.start(true);
    rooms.play->tap(300, 350);
    rooms.play->frames(10);
    rooms.play->tap(rooms.play->box(0));
    rooms.play->frames(10);
}
