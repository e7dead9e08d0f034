#pragma once
// The names by which the mediation of adverts writes to the engine's log. A context is named behind the message.

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

namespace Morvell::LogTool {

using Context = Engine::Ref<Engine::SceneObject>;

inline void Write(Engine::LogLevel level, const std::string& message, const Context& context) {
    Engine::WriteLog(level, context ? message + " (" + context->Name() + ")" : message);
}
inline void Log(const std::string& message, const Context& context = {}) {
    Write(Engine::LogLevel::Info, message, context);
}
inline void LogDebug(const std::string& message) { Log(message); }
inline void Warn(const std::string& message, const Context& context = {}) {
    Write(Engine::LogLevel::Warning, message, context);
}
inline void Error(const std::string& message, const Context& context = {}) {
    Write(Engine::LogLevel::Error, message, context);
}

} // namespace Morvell::LogTool
