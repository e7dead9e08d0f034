#pragma once
// A small web client for everything but the game server's requests: each call sends one request and hands the result to
// a callback on a later frame. It tries nothing again.
//
//     HttpSender("https://login.example.com/").HttpPost({}, "login", {{"accountId", name}},
//                                                       [](HttpResponse& response) { ... }, 10);

#include "engine/base/Http.h"
#include "game/Engine.h"

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Morvell {

class HttpResponse {
public:
    bool IsCrcError = false; ///< set by a caller that found the data damaged
    Ref<RefTarget> Holder;   ///< who sent the request
    /// None when the device had no network: then nothing was sent.
    std::optional<Engine::HttpResponse> Request;

    bool IsHttpError() const { return Request && Request->IsProtocolError(); }
    bool IsNetworkError() const { return !Request || Request->IsConnectionError(); }
    bool IsAnyError() const { return IsHttpError() || IsNetworkError() || IsCrcError; }
    int ResponseCode() const { return Request ? Request->Status : -1; }
    /// Empty when nothing is wrong.
    std::string ErrorMessage() const;
    /// The answer, or none after any error; a text and bytes are the same here.
    const std::string* Text() const { return IsAnyError() ? nullptr : &Request->Body; }
    const std::string* Data() const { return Text(); }
};

/// Fields in their order.
using HttpForm = std::vector<std::pair<std::string, std::string>>;

/// A form that holds files, too.
class HttpFileForm {
public:
    HttpFileForm();
    HttpFileForm& AddField(const std::string& name, const std::string& value);
    HttpFileForm& AddFile(const std::string& name, const std::string& fileName, const std::string& bytes,
                          const std::string& contentType = "application/octet-stream");

    std::string Body() const { return _parts + "--" + _boundary + "--\r\n"; }
    std::string ContentType() const { return "multipart/form-data; boundary=" + _boundary; }

private:
    void Add(const std::string& head, const std::string& bytes);
    std::string _boundary, _parts;
};

class HttpSender {
public:
    using OnCompleted = std::function<void(HttpResponse&)>;

    /// `baseUrl` stands before the path of every request; without one the path is the whole address.
    explicit HttpSender(std::string baseUrl = "") : BaseUrl(std::move(baseUrl)) {}
    static HttpSender& DefaultInstance();

    std::string BaseUrl;

    // The callback never runs once a `holder` is gone. Without `timeoutSeconds` a request takes as long as it takes.

    void HttpGet(Ref<RefTarget> holder, const std::string& path, const HttpForm& form, OnCompleted onCompleted,
                 int timeoutSeconds = 0) const;
    /// Sends a web form.
    void HttpPost(Ref<RefTarget> holder, const std::string& path, const HttpForm& form, OnCompleted onCompleted,
                  int timeoutSeconds = 0) const;
    void HttpPost(Ref<RefTarget> holder, const std::string& path, const HttpFileForm& form, OnCompleted onCompleted,
                  int timeoutSeconds = 0) const;
    /// Sends nothing but the address, with `formArgsString` ("a=1&b=2") behind it.
    void HttpPost(Ref<RefTarget> holder, const std::string& path, const std::string& formArgsString,
                  OnCompleted onCompleted, int timeoutSeconds = 0) const;
    /// Sends bytes as they are.
    void HttpPost(Ref<RefTarget> holder, const std::string& path, std::string buffer, OnCompleted onCompleted,
                  int timeoutSeconds, const std::string& contentType) const;
    void HttpPostWithHeader(Ref<RefTarget> holder, const std::string& path, std::string buffer, OnCompleted onCompleted,
                            int timeoutSeconds = 0, const HttpForm& headers = {}) const;

    /// "a=1&b=2", nothing escaped.
    static std::string HttpArgsJoin(const HttpForm& form);

private:
    void Send(Ref<RefTarget> holder, HttpRequest request, OnCompleted onCompleted, int timeoutSeconds) const;
};

} // namespace Morvell
