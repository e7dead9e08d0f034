/*
 * Compiles the same two functions for table share 1.
 */
#include "game/config/shares/TableShare.h"

namespace Morvell {

template void ConfigService::InitShare<1>(const TableTexts& tables, const TableReport& report);
template void ConfigService::ForgetShare<1>();

} // namespace Morvell
