/*
 * Opens the default loudspeakers and lets SDL's sound thread pull samples from a mixer. If either
 * step fails, the constructor returns early and the mixer stays null.
 */
#include "host/desktop/SoundDevice.h"

#include <SDL.h>
#include <fcntl.h>
#include <unistd.h>

namespace {

// Where there are no loudspeakers, the system's sound library fills the terminal with complaints.
class HushedErrors {
  public:
    HushedErrors() : errors_(dup(STDERR_FILENO)) {
        const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
        if (nowhere < 0) return;
        dup2(nowhere, STDERR_FILENO);
        close(nowhere);
    }
    ~HushedErrors() {
        if (errors_ < 0) return;
        dup2(errors_, STDERR_FILENO);
        close(errors_);
    }
    HushedErrors(const HushedErrors&) = delete;
    HushedErrors& operator=(const HushedErrors&) = delete;

  private:
    int errors_;
};

}  // namespace

SoundDevice::SoundDevice(const stage::Movie& movie) {
    // Lives until the constructor ends, so early returns give the terminal back too.
    const HushedErrors hushed;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
    SDL_AudioSpec wanted{}, given{};
    wanted.freq = 48000;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* device, Uint8* bytes, int count) {
        // SDL counts bytes, the mixer frames of two floats: 8192 bytes are 1024 frames.
        static_cast<SoundDevice*>(device)->mixer_->mix(reinterpret_cast<float*>(bytes),
                                                       count / (2 * int(sizeof(float))));
    };
    device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, &given, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE);
    if (!device_) return;
    // The device may run at another rate than asked. It opens paused, so no callback comes before
    // the mixer exists.
    mixer_ = std::make_unique<Mixer>(movie, given.freq);
    SDL_PauseAudioDevice(device_, 0);
}

SoundDevice::~SoundDevice() {
    // Closing ends the callbacks before the mixer they use is freed.
    if (device_) SDL_CloseAudioDevice(device_);
}
