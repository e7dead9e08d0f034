/*
 * Compiles the loading and forgetting code for table share 0.
 */
#include "game/config/shares/TableShare.h"

namespace Morvell {

template void ConfigService::InitShare<0>(const TableTexts& tables, const TableReport& report);
template void ConfigService::ForgetShare<0>();

} // namespace Morvell
