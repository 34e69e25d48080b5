/*
 * Packs a recording into an Ogg Vorbis stream in memory. Samples go in pieces to libvorbis, which
 * returns them as blocks; each block becomes packets, and libogg gathers the packets into pages
 * that are appended to the output. The encoder has to be started successfully before samples are
 * added, and an empty piece has to come last to close the stream.
 */
#include "tools/sound/Ogg.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>

namespace sound {
namespace {

class Encoder {
  public:
    explicit Encoder(std::vector<uint8_t>& out) : out_(out) {
        vorbis_info_init(&info_);
        vorbis_comment_init(&comment_);
        // The serial number only tells apart streams that share a file. Here there is one, and a
        // fixed number keeps the output repeatable.
        ogg_stream_init(&stream_, 1);
    }
    ~Encoder() {
        // These two are set up only by a successful start, so they can't be cleared without one.
        // The info goes last because the encoder's state refers to it.
        if (started_) {
            vorbis_block_clear(&block_);
            vorbis_dsp_clear(&state_);
        }
        ogg_stream_clear(&stream_);
        vorbis_comment_clear(&comment_);
        vorbis_info_clear(&info_);
    }
    // A copy would free the same libvorbis memory a second time.
    Encoder(const Encoder&) = delete;
    Encoder& operator=(const Encoder&) = delete;

    bool start(int channels, int rate, double quality) {
        if (vorbis_encode_init_vbr(&info_, channels, rate, static_cast<float>(quality)) != 0) return false;
        vorbis_analysis_init(&state_, &info_);
        vorbis_block_init(&state_, &block_);
        started_ = true;
        ogg_packet header[3];
        vorbis_analysis_headerout(&state_, &comment_, &header[0], &header[1], &header[2]);
        for (ogg_packet& packet : header) ogg_stream_packetin(&stream_, &packet);
        // Flushing here makes the sound begin on a fresh page after the headers, as the Vorbis
        // format demands.
        writePages(true);
        return true;
    }

    void add(const Recording& recording, size_t from, size_t count) {  // none ends the stream
        if (count > 0) {
            float** room = vorbis_analysis_buffer(&state_, static_cast<int>(count));
            for (size_t c = 0; c < recording.channels.size(); ++c)
                std::copy_n(recording.channels[c].begin() + static_cast<std::ptrdiff_t>(from), count,
                            room[c]);
        }
        // A count of 0 marks the end: libvorbis then gives out the blocks it still held back, and
        // the last packet makes libogg write its final page even if it isn't full.
        vorbis_analysis_wrote(&state_, static_cast<int>(count));
        while (vorbis_analysis_blockout(&state_, &block_) == 1) {
            vorbis_analysis(&block_, nullptr);
            vorbis_bitrate_addblock(&block_);
            ogg_packet packet;
            while (vorbis_bitrate_flushpacket(&state_, &packet)) {
                ogg_stream_packetin(&stream_, &packet);
                writePages(false);
            }
        }
    }

  private:
    // With now, a page is written however little it holds; otherwise packets wait until there are
    // enough for a page, which saves page headers.
    void writePages(bool now) {
        ogg_page page;
        while (now ? ogg_stream_flush(&stream_, &page) : ogg_stream_pageout(&stream_, &page)) {
            out_.insert(out_.end(), page.header, page.header + page.header_len);
            out_.insert(out_.end(), page.body, page.body + page.body_len);
        }
    }

    std::vector<uint8_t>& out_;
    bool started_ = false;
    vorbis_info info_;
    vorbis_comment comment_;
    vorbis_dsp_state state_;
    vorbis_block block_;
    ogg_stream_state stream_;
};

}  // namespace

std::vector<uint8_t> encode(const Recording& recording, double quality) {
    std::vector<uint8_t> out;
    Encoder encoder(out);
    if (!encoder.start(static_cast<int>(recording.channels.size()), recording.rate, quality)) return {};
    // There must be at least one channel, and the others must be as long as the first. 10000
    // samples go in as 4096, 4096 and 1808.
    const size_t length = recording.channels[0].size(), piece = 4096;
    for (size_t at = 0; at < length; at += piece) encoder.add(recording, at, std::min(piece, length - at));
    encoder.add(recording, length, 0);
    return out;
}

}  // namespace sound
