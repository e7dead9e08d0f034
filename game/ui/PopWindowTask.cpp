#include "game/ui/PopWindowTask.h"

#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/resources/DownLoadEntity.h"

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

PopWindowTask& PopWindowTask::SetAwards(int awardID) {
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

void PopWindowTask::OpenUI() {
    if (TitleOK.empty()) SetBtnOk({}, 110001);
    const bool hasAwards = !ItemDatas.empty();
    const UiEnum window = hasAwards   ? UiEnum::Panel_PopItemWindow
                          : _autoSize ? UiEnum::Panel_PopAutoSizeWindow
                                      : UiEnum::Panel_PopWindow;
    DownLoadEntity::Create({LoadAssetTypes::FontAsset})
        .SetCompleteOpenUI(window, _layer, hasAwards ? UiPackageEnum::Public : UiPackageEnum::Login,
                           WindowAnimationType::Scale)
        .SetUIData({*this})
        .Send();
}

} // namespace Morvell
