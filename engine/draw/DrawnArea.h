#pragma once
// For measuring: in software each pixel that is drawn costs time, however often it is covered.

namespace Engine {

/// How many screenfuls of pixels were drawn since this was last asked.
double TakeDrawnScreenfuls();

} // namespace Engine
