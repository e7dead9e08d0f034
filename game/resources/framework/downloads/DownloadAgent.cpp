#include "game/resources/framework/downloads/DownloadAgent.h"

#include <cstring>
#include <filesystem>

namespace Morvell::Framework {

DownloadAgent::DownloadAgent(std::unique_ptr<IDownloadAgentHelper> helper)
    : _helper(std::move(helper)), _fileBuffer(64u << 10) {
    CheckValid(_helper != nullptr, "Download agent helper");
}

void DownloadAgent::Initialize() {
    _helper->DownloadAgentHelperStartsAnew.Add<&DownloadAgent::OnStartsAnew>(this);
    _helper->DownloadAgentHelperUpdateBytes.Add<&DownloadAgent::OnUpdateBytes>(this);
    _helper->DownloadAgentHelperUpdateLength.Add<&DownloadAgent::OnUpdateLength>(this);
    _helper->DownloadAgentHelperComplete.Add<&DownloadAgent::OnComplete>(this);
    _helper->DownloadAgentHelperError.Add<&DownloadAgent::OnError>(this);
}

void DownloadAgent::Shutdown() {
    Reset();
    EndRefs(); // and with them its handlers
}

StartTaskStatus DownloadAgent::Start(DownloadTask& task) {
    _task = &task;
    task.Status = DownloadTaskStatus::Doing;
    const std::filesystem::path partial = PartialFileOf(task.Args->DownloadPath);
    std::error_code error;
    std::filesystem::create_directories(partial.parent_path(), error); // or the file will not open
    const std::uintmax_t length = std::filesystem::file_size(partial, error);
    const bool goesOn = !error && length < INT_MAX;
    _startLength = _savedLength = goesOn ? static_cast<int>(length) : 0;
    if (!OpenFile(goesOn)) return StartTaskStatus::UnknownError;
    DownloadAgentStart(*ArgsNow());
    _helper->Download(task.Args->DownloadUri, _startLength > 0 ? std::optional(_startLength) : std::nullopt);
    return StartTaskStatus::CanResume;
}

void DownloadAgent::Update(float elapseSeconds, float realElapseSeconds) {
    _helper->Update(elapseSeconds, realElapseSeconds);
    if (_task->Status == DownloadTaskStatus::Doing && (_waitTime += realElapseSeconds) >= _task->Timeout)
        OnError({"Timeout"});
}

void DownloadAgent::Reset() {
    _helper->Reset();
    CloseFile();
    _task = nullptr;
    _waitTime = 0;
    _waitFlushSize = _startLength = _downloadedLength = _savedLength = 0;
}

bool DownloadAgent::OpenFile(bool goesOn) {
    CloseFile();
    _file.reset(std::fopen(PartialFileOf(_task->Args->DownloadPath).c_str(), goesOn ? "ab" : "wb"));
    if (!_file) {
        FailWithFileError();
        return false;
    }
    std::setvbuf(_file.get(), _fileBuffer.data(), _IOFBF, _fileBuffer.size());
    return true;
}

bool DownloadAgent::CloseFile() { return _file && std::fclose(_file.release()) == 0; }

void DownloadAgent::FailWithFileError() {
    OnError({fmt::format("Can not write '{}': {}", PartialFileOf(_task->Args->DownloadPath), std::strerror(errno))});
}

std::shared_ptr<DownloadEventArgs> DownloadAgent::ArgsNow() const {
    _task->Args->CurrentLength = _startLength + _downloadedLength;
    return _task->Args;
}

void DownloadAgent::OnStartsAnew() {
    _startLength = _savedLength = 0;
    OpenFile(false);
}

void DownloadAgent::OnUpdateBytes(std::string_view bytes) {
    _waitTime = 0;
    if (!_file) return; // it has failed
    std::fwrite(bytes.data(), 1, bytes.size(), _file.get());
    _savedLength += static_cast<int>(bytes.size());
    if ((_waitFlushSize += static_cast<int>(bytes.size())) >= _task->FlushSize) {
        std::fflush(_file.get());
        _waitFlushSize = 0;
    }
    if (std::ferror(_file.get())) FailWithFileError();
}

void DownloadAgent::OnUpdateLength(int deltaLength) {
    _waitTime = 0;
    _downloadedLength += deltaLength;
    DownloadAgentUpdate(*ArgsNow(), deltaLength);
}

void DownloadAgent::OnComplete(int length) {
    _downloadedLength = length;
    if (_savedLength != _startLength + length) return OnError({"Internal download error."});
    _helper->Reset();
    const std::string& path = _task->Args->DownloadPath;
    if (!CloseFile() || std::rename(PartialFileOf(path).c_str(), path.c_str()) != 0) return FailWithFileError();
    _task->Status = DownloadTaskStatus::Done;
    _task->Done = true;
    DownloadAgentSuccess(*ArgsNow());
}

void DownloadAgent::OnError(const DownloadAgentHelperErrorEventArgs& error) {
    _helper->Reset();
    CloseFile();
    // What has come stays for the next attempt, unless no attempt could ever go on from it.
    if (error.IsRangeRefused) std::remove(PartialFileOf(_task->Args->DownloadPath).c_str());
    _task->Status = DownloadTaskStatus::Error;
    _task->Done = true;
    _task->Args->ErrorMessage = error.ErrorMessage;
    DownloadAgentFailure(*ArgsNow());
}

} // namespace Morvell::Framework
