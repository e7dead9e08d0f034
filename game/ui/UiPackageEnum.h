#pragma once
// The UI packages: folders of layouts and pictures that are loaded and released as one. "Login" comes with the program;
// the others lie in bundles that UIPackageConfig names by these numbers.

#include <optional>
#include <string_view>

namespace Morvell {

// clang-format off
#define MORVELL_UI_PACKAGES(Item) \
    Item(Null) Item(Activity) Item(Battle) Item(Friends) Item(Gift) Item(Jigsaw) Item(Login) Item(Main) Item(MiniGame)  \
    Item(MonsterChart) Item(Pagoda) Item(Pet) Item(PopGift) Item(Public) Item(Recharge) Item(Season) Item(Setting)      \
    Item(Skin) Item(SlotMachine) Item(SpecialActivity) Item(Store) Item(WarSoul)
// clang-format on

enum class UiPackageEnum {
#define MORVELL_UI_PACKAGE(name) name,
    MORVELL_UI_PACKAGES(MORVELL_UI_PACKAGE)
#undef MORVELL_UI_PACKAGE
    Count
};

std::string_view NameOf(UiPackageEnum package);
/// None for a text that is no package's name.
std::optional<UiPackageEnum> ToUiPackageEnum(std::string_view name);

} // namespace Morvell
