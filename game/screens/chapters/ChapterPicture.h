#pragma once
// The pictures that belong to the place of a chapter.

#include <string>

namespace Morvell {

struct ChapterConfig;

namespace ChapterPicture {
std::string Isle(const ChapterConfig& chapter);  ///< on the map
std::string Vista(const ChapterConfig& chapter); ///< a wide view
} // namespace ChapterPicture

} // namespace Morvell
