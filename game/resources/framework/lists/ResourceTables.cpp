/*
 * Keeps the tables of which resources exist, which are usable now and which were downloaded, and
 * exchanges them with the list files. LoadList parses a list in a later frame and hands it to a
 * callback; Adopt fills versions, assets and groups from one and empties ResourceInfos, so
 * ProcessResourceInfo has to come after it. Groups refer to that same map, so their ready counts
 * and progress grow with each resource entered there. GenerateReadWriteList writes the downloaded
 * entries out again, with a backup to return to.
 */
#include "game/resources/framework/lists/ResourceTables.h"

#include "game/resources/framework/loader/ResourceHelpers.h"
#include "game/resources/framework/utility/Utility.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace Morvell::Framework {

namespace {
// "data" and "data/" both give "data/list". An empty folder adds no slash, since that would turn a
// relative name into one from the root.
std::string Joined(const std::string& folder, const std::string& name) {
    return Utility::Path::GetRegularPath(folder + (folder.empty() || folder.ends_with('/') ? "" : "/") + name);
}
} // namespace

int ResourceGroup::ReadyCount() const {
    return static_cast<int>(
        std::ranges::count_if(_resourceNames, [&](const ResourceName& name) { return _resourceInfos.contains(name); }));
}

std::int64_t ResourceGroup::ReadyLength() const {
    std::int64_t length = 0;
    for (const ResourceName& name : _resourceNames)
        if (const auto found = _resourceInfos.find(name); found != _resourceInfos.end()) length += found->second.Length;
    return length;
}

float ResourceGroup::Progress() const {
    // Without any length there is nothing to wait for, and the division by zero is avoided. With
    // 300 of 1200 bytes ready it gives 0.25.
    return _totalLength < 1 ? 1 : static_cast<float>(ReadyLength()) / static_cast<float>(_totalLength);
}

std::vector<std::string> ResourceGroup::GetResourceNames() const {
    std::vector<std::string> names;
    for (const ResourceName& name : _resourceNames) names.push_back(name.FullName());
    return names;
}

void ResourceGroup::AddResource(const ResourceName& resourceName, int length, int zipLength) {
    _resourceNames.insert(resourceName);
    _totalLength += length;
    _totalZipLength += zipLength;
}

std::string ResourceTables::ReadOnlyFile(std::string_view name) const {
    return Joined(ReadOnlyPath, Utility::Path::GetResourceNameWithSuffix(name));
}

std::string ResourceTables::ReadWriteFile(std::string_view name) const {
    return Joined(ReadWritePath, Utility::Path::GetResourceNameWithSuffix(name));
}

std::string ResourceTables::DownloadUri(std::string_view name, int hashCode) const {
    const std::string file = Utility::Path::GetResourceNameWithCrc32AndSuffix(name, hashCode);
    return Utility::Path::GetRemotePath(Joined(UpdatePrefixUri, file));
}

// The pointer leads into the map: entries added later leave it valid, but Adopt clears the map and
// ends it.
const AssetInfo* ResourceTables::GetAssetInfo(const std::string& assetName) const {
    const auto found = AssetInfos.find(assetName);
    return found == AssetInfos.end() ? nullptr : &found->second;
}

const ResourceInfo* ResourceTables::GetResourceInfo(const ResourceName& resourceName) const {
    const auto found = ResourceInfos.find(resourceName);
    return found == ResourceInfos.end() ? nullptr : &found->second;
}

ResourceGroup& ResourceTables::GetOrAddResourceGroup(const std::string& name) {
    // The name is both the map's key and the group's own. The group keeps a reference to this
    // object's ResourceInfos, so groups in a copy of the tables would still look into the first
    // one's map.
    return ResourceGroups.try_emplace(name, name, ResourceInfos).first->second;
}

void ResourceTables::ProcessResourceInfo(const ListedResource& resource, bool storageInReadOnly) {
    if (!ResourceInfos.emplace(resource.Name, ResourceInfo{resource.File, resource.Name, storageInReadOnly}).second)
        throw FrameworkError("Resource info '{}' is already exist.", resource.Name.FullName());
}

void ResourceTables::AddReadWriteInfo(const ListedResource& resource) {
    if (!ReadWriteResourceInfos.emplace(resource.Name, resource.File).second)
        throw FrameworkError("Read-write resource info '{}' is already exist.", resource.Name.FullName());
}

void ResourceTables::Adopt(const ResourceList& list) {
    ApplicableGameVersion = list.ApplicableGameVersion;
    InternalResourceVersion = list.InternalResourceVersion;
    AssetInfos.clear();
    ResourceInfos.clear();
    // With "en" current, "ui" and "ui.en" are added and "ui.de" is left out, so totals cover only
    // what this variant uses.
    const auto addTo = [&](ResourceGroup& group, const ListedResource& resource) {
        if (resource.Name.BelongsTo(CurrentVariant))
            group.AddResource(resource.Name, resource.File.Length, resource.ZipLength);
    };
    ResourceGroup& all = GetOrAddResourceGroup("");
    for (const ListedResource& resource : list.Resources) {
        addTo(all, resource);
        // Variants of one resource may hold assets of the same names; without this skip the second
        // would throw below as a duplicate.
        if (!resource.Name.BelongsTo(CurrentVariant)) continue;
        for (const ListedAsset& asset : resource.Assets)
            if (!AssetInfos.emplace(asset.Name, AssetInfo{asset.Name, resource.Name, asset.Dependencies}).second)
                throw FrameworkError("Asset info '{}' is already exist.", asset.Name);
    }
    for (const ListedGroup& listed : list.Groups) {
        ResourceGroup& group = GetOrAddResourceGroup(listed.Name);
        // Members are places in the whole list, other variants included, so they must index
        // list.Resources and not a filtered selection.
        for (const std::uint16_t index : listed.Members) addTo(group, list.Resources[index]);
    }
}

void ResourceTables::LoadList(ListKind kind, Engine::Ref<Engine::RefTarget> owner,
                              std::function<void(const ResourceList&)> use) const {
    CheckValid(Helper != nullptr, "Resource helper");
    CheckValid(!ReadOnlyPath.empty(), "Readonly path");
    const bool isOfFiles = kind == ListKind::ReadOnly || kind == ListKind::ReadWrite;
    // Kind picks file and folder: Package is "version" in the read-only folder, Version the same
    // name in the read-write one; ReadOnly and ReadWrite are "list" in their own folders.
    const char* name = isOfFiles ? ResourceListFileName : VersionListFileName;
    const bool isReadOnly = kind == ListKind::Package || kind == ListKind::ReadOnly;
    CheckValid(kind == ListKind::Package || !ReadWritePath.empty(), "Read-write path");

    const auto parse = [=, this](const std::string& fileUri, const std::string& bytes,
                                 const std::string& errorMessage) {
        if (!owner) return;
        // An empty file ends here too, just like a missing one, and the error text is dropped.
        if (bytes.empty() && isOfFiles) return use({});
        if (bytes.empty())
            throw FrameworkError("{} '{}' is invalid, error message is '{}'.", TitleOf(kind), fileUri,
                                 errorMessage.empty() ? "<Empty>" : errorMessage);
        NamingErrors("Parse " + Engine::ToLower(std::string(TitleOf(kind))), [&] {
            std::optional<ResourceList> list;
            // Only the parsing is inside this try. An error thrown by `use` must not delete a list
            // that was read well.
            try {
                list = ReadResourceList(kind, bytes);
            } catch (const FrameworkError&) {
                if (!isReadOnly) std::remove(ReadWriteFile(name).c_str()); // or it would stop every start
                throw;
            }
            use(*list);
        });
    };
    Helper->LoadBytes(Utility::Path::GetRemotePath(isReadOnly ? ReadOnlyFile(name) : ReadWriteFile(name)), parse);
}

void ResourceTables::GenerateReadWriteList() const {
    const std::string file = ReadWriteFile(ResourceListFileName), backup = file + BackupFileSuffixName;
    if (std::filesystem::exists(file)) std::filesystem::rename(file, backup);
    try {
        NamingErrors("Pack save", [&] {
            ResourceList list;
            for (const auto& [name, info] : ReadWriteResourceInfos) list.Resources.push_back({name, info});
            std::ofstream stream;
            // Set before the opening, so that a file that cannot be opened throws as well as a
            // failed write.
            stream.exceptions(std::ios::failbit | std::ios::badbit);
            stream.open(file, std::ios::binary);
            stream << WriteResourceList(ListKind::ReadWrite, list);
            // Closing flushes what is left and can still fail. It has to throw while the backup
            // exists, hence before the removal below.
            stream.close();
            std::filesystem::remove(backup);
        });
    } catch (const FrameworkError&) {
        // The half-written file goes first, since on some platforms a rename fails when its target
        // exists.
        std::remove(file.c_str());
        TryRecoverReadWriteList();
        throw;
    }
}

bool ResourceTables::TryRecoverReadWriteList() const {
    const std::string file = ReadWriteFile(ResourceListFileName);
    return std::rename((file + BackupFileSuffixName).c_str(), file.c_str()) == 0;
}

} // namespace Morvell::Framework
