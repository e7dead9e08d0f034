#pragma once
// Web requests that run beside the game. Their answers arrive on the main thread, in the frame loop's PumpHttp.

#include "engine/base/Ref.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Engine {

struct HttpRequest {
    std::string Method = "GET"; ///< "GET" or "POST"
    std::string Url;            ///< http or https only; characters that may not stand in an address are escaped
    std::vector<std::pair<std::string, std::string>> Headers;
    std::string Body; ///< sent as it is
    float TimeoutSeconds = 10;
    std::size_t SizeLimit = 32u << 20; ///< a longer answer counts as a connection error
    /// Takes the answer in pieces instead of Body; false aborts.
    std::function<bool(std::string_view)> OnData;
};

struct HttpResponse {
    int Status = 0; ///< 0 when no answer came
    std::map<std::string, std::string> Headers; ///< names in lower case
    std::string Body;
    std::string Error; ///< why no answer came

    bool IsConnectionError() const { return Status == 0; }
    bool IsProtocolError() const { return Status >= 400; }
    bool IsOk() const { return Status >= 200 && Status < 400; }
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

/// Called by the frame loop: delivers finished answers. StopHttp waits for the worker and drops the rest.
void PumpHttp();
void StopHttp();

/// False pretends that the device has no network: requests fail at once. For tests.
void SetNetworkReachable(bool isReachable);
bool IsNetworkReachable();

} // namespace Engine
