#pragma once
// The four lists that say which resources there are. Numbers are little-endian int32 unless named otherwise; a text is
// a length byte and its UTF-8, XOR-ed with the list's code or, where * stands, with its resource's hash code.
//
//     all             magic (3 bytes), 0 (byte), code (4 bytes)
//     package,        game version, resource version, asset count, resource count, resources, group count, groups
//     version
//     read-only,      resource count, resources
//     read-write
//     a resource      name, variant, load type (byte), length, hash code; in the version list: zip length, zip hash
//                     code; in the version and package list: asset count, assets
//     an asset        name*, dependency count, their names*
//     a group         name, member count, their places among the resources (uint16)

#include "game/resources/framework/lists/ResourceName.h"

#include <optional>
#include <vector>

namespace Morvell::Framework {

enum class ListKind {
    Package,  ///< all that came with the program, in the package mode
    Version,  ///< all that the content server has
    ReadOnly, ///< the files that came with the program
    ReadWrite ///< the files that were downloaded
};

inline constexpr const char* VersionListFileName = "version"; ///< of the first two
inline constexpr const char* ResourceListFileName = "list";   ///< of the other two
inline constexpr const char* BackupFileSuffixName = ".bak";

struct ListedAsset {
    std::string Name;
    std::vector<std::string> Dependencies;
};

struct ListedResource {
    ResourceName Name;
    ResourceFile File;
    int ZipLength = 0, ZipHashCode = 0; ///< of what is downloaded; the file's own when that is not packed
    std::vector<ListedAsset> Assets;

    bool IsCompressed() const { return ZipLength != File.Length || ZipHashCode != File.HashCode; }
};

struct ListedGroup {
    std::string Name;
    std::vector<std::uint16_t> Members;
};

struct ResourceList {
    std::string ApplicableGameVersion;
    int InternalResourceVersion = 0;
    std::vector<ListedResource> Resources;
    std::vector<ListedGroup> Groups;
};

/// "Version list", "Readonly list" and so on.
std::string_view TitleOf(ListKind kind);
/// Throws at anything that is not as it should be, also at a name that would lead out of its folder.
ResourceList ReadResourceList(ListKind kind, std::string_view bytes);
/// With a new code each time. Throws at a text of more than 255 bytes.
std::string WriteResourceList(ListKind kind, const ResourceList& list);
/// Of a version list, from its first fields alone; none when these are unreadable.
std::optional<int> ReadInternalResourceVersion(std::string_view bytes);

} // namespace Morvell::Framework
