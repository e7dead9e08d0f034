/*
 * Fills a list with two or three offers of energy and books the one the player takes. The index of
 * a list entry is also its State and its page of Com_Type: SetData sets the page, and UpdateState
 * reads it back to choose texts, count and price. Paying and a finished advert both end in Buy,
 * whose reply runs UpdateState for that one offer. Sharing asks for its award and then updates the
 * whole window.
 */
#include "game/screens/hub/UIBuyEnergyController.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/DailyRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/shop/ShopServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Share.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr int ShareId = 1001, TextAmount = 110114;

std::string Amount(int number) { return LanguageHelper::GetLanguageFormat(TextAmount, {number}); }
int Left(bool isAd) { return ShopServices::Instance().HaveBuyEnergyCount(isAd); }
} // namespace

void UIBuyEnergyController::GetAllComponent() {
    TextTitle = ContentPane()->GetText("TextTitle");
    ListContent = ContentPane()->GetList("ListContent");
    ListContent->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_BuyEnergyItem>(item).SetData(index);
    });
}

void UIBuyEnergyController::SetText() { SetPart(TextTitle, LanguageHelper::GetLanguage(110174)); }

void UIBuyEnergyController::UpdatePanel(bool /*isOpen*/) {
    constexpr float height = 400;
    // Entries are numbered like State, so the count of 2 drops the last one, Share. A further
    // offer placed after Share would break this.
    ListContent->SetNumItems(PlayerDataServices::Instance().HaveShare(ShareId) ? 3 : 2);
    ListContent->SetHeight(height);
}

// --- an offer ---

UIBuyEnergyController::Com_BuyEnergyItem::Com_BuyEnergyItem(const Ref<UiComponent>& component)
    : Com(component), Com_Type(component->GetController("Com_Type")), TextNumber(component->GetText("TextNumber")),
      TextContent(component->GetText("TextContent")), Btn_BuyExpend(component->GetCom("Btn_BuyExpend")),
      Btn_AD(
          component->GetCom("Btn_AD"), [this](ADBackType state) { OnShowADEnd(state); },
          [this] { return CheckBtn_AD(); }),
      Btn_Share(component->GetButton("Btn_Share")) {
    Btn_BuyExpend.Btn->OnClick.Set(this, [this](UiTouch&) { OnClickBtn_BuyEnrgy(); });
    Btn_Share->OnClick.Set(this, [this](UiTouch&) { OnClickBtn_Share(); });
}

void UIBuyEnergyController::Com_BuyEnergyItem::SetData(int state) {
    constexpr float narrow = 275, wide = 580;
    constexpr int forResources = 1000, forAdvert = 1001;
    Com->SetWidth(state == Share ? wide : narrow);
    SetPart(Com_Type, state);
    // The share offer gets the row for resources as well but does not read it; its amount comes
    // from ShareConfig. The page must be set before UpdateState, which goes by the selected page.
    shopItem = ConfigService::Get<BuyEnergyConfig>(state == Advert ? forAdvert : forResources);
    UpdateState();
}

void UIBuyEnergyController::Com_BuyEnergyItem::UpdateState() {
    int left = 0;
    switch (Com_Type->SelectedIndex()) {
    case Share: {
        left = PlayerDataServices::Instance().GetShareCount(ShareId);
        const ShareConfig* share = ConfigService::Get<ShareConfig>(ShareId);
        const auto* awards = share ? AwardServices::Instance().GetAwardMeg(share->AwardID) : nullptr;
        // Only the first award gives the number. Without a share row or awards the text keeps what
        // it showed before.
        if (awards && !awards->empty()) SetPart(TextNumber, Amount(awards->front().Num));
        SetPart(Btn_Share, LanguageHelper::GetLanguage(302116));
        break;
    }
    case Advert:
        left = Left(true);
        Btn_AD.SetData(shopItem->ADName, left, shopItem->BuyCount, 0);
        SetPart(TextNumber, Amount(shopItem->GetEnrgy));
        Btn_AD.Btn->SetEnabled(left > 0);
        break;
    default:
        left = Left(false);
        Btn_BuyExpend.Btn->SetGrayed(left < 1);
        UpdatePrice(left);
        SetPart(TextNumber, Amount(shopItem->GetEnrgy));
    }
    SetPart(TextContent, LanguageHelper::GetLanguageFormat(110173, {left}));
}

void UIBuyEnergyController::Com_BuyEnergyItem::UpdatePrice(int left) {
    // The price depends on how many purchases are already made. With BuyCount 5, 5 left gives
    // index 0 and 3 left gives index 2; 0 left would give 5 and is held at 4, so the last price
    // stays on show when all are used up. Price needs an entry for each index up to BuyCount - 1.
    const int purchase = std::clamp(shopItem->BuyCount - left, 0, std::max(shopItem->BuyCount - 1, 0));
    ThingText price = ReadPrice(shopItem->Price.at(purchase));
    if (!price.IsWhole()) price = {};
    expendMeg = {price.Id, price.Count};
    Btn_BuyExpend.SetData(expendMeg.x, expendMeg.y);
}

void UIBuyEnergyController::Com_BuyEnergyItem::Buy(bool isBuy) {
    // The callback holds a Ref instead of a bare this and tests it before use, as the offer may be
    // gone when the reply comes.
    ServerHelper::buyEnergy(isBuy, [item = Ref(this)] {
        if (item) item->UpdateState();
    });
}

void UIBuyEnergyController::Com_BuyEnergyItem::OnClickBtn_BuyEnrgy() {
    // The button is only greyed when nothing is left, so the count is asked again on the click,
    // before the player's items are looked at.
    if (Left(false) < 1) return;
    if (PlayerDataServices::Instance().HaveItemNum(expendMeg.x, expendMeg.y))
        Buy(true);
    else
        UIServices::Instance().ShowNoItem(expendMeg.x);
}

bool UIBuyEnergyController::Com_BuyEnergyItem::CheckBtn_AD() const { return Left(true) > 0; }

void UIBuyEnergyController::Com_BuyEnergyItem::OnShowADEnd(ADBackType state) {
    // Any other result of the advert asks the server for nothing and leaves the count as it is.
    if (state == ADBackType::Succeed) Buy(false);
}

void UIBuyEnergyController::Com_BuyEnergyItem::OnClickBtn_Share() {
    SDKHelper::Share(ShareId, [](bool ok) {
        if (!ok) return;
        // These callbacks capture nothing of the offer: the window is updated by its UiEnum.
        ServerHelper::getShareAward(ShareId, [] { UIServices::Instance().UpdateWindow(UiEnum::Panel_BuyEnergy); });
    });
}

} // namespace Morvell
