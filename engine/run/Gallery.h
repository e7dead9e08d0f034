#pragma once
// The room where the look is judged: every widget in each state, lists, things that move, texts in all languages. It
// needs no game, only the bundles. The game's program opens it as `gallery`, and any single layout as
// `window <Package>/<Name>`.

#include "engine/base/Files.h"

#include <string>

namespace Engine {

class Runtime;

/// Makes the layouts and pictures of all UI bundles in the folder known.
void AddUiBundles(const Path& assets);

/// Runs until its window is closed. Without a screen it saves pictures into `pictures` and says where they lie.
/// `layout` empty: the gallery; otherwise only this one is shown.
void RunGallery(Runtime& runtime, const Path& assets, const Path& pictures, const std::string& layout = "");

} // namespace Engine
