#pragma once
// Binds the classes of all windows to their ids. Each room has one function that names its windows:
//
//     void RegisterShopWindows() {
//         UIServices::SetClass<UIShopController>(UiEnum::Panel_Shop);
//     }

namespace Morvell {

/// Called once, by the window manager.
void RegisterAllWindows();

void RegisterCommonWindows(); ///< game/ui/CommonWindows.cpp
void RegisterDialogWindows(); ///< game/ui/dialogs/DialogWindows.cpp
void RegisterGuideWindows();  ///< game/screens/guides/GuideServices.cpp
void RegisterLoginWindows();  ///< game/net/login/UILoginController.cpp
void RegisterMainWindows();   ///< game/screens/MainWindows.cpp

// The features: each in <Room>Windows.cpp of its folder.
void RegisterBattleWindows();
void RegisterEquipmentWindows();
void RegisterPetWindows();
void RegisterShopWindows();
void RegisterActivityWindows();
void RegisterModeWindows();
void RegisterCreationWindows();

} // namespace Morvell
