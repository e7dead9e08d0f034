/*
 * Carries one load task from its name to a finished record. Start finds the asset in the pool,
 * waits, or asks the helper for the bundle; the helper's events then lead through OnBundleOpen and
 * LoadMain to OnLoadComplete and OnAssetObjectReady, or to OnError. The name sets in LoaderState
 * keep two agents from opening the same bundle or asset side by side. A use taken from a pool
 * belongs to the task until a record takes it over or GiveBack returns it, so each way out has to
 * settle both Resource and DependencyAssets.
 */
#include "game/resources/framework/loader/LoadResourceAgent.h"

#include "engine/base/Files.h"
#include "engine/base/Time.h"

namespace Morvell::Framework {

namespace {
// Indexed by the value of the enum, so both lists must keep the same order and length:
// DependencyError is 3 and gives names[3].
std::string_view NameOf(LoadResourceStatus status) {
    constexpr std::string_view names[] = {"Success",         "NotReady",  "NotExist",
                                          "DependencyError", "TypeError", "AssetError"};
    return names[static_cast<int>(status)];
}

/// What a caller's callback throws must not leave a load half done.
template <class Callback, class... Args> void Tell(const Callback& callback, const Args&... args) {
    if (callback) Engine::Guarded([&] { callback(args...); });
}
} // namespace

// Drops the pointers without giving back their uses, so those must have been settled before.
// TotalDependencyAssetCount and StartTime stay, as NewTask and Start write them anew.
void LoadResourceTask::Clear() {
    TaskBase::Clear();
    Request = {};
    ResourceInfo.reset();
    DependencyAssets.clear();
    Resource = nullptr;
    MainTask = nullptr;
    IsDependency = false;
}

std::string LoaderState::FullPathOf(const ResourceInfo& resource) const {
    const std::string name = resource.ResourceName.FullName();
    return resource.StorageInReadOnly ? Tables.ReadOnlyFile(name) : Tables.ReadWriteFile(name);
}

// Each pointer is taken out of the task before its use goes back, so a second call finds nothing
// to return.
void LoaderState::GiveBack(std::vector<AssetObject*>& dependencyAssets, ResourceObject*& resource) const {
    for (const AssetObject* dependency : std::exchange(dependencyAssets, {})) Pools.Assets->Unspawn(*dependency);
    if (resource) Pools.Resources->Unspawn(*std::exchange(resource, nullptr));
}

// Works up the chain of main tasks. If A needs B and C and B fails, A is told DependencyError at
// once; when C fails later, Done ends the call for A before its caller hears twice.
void LoaderState::Fail(LoadResourceTask& task, LoadResourceStatus status, const std::string& errorMessage) const {
    if (std::exchange(task.Done, true)) return;
    GiveBack(task.DependencyAssets, task.Resource);
    const LoadRequest& request = task.Request;
    Tell(request.Callbacks.Others.Failure, request.AssetName, status, errorMessage, request.UserData);
    if (task.MainTask)
        Fail(*task.MainTask, LoadResourceStatus::DependencyError,
             fmt::format("Can not load dependency asset '{}', internal status '{}', internal error message '{}'.",
                         request.AssetName, NameOf(status), errorMessage));
}

LoadResourceAgent::LoadResourceAgent(std::unique_ptr<ILoadResourceAgentHelper> helper, LoaderState& loader)
    : _helper(std::move(helper)), _loader(loader) {
    CheckValid(_helper != nullptr, "Load resource agent helper");
    CheckValid(loader.Tables.Helper != nullptr, "Resource helper");
    CheckValid(loader.Decrypt != nullptr, "Decrypt resource callback");
}

void LoadResourceAgent::Initialize() {
    // Both ways of reading end in OnBundleOpen: ReadFile gives a bundle itself, while ReadBytes
    // passes through OnReadBytesComplete and ParseBytes first.
    _helper->LoadResourceAgentHelperUpdate.Add<&LoadResourceAgent::OnUpdate>(this);
    _helper->LoadResourceAgentHelperReadFileComplete.Add<&LoadResourceAgent::OnBundleOpen>(this);
    _helper->LoadResourceAgentHelperReadBytesComplete.Add<&LoadResourceAgent::OnReadBytesComplete>(this);
    _helper->LoadResourceAgentHelperParseBytesComplete.Add<&LoadResourceAgent::OnBundleOpen>(this);
    _helper->LoadResourceAgentHelperLoadComplete.Add<&LoadResourceAgent::OnLoadComplete>(this);
    _helper->LoadResourceAgentHelperError.Add<&LoadResourceAgent::OnError>(this);
}

void LoadResourceAgent::Update(float elapseSeconds, float realElapseSeconds) {
    _helper->Update(elapseSeconds, realElapseSeconds);
}

void LoadResourceAgent::Shutdown() {
    Reset();
    EndRefs(); // and with them its handlers
}

void LoadResourceAgent::Reset() {
    _helper->Reset();
    _task = nullptr;
}

StartTaskStatus LoadResourceAgent::Start(LoadResourceTask& task) {
    if (task.Done) return StartTaskStatus::UnknownError; // a dependency has failed
    _task = &task;
    task.StartTime = Engine::Time::RealNow();
    const std::string& assetName = task.Request.AssetName;
    const std::string& resourceName = task.ResourceInfo->ResourceName.Name();
    if (_loader.LoadingAssetNames.contains(assetName)) return StartTaskStatus::HasToWait;
    // Deliver adds one entry for each dependency that arrives: with 2 of 3 there, the task waits.
    if (std::ssize(task.DependencyAssets) < task.TotalDependencyAssetCount) return StartTaskStatus::HasToWait;
    if (AssetObject* record = task.Request.IsScene ? nullptr : _loader.Pools.Assets.Spawn(assetName)) {
        OnAssetObjectReady(*record);
        return StartTaskStatus::Done;
    }
    // Comes before the asset name is marked, since a task that waits here with its own name in the
    // set would wait for itself on the next try.
    if (_loader.LoadingResourceNames.contains(resourceName)) return StartTaskStatus::HasToWait;

    _loader.LoadingAssetNames.insert(assetName);
    if (ResourceObject* resource = _loader.Pools.Resources.Spawn(resourceName)) {
        LoadMain(*resource);
        return StartTaskStatus::CanResume;
    }
    _loader.LoadingResourceNames.insert(resourceName);
    const std::string fullPath = _loader.FullPathOf(*task.ResourceInfo);
    if (task.ResourceInfo->LoadType == LoadType::LoadFromFile)
        _helper->ReadFile(fullPath);
    else
        _helper->ReadBytes(fullPath);
    return StartTaskStatus::CanResume;
}

void LoadResourceAgent::OnUpdate(LoadResourceProgress type, float progress) {
    const LoadRequest& request = _task->Request;
    if (type == (request.IsScene ? LoadResourceProgress::LoadScene : LoadResourceProgress::LoadAsset))
        Tell(request.Callbacks.Others.Update, request.AssetName, progress, request.UserData);
}

void LoadResourceAgent::OnReadBytesComplete(std::string& bytes) {
    if (_task->ResourceInfo->ScrambledLength() != 0) _loader.Decrypt(*_task->ResourceInfo, bytes);
    _helper->ParseBytes(std::move(bytes));
}

void LoadResourceAgent::OnBundleOpen(const AnyObject& bundle) {
    const std::string& name = _task->ResourceInfo->ResourceName.Name();
    // Unmarked now, so that tasks waiting for this bundle can find it in the pool and share it.
    _loader.LoadingResourceNames.erase(name);
    ResourceObject* open = _loader.Pools.Resources.Spawn(name); // by a load at once, meanwhile
    LoadMain(open ? *open : ResourceObject::Create(_loader.Pools, name, bundle, _loader.Tables.Helper));
}

void LoadResourceAgent::LoadMain(ResourceObject& resource) {
    // Set before the helper starts, since OnError tells by it whether the bundle was still being
    // read.
    _task->Resource = &resource;
    const LoadRequest& request = _task->Request;
    _helper->LoadAsset(resource.Target(), request.AssetName, request.AssetType, request.IsScene);
}

void LoadResourceAgent::OnLoadComplete(const AnyObject& asset) {
    const LoadRequest& request = _task->Request;
    _loader.LoadingAssetNames.erase(request.AssetName);
    if (AssetObject* record = request.IsScene ? nullptr : _loader.Pools.Assets.Spawn(request.AssetName)) {
        _loader.Pools.Resources->Unspawn(*std::exchange(_task->Resource, nullptr)); // that one holds its own use
        return OnAssetObjectReady(*record);
    }
    AssetObject* record = nullptr;
    // Register throws when the pool already has a record of this object. The task then still holds
    // its uses, and OnError has them given back.
    if (!Engine::Guarded([&] {
            record = &AssetObject::Create(_loader.Pools, request.AssetName, asset, _task->DependencyAssets,
                                          *_task->Resource, _loader.Tables.Helper);
        }))
        return OnError(LoadResourceStatus::AssetError, "The asset is loaded under another name.");
    // The bundle's use is the record's now; left here, a later Fail would return it a second time.
    _task->Resource = nullptr;
    OnAssetObjectReady(*record);
}

void LoadResourceAgent::OnAssetObjectReady(AssetObject& record) {
    _helper->Reset();
    _task->DependencyAssets.clear(); // their uses belong to this use of the record now
    const LoadRequest& request = _task->Request;
    // Types must match exactly, and a load without one accepts what came. Unspawn also gives back
    // the dependencies, so Fail finds nothing left in the task.
    if (request.AssetType.value_or(record.Target().Type()) != record.Target().Type()) {
        _loader.Pools.Assets->Unspawn(record);
        return _loader.Fail(
            *_task, LoadResourceStatus::TypeError,
            fmt::format("Can not load asset '{}' as '{}'.", request.AssetName, TypeText(*request.AssetType)));
    }
    _task->Done = true;
    if (_task->IsDependency) return Deliver(record);
    if (request.IsScene) _loader.Scenes.emplace(request.AssetName, record.Target());
    const auto duration = static_cast<float>(Engine::Time::RealNow() - _task->StartTime);
    Tell(request.Callbacks.Success, request.AssetName, AnyObject(record.Target()), duration, request.UserData);
}

void LoadResourceAgent::Deliver(AssetObject& record) {
    // Nobody is left to take the use over, so it goes back at once.
    if (!_task->MainTask || _task->MainTask->Done) return _loader.Pools.Assets->Unspawn(record);
    LoadResourceTask& main = *_task->MainTask;
    main.DependencyAssets.push_back(&record);
    Tell(main.Request.Callbacks.Others.DependencyAsset, main.Request.AssetName, _task->Request.AssetName,
         static_cast<int>(main.DependencyAssets.size()), main.TotalDependencyAssetCount, main.Request.UserData);
}

void LoadResourceAgent::OnError(LoadResourceStatus status, const std::string& errorMessage) {
    _helper->Reset();
    _loader.LoadingAssetNames.erase(_task->Request.AssetName);
    // With a Resource in hand the bundle is open, and its mark is no longer this task's to remove.
    if (!_task->Resource) _loader.LoadingResourceNames.erase(_task->ResourceInfo->ResourceName.Name());
    _loader.Fail(*_task, status, errorMessage);
}

} // namespace Morvell::Framework
