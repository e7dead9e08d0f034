/*
 * Turns type keys into readable text: the demangled type name, followed by a dot and the key's
 * name if it has one.
 */
#include "game/app/framework/TypeNamePair.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace Morvell {

std::string TypeText(std::type_index type) {
    // __cxa_demangle allocates with malloc, hence free; when it fails it returns null and the raw
    // name serves.
    const std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           std::free);
    return text ? text.get() : type.name();
}

std::string TypeNamePair::Text() const { return Name.empty() ? TypeText(Type) : TypeText(Type) + "." + Name; }

} // namespace Morvell
