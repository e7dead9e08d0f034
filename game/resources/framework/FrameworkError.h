#pragma once
// How the resource framework fails: with a fixed English message. A reader of a whole file puts a message of its own
// around the first error, which stays nested in it (std::nested_exception).

#include "engine/base/Error.h"

#include <fmt/format.h>

#include <exception>

namespace Morvell::Framework {

class FrameworkError : public Engine::Error {
public:
    template <class... Args>
    explicit FrameworkError(fmt::format_string<Args...> text, Args&&... args)
        : Engine::Error(fmt::format(text, std::forward<Args>(args)...)) {}
};

/// Throws "<what> is invalid." unless it is valid.
inline void CheckValid(bool isValid, std::string_view what) {
    if (!isValid) throw FrameworkError("{} is invalid.", what);
}

/// Runs `work`; what it throws comes out as "<doing> exception '<its message>'.".
template <class Work> auto NamingErrors(std::string_view doing, Work work) {
    try {
        return work();
    } catch (const std::exception& error) {
        std::throw_with_nested(FrameworkError("{} exception '{}'.", doing, error.what()));
    }
}

} // namespace Morvell::Framework
