#pragma once
// How failures travel: code that cannot go on throws Error. Every entry from the engine into other code (a frame
// callback, a routine step, an event handler, a reply) runs inside Guarded, which logs what was thrown and goes on
// with the next one, so that an error ends only its own callback.

#include <source_location>
#include <stdexcept>
#include <string>
#include <typeinfo>
#include <utility>

namespace Engine {

class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Writes one line to the error log: what was thrown and the place that the failed callback was registered at.
void ReportError(const char* what, const std::source_location& where);

/// What a type is called in the code, for logs.
std::string TypeName(const std::type_info& type);

/// Runs `action`; false when it threw. `where` names the callback in the log.
template <class Action>
bool Guarded(Action&& action, const std::source_location& where = std::source_location::current()) {
    try {
        std::forward<Action>(action)();
        return true;
    } catch (const std::exception& error) {
        ReportError(error.what(), where);
    } catch (...) {
        ReportError("unknown error", where);
    }
    return false;
}

} // namespace Engine
