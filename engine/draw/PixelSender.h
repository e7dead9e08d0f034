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
    /// For a texture of this size, which has `copies` smaller copies, each of half the size of the one before. The pixels
    /// are packed (zstd) or follow each other as they are. Damaged ones are logged and become transparent.
    void Start(std::string_view pixels, bool isPacked, int width, int height, int copies);
    /// Sends the next rows into the bound texture, at least so many pixels unless it ends before; gives their number.
    int SendSome(int pixels);
    bool IsDone() const { return _top >= _height; }

private:
    /// False when there are too few left.
    bool UnpackRows();

    std::string_view _pixels;
    bool _isPacked = false, _isDamaged = false;
    int _width = 0, _height = 0, _copies = 0;
    int _top = 0;        ///< the first row that is still to be sent
    std::size_t _at = 0; ///< of the packed pixels: what follows is still to be unpacked
    std::unique_ptr<ZSTD_DCtx_s, void (*)(ZSTD_DCtx_s*)> _stream;
    std::string _rows, _halved;
};

} // namespace Engine
