#pragma once
// A value that tells its listeners whenever it is set, also to what it was.

#include "engine/base/Signal.h"
#include "game/Engine.h"

#include <utility>

namespace Morvell {

template <class T> class DataValue {
public:
    Signal<const T&> OnChangr;

    const T& Value() const { return _value; }
    void SetValue(T value) {
        _value = std::move(value);
        OnChangr(_value);
    }

private:
    T _value{};
};

} // namespace Morvell
