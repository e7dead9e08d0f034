#pragma once
// References that know when their object is gone.
//
// Scene objects, UI objects, windows and services derive from RefTarget. Whoever does not own such an object holds a
// Ref<T>: it tests false once the object has been destroyed, and using it then throws Error instead of crashing, which
// costs the running callback only. References belong to the main thread.

#include "engine/base/Error.h"

#include <cstddef>
#include <functional>
#include <type_traits>
#include <typeinfo>

namespace Engine {

class RefTarget {
public:
    RefTarget() = default;
    RefTarget(const RefTarget&) {}
    RefTarget& operator=(const RefTarget&) { return *this; }
    virtual ~RefTarget() { EndRefs(); }

protected:
    /// Makes all references test false from now on. A derived class calls it when its object counts as destroyed
    /// before its memory is freed.
    void EndRefs() {
        if (!_life) return;
        _life->IsAlive = false;
        Release(_life);
        _life = nullptr;
    }

private:
    template <class T>
    friend class Ref;

    struct Life {
        std::size_t Count = 1;
        bool IsAlive = true;
    };

    static void Release(Life* life) {
        if (life && --life->Count == 0) Free(life);
    }
    static void Free(Life* life);

    Life* Share() const {
        if (!_life) _life = new Life;
        ++_life->Count;
        return _life;
    }

    mutable Life* _life = nullptr;
};

/// Thrown by a Ref whose object is missing or gone.
[[noreturn]] void ThrowMissing(const std::type_info& type);

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : _object(object), _life(object ? static_cast<const RefTarget*>(object)->Share() : nullptr) {}
    Ref(const Ref& other) : _object(other._object), _life(other._life) { Keep(); }
    Ref(Ref&& other) noexcept : _object(std::exchange(other._object, nullptr)), _life(std::exchange(other._life, nullptr)) {}
    template <class Derived>
        requires(std::is_convertible_v<Derived*, T*> && !std::is_same_v<Derived, T>)
    Ref(const Ref<Derived>& other) : Ref(other.Get()) {}
    ~Ref() { RefTarget::Release(_life); }

    Ref& operator=(Ref other) noexcept {
        std::swap(_object, other._object);
        std::swap(_life, other._life);
        return *this;
    }

    /// The object, or none when there is none or it is gone.
    T* Get() const { return _life && _life->IsAlive ? _object : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return Need(); }
    T& operator*() const { return *Need(); }

    /// The same object as another type, or none when it is not of that type.
    template <class Other>
    Ref<Other> As() const {
        return Ref<Other>(dynamic_cast<Other*>(Get()));
    }

    friend bool operator==(const Ref& left, const Ref& right) { return left.Get() == right.Get(); }
    friend bool operator==(const Ref& left, const T* right) { return left.Get() == right; }
    friend bool operator==(const Ref& left, std::nullptr_t) { return left.Get() == nullptr; }

private:
    void Keep() {
        if (_life) ++_life->Count;
    }

    T* Need() const {
        T* object = Get();
        if (!object) ThrowMissing(typeid(T));
        return object;
    }

    T* _object = nullptr;
    RefTarget::Life* _life = nullptr;
};

} // namespace Engine

template <class T>
struct std::hash<Engine::Ref<T>> {
    std::size_t operator()(const Engine::Ref<T>& ref) const noexcept { return std::hash<const void*>()(ref.Get()); }
};
