#pragma once
// The room where the look is judged: every widget in each state, lists, things that move, texts in all languages. It
// needs no game, only the bundles. The game's program opens it as `gallery`, and any single layout as
// `window <Package>/<Name>`.

#include "engine/base/Files.h"

#include <memory>
#include <string>

namespace Engine {

class Bundle;
class Runtime;

/// The bundle "<name>_<hash>" of a folder; none when there is none.
std::shared_ptr<Bundle> OpenBundle(const Path& assets, const std::string& name);

/// Runs until its window is closed. Without a screen it saves pictures into `pictures` and says where they lie.
/// `layout` empty: the gallery; otherwise only this one is shown.
void RunGallery(Runtime& runtime, const Path& assets, const Path& pictures, const std::string& layout = "");

} // namespace Engine
