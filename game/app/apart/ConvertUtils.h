#pragma once
// Lists from texts such as "1||2|". Unlike StringHelper it skips the empty pieces; one that is no number throws.

#include "engine/base/Text.h"
#include "game/app/helpers/StringHelper.h"

namespace Morvell::ConvertUtils {

inline std::vector<std::string> GetStringListByString(std::string_view content, char splitChar) {
    std::vector<std::string> pieces = SplitText(content, splitChar);
    std::erase(pieces, "");
    return pieces;
}

inline std::vector<int> GetIntListByString(std::string_view content, char splitChar) {
    return StringHelper::ToIntList(JoinText(GetStringListByString(content, splitChar), {&splitChar, 1}), splitChar);
}

inline std::vector<float> GetFloatListByString(std::string_view content, char splitChar) {
    return StringHelper::ToFloatList(JoinText(GetStringListByString(content, splitChar), {&splitChar, 1}), splitChar);
}

} // namespace Morvell::ConvertUtils
