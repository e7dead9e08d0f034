/*
 * Writes log lines in two ways. Error, Warning and Info always pass their text on to WriteLog,
 * while Send first asks GetState whether the switches let its key and level through, then adds a
 * colour tag and goes through Info. The switches come from Init or SetConfig; until one of them
 * has filled the list, Send writes nothing.
 */
#include "game/app/apart/Log.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/bundles/Bundle.h"
#include "game/resources/ResourcesService.h"

#include <algorithm>
#include <cmath>

namespace Morvell {

namespace {
std::vector<LogMeg> switches;

std::string_view TagOf(LogColorTyep color) {
    switch (color) {
    case LogColorTyep::Red: return "<color=#FF0000>";
    case LogColorTyep::Green: return "<color=#00FF00>";
    case LogColorTyep::Yellow: return "<color=#FFFF00>";
    case LogColorTyep::Blue: return "<color=#33CCFF>";
    case LogColorTyep::Orange: return "<color=#FF6F00>";
    case LogColorTyep::Purple: return "<color=#FF00FF>";
    // Empty tells Send to leave the text without any tags, the closing one included.
    default: return "";
    }
}
} // namespace

void Log::Error(std::string_view str) { WriteLog(LogLevel::Error, str); }
void Log::ErrorFormat(std::string_view str, std::initializer_list<FormatArg> args) { Error(FormatText(str, args)); }

void Log::Warning(std::string_view category, std::string_view str) {
    WriteLog(LogLevel::Warning, fmt::format("{}:{}", category, str));
}
void Log::WarningFormat(std::string_view category, std::string_view str, std::initializer_list<FormatArg> args) {
    Warning(category, FormatText(str, args));
}

void Log::Info(std::string_view str) { WriteLog(LogLevel::Info, str); }
void Log::InfoFormat(std::string_view str, std::initializer_list<FormatArg> args) { Info(FormatText(str, args)); }

// A missing bundle, a missing entry or an unreadable record leaves the switches as they were. The
// message about it still gets out, since Error does not ask them.
void Log::Init() {
    const std::shared_ptr<Bundle> settings = ResourcesService::Instance().FindBundle("GameConfig");
    const BundleEntry* entry = settings ? settings->Find("LogConfig") : nullptr;
    LogConfig config;
    if (entry && ReadRecord(entry->Bytes, config)) SetConfig(std::move(config.AllData));
    else Error("there are no switches for the log");
}

void Log::SetConfig(std::vector<LogMeg> logMegs) { switches = std::move(logMegs); }

// The first entry with the key decides, and a key without one is off. An entry in use with Level 2
// lets levels 1 and 2 through but not 3.
bool Log::GetState(LogKeyType key, int level) {
    const auto found = std::ranges::find(switches, key, &LogMeg::Key);
    return found != switches.end() && found->Use && found->Level >= level;
}

void Log::Send(LogKeyType key, std::string_view str, LogColorTyep state, int level) {
    if (!GetState(key, level)) return;
    const std::string_view tag = TagOf(state);
    Info(tag.empty() ? std::string(str) : fmt::format("{}{}</color>", tag, str));
}

std::string Log::Color(std::string_view content, Engine::Color color) {
    // The clamp keeps each part within two hex digits: 0.5 becomes 127.5, rounded to 128 and
    // written as 80, and 1.7 becomes FF.
    const auto byte = [](float part) { return std::lround(std::clamp(part, 0.0f, 1.0f) * 255); };
    return fmt::format("<color=#{:02X}{:02X}{:02X}>{}</color>", byte(color.R), byte(color.G), byte(color.B), content);
}

} // namespace Morvell
