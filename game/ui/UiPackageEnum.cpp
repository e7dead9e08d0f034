/*
 * Turns package numbers into names and back through one table, made from the same list as the
 * enum.
 */
#include "game/ui/UiPackageEnum.h"

#include <algorithm>
#include <iterator>

namespace Morvell {

namespace {
constexpr std::string_view PackageNames[] = {
#define MORVELL_UI_PACKAGE(name) #name,
    MORVELL_UI_PACKAGES(MORVELL_UI_PACKAGE)
#undef MORVELL_UI_PACKAGE
};
} // namespace

std::string_view NameOf(UiPackageEnum package) {
    return package < UiPackageEnum::Count ? PackageNames[static_cast<int>(package)] : "no package";
}

std::optional<UiPackageEnum> ToUiPackageEnum(std::string_view name) {
    const auto found = std::ranges::find(PackageNames, name);
    if (found == std::end(PackageNames)) return std::nullopt;
    // The distance from the start is the enum value: "Null" gives 0, "Activity" 1.
    return static_cast<UiPackageEnum>(found - std::begin(PackageNames));
}

} // namespace Morvell
