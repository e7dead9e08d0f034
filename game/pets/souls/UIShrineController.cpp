/*
 * Shows the shrine's state and buys its next step, which is either a level or a grade. ShrineStep
 * works out afresh from the service which of the two is due and what it costs, and both the
 * drawing in ShowStep and the purchase in OnUp build one for themselves. Nothing about the step is
 * stored in the window, so the two cannot drift apart through a stale copy. After a successful
 * request SetText draws everything again.
 */
#include "game/pets/souls/UIShrineController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/items/ItemServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/attributes/PropertitySources.h"
#include "game/config/WarSoulRules.h"
#include "game/net/requests/WarSoulRequests.h"
#include "game/pets/souls/SoulWidgets.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/LevelTag.h"

#include <fmt/format.h>

namespace Morvell {

namespace {
/// What the shrine buys next.
struct ShrineStep {
    // A due grade goes before a further level, and the row is then sought among the grades.
    // Without a next row the stones keep their default value.
    ShrineStep() {
        const WarSoulServices& souls = WarSoulServices::Instance();
        IsGrade = WarSoulRules::NeedsGrade(souls.WarSoulInfo.shrineLevel, souls.WarSoulInfo.shrineGrade);
        Row = IsGrade ? souls.NextShrineGradeConfig() : souls.NextShrineConfig();
        if (Row) Stones = ItemServices::Instance().ParseConsume(Row->NeedMat, ':');
    }
    // Reads Row without a test, so callers must first make sure that there is a step.
    bool HasGold() const { return Player().HaveItemNum(GoodsId::Gold, Row->NeedCoin); }
    bool HasStones() const { return Player().HaveItemNum(Stones.Id, Stones.Num); }

    const ShrineConfig* Row = nullptr; ///< none at the top
    bool IsGrade = false;
    ItemData Stones;
};
} // namespace

void UIShrineController::GetAllComponent() { Com_Shrine = ContentPane()->GetCom("Com_Shrine"); }

void UIShrineController::AddEvent() {
    // Both buttons share one handler, because the step itself tells whether a level or a grade is
    // bought.
    ListenClick<&UIShrineController::OnUp>(Com_Shrine->GetButton("Btn_LevelUp"));
    ListenClick<&UIShrineController::OnUp>(Com_Shrine->GetButton("Btn_GradeUp"));
    ListenClick<&UIShrineController::OnHelp>(Com_Shrine->GetButton("Btn_Help"));
}

void UIShrineController::SetText() {
    const WarSoulServices& souls = WarSoulServices::Instance();
    const ShrineConfig* grade = souls.CurShrineGradeConfig();
    Com_Shrine->GetText("Text_Title")->SetText(LanguageHelper::GetLanguageFormat(550030, {souls.ShrineGrade()}));
    // Reads as level over the present grade's limit, so level 7 with a limit of 10 gives "7/10".
    // Without a grade row the limit shows as 0.
    Com_Shrine->GetText("Text_Level")
        ->SetText(LevelTag(fmt::format("{}/{}", souls.WarSoulInfo.shrineLevel, grade ? grade->GradeLimit : 0)));
    const BasePropertity* source = PropertityServices::Instance().GetBasePropertity(AddProType::Shrine, true);
    const auto added = [&](PropertityType type) {
        // The figures are what the shrine itself adds, taken from its own source and not from the
        // hero's totals, and shortened for display.
        return MathHelper::ToKMB(source->TryGetAddition(AttrId::Flat(type)));
    };
    Com_Shrine->GetButton("Btn_HP")->SetTitle(added(PropertityType::Hp));
    Com_Shrine->GetButton("Btn_ATK")->SetTitle(added(PropertityType::ATK));
    ShowStep();
}

// Turns the page to level, grade or top. At the top the level button says so and the method ends
// there, leaving the gain and the prices untouched.
void UIShrineController::ShowStep() {
    enum { Level, Grade, Top };
    constexpr int levelUp = 110010, highestLevel = 302112;
    const ShrineStep step;
    Com_Shrine->GetController("Levelup")->SetSelectedIndex(!step.Row ? Top : step.IsGrade ? Grade : Level);
    Com_Shrine->GetButton("Btn_LevelUp")->SetTitle(LanguageHelper::GetLanguage(step.Row ? levelUp : highestLevel));
    // What follows reads the row, so this has to come first.
    if (!step.Row) return;
    const std::string& gain = LanguageHelper::GetLanguage(step.Row->Describe);
    Com_Shrine->GetText("Text_Next")
        ->SetText(LanguageHelper::GetLanguageFormat(155007, {gain, step.Row->CanShowADiitionValue}));
    Com_Shrine->GetLoader("Loader_Icon")->SetUrl(UiKitHelper::GetItemIcon(step.Stones.Id));
    // Stones and gold are coloured separately, so the player sees which of the two falls short.
    ShowSoulCost(Com_Shrine->GetText("Text_Stone"), step.Stones.Num, step.HasStones());
    ShowSoulCost(Com_Shrine->GetText("Text_Coin"), step.Row->NeedCoin, step.HasGold());
}

// Tests the price before asking the server. Being short of either gold or stones gives the same
// message, and at the top a tap does nothing.
void UIShrineController::OnUp() {
    constexpr int tooLittle = 550085, upgradeSound = 11012;
    // Built at the tap and not taken from the last drawing, so a level or an amount that has
    // changed since then counts.
    const ShrineStep step;
    if (!step.Row) return;
    if (!step.HasGold() || !step.HasStones()) return UIServices::Instance().ShowToast(tooLittle);
    // Runs on success: the new values are drawn first, and the rise and its sound accompany them.
    // Both kinds of request share it.
    const auto onRisen = Guard([this] {
        SetText();
        Com_Shrine->GetTransition("Rise")->Play();
        AudioServices::Instance().Play2DSound(upgradeSound);
    });
    if (step.IsGrade) ServerHelper::shrineGrade(onRisen);
    else ServerHelper::shrineLevel(onRisen);
}

void UIShrineController::OnHelp() {
    constexpr int title = 550003, firstRule = 550032, lastRule = 550041;
    std::vector<std::string> rules;
    // The rules are consecutive texts with both ends included, 550032 to 550041, which makes ten
    // lines. A new rule needs the next id and a higher lastRule.
    for (int id = firstRule; id <= lastRule; ++id) rules.push_back(LanguageHelper::GetLanguage(id));
    UIServices::Instance().OpenDescribe(LanguageHelper::GetLanguage(title), std::move(rules));
}

} // namespace Morvell
