#include "game/resources/framework/updates/ResourceChecker.h"

#include <filesystem>

namespace Morvell::Framework {

namespace {
constexpr ListKind CheckedLists[] = {ListKind::Version, ListKind::ReadOnly, ListKind::ReadWrite};

template <class Part>
void SetOnce(std::optional<Part>& part, const Part& value, const char* what, const ResourceName& of) {
    if (part) throw FrameworkError("You must set {} info of '{}' only once.", what, of.FullName());
    part = value;
}
} // namespace

CheckInfo::CheckStatus CheckInfo::Status(const std::string& currentVariant) const {
    if (!VersionInfo) return CheckStatus::Disuse;
    if (!VersionInfo->Name.BelongsTo(currentVariant)) return CheckStatus::Unavailable;
    if (ReadOnlyInfo == VersionInfo->File) return CheckStatus::StorageInReadOnly;
    return ReadWriteInfo == VersionInfo->File ? CheckStatus::StorageInReadWrite : CheckStatus::NeedUpdate;
}

bool CheckInfo::NeedRemove() const {
    return ReadWriteInfo && (!VersionInfo || ReadOnlyInfo == VersionInfo->File || ReadWriteInfo != VersionInfo->File);
}

void ResourceChecker::CheckResources() {
    _tables.TryRecoverReadWriteList();
    for (const ListKind kind : CheckedLists)
        _tables.LoadList(kind, this, [this, kind](const ResourceList& list) { Take(kind, list); });
}

void ResourceChecker::Take(ListKind kind, const ResourceList& list) {
    if (_readLists.contains(kind)) throw FrameworkError("{} has been parsed.", TitleOf(kind));
    for (const ListedResource& resource : list.Resources) {
        CheckInfo& info = _checkInfos[resource.Name];
        if (kind == ListKind::Version) SetOnce(info.VersionInfo, resource, "version", resource.Name);
        if (kind == ListKind::ReadOnly) SetOnce(info.ReadOnlyInfo, resource.File, "readonly", resource.Name);
        if (kind != ListKind::ReadWrite) continue;
        SetOnce(info.ReadWriteInfo, resource.File, "read-write", resource.Name);
        _tables.AddReadWriteInfo(resource);
    }
    if (kind == ListKind::Version) _tables.Adopt(list);
    _readLists.insert(kind);
    if (_readLists.size() == std::size(CheckedLists)) RefreshCheckInfoStatus();
}

void ResourceChecker::RefreshCheckInfoStatus() {
    using enum CheckInfo::CheckStatus;
    int removedCount = 0, updateCount = 0;
    std::int64_t updateTotalLength = 0, updateTotalZipLength = 0;
    for (auto& [name, info] : _checkInfos) {
        const std::string file = _tables.ReadWriteFile(name.FullName());
        // The list that was put back after a kill may name a file that an earlier check has deleted.
        if (std::error_code error; info.ReadWriteInfo && !std::filesystem::exists(file, error))
            info.ReadWriteInfo->Length = -1;
        const CheckInfo::CheckStatus status = info.Status(_tables.CurrentVariant);
        if (status == NeedUpdate) {
            ++updateCount;
            updateTotalLength += info.VersionInfo->File.Length;
            updateTotalZipLength += info.VersionInfo->ZipLength;
            ResourceNeedUpdate(*info.VersionInfo);
        } else if (status == StorageInReadOnly || status == StorageInReadWrite) {
            _tables.ProcessResourceInfo(*info.VersionInfo, status == StorageInReadOnly);
        }
        if (!info.NeedRemove()) continue;
        ++removedCount;
        std::remove(file.c_str());
        _tables.ReadWriteResourceInfos.erase(name);
    }
    ResourceCheckComplete(removedCount, updateCount, updateTotalLength, updateTotalZipLength);
}

} // namespace Morvell::Framework
