/*
 * Collects what a message box shows and opens it when its turn comes. The setters return the task
 * itself, so calls can be chained up to OpenUI. From there a copy travels on: through the loading
 * of the font, into a routine that waits while the same window is in use, and at last into the
 * window's values, where IsOnScreen finds it again.
 */
#include "game/ui/PopWindowTask.h"

#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"

namespace Morvell {

PopWindowTask PopWindowTask::Create(std::string title, std::string content, UiLayer uiLayer, bool autoSize) {
    PopWindowTask task;
    task.Title = std::move(title);
    task.Content = std::move(content);
    task._layer = uiLayer;
    task._autoSize = autoSize;
    return task;
}

PopWindowTask& PopWindowTask::SetContentAlign(TextAlign alignType) {
    ContentAlignType = alignType;
    return *this;
}

PopWindowTask& PopWindowTask::SetBtnOk(Action btnYes, int titleID) {
    TitleOK = LanguageHelper::GetLanguage(titleID);
    AC_BtnOK = std::move(btnYes);
    return *this;
}

PopWindowTask& PopWindowTask::SetBtnNo(int titleID, Action btnNo) {
    TitleNo = LanguageHelper::GetLanguage(titleID);
    AC_BtnNO = std::move(btnNo);
    return *this;
}

PopWindowTask& PopWindowTask::SetBtnGiveUp(int titleID, Action btnNo) {
    NoLoses = true;
    return SetBtnNo(titleID, std::move(btnNo));
}

PopWindowTask& PopWindowTask::SetAwards(int awardID) {
    // An id without awards leaves ItemDatas as it was.
    if (const std::vector<ItemData>* awards = AwardServices::Instance().GetAwardMeg(awardID)) ItemDatas = *awards;
    return *this;
}

PopWindowTask& PopWindowTask::SetAwards(std::vector<ItemData> awards) {
    ItemDatas = std::move(awards);
    return *this;
}

PopWindowTask& PopWindowTask::NoClockOKCloseUI() {
    OkCloseUI = false;
    return *this;
}

UiEnum PopWindowTask::Window() const {
    // Rewards decide before _autoSize does, so a box with both opens as Panel_PopItemWindow.
    if (!ItemDatas.empty()) return UiEnum::Panel_PopItemWindow;
    return _autoSize ? UiEnum::Panel_PopAutoSizeWindow : UiEnum::Panel_PopWindow;
}

bool PopWindowTask::IsOnScreen() const {
    const auto box = UIServices::Instance().TryGetOpeningWindow<BaseUi>(Window());
    const auto* shown = box && !box->IsClose ? FindArg<PopWindowTask>(box->WindowInfo.Values, 0) : nullptr;
    // A box with rewards never counts as a repeat: two with the same title and text are shown one
    // after the other.
    return shown && ItemDatas.empty() && shown->Title == Title && shown->Content == Content;
}

void PopWindowTask::OpenUI() {
    if (TitleOK.empty()) SetBtnOk({}, 110001);
    // The task is captured by value because the caller's temporary may be gone when the font
    // arrives. The routine runs on WaitingHost, so ClearWaitUI also ends boxes that still wait.
    DownLoadEntity::Create({LoadAssetTypes::FontAsset})
        .AddComplete([task = *this] { StartRoutine(UIServices::Instance().WaitingHost(), OpenInTurn(task)); })
        .Send();
}

Routine PopWindowTask::OpenInTurn(PopWindowTask task) {
    const UiEnum window = task.Window();
    // Asked anew each frame, since another box may have taken the window meanwhile. Only the same
    // window holds a message back: a Panel_PopWindow box does not wait for an open
    // Panel_PopItemWindow.
    while (UIServices::Instance().IsWindowOpen(window)) {
        if (task.IsOnScreen()) co_return;
        co_await NextFrame();
    }
    UIServices::Instance().OpenWindow(window, task._layer,
                                      task.ItemDatas.empty() ? UiPackageEnum::Login : UiPackageEnum::Public, false,
                                      WindowAnimationType::Scale, {task});
}

} // namespace Morvell
