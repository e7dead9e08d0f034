#pragma once
// A key made of a class and a name.

#include <functional>
#include <string>
#include <typeindex>

namespace Morvell {

/// A class's full name as it stands in the code.
std::string TypeText(std::type_index type);

struct TypeNamePair {
    std::type_index Type;
    std::string Name;

    bool operator==(const TypeNamePair&) const = default;
    /// "Morvell::BattleBase.MainBattle", without the point when there is no name.
    std::string Text() const;
};

} // namespace Morvell

template <> struct std::hash<Morvell::TypeNamePair> {
    std::size_t operator()(const Morvell::TypeNamePair& key) const noexcept {
        return std::hash<std::type_index>()(key.Type) ^ std::hash<std::string>()(key.Name);
    }
};
