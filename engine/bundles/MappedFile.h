#pragma once
// A file that is read as memory. What has been read of it counts as the program's memory until it is released.

#include <cstddef>
#include <memory>

namespace Engine {

/// None when it fails. The file may be closed afterwards.
std::shared_ptr<const void> MapFile(int handle, std::size_t size);
/// The bytes stay readable: they are fetched again. Does nothing to storage that `MapFile` has not made.
void ReleaseReadPages(const std::shared_ptr<const void>& storage);

} // namespace Engine
