/*
 * Keeps a queue of free objects and a set of counters for each class, all under one mutex. Take
 * hands out the oldest free object or makes one; PutBack clears an object and queues it at the
 * back. Constructors, Clear and destructors of the objects run outside the lock, so they may use
 * the pool themselves: a std::mutex must not be locked twice by one thread.
 */
#include "game/app/framework/ReferencePool.h"

#include "engine/base/Error.h"

#include <algorithm>
#include <deque>
#include <map>
#include <mutex>

namespace Morvell {

namespace {
struct Collection {
    std::deque<std::unique_ptr<IReference>> Free;
    ReferencePoolInfo Info;
};
std::mutex lock;
std::map<std::type_index, Collection> collections;

// The caller must hold the lock. An unknown class gets an empty entry; std::map keeps the returned
// reference valid when others are added.
Collection& CollectionOf(std::type_index type) {
    return collections.try_emplace(type, Collection{{}, ReferencePoolInfo{type}}).first->second;
}
} // namespace

std::unique_ptr<IReference> ReferencePool::Take(std::type_index type, std::unique_ptr<IReference> (*make)()) {
    {
        const std::lock_guard guard(lock);
        Collection& collection = CollectionOf(type);
        ++collection.Info.UsingReferenceCount;
        ++collection.Info.AcquireReferenceCount;
        if (!collection.Free.empty()) {
            std::unique_ptr<IReference> reference = std::move(collection.Free.front());
            collection.Free.pop_front();
            return reference;
        }
        ++collection.Info.AddReferenceCount;
    }
    return make();
}

void ReferencePool::PutBack(std::unique_ptr<IReference> reference) {
    if (!reference) throw Engine::Error("Reference is invalid.");
    IReference& object = *reference;
    object.Clear();
    // This is the dynamic type: an object released through a pointer to its base class goes to the
    // entry of its real class.
    const std::type_index type = typeid(object);
    const std::lock_guard guard(lock);
    Collection& collection = CollectionOf(type);
    if (EnableStrictCheck && std::ranges::count(collection.Free, reference) > 0) {
        static_cast<void>(reference.release()); // the pool's own
        throw Engine::Error("The reference has been released.");
    }
    ++collection.Info.ReleaseReferenceCount;
    --collection.Info.UsingReferenceCount;
    collection.Free.push_back(std::move(reference));
}

void ReferencePool::Store(std::type_index type, std::unique_ptr<IReference> reference) {
    const std::lock_guard guard(lock);
    Collection& collection = CollectionOf(type);
    ++collection.Info.AddReferenceCount;
    collection.Free.push_back(std::move(reference));
}

void ReferencePool::Remove(std::type_index type, int count) {
    std::deque<std::unique_ptr<IReference>> removed; // destroyed outside the lock
    const std::lock_guard guard(lock);
    Collection& collection = CollectionOf(type);
    // RemoveAll passes INT_MAX: with 3 free objects min gives 3, so the whole queue goes. A
    // smaller count takes the oldest first.
    const auto end = collection.Free.begin() + std::min<std::ptrdiff_t>(count, std::ssize(collection.Free));
    std::move(collection.Free.begin(), end, std::back_inserter(removed));
    collection.Free.erase(collection.Free.begin(), end);
    collection.Info.RemoveReferenceCount += static_cast<int>(removed.size());
}

void ReferencePool::ClearAll() {
    // Declared before the guard and so destroyed after it, when the lock is free again. The
    // counters go too and start anew from 0.
    std::map<std::type_index, Collection> removed;
    const std::lock_guard guard(lock);
    removed.swap(collections);
}

std::vector<ReferencePoolInfo> ReferencePool::GetAllReferencePoolInfos() {
    const std::lock_guard guard(lock);
    std::vector<ReferencePoolInfo> infos;
    for (const auto& [type, collection] : collections) {
        infos.push_back(collection.Info);
        // The other functions leave this counter alone; the copy gets it from the queue's length.
        infos.back().UnusedReferenceCount = static_cast<int>(collection.Free.size());
    }
    return infos;
}

} // namespace Morvell
