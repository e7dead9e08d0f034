/*
 * Encodes 16-bit samples as an Ogg Vorbis file held in memory. The writer's constructor puts the
 * headers out first, then the samples go in piece by piece, and finishing drains the encoder.
 * Packets pass from the encoder into one Ogg stream, and its pages are appended to a single
 * string. Finishing moves that string out, so it comes last and only once.
 */
#include "tools/AssetTool/Vorbis.h"

#include "engine/base/Error.h"
#include "engine/sound/Sound.h"

#include <vorbis/vorbisenc.h>

#include <cstdint>
#include <cstring>

namespace AssetTool {

namespace {

class VorbisWriter {
public:
    explicit VorbisWriter(int channels) {
        constexpr float quality = 0.2f; // about 96 kbit a second
        vorbis_info_init(&_info);
        if (vorbis_encode_init_vbr(&_info, channels, Engine::AudioClip::SampleRate, quality) != 0)
            throw Engine::Error("the Vorbis encoder does not start");
        vorbis_analysis_init(&_encoder, &_info);
        vorbis_block_init(&_encoder, &_block);
        ogg_stream_init(&_stream, 1);

        vorbis_comment comment;
        vorbis_comment_init(&comment);
        ogg_packet heads[3];
        vorbis_analysis_headerout(&_encoder, &comment, &heads[0], &heads[1], &heads[2]);
        for (ogg_packet& head : heads) ogg_stream_packetin(&_stream, &head);
        vorbis_comment_clear(&comment);
        WritePages(ogg_stream_flush); // the sound begins on a page of its own
    }
    // In reverse order of setup: the block refers to the encoder, and the encoder to `_info`.
    ~VorbisWriter() {
        ogg_stream_clear(&_stream);
        vorbis_block_clear(&_block);
        vorbis_dsp_clear(&_encoder);
        vorbis_info_clear(&_info);
    }
    VorbisWriter(const VorbisWriter&) = delete;

    // Needs at least one whole frame, since a count of 0 tells the encoder that the sound ends.
    void Add(std::string_view samples) {
        const int frames = static_cast<int>(samples.size()) / (2 * _info.channels);
        float** channels = vorbis_analysis_buffer(&_encoder, frames);
        for (int i = 0; i < frames * _info.channels; ++i) {
            std::int16_t sample;
            std::memcpy(&sample, samples.data() + i * 2, 2);
            // With two channels, i = 5 is the right side of frame 2. Dividing by 32768 maps -32768
            // to exactly -1.
            channels[i % _info.channels][i / _info.channels] = sample / 32768.f;
        }
        Encode(frames);
    }

    std::string Finish() {
        Encode(0);
        WritePages(ogg_stream_flush);
        return std::move(_file);
    }

private:
    /// No frames: the sound ends.
    void Encode(int frames) {
        vorbis_analysis_wrote(&_encoder, frames);
        while (vorbis_analysis_blockout(&_encoder, &_block) == 1) {
            vorbis_analysis(&_block, nullptr);
            vorbis_bitrate_addblock(&_block);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&_encoder, &packet) == 1;)
                ogg_stream_packetin(&_stream, &packet);
            // Gives out only pages that are full enough; the flush in Finish writes the remainder.
            WritePages(ogg_stream_pageout);
        }
    }

    void WritePages(int (*nextPage)(ogg_stream_state*, ogg_page*)) {
        for (ogg_page page; nextPage(&_stream, &page) != 0;) {
            _file.append(page.header, page.header + page.header_len);
            _file.append(page.body, page.body + page.body_len);
        }
    }

    vorbis_info _info;
    vorbis_dsp_state _encoder;
    vorbis_block _block;
    ogg_stream_state _stream;
    std::string _file;
};

} // namespace

std::string PackVorbis(std::string_view samples, int channels) {
    // A multiple of 4, so no frame is split between pieces: 8192 frames in mono, 4096 in stereo.
    constexpr std::size_t piece = 16384; // bytes
    VorbisWriter writer(channels);
    for (std::size_t at = 0; at < samples.size(); at += piece) writer.Add(samples.substr(at, piece));
    return writer.Finish();
}

} // namespace AssetTool
