/*
 * Spins a prize wheel whose result is settled before it moves. UpdatePanel asks the battle for the
 * prize, labels the slots and works out an angle that ends inside the winning slot. A tween then
 * turns the wheel along a configured curve, with a tick at the borders. When it stops, the won
 * slot lights up, and after a short look the prize flies off and the window closes.
 */
#include "game/battle/windows/UITurnplateAwardController.h"

#include "engine/base/Random.h"
#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/RoutineHelper.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/settings/GameConfigService.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/ui/UIServices.h"

#include <cmath>

namespace Morvell {

namespace {

using Prize = TurnplateAwardConfig;
constexpr float SlotAngle = 360.f / Prize::Slots;
constexpr float SlotMargin = 8; ///< degrees: it never stops closer to a border, and ticks within them

// Makes an angle of whole turns, the slots before the winning one, and a random place inside it.
// For slot 2 and 3 turns this is 1080 degrees plus two slots plus the offset. The whole turns
// change only how long the way is, not where the wheel ends.
float SpinAngleTo(int slotIndex) {
    const int turns = LooksRandom::Range(1, 4);
    float offset = LooksRandom::Range(0.f, SlotAngle - SlotMargin);
    // An offset too near the slot's start is moved inwards by the margin: 5 degrees becomes 13.
    // The player can then see clearly which slot has won.
    if (offset <= SlotMargin) offset += SlotMargin;
    else if (offset + SlotMargin >= SlotAngle) offset -= SlotMargin;
    return offset + SlotAngle * static_cast<float>(slotIndex + Prize::Slots * turns);
}

} // namespace

Ref<UiComponent> UITurnplateAwardController::Slot(int index) const {
    return Com_Turnplate->GetCom(FormatText("Slot_{0}", {index}));
}

void UITurnplateAwardController::SetText() {
    constexpr int title = 110206;
    ContentPane()->GetText("TextTitle")->SetText(LanguageHelper::GetLanguage(title));
}

void UITurnplateAwardController::UpdatePanel(bool isOpen) {
    constexpr float runTime = 2.5f;
    if (!isOpen) return;
    BattleServices& battles = BattleServices::Instance();
    // The last spin leaves both the flag and the wheel's angle behind, so a new opening sets them
    // back.
    _hasTicked = false;
    Com_Turnplate->SetRotation(0);
    _prize = ConfigService::Get<Prize>(battles.SetTurnplateAwardID());
    if (!_prize) return ClosePanel();
    for (int i = 0; i < Prize::Slots; ++i) {
        // Slot i shows the row FirstId + i. The same rule turns the prize's Id back into its slot
        // for the angle, the effect and the flight, so the Ids have to run without gaps in the
        // order of the slots.
        const Prize* row = ConfigService::Get<Prize>(Prize::FirstId + i);
        if (!row) continue;
        Slot(i)->SetPage("Com_State", !row->IsGold());
        Slot(i)->GetText("TextNumber")->SetText(
            StringHelper::SetNumToKMB(std::to_string(battles.GetTurnplateValue(*row))));
    }
    runAngle = SpinAngleTo(_prize->Id - Prize::FirstId);
    // The tween runs evenly from 0 to 1, since OnTurnplate does the slowing with its own curve;
    // another easing here would bend the movement twice.
    UiTween::To(Opening(), 0, 1, runTime)
        .Easing(Ease::Linear)
        .OnUpdate([this](float time) { OnTurnplate(time); })
        .OnComplete([this] { OnTurnplateEnd(); });
    ContentPane()->GetTransition("Enter")->Play();
}

void UITurnplateAwardController::OnTurnplate(float time) {
    constexpr int tickSound = 11018;
    // The curve gives the part of the way covered at this time. The wheel comes to rest on the
    // chosen angle only if the curve ends at 1.
    const float angle = GameConfigService::Instance().GetTurnplateAward().Evaluate(time) * runAngle;
    Com_Turnplate->SetRotation(angle);
    const bool isAtBorder = std::fmod(angle, SlotAngle) <= SlotMargin;
    // Several frames may fall within the margin after one border. The flag lets the first of them
    // tick and is cleared once the angle is past the margin: 3 degrees into a slot ticks, 6 is
    // silent, 9 makes it ready for the next border.
    if (isAtBorder && !_hasTicked) {
        AudioServices::Instance().Play2DSound(tickSound);
        ContentPane()->GetTransition("Tick")->Play();
    }
    _hasTicked = isAtBorder;
}

void UITurnplateAwardController::OnTurnplateEnd() {
    constexpr int stopSound = 11019;
    constexpr float lookSeconds = 0.35f;
    AudioServices::Instance().Play2DSound(stopSound);
    Slot(_prize->Id - Prize::FirstId)->GetTransition("Won")->Play();
    RoutineHelper::DelayToDo(Opening(), lookSeconds, [this] { TakePrize(); });
}

void UITurnplateAwardController::TakePrize() {
    // The same calculation as for the slot's label, so the amount that flies is the amount the
    // player has read.
    const int flyNumber = BattleServices::Instance().GetTurnplateValue(*_prize);
    if (_prize->IsGold()) DropService::Instance().TurnplateAwardGlod = flyNumber;
    const GoodsId won = _prize->IsGold() ? GoodsId::Gold : GoodsId::Gem;
    const auto* flyItem = ConfigService::Get<ItemConfig>(static_cast<int>(won));
    const Ref<UiComponent> slot = Slot(_prize->Id - Prize::FirstId);
    // Starts from the middle of the slot where the turned wheel has brought it, so the position is
    // taken before the window closes.
    UIServices::Instance().OpenFlyItem(flyItem, slot->LocalToRoot(slot->Size() * 0.5f), flyNumber);
    ClosePanel();
}

} // namespace Morvell
