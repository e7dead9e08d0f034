#pragma once
// The short level that stands on cells and under names: "Lv.42" or "Lv.3/10", in the player's language.

#include "game/app/texts/LanguageHelper.h"

namespace Morvell {

inline std::string LevelTag(const FormatArg& level) {
    constexpr int smallLetters = 110221;
    return LanguageHelper::GetLanguageFormat(smallLetters, {level});
}

/// "LV.42": where things are merged, and under a pet.
inline std::string LevelTagInCapitals(const FormatArg& level) {
    constexpr int capitals = 110222;
    return LanguageHelper::GetLanguageFormat(capitals, {level});
}

} // namespace Morvell
