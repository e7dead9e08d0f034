#pragma once
// Downloads what the checker has found outdated, a group at a time: candidate, waiting, running, and then verified and
// registered, or waiting again. One that has used up its retries is a candidate again.

#include "game/resources/framework/lists/ResourceTables.h"
#include "game/resources/framework/updates/ResourceUpdateEvents.h"

#include <deque>

namespace Morvell::Framework {

class IDownloadService;
struct DownloadEventArgs;

class ResourceUpdater : public Engine::RefTarget {
public:
    ResourceUpdater(ResourceTables& tables, const ResourceUpdateEvents& events) : _tables(tables), _events(events) {}

    /// `result`: none has used up its retries; `isAllDone`: no candidate is left.
    std::function<void(IResourceGroup& group, bool result, bool isAllDone)> ResourceUpdateAllComplete;
    int GenerateReadWriteListLength = 0; ///< downloaded bytes after which the read-write list is written
    int UpdateRetryCount = 3;

    IResourceGroup* UpdatingResourceGroup() const { return _updatingResourceGroup; }
    int UpdateWaitingCount() const { return static_cast<int>(_updateWaitingInfo.size()); }
    int UpdateCandidateCount() const { return static_cast<int>(_updateCandidateInfo.size()); }
    int UpdatingCount() const { return static_cast<int>(_running.size()); }

    void SetDownloadManager(IDownloadService& downloadManager);
    void AddResourceUpdate(const ListedResource& resource);
    void CheckResourceComplete(bool needGenerateReadWriteList);
    void UpdateResources(IResourceGroup& resourceGroup);
    /// Starts one download at most.
    void Update();
    void Shutdown() { EndRefs(); }

private:
    struct UpdateInfo {
        ListedResource Resource;
        std::string FullName;
        int RetryCount = 0;
    };

    const UpdateInfo* FindRunning(const DownloadEventArgs& download) const;
    /// The same, but a download that has grown too long is ended here.
    const UpdateInfo* FindWithinLength(const DownloadEventArgs& download, std::string_view when);
    void OnDownloadStart(const DownloadEventArgs& download);
    void OnDownloadUpdate(const DownloadEventArgs& download);
    void OnDownloadSuccess(const DownloadEventArgs& download);
    void OnDownloadFailure(const DownloadEventArgs& download);
    void Fail(const DownloadEventArgs& download, const std::string& errorMessage);
    void SaveList();

    ResourceTables& _tables;
    const ResourceUpdateEvents& _events;
    IDownloadService* _downloadManager = nullptr;
    std::deque<UpdateInfo> _updateCandidateInfo, _updateWaitingInfo;
    std::map<int, UpdateInfo> _running; ///< by the serial ids of their downloads
    IResourceGroup* _updatingResourceGroup = nullptr;
    bool _checkResourcesComplete = false, _failureFlag = false;
    std::optional<std::int64_t> _unlistedLength; ///< of what has come since the list was written
};

} // namespace Morvell::Framework
