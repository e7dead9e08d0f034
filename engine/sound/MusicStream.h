#pragma once
// Decodes a packed clip bit by bit, while it plays.

#include "engine/sound/Sound.h"

#include <cstdint>

struct OggVorbis_File;

namespace Engine {

class MusicStream {
public:
    /// A damaged clip is logged and silent.
    explicit MusicStream(std::shared_ptr<const AudioClip> clip);
    ~MusicStream();
    MusicStream(const MusicStream&) = delete;

    /// The next moment of the clip, from -1 to 1; silence after its end.
    void Next(float& left, float& right);
    /// Back to the start. What still sounds is blended into it, so that a loop has no seam.
    void Rewind();

private:
    static std::size_t ReadBytes(void* to, std::size_t size, std::size_t count, void* stream);
    static int SeekByte(void* stream, std::int64_t offset, int from);
    static long TellByte(void* stream);
    void Decode();

    std::shared_ptr<const AudioClip> _clip;
    std::size_t _byte = 0;
    std::unique_ptr<OggVorbis_File> _file; ///< none when it is damaged
    const float *_left = nullptr, *_right = nullptr; ///< what is decoded and not yet played
    long _decoded = 0;
};

} // namespace Engine
