/*
 * Writes the log line for an opening value whose type differs from the one its reader asked for.
 */
#include "game/ui/Values.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace Morvell {

void ReportWrongValue(std::size_t index, const std::type_info& present, const std::type_info& wanted) {
    Engine::LogError("value {} is {}, but {} is wanted", index, Engine::TypeName(present), Engine::TypeName(wanted));
}

} // namespace Morvell
