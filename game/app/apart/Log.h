#pragma once
// The engine's log by other names, and keyed messages for development: an area shows them only up to the level that a
// LogConfig switches on for it, and without one they are silent. Features write straight to the engine's log instead
// (engine/base/Log.h).

#include "engine/base/Math.h"
#include "engine/base/Text.h"
#include "game/Engine.h"
#include "game/app/helpers/LogHelper.h"

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Morvell {

enum class LogKeyType { Func, Data, Setting, Web, Battle, Veriify, WaitUI, Task, Rank, Shop, AB };

/// One switch of the keyed messages.
struct LogMeg {
    LogKeyType Key = LogKeyType::Func;
    bool Use = false;
    int Level = 0; ///< the highest level that is shown
    template <class F> void Fields(F&& f) { f("Key", Key), f("Use", Use), f("Level", Level); }
};

struct LogConfig {
    std::vector<LogMeg> AllData;
    template <class F> void Fields(F&& f) { f("AllData", AllData); }
};

class Log {
public:
    static void Error(std::string_view str);
    static void ErrorFormat(std::string_view str, std::initializer_list<FormatArg> args);
    static void Warning(std::string_view category, std::string_view str);
    static void WarningFormat(std::string_view category, std::string_view str, std::initializer_list<FormatArg> args);
    static void Info(std::string_view str);
    static void InfoFormat(std::string_view str, std::initializer_list<FormatArg> args);

    /// Takes the switches of the keyed messages from assets/settings/LogConfig.json. For developers: nothing calls it.
    static void Init();
    /// The first entry of an area decides.
    static void SetConfig(std::vector<LogMeg> logMegs);
    static bool GetState(LogKeyType key, int level);
    static void Send(LogKeyType key, std::string_view str, LogColorTyep state = LogColorTyep::Default, int level = 0);
    /// Without an action nothing happens.
    template <class T>
    static void EditorForeach(const std::vector<T>& list, const std::type_identity_t<std::function<void(const T&)>>& action) {
        if (action) std::ranges::for_each(list, action);
    }
    /// The text in a colour tag.
    static std::string Color(std::string_view content, Engine::Color color);
};

} // namespace Morvell
