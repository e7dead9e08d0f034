/*
 * Sends a rectangle of a page to the bound texture in bands of 64 rows, each together with its
 * smaller copies. Start sets the rectangle and the source; repeated SendSome calls then carry on
 * from the shared row and byte positions until IsDone. Packed pixels come out of one running zstd
 * stream, so bands can only be taken from top to bottom.
 */
#include "engine/draw/PixelSender.h"

#include "engine/base/Log.h"

#include <epoxy/gl.h>
#include <zstd.h>

#include <algorithm>
#include <cstdint>
#include <utility>

namespace Engine {

namespace {
constexpr int RowsAtOnce = 64; // each smaller copy gets whole rows of them
constexpr int Channels = 4;

/// Each pixel of the copy is the middle of four.
void Halve(const std::string& from, int width, int height, std::string& to) {
    // An odd last column or row is dropped, but rows are still stepped by the full width. The 2
    // added before dividing rounds to nearest: 1, 1, 0, 0 gives 1, not 0.
    const int halfWidth = width / 2, halfHeight = height / 2;
    to.resize(std::size_t(halfWidth) * halfHeight * Channels);
    const auto* pixels = reinterpret_cast<const std::uint8_t*>(from.data());
    auto* halved = reinterpret_cast<std::uint8_t*>(to.data());
    const std::size_t row = std::size_t(width) * Channels;
    for (int y = 0; y < halfHeight; ++y) {
        const std::uint8_t *upper = pixels + 2 * y * row, *lower = upper + row;
        for (int x = 0; x < halfWidth; ++x, upper += 2 * Channels, lower += 2 * Channels)
            for (int i = 0; i < Channels; ++i)
                *halved++ = static_cast<std::uint8_t>(
                    (upper[i] + upper[i + Channels] + lower[i] + lower[i + Channels] + 2) / 4);
    }
}
} // namespace

PixelSender::PixelSender() : _stream(ZSTD_createDCtx(), [](ZSTD_DCtx* stream) { ZSTD_freeDCtx(stream); }) {}
PixelSender::~PixelSender() = default;

void PixelSender::Start(std::string_view pixels, bool isPacked, int left, int top, int width, int height, int copies) {
    // Drops whatever an unfinished page left in the stream; the context itself is used again.
    ZSTD_DCtx_reset(_stream.get(), ZSTD_reset_session_only);
    _pixels = pixels, _isPacked = isPacked, _isDamaged = false;
    _left = left, _top = top, _width = width, _height = height, _copies = copies;
    _row = 0, _at = 0;
}

int PixelSender::SendSome(int pixels) {
    int sent = 0;
    // Whole bands are sent, so the wish is usually exceeded: at width 1024, asking for 100000
    // gives two bands, 131072 pixels. The smaller copies are not counted.
    for (; !IsDone() && sent < pixels; _row += RowsAtOnce) {
        int wide = _width, high = std::min(RowsAtOnce, _height - _row), left = _left, top = _top + _row;
        sent += wide * high;
        _rows.resize(std::size_t(wide) * high * Channels);
        if (!_isPacked) {
            _pixels.copy(_rows.data(), _rows.size(), std::size_t(_row) * _width * Channels);
        } else if (_isDamaged || !UnpackRows()) {
            // Once damaged, the stream is not read again: the remaining bands are zeroed and the
            // error is logged a single time.
            if (!std::exchange(_isDamaged, true)) LogError("The pixels of an atlas page are damaged");
            std::ranges::fill(_rows, '\0');
        }
        for (int copy = 0;; ++copy) {
            // A last band of 3 rows has 1 in the half copy and none in the quarter one.
            if (high > 0)
                glTexSubImage2D(GL_TEXTURE_2D, copy, left, top, wide, high, GL_RGBA, GL_UNSIGNED_BYTE, _rows.data());
            if (copy == _copies) break;
            Halve(_rows, wide, high, _halved);
            std::swap(_rows, _halved);
            wide /= 2, high /= 2, left /= 2, top /= 2;
        }
    }
    return sent;
}

bool PixelSender::UnpackRows() {
    ZSTD_inBuffer from{_pixels.data(), _pixels.size(), _at};
    ZSTD_outBuffer to{_rows.data(), _rows.size(), 0};
    const std::size_t result = ZSTD_decompressStream(_stream.get(), &to, &from);
    // The stream remembers its own state between bands; only the place in the input must be kept
    // here.
    _at = from.pos;
    return !ZSTD_isError(result) && to.pos == to.size;
}

} // namespace Engine
