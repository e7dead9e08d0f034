#pragma once

namespace Morvell {

void RegisterWarSoulWindows();

} // namespace Morvell
