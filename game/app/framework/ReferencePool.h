#pragma once
// Keeps objects of a class for their next use, so that steady work makes none.
//
//     std::unique_ptr<DownloadTask> task = ReferencePool::Acquire<DownloadTask>();
//     ReferencePool::Release(std::move(task)); // cleared, and gone from the caller's hands
//
// May be used from several threads.

#include "game/app/framework/PlainValues.h"
#include "game/app/framework/TypeNamePair.h"

#include <climits>
#include <memory>
#include <vector>

namespace Morvell {

class IReference {
public:
    virtual ~IReference() = default;
    /// Back to the state of a new object.
    virtual void Clear() = 0;
};

/// What happened with the objects of one class so far.
struct ReferencePoolInfo {
    std::type_index Type;
    int UnusedReferenceCount = 0;
    int UsingReferenceCount = 0;
    int AcquireReferenceCount = 0;
    int ReleaseReferenceCount = 0;
    int AddReferenceCount = 0;    ///< made
    int RemoveReferenceCount = 0; ///< thrown away
};

class ReferencePool {
public:
    /// While it is on, an object that lies in the pool already is refused. What no class can be is the compiler's to say.
    static inline bool& EnableStrictCheck = PlainValues::New(false);

    template <class T> static std::unique_ptr<T> Acquire() {
        return std::unique_ptr<T>(static_cast<T*>(Take(typeid(T), Make<T>).release()));
    }
    template <class T> static void Release(std::unique_ptr<T> reference) {
        PutBack(std::move(reference));
    }
    /// Makes objects in advance.
    template <class T> static void Add(int count) {
        for (int i = 0; i < count; ++i) Store(typeid(T), Make<T>());
    }
    /// Throws free objects away.
    template <class T> static void Remove(int count) {
        Remove(typeid(T), count);
    }
    template <class T> static void RemoveAll() {
        Remove(typeid(T), INT_MAX);
    }
    static void ClearAll();
    static std::vector<ReferencePoolInfo> GetAllReferencePoolInfos();

private:
    template <class T> static std::unique_ptr<IReference> Make() {
        return std::make_unique<T>();
    }
    static std::unique_ptr<IReference> Take(std::type_index type, std::unique_ptr<IReference> (*make)());
    static void PutBack(std::unique_ptr<IReference> reference);
    static void Store(std::type_index type, std::unique_ptr<IReference> reference);
    static void Remove(std::type_index type, int count);
};

} // namespace Morvell
