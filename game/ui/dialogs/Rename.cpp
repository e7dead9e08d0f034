/*
 * Lets the player type a new name, checks it, sends it and handles the server's answer. The input
 * dialog calls `send`, and the answer comes back to `onAnswer`, which closes the dialog only after
 * success.
 */
#include "game/ui/dialogs/Rename.h"

#include "engine/base/Log.h"
#include "engine/draw/Text.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/PlayerNames.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void AskForNewName() {
    const std::string name = PlayerDataServices::Instance().UserName;
    const bool isDefault = PlayerNames::IsDefaultName(name);
    // Captures nothing, because the answer may come after this function has returned.
    const auto onAnswer = [](int flag) {
        enum { NotAllowed, Taken, Changed };
        UIServices& windows = UIServices::Instance();
        // Both refusals leave the dialog open, so the player can try another name.
        if (flag == Taken) windows.ShowToast(302502);
        if (flag == NotAllowed) windows.ShowToast(302503);
        if (flag != Changed) return;
        LogInfo("修改成功");
        windows.CloseWindow(UiEnum::Panel_InputDialog);
        const Ref<BaseUi> settings = windows.TryGetOpeningWindow<BaseUi>(UiEnum::Panel_Setting);
        // The settings may not be open; the cast of a null pointer then gives null and nothing is
        // refreshed.
        if (auto* shown = dynamic_cast<IShowsPlayerName*>(settings.Get())) shown->RefreshName();
    };
    constexpr int changeName = 150004, enterName = 150005;
    const std::string& prompt = isDefault ? LanguageHelper::GetLanguage(enterName) : name;
    const auto send = [onAnswer](const std::string& newName) {
        constexpr int hasUnseenLetters = 302504;
        if (!Fonts::CanShow(newName)) return UIServices::Instance().ShowToast(hasUnseenLetters);
        // An empty name is dropped without a message.
        if (!newName.empty()) ServerHelper::updateNick(newName, onAnswer);
    };
    UIServices::Instance().OpenInputDialog(LanguageHelper::GetLanguage(changeName), prompt, isDefault ? "" : name, send,
                                           {});
}

} // namespace Morvell
