/*
 * Offers the fallen hero a revival while a clock counts down from five seconds. Choosing gems or
 * an advert pauses the clock, and both ways meet in Revive, which asks the server and raises the
 * hero only when the answer is good. If the clock runs out or the player closes the window, the
 * battle is lost. The flag _isAsking joins these paths: while a request is out, neither a second
 * request nor the closing gets through.
 */
#include "game/battle/windows/UIReviveController.h"

#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/net/requests/FightRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/PriceColor.h"

#include <cmath>

namespace Morvell {

namespace {
// The price is shown and compared with the player's gems here; the request to the server carries
// only the way of reviving, not this number.
constexpr int ReviveText = 130153, RevivePrice = 100;
}

void UIReviveController::GetAllComponent() {
    Txt_Time = ContentPane()->GetText("Txt_Time");
    Btn_Revive = ContentPane()->GetButton("Btn_Revive");
    Btn_AdRevive.emplace(
        ContentPane()->GetCom("Btn_AdRevive"), [this](ADBackType result) { AdReviveOver(result); },
        [this] {
            // The clock must stand still before the advert begins, or it could end the battle
            // meanwhile. The answer is false while a revival is already being asked for.
            Clock->Pause();
            return !_isAsking;
        });
}

void UIReviveController::SetText() {
    constexpr int prompt = 130154;
    ContentPane()->GetText("Txt_Title")->SetText(LanguageHelper::GetLanguage(ReviveText));
    ContentPane()->GetText("Txt_Prompt")->SetText(LanguageHelper::GetLanguage(prompt));
    Btn_Revive->SetTitle(LanguageHelper::GetLanguage(ReviveText));
    const Ref<UiText> price = Btn_Revive->GetText("Text_Num");
    price->SetText(std::to_string(RevivePrice));
    SetPriceColor(price, PlayerDataServices::Instance().HaveItemNum(GoodsId::Gem, RevivePrice));
}

void UIReviveController::AddEvent() { ListenClick<&UIReviveController::OnClickBtn_Revive>(Btn_Revive); }

void UIReviveController::OpenPanel_Derive() {
    constexpr float seconds = 5;
    constexpr int tickSound = 11023;
    // A successful revival leaves the flag set, as only a failure clears it, so each opening has
    // to start it afresh.
    _isAsking = false;
    // The end of the countdown takes the same path as the close button, so the check of _isAsking
    // covers both.
    Clock = TimerService::Instance().Decrease(
        Opening(), seconds, [this] { OnClickBtn_Close(); }, 1,
        [this] {
            AudioServices::Instance().Play2DSound(tickSound);
            ShowTime();
            return false;
        });
    // Puts up the first number without waiting for a tick. It reads Clock, so it has to come after
    // the assignment.
    ShowTime();
    Btn_AdRevive->SetData("Resurgence_AD", 1, 1, ReviveText);
}

void UIReviveController::ShowTime() {
    Txt_Time->SetText(std::to_string(std::lrint(Clock->time)));
    ContentPane()->GetTransition("Tick")->Play();
}

void UIReviveController::OnClickBtn_Close() {
    // While the server's answer is awaited the window stays, so a revival that may be paid for is
    // not overtaken by the game over.
    if (_isAsking) return;
    ClosePanel();
    HeroServices::Instance().GetMyHero()->SetGameOver();
}

void UIReviveController::OnClickBtn_Revive() {
    Clock->Pause();
    if (PlayerDataServices::Instance().HaveItemNum(GoodsId::Gem, RevivePrice)) Revive(Way::Gems);
    else UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Gem));
}

void UIReviveController::AdReviveOver(ADBackType result) {
    if (result == ADBackType::Succeed) Revive(Way::Advert);
    // Takes up the countdown that the advert button's callback paused, with the time that was
    // left.
    if (result == ADBackType::Fail) Clock->Resume();
}

void UIReviveController::Revive(Way way) {
    // Sets the flag and tests its old value in one step: the first call finds false and goes on, a
    // second one finds true and returns, so a double click sends one request.
    if (std::exchange(_isAsking, true)) return;
    const auto revive = Guard([this, way] {
        constexpr int whole = 100, half = 50, protectionBuff = 4001;
        ClosePanel();
        Hero* hero = HeroServices::Instance().GetMyHero();
        // Gems restore 100 per cent and add the protection buff; an advert restores 50 and adds
        // none.
        hero->Resurgence(way == Way::Gems ? whole : half, true);
        if (way == Way::Gems) hero->MyBuffState().AddBuff(protectionBuff, hero);
    });
    const auto fail = Guard([this](auto&&...) { _isAsking = false; });
    ServerHelper::resurgence(static_cast<int>(way), revive, fail);
}

} // namespace Morvell
