#include "game/resources/framework/downloads/DownloadService.h"

namespace Morvell::Framework {

void DownloadService::Init() {
    constexpr int agents = 5;
    for (int i = 0; i < agents; ++i) AddDownloadAgentHelper(std::make_unique<DownLoadAgentHelper>());
}

void DownloadService::Update(float elapseSeconds, float realElapseSeconds) {
    _taskPool.Update(elapseSeconds, realElapseSeconds);
    _downloadCounter.Update(elapseSeconds, realElapseSeconds);
}

void DownloadService::AddDownloadAgentHelper(std::unique_ptr<IDownloadAgentHelper> downloadAgentHelper) {
    auto agent = std::make_unique<DownloadAgent>(std::move(downloadAgentHelper));
    agent->DownloadAgentStart = std::ref(DownloadStart);
    agent->DownloadAgentUpdate = [this](const DownloadEventArgs& args, int deltaLength) {
        _downloadCounter.RecordDownloadedLength(deltaLength);
        DownloadUpdate(args);
    };
    agent->DownloadAgentSuccess = std::ref(DownloadSuccess);
    agent->DownloadAgentFailure = std::ref(DownloadFailure);
    _taskPool.AddAgent(std::move(agent));
}

int DownloadService::AddDownload(std::string downloadPath, std::string downloadUri, int priority, std::any userData) {
    CheckValid(!downloadPath.empty(), "Download path");
    CheckValid(!downloadUri.empty(), "Download uri");
    if (TotalAgentCount() == 0) throw FrameworkError("You must add download agent first.");
    auto task = ReferencePool::Acquire<DownloadTask>();
    task->Initialize(++_serial, priority);
    task->Args = std::make_shared<DownloadEventArgs>(
        DownloadEventArgs{_serial, std::move(downloadPath), std::move(downloadUri), std::move(userData)});
    task->FlushSize = FlushSize;
    task->Timeout = Timeout;
    _taskPool.AddTask(std::move(task));
    return _serial;
}

} // namespace Morvell::Framework
