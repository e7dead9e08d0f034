#include "game/activities/carnival/UISeasonGiftController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/TaskRequests.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Btn_ItemContainer.h"

namespace Morvell {

namespace {
class CarnivalGiftItem : public RefTarget {
public:
    explicit CarnivalGiftItem(const Ref<UiComponent>& com) : Com(com), Btn_Buy(com->GetButton("Btn_Buy")) {
        Btn_Buy->OnClick.Add<&CarnivalGiftItem::OnBtnBuyClick>(this);
    }

    void Init(int giftId, std::function<void()> buyItemEnd) {
        constexpr int soldOut = 302013, leftText = 159001;
        OnBuyItemEnd = std::move(buyItemEnd);
        _gift = ConfigService::Get<PopGiftConfig>(giftId);
        if (!_gift) return LogError("读取礼包配置出错：ID->{}", giftId);
        ShowThings(AwardServices::Instance().GetAwardMeg(std::vector{_gift->AwardId}));
        const int left = CarnivalService::Instance().GetGiftLeftCount(giftId);
        Com->GetText("Text_num")->SetText(LanguageHelper::GetLanguageFormat(leftText, {left, _gift->PayTime}));
        Btn_Buy->SetTouchable(left > 0);
        Btn_Buy->SetPage("state", left < 1);
        Com->SetPage("IsSoldOut", left < 1);
        Btn_Buy->SetTitle(left < 1 ? LanguageHelper::GetLanguage(soldOut)
                                   : SDKHelper::GetPriceText(_gift->Price, _gift->Price_CN));
    }

private:
    void ShowThings(const std::vector<ItemData>& things) const {
        constexpr std::size_t cells = 3;
        for (std::size_t i = 0; i < cells; ++i) {
            const Ref<UiButton> cell = Com->GetButton("Btn_Reward_" + std::to_string(i + 1));
            cell->SetVisible(i < things.size());
            if (i < things.size()) UiKitHelper::GetUiListChild<Btn_ItemContainer>(cell).SetData(things[i]);
        }
    }

    void OnBtnBuyClick() {
        if (!_gift) return;
        SDKHelper::Pay(_gift->PayID, [giftId = _gift->Id, onEnd = OnBuyItemEnd](bool isPaid) {
            if (isPaid) ServerHelper::CarnivalGiftItem(giftId, onEnd);
        });
    }

    const Ref<UiComponent> Com;
    const Ref<UiButton> Btn_Buy;
    const PopGiftConfig* _gift = nullptr;
    std::function<void()> OnBuyItemEnd;
};
} // namespace

void UISeasonGiftController::GetAllComponent() {
    List_Gift = ContentPane()->GetList("List_Gift");
    List_Gift->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<CarnivalGiftItem>(item).Init(Carnival().PopGiftId.at(index),
                                                                 Guard([this] { UpdatePanel(false); }));
    });
}

void UISeasonGiftController::UpdatePanel(bool) {
    ShowName(ContentPane()->GetCom("Com_Title"));
    List_Gift->SetNumItems(static_cast<int>(Carnival().PopGiftId.size()));
    UpdateTime();
}

void UISeasonGiftController::UpdateTime() {
    const std::int64_t end = CarnivalService::Instance().CarnivalInfo.carnivalGiftEndTime;
    ContentPane()->GetText("Text_Time")->SetText(TimeHelper::GetFutureTimeText(end, UITextTimeType::T0));
}

bool UISeasonGiftController::AutoCloseState() {
    return !TimeHelper::FutureTimeInterval(CarnivalService::Instance().CarnivalInfo.carnivalGiftEndTime);
}

} // namespace Morvell
