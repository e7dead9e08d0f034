#pragma once
// Sends some of a bundle's pictures to the graphics device before they are drawn.

#include <string>
#include <vector>

namespace Engine {

class Bundle;

/// Like Pictures::UploadSoon, but leaves out the pages that hold only pictures of these families: "skill" is that of
/// "skill-12".
void UploadSoonWithout(const std::vector<std::string>& families, const Bundle& bundle);

} // namespace Engine
