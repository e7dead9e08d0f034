#pragma once
// Web requests that run beside the game. Their answers arrive on the main thread, in the frame loop's PumpHttp.

#include "engine/base/Ref.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

struct HttpResponse {
    int Status = 0; ///< 0 when no answer came
    std::map<std::string, std::string> Headers; ///< names in lower case
    std::string Body;
    std::string Error; ///< why no answer came

    bool IsConnectionError() const { return Status == 0; }
    bool IsProtocolError() const { return Status >= 400; }
    bool IsOk() const { return Status >= 200 && Status < 400; }
};

struct HttpRequest {
    std::string Method = "GET"; ///< "GET" or "POST"
    std::string Url;            ///< http or https only; characters that may not stand in an address are escaped
    std::vector<std::pair<std::string, std::string>> Headers;
    std::string Body; ///< sent as it is; it has no content type unless Headers name one
    float TimeoutSeconds = 10;         ///< for the whole request; 0: as long as it takes
    int SilenceSeconds = 0;            ///< gives up when nothing comes for so long; 0: never
    std::size_t SizeLimit = 32u << 20; ///< a longer answer counts as a connection error
    /// Takes a good answer (status 200 to 299) in pieces of at most 4096 bytes instead of Body, on the main thread;
    /// false aborts, which counts as a connection error.
    std::function<bool(std::string_view)> OnData;
    /// Status and headers, before the first piece: whether a server goes on (206) or starts again (200).
    std::function<void(const HttpResponse&)> OnHead;
};

/// Aborts a running request; its answer then never arrives.
class HttpHandle {
public:
    void Abort();
    bool IsRunning() const;

private:
    friend HttpHandle SendHttp(HttpRequest request, Ref<RefTarget> owner, std::function<void(HttpResponse&)> onDone);
    std::shared_ptr<struct HttpJob> _job;
};

/// Starts a request. `onDone` runs once on the main thread in a later frame, unless `owner` is gone by then.
HttpHandle SendHttp(HttpRequest request, Ref<RefTarget> owner, std::function<void(HttpResponse&)> onDone);

/// Fields as an "application/x-www-form-urlencoded" body, in order.
std::string FormBody(const std::vector<std::pair<std::string, std::string>>& fields);

/// Called by the frame loop: delivers what has arrived. While requests run and nothing is there it waits up to
/// `patience` seconds, so that clocks turned by hand do not run ahead of the answers. StopHttp ends the worker and
/// drops the rest.
void PumpHttp(float patience = 0);
void StopHttp();

/// False pretends that the device has no network: requests fail at once. For tests.
void SetNetworkReachable(bool isReachable);
bool IsNetworkReachable();

} // namespace Engine
