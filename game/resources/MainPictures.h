#pragma once
// What the main screens show goes to the graphics device before they open, a few pictures a frame.

#include <string>

namespace Morvell {

/// Of one bundle that was just loaded; nothing when these screens do not show it.
void UploadMainPictures(const std::string& bundleName);
/// Of all. Those that have not left the device cost nothing.
void UploadMainPictures();

} // namespace Morvell
