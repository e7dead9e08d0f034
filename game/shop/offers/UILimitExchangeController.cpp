/*
 * Lets the player trade marked pets and a fee for a gift, with one page for each trade. The marks
 * live in LimitExchangeService, where Panel_SelectPet and this window share them, and a change of
 * page clears them. Opening reads the pets and notes the gift id of each page; from then on
 * CurInfo looks the trade up by that id whenever it is needed. Btn_Exchange checks fee and points,
 * asks back if points would be lost, and Exchange sends the marked ids.
 */
#include "game/shop/offers/UILimitExchangeController.h"

#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/requests/GiftRequests.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Equip.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

#include <algorithm>

namespace Morvell {

namespace {
// Adding and removing the listeners both walk this list, so the two stay in step.
constexpr CustomEventType SparePetEvents[] = {CustomEventType::TakePetChange, CustomEventType::CompoundPet};

LimitExchangeService& TradeIn() { return LimitExchangeService::Instance(); }

bool HaveNeedItem(const LimitExchangeInfo& trade) {
    // Only the first price item is the fee. A trade without one can't be paid, so the answer is
    // false.
    return !trade.priceItems.empty() &&
           Player().GetItemNum(trade.priceItems.front().configId) >= trade.priceItems.front().count;
}

/// The fee, a marked pet, or the empty place for one more.
class Btn_AddItem : public RefTarget {
public:
    explicit Btn_AddItem(const Ref<UiComponent>& com) : Btn_Equip(com->GetCom("Btn_Equip")), Com(com) {}
    Morvell::Btn_Equip Btn_Equip;

    void SetItemState(bool haveEquip, bool haveAdd) {
        SetPart(Com->GetController("HaveEquip"), haveEquip);
        SetPart(Com->GetController("HaveAdd"), haveAdd);
    }

private:
    Ref<UiComponent> Com;
};
} // namespace

void UILimitExchangeController::GetAllComponent() {
    UIPetOfferBase::GetAllComponent();
    Text_Sorce = ContentPane()->GetText("Text_Sorce");
    Btn_Exchange = ContentPane()->GetButton("Btn_Exchange");
    List_Item = ContentPane()->GetList("List_Item");
    List_Item->SetItemRenderer([this](int index, const Ref<UiObject>& item) { ShowItem(index, item); });
    List_Item->OnClickItem.Add<&UILimitExchangeController::OnClickItem>(this);
}

void UILimitExchangeController::AddEvent() {
    UIPetOfferBase::AddEvent();
    ListenClick<&UILimitExchangeController::OnClickBtn_Exchange>(Btn_Exchange);
    ListenClick<&UILimitExchangeController::OnClickBtn_Help>(ContentPane()->GetButton("Btn_Help"));
    for (const CustomEventType event : SparePetEvents)
        EventServices::AddListener<&UILimitExchangeController::OnPetsChanged>(event, this);
}

void UILimitExchangeController::DelEvent() {
    for (const CustomEventType event : SparePetEvents)
        EventServices::RemoveListener<&UILimitExchangeController::OnPetsChanged>(event, this);
    // The selection window marks pets for the trade shown here, so it must not outlast this one.
    UIServices::Instance().CloseWindow(UiEnum::Panel_SelectPet);
}

void UILimitExchangeController::OpenPanel_Derive() {
    // The pet events are heard only while this window is open, so changes made before have to be
    // read now.
    TradeIn().ReadPetDatas();
    _giftIds.clear();
    for (const LimitExchangeInfo& trade : TradeIn().LimitExchangeMsg.gifts) {
        // One id per page, in the same order, so that the page number is the index into _giftIds.
        _giftIds.push_back(trade.giftId);
        AddPage(trade.giftInfo, trade.endTime);
    }
    ShowFirstPage();
}

const LimitExchangeInfo* UILimitExchangeController::CurInfo() const {
    // Callers have to expect null, here or when the id is gone from the list. The pointer leads
    // into the service's vector and must not be kept beyond a sync.
    if (!HasPages()) return nullptr;
    const std::vector<LimitExchangeInfo>& trades = TradeIn().LimitExchangeMsg.gifts;
    // The id is used and not the page number, because a sync can shorten or reorder the list while
    // the pages stay.
    const auto trade = std::ranges::find(trades, _giftIds.at(Page()), &LimitExchangeInfo::giftId);
    return trade == trades.end() ? nullptr : &*trade;
}

void UILimitExchangeController::OnPageChanged() {
    // Pets marked for one trade must not count towards the price of the next.
    TradeIn().CurSelects.clear();
    UpdatePanel(false);
}

void UILimitExchangeController::OnPetsChanged() {
    // This comes first, because it drops the marks of pets that are gone; both windows are then
    // drawn from the same new state.
    TradeIn().ReadPetDatas();
    UpdatePanel(false);
    UIServices::Instance().UpdateWindow(UiEnum::Panel_SelectPet);
}

void UILimitExchangeController::UpdatePanel(bool) {
    constexpr int pointsOfPrice = 302374, feeAndEmptyPlace = 2;
    const LimitExchangeInfo* trade = CurInfo();
    if (!trade) return;
    const int points = TradeIn().GetPetPoints();
    Text_Sorce->SetText(LanguageHelper::GetLanguageFormat(pointsOfPrice, {points, trade->pricePoints}));
    SetPriceColor(Text_Sorce, points >= trade->pricePoints);
    SetSoldOut(Btn_Exchange, trade->buyCount <= 0 || trade->giftInfo.empty());
    // Two marked pets make four cells: the fee, the two pets and the empty place. With no fee
    // there are no cells at all, which keeps ShowItem from taking the front of an empty list.
    List_Item->SetNumItems(trade->priceItems.empty() ? 0 : int(TradeIn().CurSelects.size()) + feeAndEmptyPlace);
}

void UILimitExchangeController::ShowItem(int index, const Ref<UiObject>& item) {
    constexpr int ownedOfNeeded = 110205;
    Btn_AddItem& place = UiKitHelper::GetUiListChild<Btn_AddItem>(item);
    const std::vector<PetPointInfo>& marked = TradeIn().CurSelects;
    // With two marks, cell 0 is the fee with both flags set, cells 1 and 2 are filled without the
    // add flag, and cell 3 has neither.
    place.SetItemState(index <= std::ssize(marked), index == 0);
    if (index > 0) {
        // The fee takes cell 0, so the marks are shifted by one.
        if (index <= std::ssize(marked)) place.Btn_Equip.SetData(marked[index - 1].Pet);
        return;
    }
    const ItemData_Web& fee = CurInfo()->priceItems.front();
    const auto owned = Player().GetItemNum(fee.configId);
    place.Btn_Equip.SetData(ItemData(fee.configId, fee.count, fee.quality));
    constexpr int fontOfNineLetters = 23; // "617K/2000" has room in a cell
    std::string have = MathHelper::ToKMB(owned);
    // Cuts from the point up to the last character, which is the unit: in "617.3K" two characters
    // are erased from position 3, which leaves "617K". This counts on a text with a point ending
    // in a unit letter.
    if (const auto point = have.find('.'); point != have.npos) have.erase(point, have.size() - 1 - point);
    place.Btn_Equip.SetFontSize(fontOfNineLetters);
    place.Btn_Equip.SetNumberText(
        LanguageHelper::GetLanguageFormat(ownedOfNeeded, {have, MathHelper::ToKMB(fee.count)}));
    // The full amounts are compared, not the shortened texts, which may look equal when they are
    // not.
    place.Btn_Equip.SetNumberColor(PriceColor(owned >= fee.count));
}

void UILimitExchangeController::OnClickItem() {
    // Nothing opens during a request or when no trades are left, so no pets are marked for them
    // from here.
    if (const LimitExchangeInfo* trade = CurInfo(); trade && trade->buyCount > 0 && !IsRequesting)
        UIServices::Instance().OpenWindow(UiEnum::Panel_SelectPet, UiLayer::Middle, UiPackageEnum::Main);
}

void UILimitExchangeController::OnClickBtn_Help() {
    constexpr int title = 301148, rules = 302401;
    UIServices::Instance().ShowDialogTips(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(rules));
}

void UILimitExchangeController::OnClickBtn_Exchange() {
    constexpr int notEnough = 302103, title = 302074, tooMuch = 302377;
    const LimitExchangeInfo* trade = CurInfo();
    if (!trade || IsRequesting) return;
    // For a price of 10 points, 8 give -2 and the toast, 10 trade at once, and 12 give 2 and the
    // question first, since the surplus is lost.
    const int surplus = TradeIn().GetPetPoints() - trade->pricePoints;
    if (!HaveNeedItem(*trade) || surplus < 0)
        UIServices::Instance().ShowToast(LanguageHelper::GetLanguage(notEnough));
    else if (surplus == 0)
        Exchange();
    else
        UIServices::Instance().OpenInquiry(Guard([this] { Exchange(); }), {}, LanguageHelper::GetLanguage(title),
                                           LanguageHelper::GetLanguage(tooMuch));
}

void UILimitExchangeController::Exchange() {
    const LimitExchangeInfo* trade = CurInfo();
    // Checked again, because after the question the trade may have gone or another request may
    // have begun.
    if (!trade || IsRequesting) return;
    const auto ended = BeginRequest();
    // The same callback serves both outcomes, so the request is also ended when the server
    // refuses.
    ServerHelper::exchangeTimeGift(trade->giftId, TradeIn().GetSelectPetIds(), {}, ended, ended);
}

} // namespace Morvell
