/*
 * Counts frames and, once the interval has passed, shows their number divided by the seconds that
 * really went by; then a new span begins.
 */
#include "game/app/scene/Fps_Display.h"

#include "engine/base/Time.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"

#include <fmt/format.h>

namespace Morvell {

void Fps_Display::OnStart() {
    _label = new UiText;
    _label->SetStyle({.Size = fontsize, .Fill = fontcolor});
    _label->SetVerticalAlign(TextAlign::Left);
    _label->SetPosition({0, 120});
    _label->SetSize({200, 200});
    _label->SetTouchable(false);
    _label->SetSortingOrder(1000); // above every window
    _label->SetText("FPS：0");
    UiRoot::Instance().AddChild(_label);
    _since = Time::RealNow();
    ListenToFrames();
}

void Fps_Display::OnFrame(float) {
    if (!bOpenFPSDisplay) return;
    ++_frames;
    const double seconds = Time::RealNow() - _since;
    if (seconds < m_UpdateShowDeltaTime) return;
    // The measured span divides, not the interval: 6 frames in 0.1 seconds give 60, the same 6 in
    // 0.12 give 50.
    _label->SetText(fmt::format("FPS：{:.0f}", _frames / seconds));
    // The next span begins at the moment measured above, so no time is lost between two spans.
    _since += seconds;
    _frames = 0;
}

void Fps_Display::OnDestroy() {
    if (_label) _label->Dispose();
}

} // namespace Morvell
