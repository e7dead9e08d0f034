/*
 * Turns window ids into names and back. Both ways use one table made from MORVELL_WINDOWS, so an
 * id is its index.
 */
#include "game/ui/UiEnum.h"

#include <unordered_map>

namespace Morvell {

namespace {
constexpr std::string_view Names[] = {
#define MORVELL_WINDOW(name) #name,
    MORVELL_WINDOWS(MORVELL_WINDOW)
#undef MORVELL_WINDOW
};
} // namespace

std::string_view NameOf(UiEnum window) {
    return window < UiEnum::Count ? Names[static_cast<int>(window)] : "no window";
}

std::optional<UiEnum> ToUiEnum(std::string_view name) {
    // Filled on the first call. The keys are views into Names, which lives as long as the program.
    static const auto windows = [] {
        std::unordered_map<std::string_view, UiEnum> all;
        for (int i = 0; i < static_cast<int>(UiEnum::Count); ++i) all[Names[i]] = static_cast<UiEnum>(i);
        return all;
    }();
    const auto found = windows.find(name);
    return found == windows.end() ? std::nullopt : std::optional(found->second);
}

} // namespace Morvell
