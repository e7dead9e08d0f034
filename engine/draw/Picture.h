#pragma once
// Pictures: parts of atlas textures, found by address.
//
// An address is "ui://Package/name": the picture `name` of the package's atlas. Bundles with pictures are made known
// with Pictures::AddBundle. Units, effects and object templates name pictures without an address: FindNear looks in
// their own bundle first. How atlases lie in bundles stands in docs/ASSETS.md.
//
// A few soft white shapes are always there, to be tinted: "ui://engine/" "white", "dot", "glow", "ring", "spark" and
// more (Shapes.cpp). They lie on one texture, so lines, trails and most particles are drawn in one go.

#include "engine/base/Math.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class Bundle;

/// A surface on the graphics device. Its pixels go there when it is first drawn, or before that by
/// Pictures::UploadSoon; so loading needs no display.
class Texture {
public:
    /// RGBA, four bytes a pixel, rows from the top, colour not multiplied by alpha.
    Texture(int width, int height, std::string pixels, bool isSmooth = true);
    /// Pixels with colours already multiplied by alpha that lie in `storage`: nothing is copied. Packed ones (zstd)
    /// are unpacked only on their way to the device.
    Texture(int width, int height, std::string_view pixels, std::shared_ptr<const void> storage, bool isPacked);
    ~Texture();
    Texture(const Texture&) = delete;
    int Width() const { return _width; }
    int Height() const { return _height; }

private:
    friend class Canvas;
    friend class RenderTarget;
    Texture() = default;
    int _width = 0, _height = 0;
    std::string_view _pixels; ///< empty for what is drawn into
    std::shared_ptr<const void> _storage;
    bool _isSmooth = true;
    bool _isPacked = false;
    std::uint32_t _handle = 0;
    int _deviceRun = 0; ///< which start of the graphics device the handle belongs to
};

struct Picture {
    std::string Name;
    std::shared_ptr<Texture> Surface;
    Rect Source;             ///< in texture pixels
    Vec2 Size{0};            ///< in design units, the empty border that was cut off included
    Vec2 Offset{0};          ///< of Source within Size, in design units
    float PixelsPerUnit = 1; ///< texture pixels of one design unit
    /// Keeps its size when the picture is stretched, in design units; all 0: stretched whole.
    Sides KeptBorder;
    bool HasKeptBorder() const { return KeptBorder != Sides{}; }
};

class Pictures {
public:
    /// From now on "logo@German" is found in place of "logo" while the branch is "German". Empty: no branch.
    static void SetBranch(const std::string& branch);
    /// Makes the bundle's pictures known as "ui://<package>/<name>"; adding a package again replaces it.
    static void AddBundle(const std::string& package, const std::shared_ptr<Bundle>& bundle);
    static void RemovePackage(const std::string& package);
    /// The bundle's pages go to the graphics device in the next frames, a few at a time, so that the frame that first
    /// shows them need not wait. Without a display nothing happens.
    static void UploadSoon(const Bundle& bundle);
    static bool AreWaiting();                      ///< for their upload
    static std::shared_ptr<Texture> TakeWaiting(); ///< the next of them, or none
    /// None for an empty address; a neutral stand-in, logged once, for one that does not exist.
    static std::shared_ptr<const Picture> Find(std::string_view address);
    static bool Has(std::string_view address);
    /// What an asset of `bundle` names: an address, or a picture of its own bundle, else of any package (the newest
    /// first), else one of the engine's shapes.
    static std::shared_ptr<const Picture> FindNear(const Bundle& bundle, std::string_view name);
    /// The same, but none and no word about it when there is no such picture.
    static std::shared_ptr<const Picture> TryFindNear(const Bundle& bundle, std::string_view name);
    /// PNG or JPEG bytes of a picture from outside (size limited); none when unreadable.
    static std::shared_ptr<const Picture> Decode(std::string_view bytes);
    /// A white picture for plain surfaces.
    static const std::shared_ptr<const Picture>& White();
    /// Forgets all packages; the engine ends.
    static void Clear();
};

} // namespace Engine
