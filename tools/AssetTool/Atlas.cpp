#include "tools/AssetTool/Atlas.h"

#include "tools/AssetTool/NumberBytes.h"

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/draw/PageSheets.h"

#include <zstd.h>

#include <algorithm>
#include <cstring>
#include <iterator>
#include <map>
#include <memory>
#include <ranges>

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

namespace AssetTool {

constexpr int LargestPicture = Engine::PageSheets::Width;
/// Larger ones would hold up the frame in which they go to the graphics device.
constexpr int LargestSharedPage = 1024;
/// A screen shows a few pictures of a large family, or all: small pages bring few others along.
constexpr int LargestFamilyPage = 512;
/// Empty pixels between pictures; places are its multiples. So none shows its neighbour's edge, also when the page is
/// drawn from a copy of a quarter of its size.
constexpr int Gap = 4;
/// Pixels. A backdrop has a page to itself, which can leave the graphics device while other screens are shown.
constexpr int SmallestBackdrop = 100'000;
/// Pixels. A large family of pictures ("skill-...") has pages to itself, for the same reason.
constexpr int SmallestFamily = 250'000;

static int RoundUp(int length) { return (length + Gap - 1) / Gap * Gap; }

/// Places as many rectangles as fit on one page; the page is no larger than it needs to be.
static std::pair<int, int> PackPage(std::vector<stbrp_rect>& rects, int largest) {
    if (rects.size() == 1) largest = LargestPicture;
    std::vector<stbrp_node> nodes(largest);
    for (int side = 64; side <= largest; side *= 2) {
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

static std::string PageEntry(int width, int height, const std::string& pixels) {
    constexpr int isPacked = 1, level = 15; // higher ones take much longer and gain little
    constexpr int window = 19; // 512 KB, which the game keeps ready for unpacking; larger ones gain two percent
    const std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, level);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_windowLog, window);
    std::string packed(ZSTD_compressBound(pixels.size()), '\0');
    const std::size_t size = ZSTD_compress2(packer.get(), packed.data(), packed.size(), pixels.data(), pixels.size());
    if (ZSTD_isError(size)) throw Engine::Error(std::string("a page cannot be packed: ") + ZSTD_getErrorName(size));
    packed.resize(size);
    return "PAGE" + NumberBytes(width) + NumberBytes(height) + NumberBytes(isPacked) + packed;
}

/// Pictures that share pages, by their places that are still to be found; the id is the picture's number.
struct PageGroup {
    std::vector<stbrp_rect> Places;
    int LargestPage = LargestSharedPage;
};

static int LongestSide(const RenderedPicture& picture) { return std::max(picture.PixelWidth, picture.PixelHeight); }
static int PixelsOf(const RenderedPicture& picture) { return picture.PixelWidth * picture.PixelHeight; }
static std::string FamilyOf(const RenderedPicture& picture) { return picture.Name.substr(0, picture.Name.find('-')); }

static std::vector<PageGroup> GroupPictures(const std::vector<RenderedPicture>& pictures) {
    const auto isBackdrop = [](const RenderedPicture& picture) {
        return PixelsOf(picture) >= SmallestBackdrop || LongestSide(picture) > LargestFamilyPage - 2 * Gap;
    };
    std::map<std::string, int> familyPixels;
    for (const RenderedPicture& picture : pictures)
        if (!isBackdrop(picture)) familyPixels[FamilyOf(picture)] += PixelsOf(picture);

    PageGroup others;
    std::vector<PageGroup> backdrops;
    std::map<std::string, PageGroup> families;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const RenderedPicture& picture = pictures[i];
        PageGroup* group = &others;
        if (isBackdrop(picture))
            group = &backdrops.emplace_back();
        else if (familyPixels[FamilyOf(picture)] >= SmallestFamily)
            group = &families.try_emplace(FamilyOf(picture), PageGroup{{}, LargestFamilyPage}).first->second;
        group->Places.push_back({static_cast<int>(i), RoundUp(picture.PixelWidth) + Gap, RoundUp(picture.PixelHeight) + Gap,
                          0, 0, 0});
    }
    std::vector<PageGroup> groups = {std::move(others)};
    std::ranges::move(backdrops, std::back_inserter(groups));
    std::ranges::move(families | std::views::values, std::back_inserter(groups));
    return groups;
}

void AddAtlas(Engine::BundleWriter& bundle, const std::vector<RenderedPicture>& pictures) {
    if (pictures.empty()) return;
    for (const RenderedPicture& picture : pictures)
        if (LongestSide(picture) > LargestPicture - 2 * Gap)
            throw Engine::Error("the picture " + picture.Name + " is larger than an atlas page");

    Engine::Json pages = Engine::Json::array();
    std::vector<Engine::Json> places(pictures.size());
    std::vector<PageGroup> groups = GroupPictures(pictures);
    for (auto group = groups.begin(); group != groups.end();) {
        std::vector<stbrp_rect>& waiting = group->Places;
        if (waiting.empty()) {
            ++group;
            continue;
        }
        const auto [width, height] = PackPage(waiting, group->LargestPage);
        const int page = static_cast<int>(pages.size());
        std::string pixels(static_cast<std::size_t>(width) * height * 4, '\0');
        for (const stbrp_rect& rect : waiting) {
            if (!rect.was_packed) continue;
            const RenderedPicture& picture = pictures[rect.id];
            const int left = rect.x + Gap, top = rect.y + Gap;
            for (int row = 0; row < picture.PixelHeight; ++row) {
                std::memcpy(&pixels[(static_cast<std::size_t>(top + row) * width + left) * 4],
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
        bundle.Add(name, "atlas-page", PageEntry(width, height, pixels));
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
