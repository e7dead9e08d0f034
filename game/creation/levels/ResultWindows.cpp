/*
 * Runs the three windows that can end the battle of a player-made level. After the author's test,
 * the level in LastEditorInfo can be published for gems, and the server's answer closes the window
 * either way. After a published level, a transition drives the display through its hooks, and the
 * close button stays hidden until the experience bar or the rewards have finished. The third
 * window only closes, and goes back to the editor if asked to.
 */
#include "game/creation/levels/ResultWindows.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/root/SceneServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/LevelText.h"
#include "game/creation/levels/CreationServer.h"
#include "game/creation/levels/WorkshopParts.h"
#include "game/net/requests/CreationRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

namespace {
std::string VerdictOfLevel(bool win) {
    constexpr int wellPlayed = 302434, soClose = 302436;
    return LanguageHelper::GetLanguage(win ? wellPlayed : soClose);
}
} // namespace

// --- the author's test ---

void UIEditorSelfWinController::AddEvent() {
    ListenClick<&UIEditorSelfWinController::Leave>(ContentPane()->GetButton("Btn_EditorAgain"));
    ListenClick<&UIEditorSelfWinController::OnClickBtn_Release>(ContentPane()->GetButton("Btn_Release"));
}

void UIEditorSelfWinController::SetText() {
    constexpr int canBeWon = 302465, winItFirst = 302468;
    const Ref<UiComponent> content = ContentPane();
    const std::string& name = CreationServer::Instance().LastEditorInfo.Value().name;
    SetPart(content->GetCom("Com_Title")->GetText("Text_Title"), VerdictOfLevel(win));
    SetPart(content->GetText("Text_Content"),
            win ? LanguageHelper::GetLanguageFormat(canBeWon, {name}) : LanguageHelper::GetLanguage(winItFirst));
    const Ref<UiText> price = content->GetCom("Btn_Release")->GetText("Text_Cost");
    price->SetText(FormatText("-{0}", {LevelText::PublishGems}));
    SetPriceColor(price, Player().HaveItemNum(GoodsId::Gem, LevelText::PublishGems));
}

void UIEditorSelfWinController::OpenPanel_Derive() {
    ContentPane()->SetPage("state", !win);
    // Publish leaves both buttons disabled, so each opening has to enable them again.
    EnableButtons(true);
    Music::PlayResult(win);
}

void UIEditorSelfWinController::EnableButtons(bool areEnabled) {
    for (const char* name : {"Btn_Release", "Btn_EditorAgain"}) ContentPane()->GetButton(name)->SetEnabled(areEnabled);
}

// The gems are checked before the question is asked, so a player who cannot pay is shown the
// missing item instead of a price to confirm.
void UIEditorSelfWinController::OnClickBtn_Release() {
    constexpr int itCosts = 302492;
    if (!Player().HaveItemNum(GoodsId::Gem, LevelText::PublishGems))
        return UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Gem));
    UIServices::Instance().ShowDialogTips("", LanguageHelper::GetLanguageFormat(itCosts, {LevelText::PublishGems}),
                                          Guard([this] { Publish(); }), std::function<void()>());
}

void UIEditorSelfWinController::Publish() {
    constexpr int published = 302472;
    // This is a reference, so the masked name stays in the draft even if publishing fails.
    EditorInfo& level = CreationServer::Instance().LastEditorInfo.Value();
    level.name = MaskedLevelName(level.name);
    auto leave = Guard([this] { Leave(); });
    // The draft's id is copied now, because LastEditorInfo may hold another level by the time the
    // answer arrives. Only success deletes the draft; after a failure it is kept and can be tried
    // again.
    const auto done = [leave, draftId = level.levelId](const LevelInfo&) mutable {
        CreationServer::Instance().DeleteLocalEditorInfo(draftId);
        CreationServer::Instance().ChallengeType = ChallengeType::Other;
        UIServices::Instance().ShowToast(published);
        leave();
    };
    const auto failed = [leave](std::int64_t, const std::string& message) mutable {
        leave();
        UIServices::Instance().ShowToast(message);
    };
    EnableButtons(false); // it is paid for once, and the answer may take the draft away
    ServerHelper::publish(level.ToData(), level.name, done, failed);
}

void UIEditorSelfWinController::Leave() {
    ClosePanel();
    SceneFlow::BackMain(MainMenuType::Acticity);
}

// --- a published level ---

void UIEditorSettleController::SetValues(const Values& values) {
    win = Arg<bool>(values, 0);
    rewardsLst = Arg<std::vector<ItemData>>(values, 1);
}

void UIEditorSettleController::GetAllComponent() {
    pro_Exp.emplace(ContentPane()->GetChild("Pro_Exp"));
    // The close button appears when the list reports its end. With no rewards the list is never
    // filled, so OpenPanel_Derive lets the experience bar show the button instead.
    list_Reward.emplace(ContentPane(), Vec2(128, 20), [this] { RecordEffectEnd(); });
    RecordEffect = ContentPane()->GetTransition("RecordEffect");
    RecordEffect->SetHook("SetExpPro", [this] { SetExpPro(); });
    RecordEffect->SetHook("SetAward", [this] {
        if (!rewardsLst.empty()) list_Reward->SetData(rewardsLst);
    });
}

void UIEditorSettleController::OpenPanel_Derive() {
    constexpr int nthToPass = 302435, nthToFail = 302437;
    CreationServer& creation = CreationServer::Instance();
    const float passed = std::clamp(creation.CurLevelInfo.passPercent, 0.f, 1.f);
    // Counts the earlier players with the same result. With 200 plays and a passPercent of 0.25, a
    // winner follows 50 others and is shown as number 51, while a loser follows 150 and is number
    // 151. The clamp keeps the count between 0 and totalCount. It is worked out before CountPlay,
    // and the + 1 below adds the present play.
    const std::int64_t before = std::llround((win ? passed : 1.0 - passed) * creation.CurLevelInfo.totalCount);
    const Ref<UiComponent> content = ContentPane();
    Com_Title(content->GetCom("Com_Title")).SetData(VerdictOfLevel(win), true);
    SetPart(content->GetText("Text_Tip"),
            LanguageHelper::GetLanguageFormat(win ? nthToPass : nthToFail, {MathHelper::ToKMB(before + 1)}));
    content->SetPage("IsWin", win);
    // The page is 1 only when no rewarded play is left and this one brought nothing. Rewards that
    // did arrive are shown even if the counter is already at zero.
    content->SetPage("award", creation.AwardFightNum < 1 && rewardsLst.empty()); // a day may have begun meanwhile
    creation.CountPlay(win);
    pro_Exp->SetData(Player().PlayerLevel, Guard([this] {
                         if (rewardsLst.empty()) RecordEffectEnd();
                     }));
    // Hidden before the transition starts; RecordEffectEnd brings it back.
    Btn_Close->SetVisible(false);
    Music::PlayResult(win);
    RecordEffect->Play();
}

void UIEditorSettleController::SetExpPro() {
    constexpr int fillSound = 11021, gainSound = 11027;
    pro_Exp->UpdatePlayerLevel(Player().PlayerLevel, Player().GetItemNum(GoodsId::EXP));
    for (const int sound : {fillSound, gainSound}) AudioServices::Instance().Play2DSound(sound);
}

void UIEditorSettleController::RecordEffectEnd() { Btn_Close->SetVisible(true); }

void UIEditorSettleController::OnClickBtn_Close() {
    ClosePanel();
    SceneFlow::BackMain(MainMenuType::Acticity);
}

void UIEditorSettleController::DoClosePanel_Derive() {
    // The hooks of the transition call into this window and fill the list, so it is stopped before
    // the list is cleared.
    RecordEffect->Stop();
    list_Reward->Clear();
}

// --- leaving early ---

void UIExitCreationBattleController::AddEvent() {
    ListenClick<&UIExitCreationBattleController::OnAnswer>(ContentPane()->GetButton("Btn_OK"));
}

void UIExitCreationBattleController::OnAnswer() {
    ClosePanel();
    // When isExit is true, closing the window is all that happens here.
    if (!isExit) CreationServer::Instance().BackToEditorView();
}

} // namespace Morvell
