#pragma once

namespace Morvell {

void RegisterOfferWindows();

} // namespace Morvell
