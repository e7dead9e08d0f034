#pragma once
// Pictures: parts of atlas textures, found by address.
//
// An address is "ui://Package/name": the picture `name` of the package's atlas. Bundles with pictures are made known
// with Pictures::AddBundle; units and effects name their pictures in the same way.

#include "engine/base/Math.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class Bundle;

/// A surface on the graphics device. Its pixels go there when it is first drawn, so loading needs no display.
class Texture {
public:
    /// RGBA, four bytes a pixel, colour not multiplied by alpha.
    Texture(int width, int height, std::string pixels, bool isSmooth = true);
    ~Texture();
    Texture(const Texture&) = delete;
    int Width() const { return _width; }
    int Height() const { return _height; }

private:
    friend class Canvas;
    friend class RenderTarget;
    Texture() = default;
    int _width = 0, _height = 0;
    std::string _pixels;
    bool _isSmooth = true;
    std::uint32_t _handle = 0;
};

struct Picture {
    std::string Name;
    std::shared_ptr<Texture> Surface;
    Rect Source;        ///< in texture pixels
    Vec2 Size{0};       ///< in design units, the empty border that was cut off included
    Vec2 Offset{0};     ///< of Source within Size
    float PixelsPerUnit = 1;
    /// Left, top, right, bottom borders that keep their size when the picture is stretched; all 0: stretched whole.
    Rect KeptBorder;    ///< X left, Y top, Width right, Height bottom
    bool HasKeptBorder() const { return KeptBorder != Rect{}; }
};

class Pictures {
public:
    /// Makes the bundle's pictures known as "ui://<package>/<name>"; adding a package again replaces it.
    static void AddBundle(const std::string& package, const std::shared_ptr<Bundle>& bundle);
    static void RemovePackage(const std::string& package);
    /// None for an empty address; a neutral stand-in, logged once, for one that does not exist.
    static std::shared_ptr<const Picture> Find(std::string_view address);
    static bool Has(std::string_view address);
    /// PNG or JPEG bytes of a picture from outside (size limited); none when unreadable.
    static std::shared_ptr<const Picture> Decode(std::string_view bytes);
    /// A white picture for plain surfaces.
    static const std::shared_ptr<const Picture>& White();
};

} // namespace Engine
