/*
 * Builds web requests and their bodies, and turns the outcome into a response that can describe
 * its own error. The get and post variants only prepare address, body and headers; all of them end
 * in Send, which adds the base address, the time limit and an owner. Without a network, Send calls
 * back at once with a response that holds no request result. Otherwise the engine's answer is
 * moved into the response before the callback sees it.
 */
#include "game/net/HttpSender.h"

#include "engine/base/Random.h"
#include "game/app/RoutineHelper.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

std::string HttpResponse::ErrorMessage() const {
    // Must stay first: IsNetworkError is also true without a Request, and its line below reads the
    // Request's fields.
    if (!Request) return "Network Error: -1, Message: No Network";
    if (IsHttpError()) return fmt::format("Http Error: {}, Message: {}", Request->Status, Request->Error);
    if (IsNetworkError()) return fmt::format("Network Error: {}, Message: {}", Request->Status, Request->Error);
    if (IsCrcError) return fmt::format("Network Error: {}, Message: File crc check failed", Request->Status);
    return "";
}

// --- a form with files ---

namespace {
/// A name as it may stand between quotes in a part's head.
std::string Quoted(const std::string& name) {
    std::string text;
    // A raw quote would end the name early, and a line break would end the header line. The name
    // a"b thus becomes "a%22b".
    for (const char c : name) text += c == '"' ? "%22" : c == '\r' ? "%0D" : c == '\n' ? "%0A" : std::string(1, c);
    return '"' + text + '"';
}
} // namespace

// Chosen once per form, because the body and the content type must name the same boundary. A
// random one is very unlikely to occur inside the data.
HttpFileForm::HttpFileForm() : _boundary(Random::Guid()) {}

void HttpFileForm::Add(const std::string& head, const std::string& bytes) {
    // The head continues the line after "name=", so it may bring further header lines of its own.
    // The empty line ends the headers, and the last line break belongs to the next boundary, not
    // to the data.
    _parts += "--" + _boundary + "\r\nContent-Disposition: form-data; name=" + head + "\r\n\r\n" + bytes + "\r\n";
}

HttpFileForm& HttpFileForm::AddField(const std::string& name, const std::string& value) {
    Add(Quoted(name), value);
    return *this;
}

HttpFileForm& HttpFileForm::AddFile(const std::string& name, const std::string& fileName, const std::string& bytes,
                                    const std::string& contentType) {
    Add(Quoted(name) + "; filename=" + Quoted(fileName) + "\r\nContent-Type: " + contentType, bytes);
    return *this;
}

// --- requests ---

HttpSender& HttpSender::DefaultInstance() {
    static HttpSender instance;
    return instance;
}

std::string HttpSender::HttpArgsJoin(const HttpForm& form) {
    std::string text;
    for (const auto& [name, value] : form) text += (text.empty() ? "" : "&") + name + "=" + value;
    return text;
}

void HttpSender::HttpGet(Ref<RefTarget> holder, const std::string& path, const HttpForm& form, OnCompleted onCompleted,
                         int timeoutSeconds) const {
    // An empty form adds no question mark. Values go into the address unescaped, so they must
    // already be fit for one.
    Send(holder, {.Url = path + (form.empty() ? "" : "?" + HttpArgsJoin(form))}, std::move(onCompleted),
         timeoutSeconds);
}

void HttpSender::HttpPost(Ref<RefTarget> holder, const std::string& path, const HttpForm& form, OnCompleted onCompleted,
                          int timeoutSeconds) const {
    HttpPost(holder, path, FormBody(form), std::move(onCompleted), timeoutSeconds, "application/x-www-form-urlencoded");
}

void HttpSender::HttpPost(Ref<RefTarget> holder, const std::string& path, const HttpFileForm& form,
                          OnCompleted onCompleted, int timeoutSeconds) const {
    HttpPost(holder, path, form.Body(), std::move(onCompleted), timeoutSeconds, form.ContentType());
}

void HttpSender::HttpPost(Ref<RefTarget> holder, const std::string& path, const std::string& formArgsString,
                          OnCompleted onCompleted, int timeoutSeconds) const {
    HttpPost(holder, path + "?" + formArgsString, HttpForm(), std::move(onCompleted), timeoutSeconds);
}

void HttpSender::HttpPost(Ref<RefTarget> holder, const std::string& path, std::string buffer, OnCompleted onCompleted,
                          int timeoutSeconds, const std::string& contentType) const {
    HttpPostWithHeader(holder, path, std::move(buffer), std::move(onCompleted), timeoutSeconds,
                       {{"Content-Type", contentType}});
}

void HttpSender::HttpPostWithHeader(Ref<RefTarget> holder, const std::string& path, std::string buffer,
                                    OnCompleted onCompleted, int timeoutSeconds, const HttpForm& headers) const {
    Send(holder, {.Method = "POST", .Url = path, .Headers = headers, .Body = std::move(buffer)}, std::move(onCompleted),
         timeoutSeconds);
}

void HttpSender::Send(Ref<RefTarget> holder, HttpRequest request, OnCompleted onCompleted, int timeoutSeconds) const {
    HttpResponse response;
    // Set before the network check, so that the callback finds the holder in either case.
    response.Holder = holder;
    if (!IsNetworkReachable()) {
        if (onCompleted) onCompleted(response);
        return;
    }
    request.Url = BaseUrl + request.Url;
    // A negative limit counts as 0, the default that stands for no limit: -5 becomes 0.
    request.TimeoutSeconds = static_cast<float>(std::max(timeoutSeconds, 0));
    // A request without a holder is tied to the routine runner instead, so it does not depend on
    // an object of the caller.
    const Ref<RefTarget> owner = holder ? holder : Ref<RefTarget>(RoutineRunner::Instance());
    SendHttp(std::move(request), owner, [response, onCompleted](Engine::HttpResponse& answer) mutable {
        response.Request = std::move(answer);
        if (onCompleted) onCompleted(response);
    });
}

} // namespace Morvell
