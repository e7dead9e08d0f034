#pragma once
// Brings pixels to the graphics device, with smaller copies of them.

#include <memory>
#include <string>
#include <string_view>

struct ZSTD_DCtx_s;

namespace Engine {

/// Works on a few rows at a time: a whole page unpacked would take as much memory again. It keeps what it needs for
/// them, since fresh memory can cost more time than the pixels themselves.
class PixelSender {
public:
    PixelSender();
    ~PixelSender();
    /// Into the bound texture of this size, which has `copies` smaller copies, each of half the size of the one before.
    /// The pixels are packed (zstd) or follow each other as they are. Damaged ones are logged and become transparent.
    void Send(std::string_view pixels, bool isPacked, int width, int height, int copies);

private:
    /// False when there are too few left.
    bool Unpack(std::string_view packed, std::size_t& at, std::string& rows);

    std::unique_ptr<ZSTD_DCtx_s, void (*)(ZSTD_DCtx_s*)> _stream;
    std::string _rows, _halved;
};

} // namespace Engine
