/*
 * The first tap on Btn_OK starts a countdown and turns the button into a cancel button; if the
 * time runs out, the server is asked to delete the account and the game quits from the reply's
 * callback.
 */
#include "game/screens/settings/UIClearDataController.h"

#include "engine/scene/Device.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/ui/cells/Parts.h"

#include <fmt/format.h>

namespace Morvell {

void UIClearDataController::GetAllComponent() {
    Btn_NO = ContentPane()->GetButton("Btn_NO");
    Btn_OK = ContentPane()->GetButton("Btn_OK");
}

void UIClearDataController::AddEvent() {
    ListenClick<&BaseUi::ClosePanel>(Btn_NO);
    ListenClick<&UIClearDataController::OnClickBtn_OK>(Btn_OK);
}

void UIClearDataController::SetText() {
    constexpr int textDelete = 302395;
    SetPart(Btn_OK, LanguageHelper::GetLanguage(textDelete));
}

// A window that was closed during a countdown must ask again when it reopens.
void UIClearDataController::OpenPanel_Derive() { SetState(State::Asking); }

void UIClearDataController::SetState(State state) {
    _state = state;
    // The enum's values are the page numbers of WinStyle, 0 for Asking and 1 for CountingDown, so
    // their order is fixed by the layout.
    ContentPane()->SetPage("WinStyle", static_cast<int>(state));
    Btn_OK->SetPage("IsCancel", state == State::CountingDown);
}

void UIClearDataController::OnClickBtn_OK() {
    constexpr int secondThoughts = 10;
    if (_state == State::CountingDown) return ClosePanel(); // the countdown ends with the opening
    SetState(State::CountingDown);
    // Feeds the label alone. The timer measures the same ten seconds by itself, so both must start
    // from secondThoughts.
    _count = secondThoughts;
    ShowCount();
    TimerService::Instance().Decrease(
        Opening(), secondThoughts, [] { ServerHelper::cancellation(Device::Quit); }, 1,
        [this] {
            --_count;
            ShowCount();
            return false;
        });
}

void UIClearDataController::ShowCount() {
    constexpr int textCancel = 302397;
    SetPart(Btn_OK, fmt::format("{}({})", LanguageHelper::GetLanguage(textCancel), _count));
}

} // namespace Morvell
