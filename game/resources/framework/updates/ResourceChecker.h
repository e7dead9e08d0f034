#pragma once
// Holds the version list against the lists of both folders: registers what can be used, deletes downloaded files that
// are not needed any more, and names what must be fetched. It serves one check.

#include "game/resources/framework/lists/ResourceTables.h"

namespace Morvell::Framework {

using CheckResourcesCompleteCallback = std::function<void(
    int removedCount, int updateCount, std::int64_t updateTotalLength, std::int64_t updateTotalZipLength)>;

/// What the three lists say of one resource.
struct CheckInfo {
    enum class CheckStatus { Unknown, NeedUpdate, StorageInReadOnly, StorageInReadWrite, Unavailable, Disuse };

    std::optional<ListedResource> VersionInfo;
    std::optional<ResourceFile> ReadOnlyInfo, ReadWriteInfo;

    CheckStatus Status(const std::string& currentVariant) const;
    /// Its downloaded file is to be deleted.
    bool NeedRemove() const;
};

class ResourceChecker : public Engine::RefTarget {
public:
    explicit ResourceChecker(ResourceTables& tables) : _tables(tables) {}

    std::function<void(const ListedResource&)> ResourceNeedUpdate;
    CheckResourcesCompleteCallback ResourceCheckComplete;

    void CheckResources();
    /// Lists that are still on their way are not heard.
    void Shutdown() { EndRefs(); }

private:
    void Take(ListKind kind, const ResourceList& list);
    void RefreshCheckInfoStatus();

    ResourceTables& _tables;
    std::map<ResourceName, CheckInfo> _checkInfos;
    std::set<ListKind> _readLists;
};

} // namespace Morvell::Framework
