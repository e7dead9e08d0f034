#pragma once

namespace Morvell {

/// The windows of the paid tracks, the month cards, the pass, and the choice in a slot.
void RegisterTrackWindows();

} // namespace Morvell
