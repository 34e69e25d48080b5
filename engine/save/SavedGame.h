#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A saved game: named records, in the order in which they were written.
class SavedGame {
  public:
    void SaveFile2(std::string_view name, std::string content);
    const std::string* GetSaveRecord(std::string_view name) const;  // the first of that name, or null

    std::string SaveBuffer() const;                                          // all in one text
    static std::optional<SavedGame> ParseSaveBuffer(std::string_view text);  // nothing for another text

    const std::vector<std::pair<std::string, std::string>>& records() const { return records_; }

  private:
    std::vector<std::pair<std::string, std::string>> records_;
};
