#pragma once
// Engine::FromJson forgives: what it cannot read keeps its first value. The server must not act on such a guess, nor
// store it. So it writes out again what it has read, and looks whether everything is still there.

#include "engine/base/Record.h"

namespace Morvell::Server {

/// Whether the value that `write` gives has all that stands in `json`. It may have more members.
bool HasAllOf(const Engine::Json& json, void (*write)(const void* value, Engine::Json&), const void* value);

/// False when something in `json` has another type or range, or is not known. Missing members keep their value.
template <class T> bool ReadExactly(const Engine::Json& json, T& value) {
    const auto write = [](const void* from, Engine::Json& to) { Engine::WriteJson(*static_cast<const T*>(from), to); };
    return Engine::FromJson(json, value) && HasAllOf(json, write, &value);
}

} // namespace Morvell::Server
