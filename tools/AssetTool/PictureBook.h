#pragma once
// The pictures that the recipes in assets/pictures draw: vector files, turned into pixels when a bundle needs them.

#include "tools/AssetTool/Atlas.h"
#include "tools/AssetTool/Work.h"

#include <map>

namespace AssetTool {

struct DrawnPicture {
    std::string Package, Name;
    Engine::Path File; ///< SVG
    float Width = 0, Height = 0; ///< design units
    float Scale = 1;             ///< pixels of one design unit
    std::optional<std::array<float, 4>> Border; ///< design units
};

class PictureBook {
public:
    /// Runs the recipes, when one has changed since the last time, and reads what they wrote. A recipe that fails is
    /// reported with its file and line.
    PictureBook(const Engine::Path& recipes, const Cache& cache);

    const std::vector<DrawnPicture>& Pictures() const { return _pictures; }
    /// The first picture of this name in any package.
    const DrawnPicture* Find(const std::string& name) const;
    const DrawnPicture* Find(const std::string& package, const std::string& name) const;
    /// Where the recipes wrote the units, <name>.json.
    Engine::Path UnitFolder() const { return _drawn / "units"; }

    static RenderedPicture Render(const DrawnPicture& picture, const Cache& cache);
    static void SavePng(const DrawnPicture& picture, const Engine::Path& file);

private:
    Engine::Path _drawn;
    std::vector<DrawnPicture> _pictures;
    std::map<std::string, std::size_t> _byName, _byAddress;
};

} // namespace AssetTool
