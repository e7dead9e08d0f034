/*
 * Moves the server's notices across a line, one at a time. SetData picks the text and starts a
 * waiting clock, StartMoving swaps it for a stepping clock, and MoveStep returns to SetData once
 * the text has left on the left side.
 */
#include "game/screens/home/MoveTexts.h"

#include "engine/base/Text.h"
#include "engine/ui/UiParts.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"

#include <algorithm>

namespace Morvell {

MoveTexts::MoveTexts(const Ref<UiComponent>& notices)
    : Com_Notices(notices), Text_Content(notices->GetCom("Com_Line")->GetText("Text_Content")),
      _startX(Text_Content->X()) {}

void MoveTexts::SetData() {
    constexpr float firstDelay = 3, laterDelay = 0.5f;
    Stop();
    Com_Notices->SetVisible(Player().HaveNotices());
    if (!Player().HaveNotices()) return;
    const std::string& passing = Text_Content->Text();
    // A notice still in the list goes on from where it stands; its x is not reset.
    if (!TrimText(passing).empty() && std::ranges::count(Player().Notices, passing)) return StartMoving();
    int index = 0;
    Text_Content->SetText(Player().GetNextNotices(index));
    Text_Content->SetX(_startX);
    _clock = TimerService::Instance().Decrease(this, index < 1 ? firstDelay : laterDelay, [this] { StartMoving(); });
}

void MoveTexts::StartMoving() {
    constexpr float longest = 1000, interval = 0.02f;
    _clock = TimerService::Instance().Decrease(this, longest, [this] { Stop(); }, interval, [this] {
        MoveStep();
        return false;
    });
}

void MoveTexts::MoveStep() {
    // At 0.02 a step this makes 40 a second: a text 400 wide that starts at 600 is gone after
    // about 25 seconds.
    constexpr float speed = -0.8f;
    if (Text_Content->X() + Text_Content->Width() >= 0) return Text_Content->SetX(Text_Content->X() + speed);
    // Without this SetData would take the text for one in passing and move it on for ever.
    Text_Content->SetText("");
    SetData();
}

void MoveTexts::Stop() {
    if (const std::shared_ptr<Clock> clock = std::exchange(_clock, nullptr)) clock->isTerminate = true;
}

} // namespace Morvell
