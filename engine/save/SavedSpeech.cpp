/*
 * Turns voices, the BlockAdmin that runs a dialogue, and single blocks into texts and back. Each
 * of the three types has its table of fields, which its save and load methods share. The load
 * methods fill an object that the caller already has and return what saved::read answers, so the
 * caller has to look at the result before going on with the object.
 */
#include "engine/flow/Task.h"
#include "engine/people/Gesture.h"
#include "engine/save/SavedFields.h"
#include "engine/talk/BlockAdmin.h"
#include "engine/talk/Dialog.h"
#include "engine/talk/Voice.h"

// What saved games keep of voices and dialogues. The order of rows is their format.

namespace {

// The movements come in two groups of five, first the movOjos to movAux rows and later the same
// names with _Target, with AnimateArms between them. State is bounded by 100 and 101, so a further
// state of a voice needs wider bounds here.
constexpr Field<Voice> fieldsOfVoice[] = {
    KEPT(Voice, CheckMovies),
    KEPT(Voice, AutoStart),
    KEPT(Voice, Task),
    WITHIN(Voice, State, 100, 101),
    KEPT(Voice, movOjos),
    KEPT(Voice, movBoca),
    KEPT(Voice, movBDer),
    KEPT(Voice, movBIzq),
    KEPT(Voice, movAux),
    KEPT(Voice, AnimateArms),
    KEPT(Voice, movOjos_Target),
    KEPT(Voice, movBoca_Target),
    KEPT(Voice, movBDer_Target),
    KEPT(Voice, movBIzq_Target),
    KEPT(Voice, movAux_Target),
    KEPT(Voice, SoundLastPosition),
    KEPT(Voice, objSound_Ready),
    KEPT(Voice, CurSound),
    KEPT(Voice, CurDialog),
    KEPT(Voice, swFrameDelay),
    KEPT(Voice, WaitBrazoCounter),
    KEPT(Voice, CurBrazoCounter),
    KEPT(Voice, CurSincroBrazoCounter),
    KEPT(Voice, SincroBrazoCounter),
    KEPT(Voice, InSincroBrazo),
    KEPT(Voice, GestoOjo),
    KEPT(Voice, GestoBDer),
    KEPT(Voice, GestoBIzq),
    KEPT(Voice, GestoAux),
    KEPT(Voice, PlayingSound),
    KEPT(Voice, CurIDSound),
    KEPT(Voice, CurSoundPosition),
};

// DialogTimerCurrentType has bounds, 0 and 2, while State is kept without any. Both curBlockIndex
// and curBlock have a row, so neither is worked out from the other on loading.
constexpr Field<BlockAdmin> fieldsOfBlockAdmin[] = {
    WITHIN(BlockAdmin, DialogTimerCurrentType, 0, 2),
    KEPT(BlockAdmin, Started),
    KEPT(BlockAdmin, swNextBlock),
    KEPT(BlockAdmin, DialogWindowVisible),
    KEPT(BlockAdmin, MainMovie),
    KEPT(BlockAdmin, LastOptionBlock),
    KEPT(BlockAdmin, prevBlock),
    KEPT(BlockAdmin, OptionFrame1),
    KEPT(BlockAdmin, OptionFrame2),
    KEPT(BlockAdmin, State),
    KEPT(BlockAdmin, BlockName),
    KEPT(BlockAdmin, curBlockIndex),
    KEPT(BlockAdmin, curBlock),
};

// Two rows stand on each line, and the order runs across before it runs down: TalkDelay,
// OptionsShowed, AditionalDelay and so on. Delays stand beside their cur counterparts, so a block
// can go on in the middle of a wait.
constexpr Field<Block> fieldsOfBlock[] = {
    KEPT(Block, TalkDelay),       KEPT(Block, OptionsShowed),
    KEPT(Block, AditionalDelay),  KEPT(Block, InitialDelay),
    KEPT(Block, curInitialDelay), KEPT(Block, EmptyMessage),
    KEPT(Block, MessageSelected), KEPT(Block, curAditionalDelay),
    KEPT(Block, curTalkDelay),    KEPT(Block, Used),
    KEPT(Block, Voice),
};

}  // namespace

// A Voice has its own text here; the row named Voice in the table of blocks is a field of Block
// and does not go through this table.
std::string SaveCodec::saveVoice(const Voice& voice) { return saved::write(voice, fieldsOfVoice); }
bool SaveCodec::loadVoice(std::string_view text, Voice& voice) {
    return saved::read(text, voice, fieldsOfVoice);
}

std::string SaveCodec::SaveBlockAdmin(const BlockAdmin& runner) {
    return saved::write(runner, fieldsOfBlockAdmin);
}
bool SaveCodec::LoadBlockAdmin(std::string_view text, BlockAdmin& runner) {
    return saved::read(text, runner, fieldsOfBlockAdmin);
}

std::string SaveCodec::saveBlock(const Block& block) { return saved::write(block, fieldsOfBlock); }
bool SaveCodec::loadBlock(std::string_view text, Block& block) {
    return saved::read(text, block, fieldsOfBlock);
}

// Voices come first, then BlockAdmin, then blocks; the tables are read anew on each call.
std::string SaveCodec::fieldNamesOfSpeech() {
    return saved::namesOf(fieldsOfVoice) + saved::namesOf(fieldsOfBlockAdmin) + saved::namesOf(fieldsOfBlock);
}
