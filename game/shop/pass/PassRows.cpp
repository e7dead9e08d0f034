/*
 * Draws the rows of the battle pass list and handles their clicks: an ordinary level, the first
 * level with its two purchase rewards, and the bank at the end. Each RefreshItem reads
 * BattlePassServices afresh, and the rows keep just the level's table row and the state last drawn
 * in their cells. FirstItem shares the free reward with BpRewardData but has its own paid part.
 * Claims and level purchases go out as requests, so a row shows their result after its next
 * refresh.
 */
#include "game/shop/pass/PassRows.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/PassRules.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/requests/PassRequests.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/shop/pass/UIBattlePassController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

namespace Morvell {

namespace {
/// Shows one of the things of some awards.
void ShowPassReward(Btn_AwardItem& cell, const std::vector<int>& awards, std::size_t place, int state) {
    const std::vector<ItemData> things = AwardServices::Instance().GetAwardMeg(awards);
    // An award with fewer things than the place asks for hides the cell: place 1 of a single thing
    // shows nothing. The state is set in either case.
    cell.Com->SetVisible(place < things.size());
    if (place < things.size()) cell.SetData(things[place]);
    cell.SetState(state);
}
} // namespace

// --- a level ---

BpRewardData::BpRewardData(const Ref<UiComponent>& view, WithoutHighCell)
    : View(view), Btn_Low(view->GetCom("Btn_Low")) {
    // This constructor sets up what both kinds of row have. It leaves Btn_High and Btn_BuyLevel
    // null, which is how FirstItem is built, so shared code must check them or stay away from
    // them.
    Btn_Low.Com->OnClick.Add<&BpRewardData::OnClickLow>(this);
}

BpRewardData::BpRewardData(const Ref<UiComponent>& view) : BpRewardData(view, WithoutHighCell()) {
    Btn_High = std::make_unique<Btn_AwardItem>(view->GetCom("Btn_High"));
    Btn_High->Com->OnClick.Add<&BpRewardData::OnClickHigh>(this);
    Btn_BuyLevel = view->GetButton("Btn_BuyLevel");
    Btn_BuyLevel->OnClick.Add<&BpRewardData::OnClickBuyLevel>(this);
}

void BpRewardData::RefreshItem(int level) {
    const BattlePassServices& pass = BattlePassServices::Instance();
    // Set before the rest, because RefreshHighData and the claim on a click take the level from
    // Config.
    Config = ConfigService::Get<WarLevelConfig>(level);
    SetPart(View->GetButton("Btn_PassLevel"), std::to_string(level));
    View->SetPage("HaveMask", pass.CurBPLevel < level);
    ShowPassReward(Btn_Low, Config->CommonAward, 0, pass.CheckCanReceive(level, BPAwardType::Common));
    // FirstItem has its own version of this step, since the one below uses Btn_High, which is null
    // there.
    RefreshHighData();
    // The row of the first level has no button for buying a level.
    if (!Btn_BuyLevel) return;
    // The button stands on the next level alone: at level 5 it is on row 6. The request names no
    // level, so a button on a farther row would promise more than it buys.
    Btn_BuyLevel->SetVisible(level == pass.CurBPLevel + 1);
    Btn_BuyLevel->SetTitle(std::to_string(pass.GetLevelUpNeedCoin()));
    SetPlatePriceColor(Btn_BuyLevel->GetText("title"), Player().HaveItemNum(GoodsId::Gem, pass.GetLevelUpNeedCoin()));
}

void BpRewardData::RefreshHighData() {
    const BattlePassServices& pass = BattlePassServices::Instance();
    ShowPassReward(*Btn_High, Config->AwardId, 0, pass.CheckCanReceive(Config->Id, BPAwardType::High));
    View->SetPage("HavePass", pass.IsBuyBattlePass);
}

void BpRewardData::OnClickCell(Btn_AwardItem& cell, BPAwardType line) {
    // Goes by the state that the last refresh gave the cell. Anything but Claimable, so a locked
    // or claimed reward, shows the tip of the thing instead.
    if (cell.Status == BattlePassServices::Claimable)
        BattlePassServices::Instance().GetBpReward(Config->Id, line);
    else
        cell.ShowTip();
}

void BpRewardData::OnClickBuyLevel() {
    constexpr int textTitle = 302031, textQuestion = 302032;
    // The price is fixed when the question opens and compared again on confirming. Asked at 80,
    // the purchase goes through if the price is now 80 or 60, but not at 100; then nothing is
    // sent.
    const int price = BattlePassServices::Instance().GetLevelUpNeedCoin();
    const auto confirm = [price] {
        // A season that has begun under the question has another price.
        if (BattlePassServices::Instance().GetLevelUpNeedCoin() <= price) ServerHelper::levelUpByDiamond();
        return true;
    };
    UIServices::Instance().ShowCommomBuy(confirm, {}, LanguageHelper::GetLanguage(textTitle),
                                         LanguageHelper::GetLanguage(textQuestion), static_cast<float>(price),
                                         static_cast<int>(GoodsId::Gem), 0);
}

// --- the first level ---

FirstItem::FirstItem(const Ref<UiComponent>& view)
    : BpRewardData(view, WithoutHighCell()), DoubleHigh(view->GetButton("Btn_High")),
      Btn_Highs{Btn_AwardItem(DoubleHigh->GetCom("Btn_First")), Btn_AwardItem(DoubleHigh->GetCom("Btn_Second"))} {
    // The two cells lie within one button, which takes the click for both, so neither gets a
    // handler of its own.
    DoubleHigh->OnClick.Add<&FirstItem::OnClickDoubleHigh>(this);
}

void FirstItem::RefreshHighData() {
    const bool isBought = BattlePassServices::Instance().IsBuyBattlePass;
    // The index is also the place in the purchase award: the first cell shows its first thing, the
    // second its second. Claimable isn't used, because these things come with the purchase and are
    // not fetched one by one.
    for (std::size_t i = 0; i < std::size(Btn_Highs); ++i)
        ShowPassReward(Btn_Highs[i], {PassRules::PurchaseAward}, i,
                       isBought ? BattlePassServices::Claimed : BattlePassServices::Locked);
    DoubleHigh->SetPage("IsLock", isBought);
}

void FirstItem::OnClickDoubleHigh() { UIBattlePassController::ShowBuyPassUI(); }

// --- the bank ---

BpBank::BpBank(const Ref<UiComponent>& view) : View(view), Btn_BankReward(view->GetButton("Btn_BankReward")) {
    Btn_BankReward->OnClick.Add<&BpBank::OnClickBankReward>(this);
}

void BpBank::RefreshItem() {
    constexpr int textClaimed = 110147;
    enum Page { NotBought, Waiting, Claimable };
    const BattlePassServices& pass = BattlePassServices::Instance();
    // As rewards are claimed in order from 0, the number claimed is also the index of the next
    // one: after 4 claims the button shows the reward with index 4, the fifth.
    const int claimed = pass.GetCurBankIndex();
    SetPart(View->GetText("Text_State"),
            FormatText("{0} {1}/{2}", {LanguageHelper::GetLanguage(textClaimed), claimed, pass.BankReceiveCount()}));
    SetPart(Btn_BankReward->GetButton("Btn_Number"),
            StringHelper::SetNumToKMB(std::to_string(pass.GetBankReward(claimed))));
    // An emptied bank is never claimable, whatever the level. It shows Waiting together with
    // IsEmptied, or NotBought if the pass is missing.
    const bool isEmptied = pass.IsBankMaxRecevieCount(), canClaim = pass.CanGetBankReward() && !isEmptied;
    Btn_BankReward->SetPage("State", !pass.IsBuyBattlePass ? NotBought : canClaim ? Claimable : Waiting);
    Btn_BankReward->SetPage("IsEmptied", isEmptied);
}

void BpBank::OnClickBankReward() {
    constexpr int textAllClaimed = 302078, textNotReached = 301150;
    BattlePassServices& pass = BattlePassServices::Instance();
    // The order counts. Without the pass a tap leads to the purchase first. The emptied bank comes
    // before the level check, because the next level then lies past the highest: with 30 shown
    // levels of 50 and 20 claims it would be 51.
    if (!pass.IsBuyBattlePass)
        UIBattlePassController::ShowBuyPassUI();
    else if (pass.IsBankMaxRecevieCount())
        UIServices::Instance().ShowToast(textAllClaimed);
    else if (pass.CanGetBankReward())
        pass.GetBpReward(pass.GetCurBankReceiveLevel(), BPAwardType::Bank);
    else
        UIServices::Instance().ShowToast(textNotReached);
}

} // namespace Morvell
