#include "game/net/NetworkServices.h"

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/root/GameController.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/records/MD5Utility.h"
#include "game/net/records/SaveCodes.h"
#include "game/screens/hints/HintServices.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/TouchLock.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {

constexpr float Timeout = 5;
constexpr int NotAllowed = 104, TooLittle = 105; // the server's codes for what its rules refuse
constexpr std::size_t ReplyLimit = 4u << 20; // the largest login reply is far below

/// The device's clock as it shows, without regard to its zone.
std::int64_t LocalSeconds() { return Time::UtcSeconds() + Time::LocalOffsetSeconds(); }

/// The reply's text; empty when it has none or cannot be unpacked.
std::string ReadText(const Engine::HttpResponse& response) {
    const auto zip = response.Headers.find("zip");
    const bool isPacked = zip != response.Headers.end() && ToLower(zip->second) == "true";
    return isPacked ? GzipUnpack(response.Body, ReplyLimit).value_or("") : response.Body;
}

} // namespace

/// One request, from the moment it is asked for until its reply is handled.
struct NetworkServices::WebRequestAgent : RefTarget {
    RequestData Request;
    RemoteMethodAttribute Attribute;
    std::uint64_t NetId = 0;
    std::string Text; ///< what is sent, the same in each attempt
    std::int64_t DayEnd = 0; ///< of the day that the game showed when the request was asked for
    double AskedTime = 0, StartTime = 0; ///< when the player began to wait, and of the first attempt
    int RequestCount = 0; ///< attempts after the first
    HttpHandle Connection;
    std::optional<Engine::HttpResponse> Answer;
    double AnswerTime = 0;
    TouchLock Touches;

    ~WebRequestAgent() override { Connection.Abort(); }

    bool MustTryAgain() const {
        return Answer->IsConnectionError() &&
               (Attribute.RetryCount == RemoteMethodAttribute::Endless || RequestCount < Attribute.RetryCount);
    }
    /// Replies name what the player has now, and are handled in the order of the requests. What changes that must be
    /// done in this order, too, or an old total would replace a new one: so nothing passes a request that he waits for.
    bool MustEndBefore(const WebRequestAgent& later) const {
        return Attribute.HoldsBack || Attribute.ShowMask ||
               (Attribute.KeepsOrder && later.Request.Method == Request.Method);
    }
    /// The game asked for something of a day that is over, before the new one had reached it. Nobody is at fault.
    bool IsTooLate(std::int64_t code) const {
        if (Request.Method == "login" || Request.Method == "acrossDay") return false;
        return (code == NotAllowed || code == TooLittle) && DayEnd > 0 && TimeHelper::ClientNowSeconds() >= DayEnd;
    }
    /// The game waits for the oldest request; for one that locks touches it also waits behind others.
    bool NeedsMask(bool isOldest) const {
        const double since = Attribute.LocksTouches ? AskedTime : StartTime;
        return Attribute.ShowMask && (isOldest || Attribute.LocksTouches) && Time::RealNow() - since > ShowMaskTime;
    }
    void Fail(std::int64_t code, const std::string& message) const {
        if (Request.OnError) Guarded([&] { Request.OnError(code, message); });
    }
};

NetworkServices::NetworkServices() : _transport(Engine::SendHttp) {}
NetworkServices::~NetworkServices() = default;

void NetworkServices::Init(std::string server) {
    Reset();
    _server = std::move(server);
    _salt = ApplicationSettings::Text("RequestSalt");
    onNetworkError.Clear();
    onRemoteCallback.Clear();
    onRemoteFailed.Clear();
}

void NetworkServices::Reset() {
    ++_generation;
    for (const auto* agents : {&_working, &_waiting})
        for (const Agent& agent : *agents) agent->Touches.Set(false);
    _waiting.clear();
    _working.clear();
    _singles.clear();
    _hasToldWhyNotStored = false;
    ShowMask(false);
}

void NetworkServices::AddRequestDataToQueue(RequestData request) {
    auto agent = std::make_unique<WebRequestAgent>();
    agent->Attribute = RemoteMethodAttribute::Of(request.Method);
    agent->NetId = ++_lastNetId;
    agent->DayEnd = TimeHelper::NextRefreshTime();
    if (ContainsSigle(std::string(agent->Attribute.Rival)) ||
        (!agent->Attribute.AllowMutl && !_singles.insert(request.Method).second))
        return LogWarning("请求频繁： {}", request.Method);
    if (agent->Attribute.SaysAll)
        std::erase_if(_waiting, [&](const Agent& older) { return older->Request.Method == request.Method; });
    agent->Request = std::move(request);
    agent->AskedTime = Time::RealNow();
    agent->Touches.Set(agent->Attribute.LocksTouches);
    _waiting.push_back(std::move(agent));
}

bool NetworkServices::HasEnded(std::uint64_t netId) const {
    const auto& oldest = _working.empty() ? _waiting : _working;
    return oldest.empty() || oldest.front()->NetId > netId;
}

void NetworkServices::Update() {
    CheckWorkingRequest();
    CheckWaitRequest();
    bool needsMask = false;
    for (const auto* agents : {&_working, &_waiting})
        for (const Agent& agent : *agents) needsMask |= agent->NeedsMask(agent == _working.front());
    ShowMask(needsMask);
    // The mask takes over from a lock: it lets him answer a message box.
    for (const auto* agents : {&_working, &_waiting})
        for (const Agent& agent : *agents) agent->Touches.Set(agent->Attribute.LocksTouches && !needsMask);
}

void NetworkServices::ShowMask(bool isShown) {
    if (isShown != std::exchange(_isMaskShown, isShown)) UIServices::Instance().ShowWaitWebBack(isShown);
}

void NetworkServices::CheckWorkingRequest() {
    while (!_working.empty()) {
        WebRequestAgent& oldest = *_working.front();
        if (!oldest.Answer || oldest.MustTryAgain()) {
            if (!oldest.Answer || Time::RealNow() < oldest.AnswerTime + RetryPause) return;
            LogInfo("Retry remote call '{}'", oldest.Request.Method);
            ++oldest.RequestCount;
            return InterSend(oldest);
        }
        // What follows may drop all requests and start afresh.
        const Agent agent = std::move(_working.front());
        _working.pop_front();
        const int generation = _generation;
        agent->Touches.Set(false);
        ShowMask(false); // what the answer opens must not lie below it
        if (agent->Answer->IsOk())
            Complete(*agent);
        else
            OnNetworkError(*agent);
        if (generation == _generation && !agent->Attribute.AllowMutl) _singles.erase(agent->Request.Method);
    }
}

void NetworkServices::CheckWaitRequest() {
    while (!_waiting.empty() && _working.size() < AgentCount) {
        const auto keepsBack = [&](const Agent& earlier) { return earlier->MustEndBefore(*_waiting.front()); };
        if (std::ranges::any_of(_working, keepsBack)) return;
        _working.push_back(std::move(_waiting.front()));
        _waiting.pop_front();
        Send(*_working.back());
    }
}

void NetworkServices::Send(WebRequestAgent& agent) {
    agent.StartTime = Time::RealNow();
    const std::string text = fmt::format("data={}&id={}&time={}", agent.Request.Data, agent.NetId, LocalSeconds());
    agent.Text = "sign=" + MD5Utility::GetMD5Encrypt(text, _salt) + "&" + text;
    InterSend(agent);
}

void NetworkServices::InterSend(WebRequestAgent& agent) {
    agent.Answer.reset();
    HttpRequest request{.Method = "POST", .Url = _server + "/" + agent.Request.Method, .Body = agent.Text};
    request.TimeoutSeconds = Timeout;
    request.SizeLimit = ReplyLimit;
    const auto take = [&agent](Engine::HttpResponse& response) {
        agent.Answer = std::move(response);
        agent.AnswerTime = Time::RealNow();
    };
    if (Guarded([&] { agent.Connection = _transport(std::move(request), &agent, take); })) return;
    Engine::HttpResponse none{.Error = "it could not be sent"}; // or all later requests would wait for it
    take(none);
}

void NetworkServices::OnNetworkError(const WebRequestAgent& agent) {
    const Engine::HttpResponse& answer = *agent.Answer;
    onRemoteFailed(agent.Request.Method);
    if (agent.Attribute.IsOptional || (answer.IsConnectionError() && agent.Attribute.IgnoreTimeout)) return;
    LogError("{} error : {}:{}", agent.Request.Method, answer.Status, answer.Error);
    onNetworkError(answer.Status, answer.Error);
    agent.Fail(answer.Status, answer.Error);
}

void NetworkServices::Complete(const WebRequestAgent& agent) {
    const std::string& method = agent.Request.Method;
    const std::string text = ReadText(*agent.Answer);
    const std::optional<Json> reply = ParseJson(text);
    const auto member = [&](const char* name) -> const Json& {
        static const Json none;
        const auto found = reply->find(name);
        return found == reply->end() ? none : *found;
    };
    std::int64_t code = 0;
    bool isReadable = reply && reply->is_object() && (member("code").is_null() || NumberFromJson(member("code"), code));
    if (isReadable && code != 0) {
        std::string message;
        TextFromJson(member("message"), message);
        onRemoteFailed(method);
        if (agent.IsTooLate(code))
            LogInfo("{} came after the end of its day: {}", method, message);
        else
            Guarded([&] { OnServerError(method, code, message); });
        return agent.Fail(code, message);
    }
    if (isReadable && !Guarded([&] { isReadable = agent.Request.Result(member("data")); }))
        LogError("{}: the rest of its reply was left out", method);
    if (!isReadable) {
        LogError("the reply to {} is unreadable ({} bytes)", method, agent.Answer->Body.size());
        agent.Fail(agent.Answer->Status, "unreadable reply");
        if (text.empty()) return onRemoteFailed(method);
    }
    HintServices::Instance().NotifyNetworkCheck();
    onRemoteCallback(method);
}

void NetworkServices::OnServerError(const std::string& method, std::int64_t code, const std::string& message) {
    LogError("{}: {} {}", method, code, message);
    if (code == LoginExpired) {
        constexpr int title = 130150, content = 130151, ok = 110001;
        PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(content))
            .SetBtnOk(
                [] {
                    NetworkServices::Instance().onNetworkError.Clear();
                    GameController::BackToLogin();
                },
                ok)
            .OpenUI();
    } else if (code == PlayerBanned && !UIServices::Instance().IsWindowOpen(UiEnum::Panel_Login)) {
        GameController::BackToLogin();
        GameController::PlayerIsBanned(message);
    } else if (CannotStore(code) && !UIServices::Instance().IsWindowOpen(UiEnum::Panel_Login)) {
        if (!std::exchange(_hasToldWhyNotStored, true)) TellWhyNotStored(code);
    }
}

bool NetworkServices::CannotStore(std::int64_t code) { return code == SaveCode::NoRoom || code == SaveCode::Damaged; }

void NetworkServices::TellWhyNotStored(std::int64_t code) {
    constexpr int title = 147000, damaged = 147001, noRoom = 147005;
    const int content = code == SaveCode::NoRoom ? noRoom : damaged;
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(content)).OpenUI();
}

} // namespace Morvell
