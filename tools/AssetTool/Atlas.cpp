#include "tools/AssetTool/Atlas.h"

#include "engine/base/Error.h"
#include "engine/base/Json.h"

#include <algorithm>
#include <cstring>

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

namespace AssetTool {

constexpr int LargestPage = 2048;
/// Empty pixels between pictures; places are its multiples. So none shows its neighbour's edge, also when the page is
/// drawn from a copy of a quarter of its size.
constexpr int Gap = 4;

static int RoundUp(int length) { return (length + Gap - 1) / Gap * Gap; }

/// Places as many rectangles as fit on one page; the page is no larger than it needs to be.
static std::pair<int, int> PackPage(std::vector<stbrp_rect>& rects) {
    std::vector<stbrp_node> nodes(LargestPage);
    for (int side = 64; side <= LargestPage; side *= 2) {
        stbrp_context context;
        stbrp_init_target(&context, side - Gap, side - Gap, nodes.data(), static_cast<int>(nodes.size()));
        if (stbrp_pack_rects(&context, rects.data(), static_cast<int>(rects.size()))) break;
    }
    int width = Gap, height = Gap;
    for (const stbrp_rect& rect : rects) {
        if (!rect.was_packed) continue;
        width = std::max(width, Gap + rect.x + rect.w);
        height = std::max(height, Gap + rect.y + rect.h);
    }
    return {width, height};
}

static std::string PageHeader(int width, int height) {
    std::string header = "PAGE";
    for (const int number : {width, height, 0}) {
        for (int shift = 0; shift < 32; shift += 8) header += static_cast<char>((number >> shift) & 0xFF);
    }
    return header;
}

void AddAtlas(Engine::BundleWriter& bundle, const std::vector<RenderedPicture>& pictures) {
    if (pictures.empty()) return;
    std::vector<stbrp_rect> waiting;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const RenderedPicture& picture = pictures[i];
        if (std::max(picture.PixelWidth, picture.PixelHeight) > LargestPage - 2 * Gap) {
            throw Engine::Error("the picture " + picture.Name + " is larger than an atlas page");
        }
        waiting.push_back({static_cast<int>(i), RoundUp(picture.PixelWidth) + Gap,
                           RoundUp(picture.PixelHeight) + Gap, 0, 0, 0});
    }

    Engine::Json pages = Engine::Json::array();
    std::vector<Engine::Json> places(pictures.size());
    while (!waiting.empty()) {
        const auto [width, height] = PackPage(waiting);
        const int page = static_cast<int>(pages.size());
        std::string bytes = PageHeader(width, height);
        const std::size_t start = bytes.size();
        bytes.resize(start + static_cast<std::size_t>(width) * height * 4);
        for (const stbrp_rect& rect : waiting) {
            if (!rect.was_packed) continue;
            const RenderedPicture& picture = pictures[rect.id];
            const int left = rect.x + Gap, top = rect.y + Gap;
            for (int row = 0; row < picture.PixelHeight; ++row) {
                std::memcpy(&bytes[start + (static_cast<std::size_t>(top + row) * width + left) * 4],
                            &picture.Pixels[static_cast<std::size_t>(row) * picture.PixelWidth * 4],
                            static_cast<std::size_t>(picture.PixelWidth) * 4);
            }
            Engine::Json& place = places[rect.id];
            if (page > 0) place["page"] = page;
            place["at"] = {left, top, picture.PixelWidth, picture.PixelHeight};
            place["size"] = {picture.Width, picture.Height};
            place["offset"] = {picture.X, picture.Y};
            if (picture.Scale != 1) place["scale"] = picture.Scale;
            if (picture.Border) place["border"] = *picture.Border;
        }
        const std::string name = "page-" + std::to_string(page);
        bundle.Add(name, "atlas-page", std::move(bytes));
        pages.push_back(name);
        std::erase_if(waiting, [](const stbrp_rect& rect) { return rect.was_packed != 0; });
    }

    Engine::Json atlas;
    atlas["pages"] = std::move(pages);
    atlas["pictures"] = Engine::Json::object();
    for (std::size_t i = 0; i < pictures.size(); ++i) atlas["pictures"][pictures[i].Name] = std::move(places[i]);
    bundle.Add("atlas", "atlas", Engine::CompactJson(atlas));
}

} // namespace AssetTool
