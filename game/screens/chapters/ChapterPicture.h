#pragma once
// The pictures that belong to the place of a chapter.

#include <string>

namespace Morvell {

struct ChapterConfig;

namespace ChapterPicture {
std::string Isle(const ChapterConfig& chapter); ///< on the map
} // namespace ChapterPicture

} // namespace Morvell
