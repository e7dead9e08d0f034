/*
 * Shares a few large textures among many pages, each a rectangle on one sheet that belongs to one
 * texture. Find only looks up; Place picks a rectangle, forgets the pages beneath it and records
 * the new owner, but leaves writing the pixels to its caller. Places are weighed by the area they
 * would displace and by how long ago it was drawn, so LastFrame must be kept current for pages in
 * use.
 */
#include "engine/draw/PageSheets.h"

#include "engine/draw/PixelSender.h"

#include <epoxy/gl.h>

#include <limits>

namespace Engine {

namespace {
/// With their smaller copies 105 MB. They hold the main screens together with a battle or a large window.
constexpr std::size_t MostSheets = 5;

/// Where the smaller copies have whole pixels, too.
int RoundUp(int length) {
    constexpr int step = 1 << PixelSender::SmallerCopies;
    return (length + step - 1) / step * step;
}

/// What is lost with a page: little when it is small or was not drawn for long.
float LossOf(const PageSheets::Page& page, std::int64_t frame) {
    const auto age = static_cast<float>(frame - page.LastFrame);
    // A page drawn in this very frame costs infinitely much. One of 256 by 256 that was last drawn
    // 64 frames ago costs 65536 / 64 = 1024.
    return age > 0 ? static_cast<float>(page.Width * page.Height) / age : std::numeric_limits<float>::infinity();
}
} // namespace

bool PageSheets::Page::Overlaps(const Page& other) const {
    // Pages that only touch do not overlap: one at X 0 that is 64 wide leaves X 64 free.
    return Sheet == other.Sheet && X < other.X + other.Width && other.X < X + Width && Y < other.Y + other.Height &&
           other.Y < Y + Height;
}

PageSheets::~PageSheets() { glDeleteTextures(static_cast<GLsizei>(_sheets.size()), _sheets.data()); }

PageSheets::Page* PageSheets::Find(const Texture& texture) {
    const auto found = _pages.find(&texture);
    return found == _pages.end() ? nullptr : &found->second;
}

PageSheets::Page* PageSheets::Place(const Texture& texture, int width, int height, std::int64_t frame) {
    Page best;
    float leastLoss = std::numeric_limits<float>::infinity();
    const auto tryCornersOf = [&](std::uint32_t sheet) {
        std::vector<const Page*> there;
        std::vector<int> lefts = {0}, tops = {0}; // beside and below others, so that no gaps stay
        for (const auto& [owner, page] : _pages) {
            if (page.Sheet != sheet) continue;
            there.push_back(&page);
            lefts.push_back(page.X + page.Width);
            tops.push_back(page.Y + page.Height);
        }
        for (const int top : tops) {
            for (const int left : lefts) {
                const Page place{sheet, left, top, RoundUp(width), RoundUp(height), frame};
                if (left + place.Width > Width || top + place.Height > Height) continue;
                float loss = 0;
                for (const Page* page : there) {
                    if (page->Overlaps(place)) loss += LossOf(*page, frame);
                    if (loss >= leastLoss) break;
                }
                // Strictly less, so that an infinite loss does not win and the first of equal
                // places stays.
                if (loss < leastLoss) best = place, leastLoss = loss;
            }
        }
    };
    for (const std::uint32_t sheet : _sheets)
        if (leastLoss > 0) tryCornersOf(sheet);
    // Another sheet is made only when each place on the present ones would cost something.
    if (leastLoss > 0 && AddSheet()) tryCornersOf(_sheets.back());
    // OpenGL gives no texture the name 0, so 0 still means that no place was found.
    if (best.Sheet == 0) return nullptr;
    std::erase_if(_pages, [&](const auto& entry) { return entry.second.Overlaps(best); });
    // The map does not move its entries when it grows: the pointer holds until this page is
    // erased.
    return &(_pages[&texture] = best);
}

bool PageSheets::AddSheet() {
    if (_sheets.size() == MostSheets) return false;
    glGenTextures(1, &_sheets.emplace_back());
    glBindTexture(GL_TEXTURE_2D, _sheets.back());
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    glTexStorage2D(GL_TEXTURE_2D, 1 + PixelSender::SmallerCopies, GL_RGBA8, Width, Height);
    return true;
}

} // namespace Engine
