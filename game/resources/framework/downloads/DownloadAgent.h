#pragma once
// One download at a time: it writes "<path>.download", goes on where such a file ends, and moves it into place.

#include "game/resources/framework/downloads/DownloadAgentHelper.h"
#include "game/resources/framework/utility/TaskPool.h"

#include <any>
#include <cstdio>

namespace Morvell::Framework {

/// What all four events of a download tell.
struct DownloadEventArgs {
    int SerialId = 0;
    std::string DownloadPath, DownloadUri;
    std::any UserData;
    int CurrentLength = 0;
    std::string ErrorMessage; ///< of a failure
};

inline std::string PartialFileOf(const std::string& downloadPath) { return downloadPath + ".download"; }

enum class DownloadTaskStatus { Todo, Doing, Done, Error };

class DownloadTask : public TaskBase {
public:
    DownloadTaskStatus Status = DownloadTaskStatus::Todo;
    std::shared_ptr<DownloadEventArgs> Args; ///< shared, as a handler may remove the task while it reads them
    int FlushSize = 0;
    float Timeout = 0;

    std::string Description() const override { return Args->DownloadPath; }
    void Clear() override {
        TaskBase::Clear();
        Status = DownloadTaskStatus::Todo;
        Args.reset();
    }
};

class DownloadAgent : public ITaskAgent<DownloadTask>, public Engine::RefTarget {
public:
    explicit DownloadAgent(std::unique_ptr<IDownloadAgentHelper> helper);

    std::function<void(const DownloadEventArgs&)> DownloadAgentStart, DownloadAgentSuccess, DownloadAgentFailure;
    std::function<void(const DownloadEventArgs&, int deltaLength)> DownloadAgentUpdate;

    DownloadTask* Task() const override { return _task; }
    void Initialize() override;
    void Update(float elapseSeconds, float realElapseSeconds) override;
    void Shutdown() override;
    StartTaskStatus Start(DownloadTask& task) override;
    void Reset() override;

private:
    void OnStartsAnew();
    void OnUpdateBytes(std::string_view bytes);
    void OnUpdateLength(int deltaLength);
    void OnComplete(int length);
    void OnError(const DownloadAgentHelperErrorEventArgs& error);
    bool OpenFile(bool goesOn);
    /// False when what was left could not be written.
    bool CloseFile();
    void FailWithFileError();
    std::shared_ptr<DownloadEventArgs> ArgsNow() const;

    std::unique_ptr<IDownloadAgentHelper> _helper;
    DownloadTask* _task = nullptr;
    std::vector<char> _fileBuffer;
    /// Not a stream, which hands each block of a transfer to the system by itself, whatever its buffer.
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> _file{nullptr, &std::fclose};
    int _waitFlushSize = 0;
    float _waitTime = 0; ///< since the helper last told anything
    int _startLength = 0, _downloadedLength = 0, _savedLength = 0;
};

} // namespace Morvell::Framework
