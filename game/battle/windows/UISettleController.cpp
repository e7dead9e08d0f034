/*
 * Shows the result of a battle and, after a main chapter, possibly a second page on which the
 * saving pot fills. The work is driven by transitions: GetAllComponent ties methods to their
 * labels, and playing RecordEffect or SavingEffect then leads to the experience, the rewards, the
 * chapter or the pot in the order of the animation. The close button is hidden while a page plays
 * and comes back at its end. Its first click may lead to the pot, and otherwise it leaves for the
 * main screen.
 */
#include "game/battle/windows/UISettleController.h"

#include "engine/base/Random.h"
#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/root/SceneServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

namespace {
constexpr int VictoryShare = 1005;

bool IsBattleWon() { return LevelService::Instance().GameWin == GameStatus::Success; }
} // namespace

void UISettleController::GetAllComponent() {
    constexpr Vec2 cellAndFont{104, 27}; // the font shrinks with the cell, to 20
    const Ref<UiComponent> content = ContentPane();
    Page = content->GetController("Page");
    ChapterMeg = content->GetCom("ChapterMeg");
    Text_Grade = ChapterMeg->GetText("Text_Grade");
    Text_Chapter = ChapterMeg->GetText("Text_Chapter");
    Pro_Gem = content->GetProgress("Pro_Gem");
    pro_Exp.emplace(content->GetChild("Pro_Exp"));
    // One of two callers of RecordEffectEnd: this one serves a battle with rewards, the one given
    // to pro_Exp in the opening serves a battle without.
    list_Reward.emplace(content, cellAndFont, [this] { RecordEffectEnd(); });
    Btn_Share_.emplace(content->GetCom("Btn_Share"));
    Btn_Share_->Init([this](UiTouch&) { OnClickBtn_Share(); });

    // The hooks are set once here, before the opening plays anything. The label names have to
    // match those in the layout, as they are the only link between the animation and these
    // methods.
    ChapterMeg->GetTransition("OpenEffect")->SetHook("SetGrade", [this] { SetGrade(); });
    RecordEffect = content->GetTransition("RecordEffect");
    RecordEffect->SetHook("SetExpPro", [this] { SetExpPro(); });
    RecordEffect->SetHook("SetAward", [this] { SetAward(); });
    RecordEffect->SetHook("SetChapter", [this] { SetChapter(); });
    SavingEffect = content->GetTransition("SavingEffect");
    SavingEffect->SetHook("SetSavingPro", [this] { SetSavingPro(); });
    SavingEffect->SetHook("SetFlyDiamond", [this] { SetFlyDiamond(); });
}

void UISettleController::SetValues(const Values& values) {
    // N stands in when no type is given; Leave then treats it like Main and goes to the chapter
    // screen.
    BattleType = Arg<Morvell::BattleType>(values, 0, BattleType::N);
    rewardsLst = Arg<std::vector<ItemData>>(values, 1);
}

void UISettleController::AddEvent() {
    EventServices::AddListener<&UISettleController::OnGemArrived>(CustomEventType::FlyOnResourceEffect, this);
}

// Has to name the same event, method and object as AddEvent, so that no gem arriving later calls a
// closed window.
void UISettleController::DelEvent() {
    EventServices::RemoveListener<&UISettleController::OnGemArrived>(CustomEventType::FlyOnResourceEffect, this);
}

bool UISettleController::CountsRounds() const {
    return BattleType == BattleType::Activity_Reel || BattleType == BattleType::Activity_Cavern;
}

void UISettleController::SetText() {
    constexpr int battleOver = 110057, furtherInChapter = 110053, furtherToday = 144015, rewards = 110054;
    const Ref<UiComponent> content = ContentPane();
    Com_Title(content->GetCom("Com_Title")).SetData(LanguageHelper::GetLanguage(battleOver));
    Com_GroupTitle(content->GetCom("Com_GroupTitle")).SetData(LanguageHelper::GetLanguage(rewards));
    ChapterMeg->SetPage("IsCN", LanguageHelper::IsCN());
    // Cleared before both early ways out: battles that count rounds never ask for a ratio, and
    // GetPassRatio leaves the flag alone when it has no chapter to rate.
    IsNewRecord = false;
    if (CountsRounds()) return;
    // The ratio is written with two decimals in red, so 73.456 reads 73.46.
    const std::string share = FormatText("[color=#ff0000]{0:F2}[/color]", {GetPassRatio()});
    const int furtherThan = BattleType == BattleType::ChallengeDay ? furtherToday : furtherInChapter;
    content->GetText("Text_Des")->SetText(LanguageHelper::GetLanguageReplaceValue(furtherThan, share));
}

/// How many players in a hundred are said to have done worse. It is stored when it is the chapter's best.
float UISettleController::GetPassRatio() {
    constexpr float highest = 99.55f, belowAll = 99.99f;
    PlayerDataServices& player = PlayerDataServices::Instance();
    const ChapterConfig* played = LevelService::Instance().ChapterConfig;
    // A daily challenge is played on one chapter but rated on another: the share of levels comes
    // from the played chapter, while the random factor and the stored best belong to the rated
    // one.
    const ChapterConfig* rated = BattleType == BattleType::ChallengeDay
                                     ? ConfigService::Get<ChapterConfig>(player.ActivityDifficultyChapterID)
                                     : played;
    if (!played || !rated || played->LevelNum <= 0) return 0;
    // The share of the chapter's levels reached scales the factor: level 10 of 20 gives half of
    // it. The cast comes before the division, which would otherwise cut the share down to a whole
    // number.
    const float ratio = static_cast<float>(player.LevelIndex) / static_cast<float>(played->LevelNum) *
                        player.GetRandomChaterConfigRatio(rated->Index);
    // The ratio is stored as calculated. Only the number returned for display is replaced above
    // 99.55, by a random one of at most 99.99, so the text never claims a full hundred.
    IsNewRecord = player.UpdateChapterPassRatio(rated->Index, ratio);
    return ratio > highest ? LooksRandom::Range(highest, belowAll) : ratio;
}

// --- the result ---

void UISettleController::OpenPanel_Derive() {
    constexpr int shareText = 302116;
    ContentPane()->SetPage("winType", CountsRounds());
    ContentPane()->SetPage("IsWin", IsBattleWon());
    ContentPane()->SetPage("HasAwards", !rewardsLst.empty());
    ChapterMeg->SetPage("winType", CountsRounds());
    ChapterMeg->SetPage("IsNewChapter", 0);
    Page->SetSelectedIndex(static_cast<int>(Pages::Result));
    // With no rewards the list is never filled and its callback cannot end the page, so the
    // experience bar's callback does it instead.
    pro_Exp->SetData(PlayerDataServices::Instance().PlayerLevel, Guard([this] {
                         if (rewardsLst.empty()) RecordEffectEnd();
                     }));
    Btn_Close->SetVisible(false);
    Btn_Share_->SetData(VictoryShare, shareText);
    Btn_Share_->Show(false);
    // Emptied so that SetGrade, which compares with the text on screen, treats its first number as
    // new.
    Text_Grade->SetText("");
    Text_Chapter->SetText("");
    Music::PlayResult(IsBattleWon());
    // Comes last, because the labels of this transition use the pages, cells and texts prepared
    // above.
    RecordEffect->Play();
}

void UISettleController::SetGrade() {
    const int level = PlayerDataServices::Instance().LevelIndex;
    const int reached = CountsRounds() ? BattleServices::Instance().RollCount() : level;
    // A tenth of a second for each level, within limits: level 1 takes 0.2 seconds, level 3 takes
    // 0.3, and level 5 or more takes 0.5. The level sets the time even where rounds are counted.
    const float seconds = std::clamp(static_cast<float>(level) / 10, 0.2f, 0.5f);
    UiTween::To(Opening(), 1, static_cast<float>(reached), seconds).OnUpdate([this](float value) {
        constexpr int tickSound = 11018;
        std::string text = std::to_string(std::lrint(value));
        // The tween passes through many fractions for each whole number. Comparing the rounded
        // text lets the sound play once for each new number instead of at each update.
        if (text == Text_Grade->Text()) return;
        Text_Grade->SetText(std::move(text));
        AudioServices::Instance().Play2DSound(tickSound);
    });
}

void UISettleController::SetExpPro() {
    constexpr int fillSound = 11021, gainSound = 11027;
    const PlayerDataServices& player = PlayerDataServices::Instance();
    pro_Exp->UpdatePlayerLevel(player.PlayerLevel, player.GetItemNum(GoodsId::EXP));
    AudioServices::Instance().Play2DSound(fillSound);
    AudioServices::Instance().Play2DSound(gainSound);
}

void UISettleController::SetAward() {
    if (!rewardsLst.empty()) list_Reward->SetData(rewardsLst);
}

void UISettleController::SetChapter() {
    constexpr int chapterNumber = 110056;
    const ChapterConfig* chapter = LevelService::Instance().ChapterConfig;
    if (chapter && BattleType == BattleType::Main)
        Text_Chapter->SetText(LanguageHelper::GetLanguageReplaceValue(chapterNumber, chapter->Index));
    // Outside a main chapter the number stays empty, but the record mark is still set.
    ChapterMeg->SetPage("IsNewChapter", IsNewRecord);
}

// Ends the result page: from here on the player can leave. Sharing is offered only for a won main
// chapter, and only while HaveShare still allows it.
void UISettleController::RecordEffectEnd() {
    Btn_Close->SetVisible(true);
    Btn_Share_->Show(IsBattleWon() && BattleType == BattleType::Main &&
                     PlayerDataServices::Instance().HaveShare(VictoryShare));
}

void UISettleController::OnClickBtn_Share() {
    // The award is asked for only after a completed share, and hide goes along with that request.
    // A share that was broken off therefore leaves the button where it is.
    SDKHelper::Share(VictoryShare, [hide = Guard([this] { Btn_Share_->Show(false); })](bool isShared) {
        if (isShared) ServerHelper::getShareAward(VictoryShare, hide);
    });
}

void UISettleController::OnClickBtn_Close() {
    // The page tells the two clicks apart: on the result the click may open the pot, on the pot's
    // own page it always leaves.
    const bool isOnResult = Page->SelectedIndex() == static_cast<int>(Pages::Result);
    if (isOnResult && BattleType == BattleType::Main && RightActivity::Instance().CanShow_SavingPot()) InitGemBox();
    else Leave();
}

/// Not a part of closing: the way back to the login closes this window, too.
void UISettleController::Leave() {
    ClosePanel();
    if (SDKHelper::HaveCollectUI(0)) UIServices::Instance().SetCheckPanel(false, WaitOpenUIType::Collect, {0});
    const bool isChapter = BattleType == BattleType::Main || BattleType == BattleType::N;
    SceneFlow::BackMain(isChapter ? MainMenuType::MainBattle : MainMenuType::Acticity);
}

void UISettleController::DoClosePanel_Derive() {
    // The labels and the end of these transitions act on this window, so they are stopped when it
    // closes, which may happen in the middle of an animation.
    RecordEffect->Stop();
    SavingEffect->Stop();
    list_Reward->Clear();
}

// --- the saving pot ---

void UISettleController::InitGemBox() {
    const RightActivity& offers = RightActivity::Instance();
    // The pot is used without a check, so this method relies on OnClickBtn_Close having asked
    // CanShow_SavingPot first.
    const SavingPotConfig& pot = *offers.SavingPot;
    Page->SetSelectedIndex(static_cast<int>(Pages::SavingPot));
    Btn_Close->SetVisible(false);
    Btn_Share_->Show(false);
    ContentPane()->GetCom("Com_Gem")->GetText("Text_Num")->SetText(FormatText("+{0}", {pot.AddItemNumber}));
    const bool isFull = offers.IsMax_SavingPot();
    nowSavingPotValue = isFull ? pot.MaxValue : offers.SavingPotValue;
    Pro_Gem->SetMax(static_cast<float>(pot.MaxValue));
    // The pot already holds this battle's gems, so the bar starts below its value and SetSavingPro
    // fills the gap. With a value of 300 and 50 added, it starts at 250 and rises to 300. A full
    // pot starts at its maximum and stays there.
    Pro_Gem->SetValue(static_cast<float>(nowSavingPotValue - (isFull ? 0 : pot.AddItemNumber)));
    SavingEffect->Play([this] { Btn_Close->SetVisible(true); });
}

void UISettleController::SetSavingPro() {
    constexpr int fillSound = 11039;
    Pro_Gem->TweenValue(static_cast<float>(nowSavingPotValue), 0.5f);
    AudioServices::Instance().Play2DSound(fillSound);
}

void UISettleController::SetFlyDiamond() {
    constexpr int gems = 5;
    // The gems start at point 0; GetGlobalPos names point 1 as their goal.
    UIServices::Instance().OpenFlyItem(ConfigService::Get<ItemConfig>(static_cast<int>(GoodsId::Gem)), GemPoint(0),
                                       gems);
}

void UISettleController::OnGemArrived(FlyItemMoveTargetType target) {
    // The event also tells of items flying to other targets, so only arrivals at the pot play the
    // effect.
    if (target == FlyItemMoveTargetType::SettleSavingDiamond) ContentPane()->GetTransition("SavingGetEffect")->Play();
}

Vec2 UISettleController::GemPoint(int index) const {
    // Gives the dot's own origin in root units, so that the flight does not depend on where the
    // dot sits in the layout.
    return ContentPane()->GetChild(FormatText("zuan_Dot_{0}", {index}))->LocalToRoot(Vec2(0));
}

} // namespace Morvell
