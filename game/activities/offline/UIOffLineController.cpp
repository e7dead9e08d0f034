/*
 * Shows what has gathered while the player was away, with the hourly rates of the current chapter,
 * and lets the player claim it or go on to the quick earnings. Opening sends the server question
 * through the base class; the reply sets webBack and leads to UpdatePanel, which leaves the
 * waiting page. The rates and the elapsed time come from local data, so they don't wait for that
 * reply.
 */
#include "game/activities/offline/UIOffLineController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/ChapterMeg.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/SharedSettings.h"
#include "game/net/requests/FightRequests.h"
#include "game/screens/hints/HintController.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <fmt/format.h>

namespace Morvell {

namespace {
// Rates are stored per minute, so Num 2 is shown as 120 an hour; a multiplier of 0.25 then makes
// the bonus "+(30)", rounded to a whole number.
void ShowHourlyRate(const Ref<UiComponent>& cell, const ItemData& aMinute) {
    constexpr int anHour = 110199, minutes = 60;
    const BattlePassServices& pass = BattlePassServices::Instance();
    const int rate = aMinute.Num * minutes;
    SetPart(cell->GetLoader("Icon"), UiKitHelper::GetItemIcon(aMinute.Id));
    SetPart(cell->GetText("TextNumber"), LanguageHelper::GetLanguageFormat(anHour, {rate}));
    SetPart(cell->GetController("HaveAddition"), pass.IsBuyBattlePass);
    SetPart(cell->GetText("Text_Addition"),
            fmt::format("+({:.0f})", pass.AddIdleRewardMulValue * static_cast<float>(rate)));
}
} // namespace

void UIOffLineController::GetAllComponent() {
    constexpr int freeFastClaim = 1031;
    // The base has to go first: it sets up the award list that AskForEarnings uses.
    EarningsWindow::GetAllComponent();
    AddHint(std::make_shared<HintController>(freeFastClaim,
                                             ContentPane()->GetButton("Btn_LineFastGet")->GetController("IsHint")));
    ListTitle = ContentPane()->GetList("ListTitle");
    ListTitle->SetItemRenderer(
        [this](int index, const Ref<UiObject>& item) { ShowHourlyRate(item.As<UiComponent>(), showTitle.at(index)); });
}

void UIOffLineController::AddEvent() {
    ListenClick<&UIOffLineController::OnClickBtn_LineGet>(ContentPane()->GetButton("Btn_LineGet"));
    ListenClick<&UIOffLineController::OnClickBtn_LineFastGet>(ContentPane()->GetButton("Btn_LineFastGet"));
}

void UIOffLineController::OpenPanel_Derive() {
    constexpr int atMost = 110198;
    SetPart(ContentPane()->GetText("TextMaxLineTime"),
            LanguageHelper::GetLanguageFormat(atMost, {SharedSettings::MostHoursOfEarnings.Number()}));
    AskForEarnings(false);
    // These rates follow the furthest unlocked chapter, and are read anew on each opening. They
    // must be in place before the list gets its size, because the renderer indexes showTitle with
    // at().
    showTitle = LevelService::GetChapterMeg(LevelService::Instance().UnlockChapter).OffLine;
    ListTitle->SetNumItems(static_cast<int>(showTitle.size()));
    SetPart(ContentPane()->GetController("HaveAddition"), BattlePassServices::Instance().IsBuyBattlePass);
    UpdateTime();
}

void UIOffLineController::UpdatePanel(bool) {
    SetPart(ComState, webBack ? EarningsShownPage : WaitingPage);
    // Emptiness is judged from the rows on display, so the award list has to be filled before this
    // runs.
    SetPart(ContentPane()->GetController("IsEmpty"), webBack && ContentPane()->GetList("List_Awards")->NumItems() == 0);
}

void UIOffLineController::UpdateTime() {
    constexpr int gatheredFor = 110200;
    const std::string time = Player().GetOffLineTime(showType); // empty in the first second
    // The placeholder keeps the sentence whole when there is no time text yet.
    SetPart(ContentPane()->GetText("TextLineTime"),
            LanguageHelper::GetLanguageFormat(gatheredFor, {time.empty() ? "0:00:00" : time}));
}

void UIOffLineController::OnClickBtn_LineGet() {
    // Without webBack a tap does nothing; with it, the window closes from the claim's callback,
    // not at the tap itself.
    if (webBack) ServerHelper::getEarning(false, false, Guard([this] { ClosePanel(); }));
}

void UIOffLineController::OnClickBtn_LineFastGet() {
    // showType goes along as the first value, which the other window needs to lead back to the
    // same target.
    UIServices::Instance().OpenWindow(UiEnum::Panel_OffLineFastGet, UiLayer::Middle, UiPackageEnum::Main, false,
                                      WindowAnimationType::Scale, {showType});
    ClosePanel();
}

} // namespace Morvell
