/*
 * Compiles the last quarter of the tables, share 3.
 */
#include "game/config/shares/TableShare.h"

namespace Morvell {

template void ConfigService::InitShare<3>(const TableTexts& tables, const TableReport& report);
template void ConfigService::ForgetShare<3>();

} // namespace Morvell
