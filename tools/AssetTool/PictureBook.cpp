/*
 * Runs the Python recipes when their text has changed, reads the list of SVG files they write, and
 * turns single pictures into pixels. The constructor does the drawing and fills `_pictures` and
 * two indexes over it; both forms of Find only look things up there. Render goes through the
 * cache, where a picture lies as four numbers and its pixels without the empty borders, while
 * SavePng draws afresh. A failing recipe is reported as a fault and earlier drawings stay in use;
 * an SVG that cannot be drawn throws Engine::Error.
 */
#include "tools/AssetTool/PictureBook.h"

#include "tools/AssetTool/Faults.h"

#include "engine/base/Codec.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

#include <librsvg/rsvg.h>
#include <memory>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>

namespace AssetTool {

// Only ".py" files count, each with its relative path, so renaming a recipe changes the digest but
// moving the whole folder does not.
static std::string DigestOfFolder(const Engine::Path& folder) {
    std::vector<Engine::Path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() == ".py") files.push_back(entry.path());
    }
    // The iterator promises no order; unsorted, the same recipes could give another digest and be
    // run again for nothing.
    std::sort(files.begin(), files.end());
    std::string all;
    for (const Engine::Path& file : files) {
        all += file.lexically_relative(folder).string() + '\n' + Engine::ReadFile(file).value_or("");
    }
    return Engine::Md5Hex(all);
}

/// Python ends an error with its kind and reason; the last place named in the recipes is where it happened.
static void ReportRecipeFault(const Engine::Path& recipes, const std::string& output) {
    Engine::Path file = recipes / "draw.py";
    int line = 0;
    std::string reason = "the recipe failed";
    for (const std::string& text : Engine::SplitText(output, '\n')) {
        char name[1024];
        int number = 0;
        if (std::sscanf(text.c_str(), " File \"%1023[^\"]\", line %d", name, &number) == 2) {
            // A traceback names the innermost call last, so later matches replace earlier ones.
            // Places outside the recipes, such as Python's own modules, are passed over.
            if (std::string_view(name).starts_with(recipes.string())) file = name, line = number;
        } else if (!text.empty() && text[0] != ' ') {
            // Here too the last one wins: "Traceback (most recent call last):" gives way to a
            // closing "ValueError: bad size".
            reason = text;
        }
    }
    ReportFault(file, line, reason);
}

// "2>&1" sends the traceback into the same pipe as the normal output, so that it can be searched
// when the script fails.
static bool RunRecipes(const Engine::Path& recipes, const Engine::Path& folder) {
    // Both paths are the build's own; the quotes are for spaces in them.
    const std::string command = "PYTHONDONTWRITEBYTECODE=1 python3 \"" + (recipes / "draw.py").string() + "\" --out \"" +
                                folder.string() + "\" 2>&1";
    FILE* pipe = popen(command.c_str(), "r");
    if (!pipe) throw Engine::Error("cannot run python3");
    std::string output;
    char block[4096];
    while (const std::size_t count = std::fread(block, 1, sizeof block, pipe)) output.append(block, count);
    // The pipe is read to its end before this, since closing it early could stop a script that
    // still writes. Any status but 0 is a failure.
    if (pclose(pipe) == 0) return true;
    ReportRecipeFault(recipes, output);
    return false;
}

PictureBook::PictureBook(const Engine::Path& recipes, const Cache& cache) {
    // No draw.py is no fault: the book stays empty, and so does `_drawn`.
    if (!std::filesystem::exists(recipes / "draw.py")) return;
    const std::string digest = DigestOfFolder(recipes);
    _drawn = cache.Folder() / "drawn";
    const Engine::Path stamp = _drawn / "recipes";
    if (!std::filesystem::exists(stamp) || Engine::ReadFile(stamp) != digest) {
        const Engine::Path fresh = cache.Folder() / "drawing";
        // A failed run leaves its half-made folder behind, which must not mix with the new one.
        std::filesystem::remove_all(fresh);
        Engine::MakeFolder(fresh);
        if (RunRecipes(recipes, fresh)) {
            // The stamp goes into the new folder before the swap, so the drawings and their digest
            // change places together. If the recipes fail, the old folder keeps its old stamp and
            // the next run tries again.
            Engine::WriteFileWhole(fresh / "recipes", digest);
            // A rename cannot replace a filled folder, so the old one goes first. A stop between
            // the two steps leaves no stamp, and the recipes simply run again.
            std::filesystem::remove_all(_drawn);
            std::filesystem::rename(fresh, _drawn);
        }
    }

    const auto listed = Engine::ParseJson(Engine::ReadFile(_drawn / "pictures.json").value_or(""));
    if (!listed || !listed->is_array()) {
        ReportFault(recipes / "draw.py", 0, "has written no list of pictures");
        return;
    }
    for (const Engine::Json& one : *listed) {
        DrawnPicture picture;
        picture.Package = one.at("package");
        picture.Name = one.at("name");
        picture.File = _drawn / one.at("file").get<std::string>();
        picture.Width = one.at("width");
        picture.Height = one.at("height");
        if (one.contains("scale")) picture.Scale = one["scale"];
        if (one.contains("border") && !one["border"].is_null()) picture.Border = one["border"];
        // emplace keeps the entry that is already there, so of two equal names the first one
        // listed is found. The maps hold indexes because `_pictures` still grows and may move its
        // elements.
        _byName.emplace(picture.Name, _pictures.size());
        _byAddress.emplace(picture.Package + '/' + picture.Name, _pictures.size());
        _pictures.push_back(std::move(picture));
    }
}

const DrawnPicture* PictureBook::Find(const std::string& name) const {
    const auto found = _byName.find(name);
    // The pointer leads into `_pictures`, which only the constructor changes, so it holds as long
    // as the book does.
    return found == _byName.end() ? nullptr : &_pictures[found->second];
}

const DrawnPicture* PictureBook::Find(const std::string& package, const std::string& name) const {
    const auto found = _byAddress.find(package + '/' + name);
    return found == _byAddress.end() ? nullptr : &_pictures[found->second];
}

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

// librsvg fits the document into the viewport and keeps its proportions, so the size asked for
// here decides the pixels, not the one written in the SVG.
static Surface RenderWhole(const std::string& svg, int width, int height) {
    GError* error = nullptr;
    RsvgHandle* handle =
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
    if (!handle) {
        // The reason is copied first, because g_clear_error frees the message.
        const std::string reason = error ? error->message : "unreadable";
        g_clear_error(&error);
        throw Engine::Error(reason);
    }
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    cairo_t* cairo = cairo_create(surface.get());
    const RsvgRectangle viewport{0, 0, static_cast<double>(width), static_cast<double>(height)};
    const bool isDrawn = rsvg_handle_render_document(handle, cairo, &viewport, &error);
    cairo_destroy(cairo);
    // Cairo may hold drawing back; without the flush, reading the pixel memory directly could miss
    // some of it.
    cairo_surface_flush(surface.get());
    const std::string reason = error ? error->message : "";
    g_clear_error(&error);
    g_object_unref(handle);
    // Thrown only now, when the context, the error and the handle, which have no owner to free
    // them, are gone. The surface frees itself.
    if (!isDrawn) throw Engine::Error(reason.empty() ? "could not be drawn" : reason);
    return surface;
}

/// What is left of an image without its empty borders: four numbers and then the pixels.
static std::string RenderCut(const std::string& svg, int width, int height) {
    const Surface surface = RenderWhole(svg, width, height);
    const unsigned char* pixels = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    // The box starts inside out, so the first visible pixel sets all four sides. With a single one
    // at x 3, y 4 they become left 3, top 4, right 4, bottom 5: right and bottom lie one past the
    // last pixel, and the cut is 1 by 1.
    int left = width, top = height, right = 0, bottom = 0;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            if (pixels[y * stride + x * 4 + 3] == 0) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = y + 1;
        }
    }
    if (right == 0) left = top = 0, right = bottom = 1; // an empty picture keeps one pixel
    // Render copies these four back in the same order: left, top, width, height.
    const int place[4] = {left, top, right - left, bottom - top};
    std::string cut(reinterpret_cast<const char*>(place), sizeof place);
    cut.reserve(sizeof place + static_cast<std::size_t>(place[2]) * place[3] * 4);
    for (int y = top; y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            std::uint32_t pixel; // alpha, red, green, blue from the highest byte
            std::memcpy(&pixel, pixels + y * stride + x * 4, 4);
            // Written as red, green, blue, alpha. The colours stay multiplied by alpha, as cairo
            // keeps them.
            const char bytes[4] = {static_cast<char>(pixel >> 16), static_cast<char>(pixel >> 8),
                                   static_cast<char>(pixel), static_cast<char>(pixel >> 24)};
            cut.append(bytes, 4);
        }
    }
    return cut;
}

RenderedPicture PictureBook::Render(const DrawnPicture& picture, const Cache& cache) {
    RenderedPicture result;
    result.Name = picture.Name;
    // 33 units at a scale of 0.5 are 16.5 and become 17 pixels. The lower limit of 1 keeps a tiny
    // picture from having no size at all.
    result.Width = std::max(1, static_cast<int>(std::lround(picture.Width * picture.Scale)));
    result.Height = std::max(1, static_cast<int>(std::lround(picture.Height * picture.Scale)));
    result.Scale = picture.Scale;
    if (picture.Border) {
        result.Border = picture.Border;
        for (float& side : *result.Border) side *= picture.Scale;
    }
    const std::string svg = Engine::ReadFile(picture.File).value_or("");
    // The digest covers the SVG and the size in pixels, but not the layout that RenderCut writes.
    // Whoever changes that layout must change the key as well, or older entries will be read
    // wrongly.
    const std::string digest = Engine::Md5Hex(svg + std::to_string(result.Width) + 'x' + std::to_string(result.Height));
    const std::string cut = cache.Get("pixels", digest, [&] { return RenderCut(svg, result.Width, result.Height); });
    int place[4];
    std::memcpy(place, cut.data(), sizeof place);
    // X and Y say where the cut lay in the whole image, while Width and Height keep the size
    // before cutting.
    result.X = place[0], result.Y = place[1];
    result.PixelWidth = place[2], result.PixelHeight = place[3];
    result.Pixels = cut.substr(sizeof place);
    return result;
}

// Draws one pixel for each design unit and drops fractions; neither Scale nor the cache plays a
// part.
void PictureBook::SavePng(const DrawnPicture& picture, const Engine::Path& file) {
    const Surface surface = RenderWhole(Engine::ReadFile(picture.File).value_or(""), static_cast<int>(picture.Width),
                                        static_cast<int>(picture.Height));
    if (cairo_surface_write_to_png(surface.get(), file.c_str()) != CAIRO_STATUS_SUCCESS)
        throw Engine::Error("cannot write " + file.string());
}

} // namespace AssetTool
