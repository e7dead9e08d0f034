#include "game/resources/framework/downloads/DownloadAgentHelper.h"

#include "engine/base/Log.h"

#include <climits>

namespace Morvell::Framework {

namespace {
constexpr float RequestSeconds = 10; // what has come by then stays, and the next attempt goes on from there
constexpr int PartialContent = 206, FirstStatusWithoutContent = 300, RangeNotSatisfiable = 416;
} // namespace

std::string ErrorTextOf(const Engine::HttpResponse& answer) {
    if (answer.IsConnectionError()) return answer.Error;
    return answer.Status >= FirstStatusWithoutContent ? fmt::format("HTTP {}", answer.Status) : "";
}

void DownLoadAgentHelper::Download(const std::string& downloadUri, std::optional<int> fromPosition,
                                   std::optional<int> toPosition) {
    if (DownloadAgentHelperUpdateBytes.IsEmpty() || DownloadAgentHelperUpdateLength.IsEmpty() ||
        DownloadAgentHelperComplete.IsEmpty() || DownloadAgentHelperError.IsEmpty())
        return Engine::LogWarning("Download agent helper handler is invalid.");
    Reset();
    Engine::HttpRequest request{.Url = downloadUri, .TimeoutSeconds = RequestSeconds};
    request.SizeLimit = INT_MAX - fromPosition.value_or(0);
    if (fromPosition) {
        const std::string last = toPosition ? std::to_string(*toPosition) : "";
        request.Headers.emplace_back("RANGE", fmt::format("bytes={}-{}", *fromPosition, last));
        request.OnHead = [this](const Engine::HttpResponse& head) {
            if (head.Status != PartialContent && ErrorTextOf(head).empty()) DownloadAgentHelperStartsAnew();
        };
    }
    request.OnData = [this](std::string_view block) {
        const int length = static_cast<int>(block.size());
        _receivedLength += length;
        DownloadAgentHelperUpdateBytes(block);
        if (_receivedLength > 0) DownloadAgentHelperUpdateLength(length); // else a handler has reset it
        return true;
    };
    _webRequest = Engine::SendHttp(std::move(request), this, [this](auto& answer) { _answer = std::move(answer); });
}

void DownLoadAgentHelper::Update(float, float) {
    if (!_answer) return;
    const Engine::HttpResponse answer = *std::exchange(_answer, std::nullopt);
    if (const std::string error = ErrorTextOf(answer); !error.empty())
        DownloadAgentHelperError({error, answer.Status == RangeNotSatisfiable});
    else
        DownloadAgentHelperComplete(_receivedLength);
}

void DownLoadAgentHelper::Reset() {
    _webRequest.Abort();
    _answer.reset();
    _receivedLength = 0;
}

} // namespace Morvell::Framework
