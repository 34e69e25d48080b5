#pragma once

#include <cstdio>
#include <memory>
#include <string>
#include <vector>

#include "host/sound/Mixer.h"
#include "stage/Sound.h"

// Listens while a script plays: what is heard goes into NAME.wav, and a line for each sound into
// NAME.tsv, with the second of the recording at which it begins or ends.
class Recorder final : public stage::SoundOutput {
  public:
    static constexpr int rate = 24000;

    Recorder(const stage::Movie& movie, const std::string& name);
    ~Recorder() override;

    bool present() const override { return true; }
    int play(std::string_view name, double start, int times, double volume) override;
    void stop(int handle) override;
    void setVolume(int handle, double volume) override { mixer_.setVolume(handle, volume); }
    bool playing(int handle) const override { return mixer_.playing(handle); }
    double position(int handle) const override { return mixer_.position(handle); }

    bool opened() const { return wave_ && list_; }
    void frame(double seconds);  // has passed

  private:
    using File = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;
    void writeHeader();
    void note(const char* what, int handle, std::string_view name, double volume, double from);

    Mixer mixer_;
    File wave_, list_;
    int frame_ = 0;
    uint32_t samples_ = 0;  // of each channel
    std::vector<float> mixed_;
    std::vector<int16_t> written_;
};
