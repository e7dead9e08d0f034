#pragma once
// The pictures that belong to the place of a chapter.

#include <string>

namespace Morvell {

struct ChapterConfig;

namespace ChapterPicture {
std::string Isle(const ChapterConfig& chapter); ///< on the map
std::string LeftLandmark(const ChapterConfig& chapter);
std::string RightLandmark(const ChapterConfig& chapter);
} // namespace ChapterPicture

} // namespace Morvell
