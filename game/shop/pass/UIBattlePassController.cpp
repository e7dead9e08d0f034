/*
 * Fills the battle pass window from BattlePassServices. GetAllComponent has to come first: it
 * stores the views and gives the list its two row callbacks, which RefreshBattlePass relies on
 * when it sets the number of rows. UpdatePanel runs that refresh and, on opening only, also
 * scrolls the list and adds an effect, which lasts until DoClosePanel_Derive. UpdateTime rewrites
 * the countdown alone.
 */
#include "game/shop/pass/UIBattlePassController.h"

#include "engine/ui/UiScroll.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/shop/pass/PassRows.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UIBattlePassController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Btn_Buy = content->GetButton("Btn_Buy");
    Btn_Help = content->GetButton("Btn_Help");
    Text_Consume = content->GetCom("Com_CountDown")->GetText("Text_Consume");
    List_Rewards = content->GetList("List_Rewards");
    // Rows run from index 0 to LastShowCount. With a LastShowCount of 30, index 0 takes the first
    // row's layout, 1 to 29 the plain one and 30 the bank's. The bank is tested first, so a
    // LastShowCount of 0 leaves just the bank.
    List_Rewards->SetItemProvider([](int index) {
        if (index == BattlePassServices::Instance().LastShowCount) return "ui://Main/Com_PassLastRow";
        return index == 0 ? "ui://Main/Com_PassFirstRow" : "ui://Main/Com_PassRow";
    });
    // The cases have to match those of the item provider, so that each row class gets the layout
    // chosen for its index. Indices start at 0 and levels at 1: index 4 shows level 5.
    List_Rewards->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        if (index == BattlePassServices::Instance().LastShowCount)
            UiKitHelper::GetUiListChild<BpBank>(item).RefreshItem();
        else if (index == 0)
            UiKitHelper::GetUiListChild<FirstItem>(item).RefreshItem(1);
        else
            UiKitHelper::GetUiListChild<BpRewardData>(item).RefreshItem(index + 1);
    });
}

void UIBattlePassController::AddEvent() {
    ListenClick<&UIBattlePassController::OnClickBuy>(Btn_Buy);
    ListenClick<&UIBattlePassController::OnClickHelp>(Btn_Help);
}

std::vector<int> UIBattlePassController::ShowTopRes() const {
    return {static_cast<int>(GoodsId::Gold), static_cast<int>(GoodsId::Gem)};
}

void UIBattlePassController::SetText() {
    constexpr int textSeason = 302014;
    const BattlePassServices& pass = BattlePassServices::Instance();
    SetPart(ContentPane()->GetText("Text_SeasonName"), LanguageHelper::GetLanguage(pass.CurMonthPassNameID()));
    SetPart(ContentPane()->GetText("Text_Season"), LanguageHelper::GetLanguageFormat(textSeason, {pass.CurSeason}));
    UpdateTime();
}

void UIBattlePassController::UpdatePanel(bool isOpen) {
    RefreshBattlePass();
    if (!isOpen) return;
    // Measuring a child needs a filled list, so the refresh above must come first. An index of 7
    // with rows 120 high scrolls to 840.
    const float rowHeight = List_Rewards->GetChildAt(0)->Height();
    const auto row = static_cast<float>(BattlePassServices::Instance().GetLastAwardIndex());
    List_Rewards->Scroll()->SetPosition(Vec2(0, row * rowHeight));
    // Made only on opening; later updates return above, so they don't add a second effect.
    UiEffect = ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, "Rewardstar");
    ContentPane()->GetGraph("Graph_Effect")->SetSceneObject(UiEffect);
}

void UIBattlePassController::RefreshBattlePass() {
    const BattlePassServices& pass = BattlePassServices::Instance();
    const Ref<UiProgressBar> Pro_Level = ContentPane()->GetProgress("Pro_Level");
    const auto [exp, needExp] = pass.GetCurLevel();
    Pro_Level->SetMax(static_cast<float>(needExp));
    Pro_Level->SetValue(static_cast<float>(exp));
    ContentPane()->SetPage("IsMax", pass.IsMaxLevel());
    SetPart(ContentPane()->GetButton("Btn_PassLevel"), std::to_string(pass.CurBPLevel));
    Btn_Buy->SetPage("HavePass", pass.IsBuyBattlePass);
    // The extra one is the bank's row, at index LastShowCount.
    List_Rewards->SetNumItems(pass.LastShowCount + 1);
    SetText();
}

void UIBattlePassController::UpdateTime() {
    SetPart(Text_Consume, TimeHelper::SencondToUI(BattlePassServices::Instance().LastDaySecends(), UITextTimeType::T9));
}

void UIBattlePassController::ShowBuyPassUI() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_BuyBattlePass, UiLayer::Middle, UiPackageEnum::Main, false,
                                      WindowAnimationType::Scale);
}

void UIBattlePassController::OnClickHelp() { BattlePassServices::Instance().ShowBPDescribe(); }

// Empties the list and destroys the effect. The check covers a window that closes before
// UpdatePanel has made one.
void UIBattlePassController::DoClosePanel_Derive() {
    List_Rewards->SetNumItems(0);
    if (UiEffect) UiEffect->Destroy();
}

} // namespace Morvell
