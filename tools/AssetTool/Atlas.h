#pragma once
// Rendered pictures, packed onto atlas pages. The form of pages and atlases stands in docs/ASSETS.md.

#include "engine/bundles/Bundle.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace AssetTool {

/// One picture without its empty borders: 4 bytes a pixel, colours multiplied by alpha.
struct RenderedPicture {
    std::string Name;
    int Width = 0, Height = 0;         ///< of the whole picture, in pixels
    int X = 0, Y = 0;                  ///< where the pixels begin in it
    int PixelWidth = 0, PixelHeight = 0;
    std::string Pixels;
    float Scale = 1;                   ///< pixels of one design unit
    std::optional<std::array<float, 4>> Border; ///< left, top, right, bottom that keep their size, in pixels
};

/// Adds the pages and the list of their pictures to the bundle. Throws Error naming a picture that is too large.
void AddAtlas(Engine::BundleWriter& bundle, const std::vector<RenderedPicture>& pictures);

} // namespace AssetTool
