#include "game/resources/framework/lists/ResourceList.h"

#include "engine/base/Files.h"
#include "game/resources/framework/utility/Utility.h"

namespace Morvell::Framework {

using namespace Utility;
static_assert(Converter::IsLittleEndian);

namespace {
constexpr std::string_view Headers[] = {"QZP", "QZV", "QZR", "QZW"};
constexpr std::uint8_t FormVersion = 0;
constexpr std::size_t CodeLength = 4;

std::string_view HeaderOf(ListKind kind) { return Headers[static_cast<int>(kind)]; }
bool NamesAssets(ListKind kind) { return kind == ListKind::Package || kind == ListKind::Version; }

class ListReader {
public:
    ListReader(ListKind kind, std::string_view bytes) : _kind(kind), _rest(bytes) {}

    /// Up to the resource version, where the list has one.
    ResourceList ReadHead() {
        CheckValid(Take(HeaderOf(_kind).size()) == HeaderOf(_kind), fmt::format("{} header", TitleOf(_kind)));
        CheckValid(Read<std::uint8_t>() == FormVersion, fmt::format("{} version", TitleOf(_kind)));
        _code = Take(CodeLength);
        ResourceList list;
        if (!NamesAssets(_kind)) return list;
        list.ApplicableGameVersion = GetEncryptedString(_code);
        list.InternalResourceVersion = Read<int>();
        return list;
    }

    ResourceList ReadAll() {
        ResourceList list = ReadHead();
        if (NamesAssets(_kind)) ReadCount(); // of all assets
        for (int left = ReadCount(); left > 0; --left) list.Resources.push_back(ReadResource());
        if (!NamesAssets(_kind)) return list;
        for (int left = ReadCount(); left > 0; --left) list.Groups.push_back(ReadGroup(list.Resources.size()));
        return list;
    }

private:
    std::string_view Take(std::size_t length) {
        if (length > _rest.size()) throw FrameworkError("Unable to read beyond the end of the stream.");
        return std::exchange(_rest, _rest.substr(length)).substr(0, length);
    }
    template <class T> T Read() { return Converter::GetValue<T>(Take(sizeof(T))); }
    int ReadCount() {
        const int count = Read<int>();
        CheckValid(count >= 0, "Count");
        return count;
    }
    std::string GetEncryptedString(std::string_view code) {
        return Converter::GetString(Encryption::GetXorBytes(std::string(Take(Read<std::uint8_t>())), code));
    }

    /// It becomes the name of a file beside the lists, which is written and deleted.
    static bool IsSafe(const std::string& fullName) {
        const std::string file = Path::GetRegularPath(fullName);
        const Engine::Path plain = Engine::Path(file).lexically_normal();
        return Engine::JoinInside("", file) && plain != VersionListFileName && plain != ResourceListFileName;
    }

    ListedResource ReadResource() {
        std::string name = GetEncryptedString(_code);
        ListedResource resource{{std::move(name), GetEncryptedString(_code)}};
        CheckValid(IsSafe(resource.Name.FullName()), "Resource name");
        ResourceFile& file = resource.File;
        file.LoadType = static_cast<LoadType>(Read<std::uint8_t>());
        CheckValid(file.LoadType <= LoadType::LoadFromMemoryAndDecrypt, "Load type");
        file.Length = ReadCount();
        file.HashCode = Read<int>();
        resource.ZipLength = _kind == ListKind::Version ? ReadCount() : file.Length;
        resource.ZipHashCode = _kind == ListKind::Version ? Read<int>() : file.HashCode;
        if (!NamesAssets(_kind)) return resource;
        const std::string hashBytes = Converter::GetBytes(file.HashCode);
        for (int assets = ReadCount(); assets > 0; --assets) {
            ListedAsset& asset = resource.Assets.emplace_back(ListedAsset{GetEncryptedString(hashBytes)});
            for (int left = ReadCount(); left > 0; --left) asset.Dependencies.push_back(GetEncryptedString(hashBytes));
        }
        return resource;
    }

    ListedGroup ReadGroup(std::size_t resourceCount) {
        ListedGroup group{GetEncryptedString(_code)};
        for (int left = ReadCount(); left > 0; --left)
            if (const auto index = group.Members.emplace_back(Read<std::uint16_t>()); index >= resourceCount)
                throw FrameworkError("Package index '{}' is invalid, resource count is '{}'.", index, resourceCount);
        return group;
    }

    ListKind _kind;
    std::string_view _rest, _code;
};

class ListWriter {
public:
    explicit ListWriter(ListKind kind) : _kind(kind), _code(CodeLength, '\0') { Random::GetRandomBytes(_code); }

    std::string WriteAll(const ResourceList& list) {
        _bytes = HeaderOf(_kind);
        Write(FormVersion);
        _bytes += _code;
        if (NamesAssets(_kind)) {
            WriteText(list.ApplicableGameVersion, _code);
            Write(list.InternalResourceVersion);
            std::size_t assets = 0;
            for (const ListedResource& resource : list.Resources) assets += resource.Assets.size();
            WriteCount(assets);
        }
        WriteCount(list.Resources.size());
        for (const ListedResource& resource : list.Resources) WriteResource(resource);
        if (!NamesAssets(_kind)) return _bytes;
        WriteCount(list.Groups.size());
        for (const ListedGroup& group : list.Groups) {
            WriteText(group.Name, _code);
            WriteCount(group.Members.size());
            for (const std::uint16_t index : group.Members) Write(index);
        }
        return _bytes;
    }

private:
    template <class T> void Write(T value) { _bytes += Converter::GetBytes(value); }
    void WriteCount(std::size_t count) { Write(static_cast<int>(count)); }
    void WriteText(const std::string& text, std::string_view code) {
        if (text.size() > UINT8_MAX) throw FrameworkError("Name '{}' is too long.", text);
        Write(static_cast<std::uint8_t>(text.size()));
        _bytes += Encryption::GetXorBytes(text, code);
    }

    void WriteResource(const ListedResource& resource) {
        WriteText(resource.Name.Name(), _code);
        WriteText(resource.Name.Variant(), _code);
        Write(static_cast<std::uint8_t>(resource.File.LoadType));
        Write(resource.File.Length);
        Write(resource.File.HashCode);
        if (_kind == ListKind::Version) Write(resource.ZipLength), Write(resource.ZipHashCode);
        if (!NamesAssets(_kind)) return;
        const std::string hashBytes = Converter::GetBytes(resource.File.HashCode);
        WriteCount(resource.Assets.size());
        for (const ListedAsset& asset : resource.Assets) {
            WriteText(asset.Name, hashBytes);
            WriteCount(asset.Dependencies.size());
            for (const std::string& name : asset.Dependencies) WriteText(name, hashBytes);
        }
    }

    ListKind _kind;
    std::string _code, _bytes;
};
} // namespace

int ResourceFile::ScrambledLength() const {
    if (LoadType == LoadType::LoadFromMemoryAndDecrypt) return -1;
    return LoadType == LoadType::LoadFromMemoryAndQuickDecrypt ? Encryption::QuickEncryptLength : 0;
}

void ResourceFile::Scramble(std::span<char> bytes) const {
    Encryption::GetSelfXorBytes(bytes, Converter::GetBytes(HashCode), ScrambledLength());
}

std::string_view TitleOf(ListKind kind) {
    constexpr std::string_view titles[] = {"Package list", "Version list", "Readonly list", "Read-write list"};
    return titles[static_cast<int>(kind)];
}

ResourceList ReadResourceList(ListKind kind, std::string_view bytes) { return ListReader(kind, bytes).ReadAll(); }

std::string WriteResourceList(ListKind kind, const ResourceList& list) { return ListWriter(kind).WriteAll(list); }

std::optional<int> ReadInternalResourceVersion(std::string_view bytes) {
    try {
        return ListReader(ListKind::Version, bytes).ReadHead().InternalResourceVersion;
    } catch (const FrameworkError&) {
        return {};
    }
}

} // namespace Morvell::Framework
