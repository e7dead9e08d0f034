#include "game/activities/carnival/UICarnivalRechargePopController.h"

#include "engine/ui/UiButton.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/net/requests/TaskRequests.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"

#include <algorithm>

namespace Morvell {

void UICarnivalRechargePopController::SetValues(const Values& values) {
    shopId = Arg<int>(values, 0);
    OnGetItemEnd = values.size() > 1 ? Arg<std::function<void()>>(values, 1) : nullptr;
}

void UICarnivalRechargePopController::AddEvent() {
    using Self = UICarnivalRechargePopController;
    ListenClick<&Self::OnClickBtn_Max>(Com_Content->GetButton("Btn_Max"));
    ListenClick<&Self::OnClickBtn_Reduce>(Com_Content->GetButton("Btn_Reduce"));
    ListenClick<&Self::OnClickBtn_Add>(Com_Content->GetButton("Btn_Add"));
    ListenClick<&Self::OnClickBtn_Yes>(ContentPane()->GetButton("Btn_Yes"));
}

void UICarnivalRechargePopController::UpdatePanel(bool isOpen) {
    const CarnivalService& carnival = CarnivalService::Instance();
    const CarnivalItemInfo* shopInfo = carnival.IsOpen() ? carnival.GetShopItemInfo(shopId) : nullptr;
    if (!shopInfo) return;
    maxNum = shopInfo->GetMaxRechargeNum();
    if (!isOpen && maxNum < 1) return ClosePanel(); // a purchase that was still on its way has left too little
    _price = shopInfo->NeedNum;
    Com_Content->GetLoader("Loader_Icon")->SetUrl(CurrencyIcon());
    const std::vector<ItemData> things = AwardServices::Instance().GetAwardMeg(std::vector{shopInfo->AwardID});
    if (!things.empty())
        UiKitHelper::GetUiListChild<Btn_ItemContainer>(ContentPane()->GetButton("Btn_Item")).SetData(things.front());
    SetNumber(isOpen ? 1 : rechNum);
}

void UICarnivalRechargePopController::SetNumber(int number) {
    rechNum = std::max(1, std::min(number, maxNum));
    Com_Content->GetText("Text_RechNum")->SetText(std::to_string(rechNum));
    Com_Content->GetText("Text_ItemNum")->SetText(std::to_string(rechNum * _price));
}

void UICarnivalRechargePopController::OnClickBtn_Yes() {
    ClosePanel();
    ServerHelper::CarnivalRechargeItem(shopId, rechNum, OnGetItemEnd);
}

} // namespace Morvell
