/*
 * Logs a callback's error with its source position, and makes type names readable.
 */
#include "engine/base/Error.h"

#include "engine/base/Log.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace Engine {

void ReportError(const char* what, const std::source_location& where) {
    std::string_view file = where.file_name();
    // Cuts the path to start at a known folder: "/x/engine/base/Log.cpp" becomes
    // "engine/base/Log.cpp".
    for (const std::string_view room : {"/engine/", "/game/", "/server/", "/tests/"})
        if (const auto at = file.rfind(room); at != std::string_view::npos) file.remove_prefix(at + 1);
    LogError("{} (in the callback of {}:{})", what, file, where.line());
}

std::string TypeName(const std::type_info& type) {
    int status = 0;
    // The demangled text is malloc memory, hence free.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    return status == 0 ? name.get() : type.name();
}

} // namespace Engine
