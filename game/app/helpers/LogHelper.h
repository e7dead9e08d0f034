#pragma once
// The development log of single features. It is switched off: only CustomError writes, and LogError where a test listens.
// What a player's log should hold goes to the engine's (engine/base/Log.h).

#include <string_view>

namespace Morvell {

enum class LogColorTyep { Default, Red, Green, Yellow, Blue, Orange, Purple };

class LogHelper {
public:
    static void CustomError(std::string_view e);
    static void Log(std::string_view /*msg*/, LogColorTyep /*type*/ = LogColorTyep::Default) {}
    static void LogRed(std::string_view /*msg*/) {}
    static void LogWarning(std::string_view /*warn*/) {}
    static void LogEditor(std::string_view /*msg*/) {}
    /// Silent for players; tests and scripts hear it (ErrorWatch.h).
    static void LogError(std::string_view e) {
        if (_errorSink) _errorSink(e);
    }

private:
    friend class ErrorWatch;
    static inline void (*_errorSink)(std::string_view) = nullptr;
};

} // namespace Morvell
