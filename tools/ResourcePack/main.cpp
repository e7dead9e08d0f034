// Lays the bundles out for the resource framework (game/resources/framework/), in two folders:
//
//     resource-pack <folder with the bundles> <folder of the pack> <version>
//
//     package/   version.bundle (the package list), list.bundle (the read-only list), <name>.bundle
//     server/    version.<hash>.bundle (the version list, packed), <name>.<hash>.bundle, and latest.json with what
//                CheckVersionList and UpdateVersionList want to know. Files of earlier versions stay there
//
// An asset is called "<bundle>/<key>.<kind>". A template depends on the units and effects that it names, a layout on
// the style sheet. Bundles whose names have a "_" form a group by what stands before it.

#include "engine/base/Codec.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/bundles/Bundle.h"
#include "game/app/ApplicationSettings.h"
#include "game/resources/framework/lists/ResourceList.h"
#include "game/resources/framework/utility/Utility.h"

#include <fstream>
#include <map>

using namespace Morvell::Framework;

namespace {
// Spelled the way AssetsOf builds asset names, because it is both compared with them and stored as
// a dependency. The comparison keeps the style sheet from depending on itself.
constexpr const char* StyleSheet = "Login/style.layout";

// The flush belongs to the condition: without it, a full disk could first show when the stream
// closes, where the error is lost. Binary mode keeps newlines untouched, so lengths and checksums
// still match the file.
void Write(const Engine::Path& file, std::string_view bytes) {
    if (!(std::ofstream(file, std::ios::binary) << bytes << std::flush))
        throw Engine::Error("cannot write " + file.string());
}

std::vector<ListedAsset> AssetsOf(const std::string& name, const Engine::Bundle& bundle) {
    const auto nameOf = [&](const Engine::BundleEntry& entry) { return name + '/' + entry.Key + '.' + entry.Kind; };
    std::vector<ListedAsset> assets;
    for (const Engine::BundleEntry& entry : bundle.Entries()) {
        // The reference stays valid because nothing else is added to the vector until the next
        // round.
        ListedAsset& asset = assets.emplace_back(ListedAsset{nameOf(entry)});
        if (entry.Kind == "layout" && asset.Name != StyleSheet) asset.Dependencies.push_back(StyleSheet);
        if (entry.Kind != "object") continue;
        // Looks for the entry as an attribute, for example a space and then unit="Orc". The space
        // stops a match on the tail of a longer attribute name, the closing quote stops "Orc" from
        // matching "Orc2". A name used several times still gives one dependency, and only entries
        // of this bundle are found.
        for (const Engine::BundleEntry& other : bundle.Entries())
            if (entry.Bytes.find(' ' + other.Kind + "=\"" + other.Key + '"') != std::string_view::npos)
                asset.Dependencies.push_back(nameOf(other));
    }
    return assets;
}

/// Most bundles hold what is packed already, and unpacking costs more than it saves.
std::string ForDownload(const std::string& bytes) {
    // The sample is 262144 bytes and must pack to under 131072. A larger bundle is sampled from
    // its middle on: one of 300 KiB gives its last 150 KiB, as substr stops at the end. Smaller
    // ones are tested whole.
    constexpr std::size_t sample = 256u << 10;
    const auto halves = [](std::string_view part) { return Engine::GzipPack(part).size() < part.size() / 2; };
    return halves(std::string_view(bytes).substr(bytes.size() > sample ? bytes.size() / 2 : 0, sample))
               ? Engine::GzipPack(bytes)
               : bytes;
}

ListedResource PackBundle(const std::string& name, const Engine::Path& file, const Engine::Path& pack) {
    // Stands in for a reason when ReadFile fails, since that call reports none.
    std::string error = "it is unreadable";
    const std::shared_ptr<Engine::Bundle> bundle = Engine::Bundle::Open(file, &error);
    const std::optional<std::string> bytes = Engine::ReadFile(file);
    if (!bundle || !bytes) throw Engine::Error(file.string() + ": " + error);
    const std::string download = ForDownload(*bytes);
    // These facts describe the unpacked bundle, even where the server's copy is packed.
    const ResourceFile facts{LoadType::LoadFromFile, static_cast<int>(bytes->size()),
                             Utility::Verifier::GetCrc32(*bytes)};
    Write(pack / "package" / Utility::Path::GetResourceNameWithSuffix(name), *bytes);
    // The name carries the checksum of the unpacked bytes, so changed content gets a new file
    // beside the old one.
    Write(pack / "server" / Utility::Path::GetResourceNameWithCrc32AndSuffix(name, facts.HashCode), download);
    // The second length and checksum are those of the bytes to download. They equal the first pair
    // when ForDownload leaves the bundle as it is.
    return {name, facts, static_cast<int>(download.size()), Utility::Verifier::GetCrc32(download),
            AssetsOf(name, *bundle)};
}

void WriteLists(const ResourceList& list, const Engine::Path& pack) {
    using Utility::Path::GetResourceNameWithSuffix;
    Write(pack / "package" / GetResourceNameWithSuffix(VersionListFileName),
          WriteResourceList(ListKind::Package, list));
    Write(pack / "package" / GetResourceNameWithSuffix(ResourceListFileName),
          WriteResourceList(ListKind::ReadOnly, list));

    // Unlike bundles, this list is packed whatever it saves.
    const std::string versions = WriteResourceList(ListKind::Version, list), packed = Engine::GzipPack(versions);
    const int hashCode = Utility::Verifier::GetCrc32(versions);
    Write(pack / "server" / Utility::Path::GetResourceNameWithCrc32AndSuffix(VersionListFileName, hashCode), packed);
    const Engine::Json latest = {{"InternalResourceVersion", list.InternalResourceVersion},
                                 {"Length", versions.size()},
                                 {"HashCode", hashCode},
                                 {"ZipLength", packed.size()},
                                 {"ZipHashCode", Utility::Verifier::GetCrc32(packed)}};
    // Written last: if an earlier write throws, the previous latest.json still points to its own
    // version list.
    Write(pack / "server" / "latest.json", latest.dump(1) + '\n');
}

void WritePack(const Engine::Path& bundles, const Engine::Path& pack, int internalResourceVersion) {
    const std::optional<Engine::Json> names = Engine::ParseJson(Engine::ReadFile(bundles / "Version.txt").value_or(""));
    if (!names || !names->is_array()) throw Engine::Error("there are no bundles in " + bundles.string());
    // Write does not create folders, so both must exist before the first bundle. Existing ones
    // keep their files.
    std::filesystem::create_directories(pack / "package");
    std::filesystem::create_directories(pack / "server");

    ResourceList list{Morvell::ApplicationVersion, internalResourceVersion};
    // Holds positions in list.Resources. The map also puts the groups in name order, whatever the
    // order in Version.txt.
    std::map<std::string, std::vector<std::uint16_t>> groups;
    for (const Engine::Json& entry : *names) {
        const std::string name = entry.at("AssetName"), hash = entry.at("AssetHash");
        // The position is taken before the bundle is added: with two resources listed, the next
        // gets 2. Positions are 16 bits wide, so the last usable one is 65535.
        if (const std::size_t mark = name.find('_'); mark != std::string::npos)
            groups[name.substr(0, mark)].push_back(static_cast<std::uint16_t>(list.Resources.size()));
        // The source file has its hash in its name, while the pack uses the bare name and its own
        // checksum.
        list.Resources.push_back(PackBundle(name, bundles / (name + '_' + hash), pack));
    }
    for (auto& [name, members] : groups) list.Groups.push_back({name, std::move(members)});
    WriteLists(list, pack);
}
} // namespace

int main(int count, char** texts) {
    try {
        // The program's own name counts too, so three arguments make 4.
        if (count != 4) throw Engine::Error("needs the folders of bundles and pack, and a version");
        WritePack(texts[1], texts[2], std::stoi(texts[3]));
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "resource-pack: error: %s\n", error.what());
        return 1;
    }
}
