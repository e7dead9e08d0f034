#pragma once
// The statistics' queue on the device. A record is a line; lines are written one a second into numbered files of 50,
// and leave a file at a time through the pending file, which is offered again and again until it has been delivered.

#include "engine/base/Files.h"
#include "engine/base/Routine.h"
#include "game/app/framework/Singleton.h"

#include <deque>

namespace Morvell {

struct MorvellAnalysisSaveConfig {
    int FileCount = 0;
    std::vector<int> FileIds; ///< the oldest first; the last one is being written
    template <class F> void Fields(F&& f) { f("FileCount", FileCount), f("FileIds", FileIds); }
};

class SendDataSaveTool : public Singleton<SendDataSaveTool> {
public:
    using Lines = std::vector<std::string>;

    SendDataSaveTool();

    /// What is still in memory when the program ends is lost.
    void AddSendData(std::string data);
    /// The next batch; none when no file is left, or when it could not be set aside.
    std::optional<Lines> GetSendData();
    /// The batch has been delivered.
    void SendDataSuccess();

private:
    Routine SaveSendData();
    /// The file that the next line goes to, which is begun when the last one is full or gone.
    Path GetWriteFile();
    Path EventFile(const std::string& name) const;
    bool SaveConfig() const;

    Path _savePath;
    MorvellAnalysisSaveConfig _config;
    int _curWriteLine = 0;
    bool _isInSave = false;
    std::deque<std::string> _saveDatas;
};

} // namespace Morvell
