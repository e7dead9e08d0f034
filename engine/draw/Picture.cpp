/*
 * Finds pictures by name and keeps the textures they lie on. A bundle's atlas is read into pages
 * and pictures, and each picture shares ownership of its page, so it stays usable after its
 * package is removed. Lookups go through FindIn, which prefers the picture of the current branch;
 * an address names its package, while a bare name is sought nearby first. The list of packages,
 * the waiting pages and the branch are shared by the whole program and have no lock.
 */
#include "engine/draw/Picture.h"

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/PageSheets.h"
#include "engine/draw/PicturesAhead.h"
#include "engine/draw/Shapes.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
// stb_image refuses anything wider or higher. Decode sets a narrower limit, that of a sheet.
#define STBI_MAX_DIMENSIONS 4096
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

#include <zstd.h>

#include <algorithm>
#include <cstring>
#include <deque>
#include <iterator>
#include <unordered_map>
#include <unordered_set>

namespace Engine {

namespace {

// Together with equal_to<> this lets the maps be searched with a string_view, without building a
// string. The standard promises the same hash for a string and a view of it.
struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
template <class T> using ByName = std::unordered_map<std::string, T, TextHash, std::equal_to<>>;

constexpr std::string_view AddressStart = "ui://";
constexpr std::string_view EnginePackage = "engine";

} // namespace

/// The pictures of one bundle.
struct PictureAtlas {
    ByName<std::shared_ptr<const Picture>> Pictures;
    std::vector<std::shared_ptr<Texture>> Pages; ///< none in the place of an unreadable one
    bool HasBranches = false; ///< some stand in for others in one language
};

namespace {

std::uint32_t ReadNumber(std::string_view bytes, std::size_t at) {
    std::uint32_t number = 0;
    // Copied rather than cast, because the number may lie at an address that does not suit an
    // integer. The caller makes sure that four bytes are there.
    std::memcpy(&number, bytes.data() + at, 4);
    return number;
}

// A page starts with 16 bytes: the letters PAGE, then width, height and whether it is packed, four
// bytes each. The pixels follow.
std::shared_ptr<Texture> ReadPage(const Bundle& bundle, const std::string& key) {
    const BundleEntry* entry = bundle.Find(key, "atlas-page");
    if (!entry || entry->Bytes.size() < 16 || entry->Bytes.substr(0, 4) != "PAGE") {
        LogError("Bundle {}: no readable atlas page {}", bundle.Name(), key);
        return nullptr;
    }
    const std::uint32_t width = ReadNumber(entry->Bytes, 4), height = ReadNumber(entry->Bytes, 8);
    const bool isPacked = ReadNumber(entry->Bytes, 12) != 0;
    const std::string_view pixels = entry->Bytes.substr(16);
    // Read from the head of the packed data, without unpacking. When zstd does not know the size
    // or finds an error, it returns numbers far too large to pass the check below.
    const std::uint64_t size = isPacked ? ZSTD_getFrameContentSize(pixels.data(), pixels.size()) : pixels.size();
    // The sides are checked first, so the product cannot overflow: 2048 * 2048 * 4 is 16777216.
    // The limit is that of a sheet, where a page must find room.
    if (width == 0 || height == 0 || width > PageSheets::Width || height > PageSheets::Height ||
        size != width * height * 4) {
        LogError("Bundle {}: atlas page {} has a wrong size", bundle.Name(), key);
        return nullptr;
    }
    // The pixels are not copied: the texture looks into the bundle's bytes and holds their
    // storage.
    return std::make_shared<Texture>(static_cast<int>(width), static_cast<int>(height), pixels, bundle.Storage(),
                                     isPacked);
}

/// `count` numbers of an array member; false when it is missing or something else.
bool ReadNumbers(const Json& json, const char* name, float* numbers, int count) {
    const auto found = json.find(name);
    if (found == json.end() || !found->is_array() || static_cast<int>(found->size()) != count) return false;
    // When a later member is no number, the first ones are already written. The array may be used
    // only after true.
    for (int i = 0; i < count; ++i) {
        if (!(*found)[i].is_number()) return false;
        numbers[i] = (*found)[i].get<float>();
    }
    return true;
}

std::shared_ptr<const Picture> ReadPicture(const std::string& name, const Json& json,
                                           const std::vector<std::shared_ptr<Texture>>& pages) {
    if (!json.is_object()) return nullptr;
    auto picture = std::make_shared<Picture>();
    picture->Name = name;
    const auto page = json.find("page");
    // Without a page number the first page is meant.
    const std::size_t pageIndex = page != json.end() && page->is_number_unsigned() ? page->get<std::size_t>() : 0;
    float at[4], pair[2];
    // An unreadable page has a null in its place, so its pictures are turned away here.
    if (pageIndex >= pages.size() || !pages[pageIndex] || !ReadNumbers(json, "at", at, 4)) return nullptr;
    picture->Surface = pages[pageIndex];
    picture->Source = {at[0], at[1], at[2], at[3]};
    // The rectangle must lie within its page, or drawing would take pixels from beyond it.
    if (at[0] < 0 || at[1] < 0 || picture->Source.Right() > picture->Surface->Width() ||
        picture->Source.Bottom() > picture->Surface->Height())
        return nullptr;
    const auto scale = json.find("scale");
    // Only a positive scale is taken, as its inverse is needed next.
    if (scale != json.end() && scale->is_number() && scale->get<float>() > 0)
        picture->PixelsPerUnit = scale->get<float>();
    const float unit = 1 / picture->PixelsPerUnit;
    // A rectangle of 64 by 32 pixels at 16 pixels a unit is 4 by 2 units large.
    picture->Size = Vec2(at[2], at[3]) * unit;
    // A size of its own replaces that of the rectangle. It is in pixels too, like offset and
    // border.
    if (ReadNumbers(json, "size", pair, 2)) picture->Size = Vec2(pair[0], pair[1]) * unit;
    if (ReadNumbers(json, "offset", pair, 2)) picture->Offset = Vec2(pair[0], pair[1]) * unit;
    float border[4];
    if (ReadNumbers(json, "border", border, 4))
        picture->KeptBorder = {border[0] * unit, border[1] * unit, border[2] * unit, border[3] * unit};
    return picture;
}

/// Multiplies colours by their alpha, in place.
void MultiplyByAlpha(std::string& pixels) {
    for (std::size_t i = 0; i + 3 < pixels.size(); i += 4) {
        auto* pixel = reinterpret_cast<unsigned char*>(pixels.data() + i);
        for (int channel = 0; channel < 3; ++channel)
            pixel[channel] = static_cast<unsigned char>((pixel[channel] * pixel[3] + 127) / 255);
    }
}

struct Package {
    std::string Name;
    std::shared_ptr<const PictureAtlas> Atlas;
};

/// The newest last. There are a few dozen at most.
std::vector<Package>& Packages() {
    static std::vector<Package> packages;
    return packages;
}

/// The oldest first. Pages that nobody holds any more need no upload.
std::deque<std::weak_ptr<Texture>>& WaitingPages() {
    static std::deque<std::weak_ptr<Texture>> pages;
    return pages;
}

const PictureAtlas* FindPackage(std::string_view name) {
    // Tested before the list, so an address with this package always means the built-in shapes.
    // The returned pointer holds only as long as the package stays listed.
    if (name == EnginePackage) return &EngineShapes();
    for (const Package& package : Packages())
        if (package.Name == name) return package.Atlas.get();
    return nullptr;
}

constexpr char BranchMark = '@';

/// What the names of the branch's pictures end with; empty without a branch.
std::string& BranchEnd() {
    static std::string end;
    return end;
}

std::shared_ptr<const Picture> FindIn(const PictureAtlas* atlas, std::string_view name) {
    if (!atlas) return nullptr;
    // With the branch end @de, a search for start tries start@de first and falls back to start.
    // Atlases without such names skip the building of a string.
    if (atlas->HasBranches && !BranchEnd().empty())
        if (const auto own = atlas->Pictures.find(std::string(name) + BranchEnd()); own != atlas->Pictures.end())
            return own->second;
    const auto found = atlas->Pictures.find(name);
    return found == atlas->Pictures.end() ? nullptr : found->second;
}

std::shared_ptr<const Picture> FindAddress(std::string_view address) {
    if (!address.starts_with(AddressStart)) return nullptr;
    address.remove_prefix(AddressStart.size());
    const std::size_t slash = address.find('/');
    if (slash == std::string_view::npos) return nullptr;
    return FindIn(FindPackage(address.substr(0, slash)), address.substr(slash + 1));
}

// Draws attention to a missing picture on the screen, and in the log only once for each message,
// as lookups may repeat.
std::shared_ptr<const Picture> StandIn(std::string_view name) {
    LogOnce(LogLevel::Error, fmt::format("There is no picture {}", name));
    return FindIn(&EngineShapes(), "missing");
}

} // namespace

std::shared_ptr<PictureAtlas> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, PictureAtlas*) {
    auto atlas = std::make_shared<PictureAtlas>();
    const std::optional<Json> json = ParseJson(entry.Bytes);
    // An unreadable atlas comes back empty rather than null; lookups in it simply find nothing.
    if (!json || !json->is_object() || !json->contains("pages") || !json->contains("pictures")) {
        LogError("Bundle {}: the atlas is unreadable", bundle.Name());
        return atlas;
    }
    // Unreadable pages are kept as null, because pictures refer to pages by their position.
    for (const Json& page : (*json)["pages"])
        atlas->Pages.push_back(page.is_string() ? ReadPage(bundle, page.get<std::string>()) : nullptr);
    const Json& pictures = (*json)["pictures"];
    atlas->Pictures.reserve(pictures.size());
    for (const auto& [name, place] : pictures.items()) {
        if (auto picture = ReadPicture(name, place, atlas->Pages))
            atlas->Pictures.emplace(name, std::move(picture));
        else
            LogError("Bundle {}: picture {} has no place on a page", bundle.Name(), name);
        if (name.find(BranchMark) != name.npos) atlas->HasBranches = true;
    }
    return atlas;
}

const PictureAtlas& EngineShapes() {
    // Built at the first call and kept until the program ends, so pointers to it stay good.
    static const PictureAtlas shapes = [] {
        PictureAtlas atlas;
        for (auto& shape : MakeShapes()) atlas.Pictures.emplace(shape->Name, shape);
        return atlas;
    }();
    return shapes;
}

Texture::Texture(int width, int height, std::string pixels, bool isSmooth)
    : _width(width), _height(height), _isSmooth(isSmooth) {
    // The product is made in size_t, as it could overflow an int.
    if (pixels.size() != std::size_t(width) * height * 4) throw Error("a texture needs four bytes a pixel");
    MultiplyByAlpha(pixels);
    // The string moves to its final place before the view is taken. Moving a short string
    // afterwards would leave the view pointing at the old bytes.
    auto kept = std::make_shared<const std::string>(std::move(pixels));
    _pixels = *kept;
    _storage = std::move(kept);
}

// Unlike the other constructor, this one takes the colours as they are, without multiplying them
// by alpha. A packed size cannot be compared here; ReadPage has checked it.
Texture::Texture(int width, int height, std::string_view pixels, std::shared_ptr<const void> storage, bool isPacked)
    : _width(width), _height(height), _pixels(pixels), _storage(std::move(storage)), _isPacked(isPacked) {
    if (!isPacked && pixels.size() != std::size_t(width) * height * 4)
        throw Error("a texture needs four bytes a pixel");
}

// The branch de is kept as @de. Only later lookups are affected: pictures already handed out stay
// the same.
void Pictures::SetBranch(const std::string& branch) { BranchEnd() = branch.empty() ? "" : BranchMark + branch; }

void Pictures::AddBundle(const std::string& package, const std::shared_ptr<Bundle>& bundle) {
    // Keeps each name in the list once and makes a package that is added again the newest. Without
    // a bundle, the call only removes.
    RemovePackage(package);
    if (!bundle) return;
    if (auto atlas = bundle->Load<PictureAtlas>("atlas", "atlas")) Packages().push_back({package, std::move(atlas)});
}

void Pictures::RemovePackage(const std::string& package) {
    std::erase_if(Packages(), [&](const Package& known) { return known.Name == package; });
}

void Pictures::UploadSoon(const Bundle& bundle) { UploadSoonWithout({}, bundle); }

// A family is the part of a name before its first hyphen: card for card-back, or the whole name
// without one. A page waits for upload if at least one of its pictures belongs to none of the
// given families.
void UploadSoonWithout(const std::vector<std::string>& families, const Bundle& bundle) {
    // Without a canvas nothing is queued.
    const auto atlas = Canvas::Current() ? bundle.Load<PictureAtlas>("atlas", "atlas") : nullptr;
    if (!atlas) return;
    std::unordered_set<const Texture*> wanted;
    for (const auto& [name, picture] : atlas->Pictures)
        if (std::ranges::find(families, name.substr(0, name.find('-'))) == families.end())
            wanted.insert(picture->Surface.get());
    // Goes through the pages in their own order. Null pages drop out, since no picture can lie on
    // one.
    std::ranges::copy_if(atlas->Pages, std::back_inserter(WaitingPages()),
                         [&](const std::shared_ptr<Texture>& page) { return wanted.contains(page.get()); });
}

// True does not promise a page: those left may have been released, and TakeWaiting then returns
// null.
bool Pictures::AreWaiting() { return !WaitingPages().empty(); }

std::shared_ptr<Texture> Pictures::TakeWaiting() {
    std::shared_ptr<Texture> page;
    // The pop also runs after a page was found, so that it leaves the queue. Released pages are
    // dropped on the way.
    for (auto& pages = WaitingPages(); !page && !pages.empty(); pages.pop_front()) page = pages.front().lock();
    return page;
}

std::shared_ptr<const Picture> Pictures::Find(std::string_view address) {
    if (address.empty()) return nullptr;
    auto picture = FindAddress(address);
    return picture ? picture : StandIn(address);
}

bool Pictures::Has(std::string_view address) { return FindAddress(address) != nullptr; }

std::shared_ptr<const Picture> Pictures::FindNear(const Bundle& bundle, std::string_view name) {
    if (name.empty()) return nullptr;
    auto picture = TryFindNear(bundle, name);
    return picture ? picture : StandIn(name);
}

std::shared_ptr<const Picture> Pictures::TryFindNear(const Bundle& bundle, std::string_view name) {
    // A full address is looked up only where it points, without trying other packages.
    if (name.starts_with(AddressStart)) return FindAddress(name);
    if (auto picture = FindIn(bundle.Load<PictureAtlas>("atlas", "atlas").get(), name)) return picture;
    // After the bundle's own atlas the newest package wins, so a later one can cover pictures of
    // earlier ones. The built-in shapes come last.
    for (auto package = Packages().rbegin(); package != Packages().rend(); ++package)
        if (auto picture = FindIn(package->Atlas.get(), name)) return picture;
    return FindIn(&EngineShapes(), name);
}

std::shared_ptr<const Picture> Pictures::Decode(std::string_view bytes) {
    // 16 MB of encoded data, which also keeps the length within the int that stb_image takes.
    constexpr std::size_t sizeLimit = 16u << 20;
    const auto* data = reinterpret_cast<const stbi_uc*>(bytes.data());
    int width = 0, height = 0, channels = 0;
    if (bytes.empty() || bytes.size() > sizeLimit ||
        !stbi_info_from_memory(data, static_cast<int>(bytes.size()), &width, &height, &channels) || width <= 0 ||
        height <= 0 || width > PageSheets::Width || height > PageSheets::Height)
        return nullptr;
    // The 4 asks for red, green, blue and alpha whatever the file holds, as the texture needs four
    // bytes a pixel.
    stbi_uc* decoded = stbi_load_from_memory(data, static_cast<int>(bytes.size()), &width, &height, &channels, 4);
    if (!decoded) return nullptr;
    std::string pixels(reinterpret_cast<const char*>(decoded), std::size_t(width) * height * 4);
    stbi_image_free(decoded);
    auto picture = std::make_shared<Picture>();
    // This constructor multiplies the colours by their alpha, which decoded files do not have done
    // yet.
    picture->Surface = std::make_shared<Texture>(width, height, std::move(pixels));
    picture->Source = {0, 0, static_cast<float>(width), static_cast<float>(height)};
    // The size is the number of pixels, so one pixel counts as one unit.
    picture->Size = {width, height};
    return picture;
}

const std::shared_ptr<const Picture>& Pictures::White() {
    static const std::shared_ptr<const Picture> white = FindIn(&EngineShapes(), "white");
    return white;
}

void Pictures::Clear() {
    Packages().clear();
    // Only the queue is emptied. Pages live on while a picture or someone else holds them, and the
    // built-in shapes remain.
    WaitingPages().clear();
    BranchEnd().clear();
}

} // namespace Engine
