#pragma once

#include <string>
#include <string_view>

namespace AssetTool {

/// 16-bit samples (left and right in turn) as an Ogg Vorbis file of exactly their length.
std::string PackVorbis(std::string_view samples, int channels);

} // namespace AssetTool
