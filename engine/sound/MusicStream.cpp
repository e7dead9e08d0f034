/*
 * Feeds a packed clip held in memory to vorbisfile through read, seek and tell callbacks, and
 * hands out the decoded sound one pair at a time. Next takes from the block that Decode fetched
 * last and calls Decode again once that is used up.
 */
#include "engine/sound/MusicStream.h"

#include "engine/base/Log.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <cstdio>

namespace Engine {

MusicStream::MusicStream(std::shared_ptr<const AudioClip> clip)
    : _clip(std::move(clip)), _file(std::make_unique<OggVorbis_File>()) {
    if (ov_open_callbacks(this, _file.get(), nullptr, 0, {ReadBytes, SeekByte, nullptr, TellByte}) == 0) return;
    LogOnce(LogLevel::Error, "The music " + _clip->Name() + " is unreadable.");
    // Without a file Decode yields nothing, so Next gives silence, and the destructor clears only
    // what was opened.
    _file = nullptr;
}

MusicStream::~MusicStream() {
    if (_file) ov_clear(_file.get());
}

void MusicStream::Next(float& left, float& right) {
    if (_decoded <= 0) Decode();
    left = right = 0;
    // A failed read costs one silent moment; the next call tries again.
    if (_decoded <= 0) return;
    --_decoded;
    left = *_left++;
    right = *_right++;
}

void MusicStream::Decode() {
    constexpr int most = 1024;
    float** channels = nullptr;
    // The samples stay in vorbisfile's own memory until its next call, so a block is played out
    // before another is read. It may hold fewer than `most`.
    _decoded = _file ? ov_read_float(_file.get(), &channels, most, nullptr) : 0;
    if (_decoded <= 0) return;
    _left = channels[0];
    // Mono plays its one channel on both sides.
    _right = channels[ov_info(_file.get(), -1)->channels > 1 ? 1 : 0];
}

void MusicStream::Rewind() {
    // The seek makes the old pointers invalid, so what was left of the block is dropped first.
    _decoded = 0;
    if (_file) ov_pcm_seek_lap(_file.get(), 0);
}

std::size_t MusicStream::ReadBytes(void* to, std::size_t size, std::size_t count, void* stream) {
    MusicStream& self = *static_cast<MusicStream*>(stream);
    // Copies only what is left, so the end of the file reads as 0 items. The position must not lie
    // beyond the end, or copy throws; SeekByte sees to that.
    const std::size_t copied = self._clip->PackedFile().copy(static_cast<char*>(to), size * count, self._byte);
    self._byte += copied;
    return copied / size;
}

int MusicStream::SeekByte(void* stream, std::int64_t offset, int from) {
    MusicStream& self = *static_cast<MusicStream*>(stream);
    const std::int64_t end = std::ssize(self._clip->PackedFile());
    const std::int64_t byte = offset + (from == SEEK_END ? end : from == SEEK_CUR ? TellByte(stream) : 0);
    // The end itself is allowed: vorbisfile seeks there to learn the file's size.
    if (byte < 0 || byte > end) return -1;
    self._byte = static_cast<std::size_t>(byte);
    return 0;
}

long MusicStream::TellByte(void* stream) { return static_cast<long>(static_cast<MusicStream*>(stream)->_byte); }

} // namespace Engine
