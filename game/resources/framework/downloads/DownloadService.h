#pragma once
// Fetches files from web addresses, five at a time and by priority. Trying again is the caller's business: a download
// of the same path goes on where the last one stopped.

#include "game/app/apart/GameService.h"
#include "game/resources/framework/downloads/DownloadAgent.h"
#include "game/resources/framework/downloads/DownloadCounter.h"

namespace Morvell::Framework {

inline constexpr int OneMegaBytes = 1 << 20;

class IDownloadService : public IService {
public:
    Engine::Signal<const DownloadEventArgs&> DownloadStart, DownloadUpdate, DownloadSuccess, DownloadFailure;

    // For the downloads that are added afterwards.
    int FlushSize = OneMegaBytes;
    float Timeout = 30; ///< seconds in which nothing comes

    virtual bool Paused() const = 0;
    virtual void SetPaused(bool paused) = 0;
    virtual int TotalAgentCount() const = 0;
    virtual int FreeAgentCount() const = 0;
    virtual int WorkingAgentCount() const = 0;
    virtual int WaitingTaskCount() const = 0;
    /// Bytes a second.
    virtual float CurrentSpeed() const = 0;

    virtual void AddDownloadAgentHelper(std::unique_ptr<IDownloadAgentHelper> downloadAgentHelper) = 0;
    /// Gives the download's serial id.
    virtual int AddDownload(std::string downloadPath, std::string downloadUri, int priority = DefaultPriority,
                            std::any userData = {}) = 0;
    /// Without an event; what has come stays.
    virtual bool RemoveDownload(int serialId) = 0;
    virtual void RemoveAllDownloads() = 0;
    virtual std::vector<TaskInfo> GetAllDownloadInfos() const = 0;
};

class DownloadService : public ServiceSingleton<DownloadService>, public IDownloadService {
public:
    void Init() override;
    void Update(float elapseSeconds, float realElapseSeconds) override;

    bool Paused() const override { return _taskPool.Paused; }
    void SetPaused(bool paused) override { _taskPool.Paused = paused; }
    int TotalAgentCount() const override { return _taskPool.TotalAgentCount(); }
    int FreeAgentCount() const override { return _taskPool.FreeAgentCount(); }
    int WorkingAgentCount() const override { return _taskPool.WorkingAgentCount(); }
    int WaitingTaskCount() const override { return _taskPool.WaitingTaskCount(); }
    float CurrentSpeed() const override { return _downloadCounter.CurrentSpeed(); }

    void AddDownloadAgentHelper(std::unique_ptr<IDownloadAgentHelper> downloadAgentHelper) override;
    int AddDownload(std::string downloadPath, std::string downloadUri, int priority = DefaultPriority,
                    std::any userData = {}) override;
    bool RemoveDownload(int serialId) override { return _taskPool.RemoveTask(serialId); }
    void RemoveAllDownloads() override { _taskPool.RemoveAllTasks(); }
    std::vector<TaskInfo> GetAllDownloadInfos() const override { return _taskPool.GetAllTaskInfos(); }

private:
    static constexpr float SpeedUpdateInterval = 1, SpeedRecordInterval = 10;
    TaskPool<DownloadTask> _taskPool;
    DownloadCounter _downloadCounter{SpeedUpdateInterval, SpeedRecordInterval};
    int _serial = 0;
};

} // namespace Morvell::Framework
