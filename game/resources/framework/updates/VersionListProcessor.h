#pragma once
// Keeps the version list of the read-write folder the latest one. The old list stays until a new one has passed.

#include "game/resources/framework/lists/ResourceTables.h"

namespace Morvell::Framework {

class IDownloadService;
struct DownloadEventArgs;

enum class CheckVersionListResult { Updated, NeedUpdate };

struct UpdateVersionListCallbacks {
    std::function<void(const std::string& downloadPath, const std::string& downloadUri)>
        UpdateVersionListSuccessCallback;
    std::function<void(const std::string& downloadUri, const std::string& errorMessage)>
        UpdateVersionListFailureCallback;
};

/// What the caller has learnt of the latest list.
struct VersionListInfo {
    int Length = 0, HashCode = 0, ZipLength = 0, ZipHashCode = 0;
};

class VersionListProcessor : public Engine::RefTarget {
public:
    explicit VersionListProcessor(const ResourceTables& tables) : _tables(tables) {}

    void SetDownloadManager(IDownloadService& downloadManager);
    void Shutdown() { EndRefs(); }
    CheckVersionListResult CheckVersionList(int latestInternalResourceVersion) const;
    void UpdateVersionList(const VersionListInfo& latest, UpdateVersionListCallbacks callbacks);

private:
    bool IsMine(const DownloadEventArgs& download) const;
    void OnDownloadSuccess(const DownloadEventArgs& download);
    void OnDownloadFailure(const DownloadEventArgs& download);
    void Fail(const DownloadEventArgs& download, const std::string& errorMessage);

    const ResourceTables& _tables;
    IDownloadService* _downloadManager = nullptr;
    int _serialId = 0; ///< of its download
    VersionListInfo _latest;
    UpdateVersionListCallbacks _callbacks;
};

} // namespace Morvell::Framework
