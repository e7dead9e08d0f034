#pragma once
// An object of any class, shared, and known by its address: what pools keep and loaders hand out.

#include "game/app/framework/TypeNamePair.h"
#include "game/resources/framework/FrameworkError.h"

#include <memory>

namespace Morvell::Framework {

class AnyObject {
public:
    AnyObject() = default;
    template <class T> AnyObject(std::shared_ptr<T> object) : _object(std::move(object)), _type(typeid(T)) {}

    explicit operator bool() const { return _object != nullptr; }
    const void* Address() const { return _object.get(); }
    std::type_index Type() const { return _type; }
    template <class T> bool Is() const { return _object && _type == typeid(T); }
    /// None for none; an object of another class throws.
    template <class T> std::shared_ptr<T> As() const {
        if (_object && !Is<T>())
            throw FrameworkError("Can not convert '{}' to '{}'.", TypeText(_type), TypeText(typeid(T)));
        return std::static_pointer_cast<T>(std::const_pointer_cast<void>(_object));
    }
    bool operator==(const AnyObject& other) const { return _object == other._object; }

private:
    std::shared_ptr<const void> _object;
    std::type_index _type = typeid(void);
};

} // namespace Morvell::Framework
