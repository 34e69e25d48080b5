/*
 * Offers two kinds of Tape behind one interface. Stream keeps a Vorbis decoder and decodes on each
 * read; Recorded copies out of samples that are already decoded and shared. decode() is the bridge
 * between them: it reads a Stream to its end into a Decoded, which openDecoded() can then hand to
 * many tapes, each with its own position.
 */
#include "host/sound/Tape.h"

#include <algorithm>

#include "host/sound/Vorbis.h"

namespace {

class Stream final : public Tape {
  public:
    explicit Stream(std::span<const uint8_t> ogg)
        : decoder_(stb_vorbis_open_memory(ogg.data(), int(ogg.size()), nullptr, nullptr), &stb_vorbis_close) {
        // Without a decoder info_ stays zeroed, and opened() answers false. The other methods use
        // the decoder unchecked, so openStream() asks opened() before it gives a stream away.
        if (decoder_) info_ = stb_vorbis_get_info(decoder_.get());
    }
    bool opened() const { return decoder_ && info_.channels > 0 && info_.sample_rate > 0; }

    int rate() const override { return int(info_.sample_rate); }
    int channels() const override { return info_.channels; }

    void seek(double seconds) override {
        if (seconds <= 0)
            stb_vorbis_seek_start(decoder_.get());
        else
            stb_vorbis_seek(decoder_.get(), unsigned(seconds * info_.sample_rate));
    }

    int read(float* samples, int frames) override {
        // The decoder wants the room in single floats, but answers in frames, as Tape does.
        return stb_vorbis_get_samples_float_interleaved(decoder_.get(), info_.channels, samples,
                                                        frames * info_.channels);
    }

  private:
    std::unique_ptr<stb_vorbis, decltype(&stb_vorbis_close)> decoder_;
    stb_vorbis_info info_{};
};

class Recorded final : public Tape {
  public:
    explicit Recorded(std::shared_ptr<const Decoded> sound) : sound_(std::move(sound)) {}

    int rate() const override { return sound_->rate; }
    int channels() const override { return sound_->channels; }
    void seek(double seconds) override {
        // Seconds are cut to whole frames before the channels come in, so next_ never lands
        // between left and right: 0.5 s at 44100 Hz in stereo is frame 22050, index 44100. Past
        // the end it stops at the end, where read() gives 0.
        next_ = std::min(size_t(std::max(seconds, 0.0) * sound_->rate) * size_t(sound_->channels),
                         sound_->samples.size());
    }

    int read(float* samples, int frames) override {
        const size_t count =
            std::min(size_t(frames) * size_t(sound_->channels), sound_->samples.size() - next_);
        std::copy_n(sound_->samples.begin() + std::ptrdiff_t(next_), count, samples);
        next_ += count;
        return int(count) / sound_->channels;
    }

  private:
    std::shared_ptr<const Decoded> sound_;
    size_t next_ = 0;
};

}  // namespace

std::unique_ptr<Tape> openStream(std::span<const uint8_t> ogg) {
    auto stream = std::make_unique<Stream>(ogg);
    if (!stream->opened()) return nullptr;
    return stream;
}

std::shared_ptr<const Decoded> decode(std::span<const uint8_t> ogg) {
    const std::unique_ptr<Tape> stream = openStream(ogg);
    if (!stream) return nullptr;
    auto sound = std::make_shared<Decoded>(Decoded{stream->rate(), stream->channels(), {}});
    constexpr int step = 4096;
    size_t filled = 0;
    // frames starts at 1 only to enter the loop. The last read gives 0 and adds nothing to filled,
    // so the resize below cuts off just the unused room.
    for (int frames = 1; frames > 0; filled += size_t(frames * sound->channels)) {
        sound->samples.resize(filled + size_t(step * sound->channels));
        frames = stream->read(&sound->samples[filled], step);
    }
    sound->samples.resize(filled);
    sound->samples.shrink_to_fit();
    return sound;
}

std::unique_ptr<Tape> openDecoded(std::shared_ptr<const Decoded> sound) {
    return std::make_unique<Recorded>(std::move(sound));
}
