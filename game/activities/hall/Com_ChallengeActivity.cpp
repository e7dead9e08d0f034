/*
 * Runs the daily challenge's entry: the difficulty cards, the boxes and buffs of the card shown,
 * and a button that sells a try, asks for confirmation or starts the battle. SetData lets the base
 * fill the entry, then Update_Com fills the cards, and OnSelectDifficulty redraws boxes and buffs
 * for the chosen one. While NeedSelect_Challenge holds, a press leads to AskForDifficulty, whose
 * reply updates the cards and presses again, this time for the battle. Replies that touch the
 * entry or a box hold a Ref and test it first, as either may be gone by then.
 */
#include "game/activities/hall/Com_ChallengeActivity.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/ChapterMeg.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/net/requests/HallRequests.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/BuffIcons.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/dialogs/UITipsController.h"

#include <fmt/format.h>

namespace Morvell {

namespace {
std::string BuysLeftText(const ActivityDataBase& activity) {
    constexpr int canBeBought = 302012;
    return LanguageHelper::GetLanguage(canBeBought) + std::to_string(activity.LeftBuyCount);
}

void ShowContents(const Btn_AwardBox& box) {
    if (const auto tips = UIServices::Instance().TipsUI()) tips->ShowTip(box.Awards, box.Com, true);
}

/// Not beyond the edge of the list, nor under another window.
bool IsInView(const Ref<UiObject>& part, const Ref<UiComponent>& list) {
    if (!list || !part->IsOnScreen()) return false;
    // The middle of the part decides: in a list 600 high, a middle at 590 is in view and one at
    // 605 is not.
    const float y = part->TransformPoint(part->Size() * 0.5f, list).y;
    return y > 0 && y < list->Height() && !UIServices::Instance().IsCovered(UiEnum::Panel_Activity);
}
} // namespace

Com_ChallengeActivity::Com_ChallengeActivity(const Ref<UiComponent>& component)
    : Com_ActivityBase(component), ListAward(component->GetList("ListAward")), ListBuff(component->GetList("ListBuff")),
      com_SelectDiffculty(component->GetCom("Com_SelectDiffculty")) {
    ListAward->SetItemRenderer(std::bind_front(&Com_ChallengeActivity::RenderListAward, this));
}

// With 0 tries and 2 buys left this is true. With 0 and 0 it is false, and the button stays grey
// as the base left it.
bool Com_ChallengeActivity::NeedBuy() const { return Activity->HaveJoinCount() < 1 && Activity->LeftBuyCount > 0; }

void Com_ChallengeActivity::SetData(const ActivityDataBase& activity) {
    // Has to come first: it sets Activity, which NeedBuy reads, and it greys the button and writes
    // the tries text, both of which are replaced below when a try can be bought.
    Com_ActivityBase::SetData(activity);
    Update_Com();
    if (!NeedBuy()) return;
    btn_Start.Button->SetGrayed(false);
    SetPart(Com->GetText("Text_HaveJoinCount"), BuysLeftText(activity));
}

void Com_ChallengeActivity::Update_Com() {
    // SetData selects a card and thereby runs ChangeDifficulty itself. SetData_OnlyOne drops the
    // callback, which is why OnSelectDifficulty is called by hand below.
    if (Player().NeedSelect_Challenge())
        return com_SelectDiffculty.SetData(Player().CanSelectChallengeMeg, Player().SelectChallenge,
                                           [this] { ChangeDifficulty(); });
    com_SelectDiffculty.SetData_OnlyOne(*Player().SelectChallengeDayConfig);
    OnSelectDifficulty();
}

void Com_ChallengeActivity::ChangeDifficulty() {
    constexpr float untilPlaced = 0.05f;
    OnSelectDifficulty();
    if (Activity->IsLock()) return UIServices::HideTip();
    // The position of the first box is read after a short wait, when the list has placed its new
    // items.
    TimerService::Instance().Decrease(this, untilPlaced, [this] {
        // Tested when the timer fires, not when it is set, as the boxes may have changed in
        // between. Only a first box that is still locked shows its contents unasked.
        if (awards.empty() || ActivityServices::Instance().GetBoxAwardState_Challenge(0) != BoxStateType::Lock) return;
        const Btn_AwardBox& box = UiKitHelper::GetUiListChild<Btn_AwardBox>(ListAward->GetChildAt(0));
        if (IsInView(box.Com, Com->Parent())) ShowContents(box);
    });
}

void Com_ChallengeActivity::OnSelectDifficulty() {
    // When nothing is offered there is no config, and the lists keep what they showed.
    if (!com_SelectDiffculty.Config()) return;
    const ChallengeDayConfig& shown = *com_SelectDiffculty.Config();
    const ChallengeMeg_Web& today = Player().ChallengeMeg;
    // 0 means that the day has no base chapter yet. With 12 set, the boxes are those of chapter 12
    // even if the player has unlocked 13; with 0 they are those of 13.
    const int chapter = today.baseChapterId != 0 ? today.baseChapterId : LevelService::Instance().UnlockChapter;
    // Must be replaced before the number of items is set, because RenderListAward looks up each
    // item in `awards`.
    awards = LevelService::GetChapterMeg(chapter).ChallengeBoxMeg[shown.Difficulty];
    ListAward->SetNumItems(static_cast<int>(awards.size()));
    ShowBuffIcons(ListBuff, ActivityServices::Instance().GetChallengeMeg(shown.Id, false).ShowBuff);
    SetPart(Com->GetText("Text_LevelNumber"), fmt::format("{0}/{1}", today.maxLevel, shown.MaxLevelNumber));
}

void Com_ChallengeActivity::RenderListAward(int index, const Ref<UiObject>& item) {
    const auto [level, awardId] = awards.at(index);
    UiKitHelper::GetUiListChild<Btn_AwardBox>(item).SetData(
        index, std::to_string(level), AwardServices::Instance().GetAwardMeg(std::vector{awardId}),
        ActivityServices::Instance().GetBoxAwardState_Challenge(index), [this](Btn_AwardBox& box) { OnClickBox(box); });
}

void Com_ChallengeActivity::OnClickBox(Btn_AwardBox& box) {
    // The state is asked for anew, since it may have changed after the box was drawn. A locked box
    // shows its contents, one that is ready is claimed, and in other states the press does
    // nothing.
    const BoxStateType state = ActivityServices::Instance().GetBoxAwardState_Challenge(box.BoxIndex);
    if (state == BoxStateType::Lock) ShowContents(box);
    if (state != BoxStateType::CanGet) return;
    ServerHelper::getChallengeAward(box.BoxIndex, [box = Ref<Btn_AwardBox>(&box)] {
        // The index is read from the box at the time of the reply, so a box that shows another
        // award by then gets the state of that award.
        if (box) box->SetBoxState(ActivityServices::Instance().GetBoxAwardState_Challenge(box->BoxIndex));
    });
}

// Buying comes first, so a player without tries is never asked to settle a difficulty while one
// can be bought.
void Com_ChallengeActivity::OnClickBtn_Start() {
    if (NeedBuy()) return OfferTry();
    if (!Player().NeedSelect_Challenge()) return Com_ActivityBase::OnClickBtn_Start();
    // Energy is tested before the dialog, so that nobody fixes the day's choice and then cannot
    // pay for the battle.
    if (com_SelectDiffculty.Config() && HasEnergy()) AskForDifficulty();
}

void Com_ChallengeActivity::OfferTry() const {
    constexpr int moreTries = 130182;
    // Copies the id instead of holding the entry, so the purchase works even if the entry has
    // gone.
    const auto buy = [id = Activity->Config->Id] {
        ServerHelper::buyChallengeTime(id);
        return true;
    };
    UIServices::Instance().ShowCommomBuy(buy, {}, LanguageHelper::GetLanguage(moreTries), BuysLeftText(*Activity),
                                         static_cast<float>(Activity->Config->BuyExpendGem),
                                         static_cast<int>(GoodsId::Gem), 0);
}

void Com_ChallengeActivity::AskForDifficulty() {
    constexpr int title = 130179, cannotBeChanged = 302011, ok = 110001, no = 110002;
    // The second press reaches the battle only if the reply has settled the choice; while
    // NeedSelect_Challenge still holds, it would ask again.
    const auto goOn = [entry = Ref<Com_ChallengeActivity>(this)] {
        if (!entry) return;
        entry->Update_Com();
        entry->OnClickBtn_Start();
    };
    const auto choose = [entry = Ref<Com_ChallengeActivity>(this), goOn] { // midnight may have brought new offers
        if (entry && entry->com_SelectDiffculty.Config())
            ServerHelper::changeDifficult(*entry->com_SelectDiffculty.Config(), goOn);
    };
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(cannotBeChanged))
        .SetBtnOk(choose, ok)
        .SetBtnNo(no)
        .OpenUI();
}

} // namespace Morvell
