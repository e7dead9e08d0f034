#pragma once
// All that a player would find wrong with what is on screen, as far as the layout tells it.

#include "engine/ui/UiObject.h"

#include <set>
#include <string>

namespace Morvell {

/// Adds a line for each text that cannot be read, breaks a word, shows an id, a key or markup in place of words, is
/// English among Korean or Chinese, or lies over another text of its window, and for each text, button or icon outside
/// the screen.
void FindWindowFaults(std::set<std::string>& faults);
/// The same for one part, which lies at `path`.
void FindFaultsOf(const Engine::UiObject& part, const std::string& path, std::set<std::string>& faults);

} // namespace Morvell
