#pragma once
// The transfer behind one download agent.

#include "engine/base/Http.h"
#include "engine/base/Signal.h"

#include <optional>

namespace Morvell::Framework {

struct DownloadAgentHelperErrorEventArgs {
    std::string ErrorMessage;
    bool IsRangeRefused = false; ///< the server's file ends before the position that was asked for
};

class IDownloadAgentHelper {
public:
    virtual ~IDownloadAgentHelper() = default;

    /// A range was asked for, and the server sends the whole file.
    Engine::Signal<> DownloadAgentHelperStartsAnew;
    Engine::Signal<std::string_view> DownloadAgentHelperUpdateBytes;
    Engine::Signal<int> DownloadAgentHelperUpdateLength; ///< of the block that has just come
    Engine::Signal<int> DownloadAgentHelperComplete;     ///< with the length of all blocks
    Engine::Signal<const DownloadAgentHelperErrorEventArgs&> DownloadAgentHelperError;

    virtual void Download(const std::string& downloadUri, std::optional<int> fromPosition = {},
                          std::optional<int> toPosition = {}) = 0;
    /// The end of a transfer is told from here; its blocks when they come.
    virtual void Update(float elapseSeconds, float realElapseSeconds) = 0;
    virtual void Reset() = 0;
};

class DownLoadAgentHelper : public IDownloadAgentHelper, public Engine::RefTarget {
public:
    void Download(const std::string& downloadUri, std::optional<int> fromPosition = {},
                  std::optional<int> toPosition = {}) override;
    void Update(float elapseSeconds, float realElapseSeconds) override;
    void Reset() override;

private:
    Engine::HttpHandle _webRequest;
    std::optional<Engine::HttpResponse> _answer;
    int _receivedLength = 0;
};

/// What went wrong with a request; empty when nothing did.
std::string ErrorTextOf(const Engine::HttpResponse& answer);

} // namespace Morvell::Framework
