#include "game/net/analytics/SendDataSaveTool.h"

#include "engine/base/Json.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"
#include "game/app/helpers/PathHelper.h"

namespace Morvell {

namespace {
constexpr const char* ConfigFileName = "MorvellAnalysisSaveConfig.txt";
constexpr const char* PendingName = "temp";
constexpr int MaxLine = 50;
constexpr std::size_t MostLinesOfBatch = 61;

/// A line that a kill has cut would spoil its whole batch for ever, so it is left out.
SendDataSaveTool::Lines LinesOf(const Path& file) {
    const std::string text = ReadFile(file).value_or("");
    SendDataSaveTool::Lines lines = SplitText(text, '\n');
    std::erase_if(lines, [](const std::string& line) { return !ParseJson(line); });
    if (lines.size() > MostLinesOfBatch) lines.resize(MostLinesOfBatch);
    return lines;
}

/// Makes a file ready for its next line, and gives the number of those that it has.
int GoOnWith(const Path& file) {
    const std::string text = ReadFile(file).value_or("");
    if (!text.empty() && !text.ends_with('\n')) AppendToFile(file, "\n");
    return static_cast<int>(LinesOf(file).size());
}
} // namespace

SendDataSaveTool::SendDataSaveTool() : _savePath(PathHelper::PersistentDataPath() / "MorvellAnalysisSave") {
    if (!ReadRecord(ReadFile(_savePath / ConfigFileName).value_or(""), _config)) _config = {};
    if (!_config.FileIds.empty()) _curWriteLine = GoOnWith(EventFile(std::to_string(_config.FileIds.back())));
    GetWriteFile();
}

Path SendDataSaveTool::EventFile(const std::string& name) const {
    return _savePath / ("MorvellAnalysisSaveFile" + name + ".txt");
}

bool SendDataSaveTool::SaveConfig() const {
    return WriteFileWhole(_savePath / ConfigFileName, WriteRecord(_config) + '\n');
}

Path SendDataSaveTool::GetWriteFile() {
    std::vector<int>& ids = _config.FileIds;
    while (ids.empty() || _curWriteLine >= MaxLine) {
        ids.push_back(ids.empty() ? 0 : ids.back() + 1);
        _curWriteLine = GoOnWith(EventFile(std::to_string(ids.back()))); // it is there if the configuration was lost
        SaveConfig();
    }
    return EventFile(std::to_string(ids.back()));
}

void SendDataSaveTool::AddSendData(std::string data) {
    _saveDatas.push_back(std::move(data));
    if (!std::exchange(_isInSave, true)) StartRoutine(this, SaveSendData());
}

Routine SendDataSaveTool::SaveSendData() {
    // A line that cannot be written stays the first, and the next record tries again.
    while (!_saveDatas.empty() && AppendToFile(GetWriteFile(), _saveDatas.front() + '\n')) {
        _saveDatas.pop_front();
        ++_curWriteLine;
        GetWriteFile();
        co_await Seconds(1);
    }
    _isInSave = false;
}

std::optional<SendDataSaveTool::Lines> SendDataSaveTool::GetSendData() {
    if (Lines pending = LinesOf(EventFile(PendingName)); !pending.empty()) return pending;
    if (_config.FileIds.empty()) return {};
    const Path oldest = EventFile(std::to_string(_config.FileIds.front()));
    Lines lines = LinesOf(oldest);
    std::error_code error;
    if (lines.empty())
        std::filesystem::remove(oldest, error);
    else // in one step: no line is lost, none comes twice
        std::filesystem::rename(oldest, EventFile(PendingName), error);
    if (error) return {};
    _config.FileIds.erase(_config.FileIds.begin());
    SaveConfig();
    return lines;
}

void SendDataSaveTool::SendDataSuccess() { WriteFileWhole(EventFile(PendingName), ""); }

} // namespace Morvell
