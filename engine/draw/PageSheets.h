#pragma once
// The sheets on the graphics device on which the pages of pictures lie.

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace Engine {

class Texture;

/// A few large textures that stay: where the driver draws in software, memory that is touched for the first time takes
/// several times as long as the pixels that go there. A new page takes the place of those that were not drawn for long.
/// Only packed textures are pages: the asset tool leaves empty pixels around their pictures.
class PageSheets {
public:
    static constexpr int Width = 2048, Height = 2048;

    struct Page {
        std::uint32_t Sheet = 0; ///< its texture
        int X = 0, Y = 0, Width = 0, Height = 0;
        std::int64_t LastFrame = 0; ///< that drew it

        bool Overlaps(const Page& other) const;
    };

    ~PageSheets();
    /// None when it has no place.
    Page* Find(const Texture& texture);
    /// A place for a texture of this size, where the pixels of others still lie. None when the frame has drawn
    /// something everywhere.
    Page* Place(const Texture& texture, int width, int height, std::int64_t frame);
    void Remove(const Texture& texture) { _pages.erase(&texture); }
    bool AddSheet(); ///< false when all are there

private:
    std::vector<std::uint32_t> _sheets;
    std::unordered_map<const Texture*, Page> _pages;
};

} // namespace Engine
