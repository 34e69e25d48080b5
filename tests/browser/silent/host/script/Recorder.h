#pragma once

#include <string>

#include "stage/Movie.h"
#include "stage/Sound.h"

// In a page nobody records: the mixer that the real one listens to needs a desktop.
class Recorder final : public stage::SoundOutput {
  public:
    Recorder(const stage::Movie&, const std::string&) {}
    bool present() const override { return false; }
    int play(std::string_view, double, int, double) override { return 0; }
    void stop(int) override {}
    void setVolume(int, double) override {}
    bool playing(int) const override { return false; }
    double position(int) const override { return 0; }

    bool opened() const { return false; }
    void frame(double) {}
};
