#pragma once
// The engine's log: one line a call, to the console and, once a folder is set, to a file. Secrets never go here.

#include <fmt/core.h>

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class LogLevel { Info, Warning, Error };

void WriteLog(LogLevel level, std::string_view line);
void WriteLog(LogLevel level, fmt::string_view text, fmt::format_args args);

/// Writes everything to "<folder>/game.log" as well; the file is kept small.
void LogToFolder(const std::string& folder);

template <class... Args>
void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogLevel::Info, text, fmt::make_format_args(args...));
}
template <class... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogLevel::Warning, text, fmt::make_format_args(args...));
}
template <class... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogLevel::Error, text, fmt::make_format_args(args...));
}

/// Logs `text` the first time only: for a missing picture, sound or clip that is asked for each frame.
void LogOnce(LogLevel level, const std::string& text);

/// Hands every line to a test while it lives.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    bool Contains(std::string_view part) const;
    int CountOf(LogLevel level) const;
    std::vector<std::string> LinesOf(LogLevel level) const;
    std::string Text() const;

private:
    friend void WriteLog(LogLevel level, std::string_view line);
    void Take(LogLevel level, std::string_view line);
    struct Lines;
    std::unique_ptr<Lines> _lines;
};

} // namespace Engine
