/*
 * Passes the text unchanged to the engine's log as an error.
 */
#include "game/app/helpers/LogHelper.h"

#include "engine/base/Log.h"

namespace Morvell {

void LogHelper::CustomError(std::string_view e) { Engine::WriteLog(Engine::LogLevel::Error, e); }

} // namespace Morvell
