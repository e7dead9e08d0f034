/*
 * Sends log lines to stderr, to a rotating file once LogToFolder has been called, and to every
 * living LogCapture. Both WriteLog forms and LogOnce end in the first WriteLog, which holds
 * LogLock while it writes. The same lock guards the captures and their lines, the logger and the
 * texts seen by LogOnce. It is not recursive, so nothing that logs may be called while it is held.
 */
#include "engine/base/Log.h"

#include "engine/base/Files.h"

#include <spdlog/logger.h>
#include <spdlog/sinks/rotating_file_sink.h>
#include <spdlog/sinks/stdout_color_sinks.h>

#include <algorithm>
#include <mutex>
#include <unordered_set>
#include <vector>

namespace Engine {

struct LogCapture::Lines {
    std::vector<std::pair<LogLevel, std::string>> All;
};

namespace {
constexpr std::size_t FileSizeLimit = 2u << 20;

std::mutex LogLock; // the web worker and the local server write here too
std::vector<LogCapture*> Captures;

std::shared_ptr<spdlog::logger> MakeLogger(std::vector<spdlog::sink_ptr> sinks) {
    auto logger = std::make_shared<spdlog::logger>("game", sinks.begin(), sinks.end());
    logger->set_pattern("%H:%M:%S.%e %^%L%$ %v");
    // Info is the lowest level WriteLog uses, so each line is flushed at once and is not lost in a
    // crash.
    logger->flush_on(spdlog::level::info);
    return logger;
}

std::shared_ptr<spdlog::logger>& Logger() {
    static auto logger = MakeLogger({std::make_shared<spdlog::sinks::stderr_color_sink_mt>()});
    return logger;
}

std::unordered_set<std::string>& SeenOnce() {
    static std::unordered_set<std::string> seen;
    return seen;
}

/// Texts from outside must not forge lines of their own.
std::string OneLine(std::string_view text) {
    std::string line(text);
    // A line break or other control character becomes a space, so "a\nb" is logged as "a b"; tabs
    // stay.
    std::replace_if(line.begin(), line.end(), [](unsigned char c) { return c < 32 && c != '\t'; }, ' ');
    return line;
}
} // namespace

void WriteLog(LogLevel level, std::string_view line) {
    const std::lock_guard guard(LogLock);
    // Captures get the text as it came, before OneLine changes it.
    for (LogCapture* capture : Captures) capture->Take(level, line);
    const auto kind = level == LogLevel::Info      ? spdlog::level::info
                      : level == LogLevel::Warning ? spdlog::level::warn
                                                   : spdlog::level::err;
    Logger()->log(kind, spdlog::string_view_t(OneLine(line)));
}

void WriteLog(LogLevel level, fmt::string_view text, fmt::format_args args) {
    WriteLog(level, fmt::vformat(text, args));
}

void LogToFolder(const std::string& folder) {
    // Runs before the lock is taken, because MakeFolder logs its own failure.
    if (!MakeFolder(folder)) return;
    const std::lock_guard guard(LogLock);
    std::vector<spdlog::sink_ptr> sinks{std::make_shared<spdlog::sinks::stderr_color_sink_mt>()};
    try {
        const std::string file = (Path(folder) / "game.log").string();
        // At 2 MiB the file is rotated, and one older file is kept.
        sinks.push_back(std::make_shared<spdlog::sinks::rotating_file_sink_mt>(file, FileSizeLimit, 1));
    } catch (const spdlog::spdlog_ex& error) {
        Logger()->warn("no log file: {}", error.what());
    }
    // The logger is replaced even when the file could not be opened; it then writes to stderr
    // alone.
    Logger() = MakeLogger(std::move(sinks));
}

// The text alone is the key: the same text at another level is not logged again. The lock ends
// with the inner block because WriteLog takes it too.
void LogOnce(LogLevel level, const std::string& text) {
    {
        const std::lock_guard guard(LogLock);
        if (!SeenOnce().insert(text).second) return;
    }
    WriteLog(level, text);
}

LogCapture::LogCapture() : _lines(std::make_unique<Lines>()) {
    const std::lock_guard guard(LogLock);
    SeenOnce().clear(); // each test sees its own first times
    Captures.push_back(this);
}

LogCapture::~LogCapture() {
    const std::lock_guard guard(LogLock);
    // WriteLog keeps plain pointers to captures, so this one must leave the list before its lines
    // are destroyed.
    std::erase(Captures, this);
}

// Takes no lock, since WriteLog already holds it when calling.
void LogCapture::Take(LogLevel level, std::string_view line) { _lines->All.emplace_back(level, line); }

// Must not hold LogLock here, as Text takes it; the same goes for CountOf and LinesOf.
bool LogCapture::Contains(std::string_view part) const { return Text().find(part) != std::string::npos; }

int LogCapture::CountOf(LogLevel level) const { return static_cast<int>(LinesOf(level).size()); }

std::vector<std::string> LogCapture::LinesOf(LogLevel level) const {
    const std::lock_guard guard(LogLock);
    std::vector<std::string> lines;
    for (const auto& [itsLevel, line] : _lines->All)
        if (itsLevel == level) lines.push_back(line);
    return lines;
}

std::string LogCapture::Text() const {
    const std::lock_guard guard(LogLock);
    std::string text;
    for (const auto& [level, line] : _lines->All) text += line + "\n";
    return text;
}

} // namespace Engine
