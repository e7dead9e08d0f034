#pragma once
// What the resource controller knows, and shares with its workers: where things lie, and what the lists have said.

#include "engine/base/Ref.h"
#include "game/resources/framework/lists/ResourceList.h"

#include <functional>
#include <map>
#include <memory>
#include <set>

namespace Morvell::Framework {

class IResourceHelper;

struct AssetInfo {
    std::string AssetName;
    Framework::ResourceName ResourceName;
    std::vector<std::string> DependencyAssetNames;
};

/// A resource that can be used now.
struct ResourceInfo : ResourceFile {
    Framework::ResourceName ResourceName;
    bool StorageInReadOnly = false;
};
using ResourceInfos = std::map<ResourceName, ResourceInfo>;
using ReadWriteResourceInfo = ResourceFile;

/// Resources that are updated together. The group with the empty name holds all of the current variant.
class ResourceGroup {
public:
    ResourceGroup(std::string name, const ResourceInfos& resourceInfos)
        : _name(std::move(name)), _resourceInfos(resourceInfos) {}

    const std::string& Name() const { return _name; }
    bool Ready() const { return ReadyCount() >= TotalCount(); }
    int TotalCount() const { return static_cast<int>(_resourceNames.size()); }
    int ReadyCount() const;
    std::int64_t TotalLength() const { return _totalLength; }
    std::int64_t TotalZipLength() const { return _totalZipLength; }
    std::int64_t ReadyLength() const;
    /// From 0 to 1.
    float Progress() const;
    std::vector<std::string> GetResourceNames() const;
    bool HasResource(const ResourceName& resourceName) const { return _resourceNames.contains(resourceName); }
    /// The lengths count also when it is a member already.
    void AddResource(const ResourceName& resourceName, int length, int zipLength);

private:
    std::string _name;
    const ResourceInfos& _resourceInfos;
    std::set<ResourceName> _resourceNames;
    std::int64_t _totalLength = 0, _totalZipLength = 0;
};
using IResourceGroup = const ResourceGroup;

struct ResourceTables {
    std::string ReadOnlyPath;  ///< what came with the program
    std::string ReadWritePath; ///< where updates land
    std::string UpdatePrefixUri, CurrentVariant;
    std::shared_ptr<IResourceHelper> Helper;

    std::string ApplicableGameVersion;
    int InternalResourceVersion = 0;
    std::map<std::string, AssetInfo> AssetInfos;
    Framework::ResourceInfos ResourceInfos;
    std::map<std::string, ResourceGroup> ResourceGroups;
    std::map<ResourceName, ReadWriteResourceInfo> ReadWriteResourceInfos;

    /// The file of a list or of a resource's full name.
    std::string ReadOnlyFile(std::string_view name) const;
    std::string ReadWriteFile(std::string_view name) const;
    /// Its address on the content server.
    std::string DownloadUri(std::string_view name, int hashCode) const;

    const AssetInfo* GetAssetInfo(const std::string& assetName) const;
    const ResourceInfo* GetResourceInfo(const ResourceName& resourceName) const;
    ResourceGroup& GetOrAddResourceGroup(const std::string& name);
    /// From now on it can be used.
    void ProcessResourceInfo(const ListedResource& resource, bool storageInReadOnly);
    void AddReadWriteInfo(const ListedResource& resource);
    /// The versions, assets and groups of a package list or a version list. No resource is usable after it.
    void Adopt(const ResourceList& list);

    /// Reads a list through the helper and hands it to `use` in a later frame. A list of files that is missing is an
    /// empty one. Errors, also those of `use`, come out where the helper delivers. A damaged list of the read-write
    /// folder is deleted: the next start fetches what it has named.
    void LoadList(ListKind kind, Engine::Ref<Engine::RefTarget> owner,
                  std::function<void(const ResourceList&)> use) const;
    /// Writes the read-write list; while it does, the old one is the backup, and when it fails, that is put back.
    void GenerateReadWriteList() const;
    /// Puts back the backup that a write has left which was cut short.
    bool TryRecoverReadWriteList() const;
};

} // namespace Morvell::Framework
