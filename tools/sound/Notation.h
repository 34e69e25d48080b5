#pragma once

#include <map>
#include <string>
#include <vector>

#include "tools/sound/Score.h"

namespace sound {

// Lines of notes, and the line of the file in which they begin.
struct Passage {
    std::string text;
    int line = 0;
};

// Reads passages such as "c4:2 e4+g4! | (theme)x2". Times are in beats.
class Notation {
  public:
    Notation(const std::map<std::string, Passage>& phrases, double beatsInBar, std::vector<Mistake>& mistakes)
        : phrases_(phrases), beatsInBar_(beatsInBar), mistakes_(mistakes) {}

    std::vector<Note> read(const Passage& passage);
    double beats() const { return beat_; }  // how long the last passage was

  private:
    void readPassage(const Passage& passage, int depth);
    void readPhrase(const std::string& token, int line, int depth);
    void readNotes(std::string token, int line);
    void endBar(double& barStart, int line);
    void complain(int line, std::string text);

    const std::map<std::string, Passage>& phrases_;
    double beatsInBar_;  // 0: bars are not counted
    std::vector<Mistake>& mistakes_;
    std::vector<Note> notes_;
    std::vector<Note> graces_;  // wait for the note that they lean on
    double beat_ = 0;
    double length_ = 1;
};

}  // namespace sound
