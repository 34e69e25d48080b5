/*
 * Joins the records of a saved game into one text and takes such a text apart again. The part
 * separator stands before each record and once more at the end, so a game without records is a
 * lone separator. Nothing is escaped, so no name or content may hold the part separator.
 */
#include "engine/save/SavedGame.h"

#include "engine/state/Engine.h"

void SavedGame::SaveFile2(std::string_view name, std::string content) {
    records_.emplace_back(name, std::move(content));
}

const std::string* SavedGame::GetSaveRecord(std::string_view name) const {
    for (const auto& [itsName, content] : records_)
        if (itsName == name) return &content;
    return nullptr;
}

std::string SavedGame::SaveBuffer() const {
    std::string text;
    for (const auto& [name, content] : records_)
        for (const std::string_view part : {Engine::SavePartSeparator, std::string_view(name),
                                            Engine::SaveNameSeparator, std::string_view(content)})
            text += part;
    return text += Engine::SavePartSeparator;
}

std::optional<SavedGame> SavedGame::ParseSaveBuffer(std::string_view text) {
    const Texts parts = Engine::Split(text, Engine::SavePartSeparator);
    // Two records split into four parts, the first and last empty; a text cut off inside a record
    // ends in a part that is not empty, and is refused.
    if (parts.size() < 2 || !parts.front().empty() || !parts.back().empty()) return {};
    SavedGame game;
    for (size_t i = 1; i + 1 < parts.size(); ++i) {
        const std::string_view part = parts[i];
        const size_t end = part.find(Engine::SaveNameSeparator);
        if (end == part.npos) return {};
        // Only the first name separator cuts, so a content may hold more of them, but a name none.
        game.SaveFile2(part.substr(0, end), std::string(part.substr(end + Engine::SaveNameSeparator.size())));
    }
    return game;
}
