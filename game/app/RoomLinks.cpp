/*
 * Opens the login window and the loading screen through UIServices; touch is reset before the
 * login window opens.
 */
#include "game/app/RoomLinks.h"

#include "game/ui/UIServices.h"

namespace Morvell {

RoomLinks::Action RoomLinks::OpenLoginPanel = [] {
    UIServices::Instance().ResetTouch();
    UIServices::Instance().OpenWindow(UiEnum::Panel_Login, UiLayer::Middle, UiPackageEnum::Login);
};

std::function<void(bool isShown)> RoomLinks::OpenLoad = [](bool isShown) { UIServices::Instance().OpenLoad(isShown); };

} // namespace Morvell
