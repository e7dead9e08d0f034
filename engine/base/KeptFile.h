#pragma once
// A file of which nothing may be lost has a copy beside it: whatever happens to one of the two, the other is whole.
//
//     game.save         in use
//     game.save.good    the same once more, written a moment later
//     game.save.bad...  damaged ones, kept for good

#include "engine/base/Files.h"

#include <functional>
#include <string>
#include <string_view>

namespace Engine {

enum class FileFate {
    Sound,
    New,      ///< there was none before
    Restored, ///< it was damaged, empty or gone; the copy stands in
    Lost      ///< neither of them can be read
};

struct KeptText {
    std::string Text; ///< empty when it is new or lost
    FileFate Fate = FileFate::New;
};

/// `isSound` says whether a text is what was once written. What is not is logged as an error and set aside.
KeptText ReadKeptFile(const Path& file, const std::function<bool(const std::string& text)>& isSound);
/// False when one of the two could not be written.
bool WriteKeptFile(const Path& file, std::string_view text);
void RemoveKeptFile(const Path& file);

} // namespace Engine
