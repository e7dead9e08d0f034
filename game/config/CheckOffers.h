#pragma once
// Whether shops keep their word: badges, gems for money, keys, and what payments and late sign-ins bring.

#include "game/config/RowText.h"

namespace Morvell {

/// Does nothing while one of the tables that it compares is missing.
void CheckOffers(const TableReport& report);

} // namespace Morvell
