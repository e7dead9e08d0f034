#pragma once
// What cannot be read is kept, so that the next write does not destroy what may still be saved from it.

#include "engine/base/Files.h"

namespace Engine {

/// The first of "<file>.bad", "<file>.bad2" ... that is free: nothing that was set aside is ever replaced.
Path AsideName(const Path& file);
/// Gives the file that name, and answers with it. Throws when the file stays where it is.
Path SetAside(const Path& file);

} // namespace Engine
