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
    /// Pictures that are shown small are drawn from copies of a half and a quarter of their size. Atlases leave so much
    /// room between pictures that they do not run together there.
    static constexpr int SmallerCopies = 2;

    PixelSender();
    ~PixelSender();
    /// For this part of a texture with `copies` smaller copies, each of half the size of the one before. The pixels are
    /// packed (zstd) or follow each other as they are. Damaged ones are logged and become transparent.
    void Start(std::string_view pixels, bool isPacked, int left, int top, int width, int height, int copies);
    /// Sends the next rows into the bound texture, at least so many pixels unless it ends before; gives their number.
    int SendSome(int pixels);
    bool IsDone() const { return _row >= _height; }

private:
    /// False when there are too few left.
    bool UnpackRows();

    std::string_view _pixels;
    bool _isPacked = false, _isDamaged = false;
    int _left = 0, _top = 0, _width = 0, _height = 0, _copies = 0;
    int _row = 0;        ///< the first that is still to be sent
    std::size_t _at = 0; ///< of the packed pixels: what follows is still to be unpacked
    std::unique_ptr<ZSTD_DCtx_s, void (*)(ZSTD_DCtx_s*)> _stream;
    std::string _rows, _halved;
};

} // namespace Engine
