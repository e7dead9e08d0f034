#include "game/resources/framework/updates/ResourceUpdater.h"

#include "game/resources/framework/downloads/DownloadService.h"
#include "game/resources/framework/updates/DownloadCheck.h"
#include "game/resources/framework/utility/Utility.h"

#include <fstream>

namespace Morvell::Framework {

namespace {
void VerifyResource(const ListedResource& resource, const std::string& path) {
    const DownloadCheck check{path, "Resource"};
    check.RequireZipLength(resource.ZipLength);
    if (resource.IsCompressed()) {
        check.RequireZipHashCode(resource.ZipHashCode);
        return check.Unpack(resource.File.Length);
    }
    std::ifstream stream(path, std::ios::binary);
    const ResourceFile& file = resource.File;
    const std::string code = Utility::Converter::GetBytes(file.HashCode);
    if (const int hashCode = Utility::Verifier::GetCrc32(stream, code, file.ScrambledLength());
        hashCode != file.HashCode)
        throw FrameworkError("Zip hash code error, need '{}', downloaded '{}'.", resource.ZipHashCode, hashCode);
}
} // namespace

void ResourceUpdater::SetDownloadManager(IDownloadService& downloadManager) {
    _downloadManager = &downloadManager;
    downloadManager.DownloadStart.Add<&ResourceUpdater::OnDownloadStart>(this);
    downloadManager.DownloadUpdate.Add<&ResourceUpdater::OnDownloadUpdate>(this);
    downloadManager.DownloadSuccess.Add<&ResourceUpdater::OnDownloadSuccess>(this);
    downloadManager.DownloadFailure.Add<&ResourceUpdater::OnDownloadFailure>(this);
}

void ResourceUpdater::AddResourceUpdate(const ListedResource& resource) {
    _updateCandidateInfo.push_back({resource, resource.Name.FullName()});
}

void ResourceUpdater::CheckResourceComplete(bool needGenerateReadWriteList) {
    _checkResourcesComplete = true;
    if (needGenerateReadWriteList) SaveList();
}

void ResourceUpdater::UpdateResources(IResourceGroup& resourceGroup) {
    if (!_downloadManager) throw FrameworkError("You must set download manager first.");
    if (!_checkResourcesComplete) throw FrameworkError("You must check resources complete first.");
    if (_updatingResourceGroup)
        throw FrameworkError("There is already a resource group '{}' being updated.", _updatingResourceGroup->Name());
    for (UpdateInfo& info : std::exchange(_updateCandidateInfo, {})) {
        const bool isWanted = resourceGroup.Name().empty() || resourceGroup.HasResource(info.Resource.Name);
        (isWanted ? _updateWaitingInfo : _updateCandidateInfo).push_back(std::move(info));
    }
    _updatingResourceGroup = &resourceGroup;
    _failureFlag = false;
}

void ResourceUpdater::Update() {
    if (!_updatingResourceGroup) return;
    if (!_updateWaitingInfo.empty()) {
        if (_downloadManager->FreeAgentCount() < 1) return;
        UpdateInfo& info = _updateWaitingInfo.front();
        const int serialId = _downloadManager->AddDownload(
            _tables.ReadWriteFile(info.FullName), _tables.DownloadUri(info.FullName, info.Resource.File.HashCode));
        _running.emplace(serialId, std::move(info));
        _updateWaitingInfo.pop_front();
    } else if (_running.empty()) {
        if (_unlistedLength) Engine::Guarded([&] { SaveList(); }); // the last download or write has failed
        Utility::Path::RemoveEmptyDirectory(_tables.ReadWritePath);
        ResourceUpdateAllComplete(*std::exchange(_updatingResourceGroup, nullptr), !_failureFlag,
                                  _updateCandidateInfo.empty());
    }
}

const ResourceUpdater::UpdateInfo* ResourceUpdater::FindRunning(const DownloadEventArgs& download) const {
    const auto found = _running.find(download.SerialId);
    return found == _running.end() ? nullptr : &found->second;
}

const ResourceUpdater::UpdateInfo* ResourceUpdater::FindWithinLength(const DownloadEventArgs& download,
                                                                     std::string_view when) {
    const UpdateInfo* info = FindRunning(download);
    if (!info || download.CurrentLength <= info->Resource.ZipLength) return info;
    _downloadManager->RemoveDownload(download.SerialId);
    std::remove(PartialFileOf(download.DownloadPath).c_str());
    Fail(download,
         fmt::format("When download {}, downloaded length is larger than zip length, need '{}', current '{}'.", when,
                     info->Resource.ZipLength, download.CurrentLength));
    return nullptr;
}

void ResourceUpdater::OnDownloadStart(const DownloadEventArgs& download) {
    if (const UpdateInfo* info = FindWithinLength(download, "start"))
        _events.ResourceUpdateStart({info->FullName, download.DownloadPath, download.DownloadUri,
                                     download.CurrentLength, info->Resource.ZipLength, info->RetryCount});
}

void ResourceUpdater::OnDownloadUpdate(const DownloadEventArgs& download) {
    if (const UpdateInfo* info = FindWithinLength(download, "update"))
        _events.ResourceUpdateChanged({info->FullName, download.DownloadPath, download.DownloadUri,
                                       download.CurrentLength, info->Resource.ZipLength});
}

void ResourceUpdater::OnDownloadSuccess(const DownloadEventArgs& download) {
    const UpdateInfo* running = FindRunning(download);
    if (!running) return;
    try {
        VerifyResource(running->Resource, download.DownloadPath);
    } catch (const std::exception& error) {
        return Fail(download, error.what());
    }
    const UpdateInfo info = std::move(_running.extract(download.SerialId).mapped());
    const ListedResource& resource = info.Resource;
    _tables.ProcessResourceInfo(resource, false);
    _tables.AddReadWriteInfo(resource);
    _unlistedLength = _unlistedLength.value_or(0) + resource.ZipLength;
    if (_running.empty() || _unlistedLength >= GenerateReadWriteListLength) SaveList();
    _events.ResourceUpdateSuccess(
        {info.FullName, download.DownloadPath, download.DownloadUri, resource.File.Length, resource.ZipLength});
}

void ResourceUpdater::OnDownloadFailure(const DownloadEventArgs& download) {
    if (FindRunning(download)) Fail(download, download.ErrorMessage);
}

void ResourceUpdater::Fail(const DownloadEventArgs& download, const std::string& errorMessage) {
    UpdateInfo info = std::move(_running.extract(download.SerialId).mapped());
    std::remove(download.DownloadPath.c_str());
    _events.ResourceUpdateFailure(
        {info.FullName, download.DownloadUri, info.RetryCount, UpdateRetryCount, errorMessage});
    const bool triesAgain = info.RetryCount < UpdateRetryCount;
    info.RetryCount = triesAgain ? info.RetryCount + 1 : 0;
    _failureFlag |= !triesAgain;
    (triesAgain ? _updateWaitingInfo : _updateCandidateInfo).push_back(std::move(info));
}

void ResourceUpdater::SaveList() {
    _unlistedLength = 0; // when the write throws, the end of the group tries again
    _tables.GenerateReadWriteList();
    _unlistedLength.reset();
}

} // namespace Morvell::Framework
