/*
 * Runs the result window of a finished battle as one timed sequence. Opening fills in the level,
 * hides the close and share buttons and plays RecordEffect, whose hooks then start the damage
 * count, the reward cells and the experience bar. With rewards, the callback given to the reward
 * cells ends the sequence; without them, the experience bar's callback does. Both lead to
 * RecordEffectEnd, which brings the buttons back.
 */
#include "game/modes/ranked/UISettleRankController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/root/SceneServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/ui/cells/Parts.h"

#include <cmath>

namespace Morvell {

namespace {
constexpr int DamageShare = 1003;

// The first boss of the chapter stands for the whole battle. Without a chapter, a listed boss or a
// row for it the answer is an empty string.
std::string IconOfBoss() {
    const ChapterConfig* chapter = LevelService::Instance().ChapterConfig;
    const auto* boss =
        chapter && !chapter->Boss.empty() ? ConfigService::Get<MonsterConfig>(chapter->Boss[0]) : nullptr;
    return boss ? PublicUrl(boss->Icon) : "";
}
} // namespace

void UISettleRankController::GetAllComponent() {
    constexpr Vec2 cellAndFont{104, 27}; // the font shrinks with the cell, to 20
    HarmMeg = ContentPane()->GetCom("HarmMeg");
    _experience.emplace(ContentPane()->GetChild("Pro_Exp"));
    _awards.emplace(ContentPane(), cellAndFont, [this] { RecordEffectEnd(); });
    _share.emplace(ContentPane()->GetCom("Btn_Share"));
    _share->Init([this](UiTouch&) { OnClickBtn_Share(); });
    RecordEffect = ContentPane()->GetTransition("RecordEffect");
    RecordEffect->SetHook("SetHarm", [this] { SetHarm(); });
    RecordEffect->SetHook("SetAward", [this] { SetAward(); });
    RecordEffect->SetHook("SetExpPro", [this] { SetExpPro(); });
}

void UISettleRankController::SetText() {
    constexpr int battleOver = 110057, rewards = 110054;
    Com_Title(ContentPane()->GetCom("Com_Title")).SetData(LanguageHelper::GetLanguage(battleOver));
    Com_GroupTitle(ContentPane()->GetCom("Com_GroupTitle")).SetData(LanguageHelper::GetLanguage(rewards));
}

void UISettleRankController::OpenPanel_Derive() {
    constexpr int shareText = 302116;
    // The callback fires in both cases but ends the sequence only when nothing was won. With
    // rewards it must stay idle, or the buttons would return while the cells are still appearing.
    _experience->SetData(Player().PlayerLevel, Guard([this] {
                             if (rewardsLst.empty()) RecordEffectEnd();
                         }));
    ContentPane()->SetPage("HasAwards", !rewardsLst.empty());
    HarmMeg->GetLoader("BG")->SetUrl(IconOfBoss());
    // Zero stands until the SetHarm hook starts the count, so a total from an earlier opening is
    // not seen.
    HarmMeg->GetText("Text_Harmvalue")->SetText("0");
    Btn_Close->SetVisible(false);
    _share->SetData(DamageShare, shareText);
    _share->Show(false);
    Music::PlayResult(LevelService::Instance().GameWin == GameStatus::Success);
    RecordEffect->Play();
}

void UISettleRankController::SetHarm() {
    constexpr float seconds = 1;
    // Read once, so the count runs toward a fixed total. With 1234.9 the goal is 1234, and at a
    // share of 0.5 the text is made from 617.
    const double damage = std::floor(BattleServices::Instance().OnBattleData.HarmValue_ToBoss); // as lists have it
    UiTween::To(Opening(), 0, 1, seconds).OnUpdate([this, damage](float share) {
        HarmMeg->GetText("Text_Harmvalue")->SetText(MathHelper::ToKMB(damage * share));
    });
}

void UISettleRankController::SetAward() {
    if (!rewardsLst.empty()) _awards->SetData(rewardsLst);
}

void UISettleRankController::SetExpPro() {
    constexpr int fillSound = 11021, gainSound = 11027;
    // Level and experience are read when the hook fires, not when the window opens.
    _experience->UpdatePlayerLevel(Player().PlayerLevel, Player().GetItemNum(GoodsId::EXP));
    for (const int sound : {fillSound, gainSound}) AudioServices::Instance().Play2DSound(sound);
}

void UISettleRankController::RecordEffectEnd() {
    Btn_Close->SetVisible(true);
    _share->Show(Player().HaveShare(DamageShare));
}

void UISettleRankController::OnClickBtn_Share() {
    // The outer callback holds only the guarded `hide` and not `this`, because the player may have
    // closed the window before the share returns. The award is asked for only after a share that
    // went through.
    SDKHelper::Share(DamageShare, [hide = Guard([this] { _share->Show(false); })](bool isShared) {
        if (isShared) ServerHelper::getShareAward(DamageShare, hide);
    });
}

/// Not a part of closing: the way back to the login closes this window, too. The battle's stop leads on from the hall.
void UISettleRankController::OnClickBtn_Close() {
    ClosePanel();
    SceneFlow::BackMain(MainMenuType::Acticity);
}

void UISettleRankController::DoClosePanel_Derive() {
    // The transition stops before the cells are cleared, so a SetAward hook still to come does not
    // fill them again.
    RecordEffect->Stop();
    _awards->Clear();
}

} // namespace Morvell
