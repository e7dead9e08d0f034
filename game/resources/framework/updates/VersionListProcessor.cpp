/*
 * Compares the stored version list with a wanted internal resource version, and fetches a newer
 * list beside it under the ".latest" name. UpdateVersionList needs SetDownloadManager first, which
 * also hooks up both download events. A finished download is checked packed, unpacked, parsed on
 * trial and then renamed over the stored list. A step that throws leads to Fail, which deletes the
 * download and leaves the stored list as it was.
 */
#include "game/resources/framework/updates/VersionListProcessor.h"

#include "engine/base/Files.h"
#include "game/resources/framework/downloads/DownloadService.h"
#include "game/resources/framework/updates/DownloadCheck.h"

namespace Morvell::Framework {

namespace {
/// Throws where the check would: a list that it cannot take would count as the latest one and stop every start.
void RequireUsable(std::string_view bytes, const std::string& currentVariant) {
    const ResourceList list = ReadResourceList(ListKind::Version, bytes);
    // These tables are thrown away at the end; they serve to let Adopt and ProcessResourceInfo
    // throw before the stored list is replaced.
    ResourceTables trial{.CurrentVariant = currentVariant};
    trial.Adopt(list);
    for (const ListedResource& resource : list.Resources) trial.ProcessResourceInfo(resource, false);
}
} // namespace

void VersionListProcessor::SetDownloadManager(IDownloadService& downloadManager) {
    _downloadManager = &downloadManager;
    downloadManager.DownloadSuccess.Add<&VersionListProcessor::OnDownloadSuccess>(this);
    downloadManager.DownloadFailure.Add<&VersionListProcessor::OnDownloadFailure>(this);
}

CheckVersionListResult VersionListProcessor::CheckVersionList(int latestInternalResourceVersion) const {
    CheckValid(!_tables.ReadWritePath.empty(), "Read-write path");
    const std::string bytes = Engine::ReadFile(_tables.ReadWriteFile(VersionListFileName)).value_or("");
    return ReadInternalResourceVersion(bytes) == latestInternalResourceVersion ? CheckVersionListResult::Updated
                                                                               : CheckVersionListResult::NeedUpdate;
}

void VersionListProcessor::UpdateVersionList(const VersionListInfo& latest, UpdateVersionListCallbacks callbacks) {
    if (!_downloadManager) throw FrameworkError("You must set download manager first.");
    _latest = latest;
    _callbacks = std::move(callbacks);
    _downloadManager->RemoveDownload(_serialId); // two would write one file
    const std::string path = _tables.ReadWriteFile(VersionListFileName) + ".latest";
    std::remove(PartialFileOf(path).c_str()); // it may be of an earlier list
    // The serial id kept here is how both handlers tell this download from others that raise the
    // same events. A download given up for a newer request no longer matches it.
    _serialId = _downloadManager->AddDownload(path, _tables.DownloadUri(VersionListFileName, latest.HashCode));
}

bool VersionListProcessor::IsMine(const DownloadEventArgs& download) const { return download.SerialId == _serialId; }

void VersionListProcessor::OnDownloadSuccess(const DownloadEventArgs& download) {
    if (!IsMine(download)) return;
    const std::string file = _tables.ReadWriteFile(VersionListFileName);
    try {
        const DownloadCheck check{download.DownloadPath, "Latest version list"};
        // Length and hash code of the packed file have to be compared before Unpack, since the
        // later steps read the unpacked list from the same path.
        check.RequireZipLength(_latest.ZipLength);
        check.RequireZipHashCode(_latest.ZipHashCode);
        check.Unpack(_latest.Length);
        const std::string bytes = Engine::ReadFile(download.DownloadPath).value_or("");
        NamingErrors("Parse version list", [&] { RequireUsable(bytes, _tables.CurrentVariant); });
        std::filesystem::rename(download.DownloadPath, file);
    } catch (const std::exception& error) {
        return Fail(download, error.what());
    }
    const auto onSuccess = _callbacks.UpdateVersionListSuccessCallback; // it may ask again
    // This stands outside the try block, so an exception from the caller's callback is not taken
    // for a bad list: the new one is already in place. Unlike the failure callback, this one must
    // be set.
    onSuccess(file, download.DownloadUri);
}

void VersionListProcessor::OnDownloadFailure(const DownloadEventArgs& download) {
    if (IsMine(download)) Fail(download, download.ErrorMessage);
}

void VersionListProcessor::Fail(const DownloadEventArgs& download, const std::string& errorMessage) {
    std::remove(download.DownloadPath.c_str());
    if (const auto onFailure = _callbacks.UpdateVersionListFailureCallback)
        onFailure(download.DownloadUri, errorMessage);
}

} // namespace Morvell::Framework
