/*
 * Keeps records with three ways to reach them: _records owns them in the order they were
 * registered, _objects finds them by name, _objectMap by the address of their target. Register
 * fills all three and Free empties all three, so they must change together. Spawn and Unspawn
 * count uses; a Release pass frees records that are idle, unlocked and not held back by their own
 * flag. Passes start on the timer in Update, when the pool is over its capacity, and when a limit
 * changes.
 */
#include "game/resources/framework/pools/ObjectPoolBase.h"

#include "engine/base/Time.h"

namespace Morvell::Framework {

void ObjectBase::Initialize(std::string name, AnyObject target, bool locked, int priority) {
    if (!target) throw FrameworkError("Target '{}' is invalid.", name);
    _name = std::move(name);
    _target = std::move(target);
    _lastUseTime = Engine::Time::UtcNow();
    Locked = locked;
    Priority = priority;
}

void ObjectBase::Clear() {
    _name.clear();
    _target = {};
    _lastUseTime = {};
    _spawnCount = Priority = 0;
    Locked = false;
    EndRefs();
}

// Without an interval of its own the pool looks for expired records once per ExpireTime.
ObjectPoolBase::ObjectPoolBase(std::type_index objectType, bool allowMultiSpawn, const PoolSettings& settings)
    : AutoReleaseInterval(settings.AutoReleaseInterval.value_or(settings.ExpireTime)),
      Priority(settings.Priority), _key{objectType, settings.Name}, _allowMultiSpawn(allowMultiSpawn) {
    SetCapacity(settings.Capacity);
    SetExpireTime(settings.ExpireTime);
}

bool ObjectPoolBase::CanRelease(const ObjectBase& obj) {
    return !obj.IsInUse() && !obj.Locked && obj.CustomCanReleaseFlag();
}

int ObjectPoolBase::CanReleaseCount() const {
    return static_cast<int>(std::ranges::count_if(_records, [](const auto& obj) { return CanRelease(*obj); }));
}

void ObjectPoolBase::SetCapacity(int capacity) {
    CheckValid(capacity >= 0, "Capacity");
    if (std::exchange(_capacity, capacity) != capacity) Release();
}

void ObjectPoolBase::SetExpireTime(float seconds) {
    CheckValid(seconds >= 0, "ExpireTime");
    if (std::exchange(_expireTime, seconds) != seconds) Release();
}

std::vector<ObjectInfo> ObjectPoolBase::GetAllObjectInfos() const {
    std::vector<ObjectInfo> infos;
    for (const auto& [name, records] : _objects)
        for (const ObjectBase* obj : records)
            infos.push_back(
                {name, obj->Locked, obj->CustomCanReleaseFlag(), obj->Priority, obj->LastUseTime(), obj->SpawnCount()});
    return infos;
}

void ObjectPoolBase::Register(std::unique_ptr<ObjectBase> obj, bool spawned) {
    CheckValid(obj && obj->Target(), "Object");
    ObjectBase& record = *obj;
    if (_objectMap.contains(record.Target().Address()))
        throw FrameworkError("Target '{}' is already in object pool '{}'.", record.Name(), FullName());
    record._spawnCount = spawned ? 1 : 0;
    if (spawned) record.OnSpawn();
    _objects.Add(record.Name(), &record);
    _objectMap.emplace(record.Target().Address(), _records.AddLast(std::move(obj)));
    // A record registered with a use is passed over by this pass; one without may go in it.
    if (Count() > _capacity) Release();
}

ObjectBase* ObjectPoolBase::FindToSpawn(const std::string& name) const {
    for (ObjectBase* obj : _objects[name])
        if (_allowMultiSpawn || !obj->IsInUse()) return obj;
    return nullptr;
}

ObjectBase* ObjectPoolBase::Spawn(const std::string& name) {
    ObjectBase* obj = FindToSpawn(name);
    if (!obj) return nullptr;
    ++obj->_spawnCount;
    obj->_lastUseTime = Engine::Time::UtcNow();
    obj->OnSpawn();
    return obj;
}

ObjectBase& ObjectPoolBase::Held(const AnyObject& target) const {
    CheckValid(static_cast<bool>(target), "Target");
    const auto found = _objectMap.find(target.Address());
    if (found == _objectMap.end())
        throw FrameworkError("Can not find target in object pool '{}', target type is '{}', target value is '{}'.",
                             FullName(), TypeText(target.Type()), target.Address());
    return **found->second;
}

void ObjectPoolBase::Unspawn(const AnyObject& target) {
    ObjectBase& obj = Held(target);
    const bool wasIdle = obj._spawnCount == 0;
    if (wasIdle) ++obj._spawnCount; // so that no pass which its hook starts frees it
    // The use is counted until the hook has run, and a hook that throws does not stop the count
    // from falling.
    Engine::Guarded([&] { obj.OnUnspawn(); });
    obj._lastUseTime = Engine::Time::UtcNow();
    --obj._spawnCount;
    if (wasIdle) throw FrameworkError("Object '{}' spawn count is less than 0.", obj.Name());
    if (Count() > _capacity && !obj.IsInUse()) Release();
}

bool ObjectPoolBase::ReleaseObject(const AnyObject& target) {
    CheckValid(static_cast<bool>(target), "Target");
    const auto found = _objectMap.find(target.Address());
    // Asked again here, since releasing an earlier target of the same pass may have freed or
    // changed this one.
    if (found == _objectMap.end() || !CanRelease(**found->second)) return false;
    Free(found->second, false);
    return true;
}

void ObjectPoolBase::Free(Records::Node record, bool isShutdown) {
    // Out of all three containers before the hook runs, so that a pass or spawn it starts cannot
    // meet a record that is half gone.
    std::unique_ptr<ObjectBase> obj = _records.Remove(record);
    _objects.Remove(obj->Name(), obj.get());
    _objectMap.erase(obj->Target().Address());
    obj->Release(isShutdown);
    ReferencePool::Release(std::move(obj));
}

void ObjectPoolBase::DefaultReleaseObjectFilterCallback(Objects& candidateObjects, int toReleaseCount,
                                                        Timestamp expireTime) {
    const auto hasExpired = [&](const ObjectBase* obj) {
        // An expireTime at the epoch stands for no expiry.
        return expireTime > Timestamp() && obj->LastUseTime() <= expireTime;
    };
    // The expired ones first, the last registered at their head; the others keep their order.
    auto fresh = candidateObjects.begin();
    if (std::ranges::any_of(candidateObjects, hasExpired)) // else the partition would take memory for nothing
        fresh = std::ranges::stable_partition(candidateObjects, hasExpired).begin();
    std::reverse(candidateObjects.begin(), fresh);
    const auto expired = fresh - candidateObjects.begin();
    // Expired ones all go, even beyond the count. With 5 candidates, 2 of them expired, a count of
    // 3 adds one fresh record, and a count of 1 still takes both expired.
    const auto count = std::min(std::max<std::ptrdiff_t>(expired, toReleaseCount), std::ssize(candidateObjects));
    for (auto next = fresh; next != candidateObjects.begin() + count; ++next) {
        const auto first = std::ranges::min_element(next, candidateObjects.end(), {}, [](const ObjectBase* obj) {
            return std::pair(obj->Priority, obj->LastUseTime());
        });
        std::rotate(next, first, first + 1); // equal ones keep their order
    }
    candidateObjects.resize(count);
}

void ObjectPoolBase::Release(std::optional<int> toReleaseCount, const ReleaseObjectFilterCallback& filter) {
    CheckValid(filter != nullptr, "Release object filter callback");
    using Seconds = std::chrono::duration<double>;
    const Timestamp now = Engine::Time::UtcNow();
    Timestamp expireTime;
    // An expiry time that reaches back past the epoch, as a very large one does, leaves expireTime
    // at zero. The comparison is made in double because such a value might not fit the clock's own
    // duration.
    if (Seconds(_expireTime) < now.time_since_epoch())
        expireTime = now - std::chrono::duration_cast<Timestamp::duration>(Seconds(_expireTime));
    _autoReleaseTime = 0;

    _cachedCandidates.clear();
    // Candidates are picked before any is freed, so a record on which another candidate depends
    // waits for a later pass.
    for (const auto& obj : _records)
        if (CanRelease(*obj)) _cachedCandidates.push_back(obj.get());
    // With 13 records and a capacity of 10 the count is 3; with 8 it is -2 and becomes 0, so the
    // default filter takes only expired ones.
    filter(_cachedCandidates, std::max(0, toReleaseCount.value_or(Count() - _capacity)), expireTime);

    // By their targets, and in a list that is this pass's own: a record that goes may start another pass.
    std::vector<AnyObject> targets = std::exchange(_cachedTargets, {});
    for (const ObjectBase* obj : _cachedCandidates) {
        CheckValid(obj != nullptr, "Object");
        targets.push_back(obj->Target());
    }
    for (const AnyObject& target : targets) ReleaseObject(target);
    // Emptied at once so the list does not keep the targets alive; only its memory is kept for the
    // next pass.
    targets.clear();
    _cachedTargets = std::move(targets);
}

void ObjectPoolBase::ReleaseAllUnused() {
    // The filter leaves the candidates as they are, so each of them goes whatever its age.
    Release(0, [](Objects&, int, Timestamp) {});
}

void ObjectPoolBase::Update(float /*elapseSeconds*/, float realElapseSeconds) {
    _autoReleaseTime += realElapseSeconds;
    if (_autoReleaseTime >= AutoReleaseInterval) Release();
}

// Frees without asking CanRelease, so records in use or locked go too. The first is fetched anew
// each time, as a hook may change the list.
void ObjectPoolBase::Shutdown() {
    while (Count() > 0) Free(_records.First(), true);
}

} // namespace Morvell::Framework
