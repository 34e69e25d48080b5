/*
 * Writes the player's choices as one line and takes them back into the globals of Engine and Main.
 * Loading starts from the defaults when the line is empty, else from its fields. Both ways then
 * meet in one check of the language, and the stage, if there is one, gets the volume. Fields are
 * known by their place alone, so SaveSettings and take must keep the same order.
 */
#include <algorithm>

#include "engine/save/Storage.h"
#include "engine/state/Engine.h"
#include "engine/state/Main.h"
#include "engine/state/WebPage.h"

// What the player has chosen: language, volume, music, sound effects, autosave and text speed, joined by ";".

namespace {

std::string settingsFile() { return Storage::GameFolder() + "settings.txt"; }

std::string textOf(bool on) { return on ? "true" : "false"; }

// A pause has set the volume to 0.
double chosenVolume() {
    if (Engine::GameState == Engine::STATE_PAUSED) return Engine::PrevVolume;
    // Before there is a stage, the volume that was loaded last is written again, so that saving
    // doesn't lose it.
    return Main::_stage ? Main::_stage->volume() : Engine::SavedVolume;
}

// As the game writes it; empty for one that it doesn't speak
std::string supportedLanguage(std::string_view name) {
    Texts all = Engine::Split(Main::extraLanguages, ";");
    all.insert(all.end(), {"Spanish", "English"});
    // Both sides are compared in upper case, but the list's own spelling is returned: "ENGLISH"
    // finds "English".
    const auto found = std::find_if(
        all.begin(), all.end(), [name](const std::string& one) { return upperCase(one) == upperCase(name); });
    return found == all.end() ? "" : *found;
}

void takeDefaults() {
    Main::Log("Main.Root.DefaultAmbientalSound=" + textOf(Main::DefaultAmbientalSound));
    Engine::AmbientalSoundEnabled = Main::DefaultAmbientalSound;
    Engine::SoundEffectsEnabled = true;
    Engine::AutoSave = Engine::AutoSaveAllowed;
    Engine::TextTime = 1;
    Engine::SavedVolume = 1;
    if (supportedLanguage(Main::DeviceLanguage) != Main::DeviceLanguage) {
        Main::Log("El idioma del dispositivo no es soportado por el juego ... se elegirá Inglés");
        Main::DeviceLanguage = "English";
    }
    Main::defaultLanguage = Main::DeviceLanguage;
}

void take(const Texts& fields) {
    // A line with too few fields still loads, as a missing one counts as empty. "English;0.5"
    // keeps its volume, turns music and sound effects on, and takes 1 as the text time.
    const auto field = [&fields](size_t place) { return place < fields.size() ? fields[place] : ""; };
    const double volume = stage::textNumber(field(1)), textTime = stage::textNumber(field(5));
    Main::defaultLanguage = field(0);
    // A volume outside 0 to 1 becomes 1. So does NaN, for which both comparisons are false, and an
    // empty field, whatever number it is read as.
    Engine::SavedVolume = volume >= 0 && volume <= 1 && !field(1).empty() ? volume : 1;
    Engine::AmbientalSoundEnabled = field(2) != "false";
    Engine::SoundEffectsEnabled = field(3) != "false";
    Engine::AutoSave = field(4) != "false" && Engine::AutoSaveAllowed;
    // The fraction is cut off, so the result is 0, 1 or 2: 2.9 gives 2, while 3 is out of range
    // and gives 1.
    Engine::TextTime = textTime >= 0 && textTime < 3 && !field(5).empty() ? int(textTime) : 1;
    Main::Log("AutoSave=" + textOf(Engine::AutoSave));
}

}  // namespace

void Engine::SaveSettings() {
    const std::string fields[] = {Main::Language,
                                  stage::numberText(chosenVolume()),
                                  textOf(Engine::AmbientalSoundEnabled),
                                  textOf(Engine::SoundEffectsEnabled),
                                  textOf(Engine::AutoSave),
                                  std::to_string(Engine::TextTime)};
    std::string line;
    // The first field is known by its address, not by its text, and is the only one without a ";"
    // before it.
    for (const std::string& field : fields) line += (&field == fields ? "" : ";") + field;
    // With local storage off nothing is tried, and so no failure is logged.
    if (Engine::LocalStorageEnabled && !Storage::SaveFile(settingsFile(), line))
        Main::Log("No se pudo grabar settings.txt");
}

// Damaged settings are none.
void Engine::LoadSettings() {
    const std::string line = Storage::LoadFile(settingsFile()).value_or("");
    if (line.empty())
        takeDefaults();
    else
        take(Engine::Split(line, ";"));
    // The page's language goes before the saved one, but must pass the same check below.
    if (WebPage::FromPage) Main::defaultLanguage = WebPage::pageLanguage;
    const std::string language = supportedLanguage(Main::defaultLanguage);
    if (language.empty())
        Main::Log("Lenguaje : " + Main::defaultLanguage +
                  " no está soportado en el juego ... se eligirá English");
    Main::Language = Main::defaultLanguage = language.empty() ? "English" : language;
    if (Main::_stage) Main::_stage->setVolume(Engine::SavedVolume);
}
