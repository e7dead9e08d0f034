/*
 * Plays a story as lines of text that rise from the bottom and are recycled at the end of their
 * way. A clock calls ShowLine for one text after another and finally End, which the skip button
 * calls too. _lines holds what is on screen and decides who may give a line back to the pool:
 * TakeAway for a finished line, DoClosePanel_Derive for the rest.
 */
#include "game/ui/dialogs/UIStorylineController.h"

#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// A line covers 650 units in 26 seconds, 25 a second. Lines that start 2 seconds apart are thus 50
// units apart, and a change to one number changes that spacing.
constexpr float FirstY = 1050, LastY = 400, RiseSeconds = 26, LineSeconds = 2;
} // namespace

void UIStorylineController::GetAllComponent() { Btn_Skip = ContentPane()->GetButton("Btn_Skip"); }

void UIStorylineController::AddEvent() { ListenClick<&UIStorylineController::End>(Btn_Skip); }

void UIStorylineController::SetText() { SetPart(Btn_Skip, LanguageHelper::GetLanguage(110188)); }

void UIStorylineController::OpenPanel_Complete() {
    AudioServices::Instance().PlayBGM(LanguageHelper::IsCN() ? 10006 : 10005);
    _curID = StartID;
    int count = 0;
    // Texts that are empty in this language add no time. With all 19 filled, the clock below runs
    // 19 * 2 + 2 = 40 seconds.
    for (int id = StartID; id <= EndID; ++id) count += !LanguageHelper::GetLanguage(id).empty();
    ShowLine();
    _clock = TimerService::Instance().Decrease(
        Opening(), static_cast<float>(count) * LineSeconds + LineSeconds, [this] { End(); }, LineSeconds,
        [this] {
            ShowLine();
            return false;
        });
}

void UIStorylineController::ShowLine() {
    if (_curID > EndID) return;
    const Ref<UiComponent> line = UIServices::Instance().CreateRepeatGCom(UiPackageEnum::Public, "Com_Story");
    // Advances before the null check, so a line that could not be made is passed over and not
    // tried again.
    const int id = _curID++;
    if (!line) return;
    SetPart(line->GetText("Text_Story"), LanguageHelper::GetLanguage(id));
    line->SetAlpha(1); // one from the pool has faded out
    line->SetPosition({0, FirstY});
    ContentPane()->AddChild(line);
    _lines.push_back(line);
    UiTween::Move(line, {0, LastY}, RiseSeconds).Easing(Ease::Linear).OnComplete([this, line] {
        const Ref<UiTransition> end = line->GetTransition("End");
        if (end)
            end->Play([this, line] { TakeAway(line); });
        else
            TakeAway(line);
    });
}

void UIStorylineController::TakeAway(const Ref<UiComponent>& line) {
    // Recycles only a line that is still listed, so one that closing has already given back does
    // not enter the pool twice.
    if (std::erase(_lines, line) > 0) UIServices::Instance().RecycleRepeatGCom(line);
}

void UIStorylineController::End() {
    // Taken out before anything else, so the callback runs at most once even if End is reached
    // again.
    const auto onComplete = std::exchange(_onComplete, {});
    ClosePanel();
    AudioServices::Instance().PlayBGM(Music::Town);
    // Comes last, after the window has closed and the town music was requested, so what follows
    // can choose its own music.
    if (onComplete) onComplete(true);
}

void UIStorylineController::DoClosePanel_Derive() {
    if (_clock) _clock->isTerminate = true;
    for (const Ref<UiComponent>& line : std::exchange(_lines, {})) {
        if (!line) continue;
        // The tween and the transition hold callbacks to this window and would go on moving a line
        // that the pool has handed out again. They are stopped before it is recycled.
        UiTween::KillAll(line.Get());
        if (const Ref<UiTransition> end = line->GetTransition("End")) end->Stop(false);
        UIServices::Instance().RecycleRepeatGCom(line);
    }
}

} // namespace Morvell
