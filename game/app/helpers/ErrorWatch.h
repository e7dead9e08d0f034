#pragma once
// An error ends only its own callback, so a run that was full of them looks fine from outside. Tests and scripts hold a
// watch and fail on what it has seen: the log's errors, and those that LogHelper keeps from players.

#include "engine/base/Log.h"
#include "game/app/helpers/LogHelper.h"

#include <string>
#include <utility>
#include <vector>

namespace Morvell {

class ErrorWatch {
public:
    ErrorWatch() : _sinkBefore(std::exchange(LogHelper::_errorSink, LogHelper::CustomError)) {}
    ~ErrorWatch() { LogHelper::_errorSink = _sinkBefore; }

    std::vector<std::string> Errors() const { return _log.LinesOf(Engine::LogLevel::Error); }

private:
    Engine::LogCapture _log;
    void (*_sinkBefore)(std::string_view);
};

} // namespace Morvell
