/*
 * Compiles the load and forget pair for table share 2.
 */
#include "game/config/shares/TableShare.h"

namespace Morvell {

template void ConfigService::InitShare<2>(const TableTexts& tables, const TableReport& report);
template void ConfigService::ForgetShare<2>();

} // namespace Morvell
