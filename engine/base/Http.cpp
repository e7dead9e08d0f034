/*
 * Runs web requests with libcurl on one worker thread and hands their answers to handlers on the
 * main thread. SendHttp keeps a Call for the main thread and gives the shared HttpJob to the
 * Worker; curl's callbacks and Finish fill the job under Lock, and PumpHttp takes pieces and
 * finished answers out and runs the handlers. An abort travels the other way, as an atomic flag
 * and a wake-up. Calls and TheWorker have no lock, so the public functions that use them belong on
 * one thread. The worker starts with the first request and ends in StopHttp.
 */
#include "engine/base/Http.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <curl/curl.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <csignal>
#include <mutex>
#include <thread>

namespace Engine {

namespace {
constexpr std::size_t PieceSize = 4096;
constexpr std::size_t WaitingLimit = 1u << 20; // a download pauses when the main thread falls behind this far
constexpr long RedirectLimit = 5;

bool IsThisMachine(const std::string& url) {
    CURLU* parts = curl_url();
    char* text = nullptr;
    if (curl_url_set(parts, CURLUPART_URL, url.c_str(), 0) == CURLUE_OK) curl_url_get(parts, CURLUPART_HOST, &text, 0);
    const std::string host = ToLower(text ? text : "");
    curl_free(text);
    curl_url_cleanup(parts);
    return host == "localhost" || host == "[::1]" ||
           (host.starts_with("127.") && host.find_first_not_of("0123456789.") == std::string::npos);
}

std::atomic<bool> IsReachable{true};
std::mutex Lock; // guards what a job has received, and the worker's list of new jobs
std::condition_variable SomethingArrived;
} // namespace

/// One request on both threads. The worker fills Response and Waiting under the lock; owner and handlers stay on the
/// main thread, in Calls.
struct HttpJob {
    HttpRequest Request;
    HttpResponse Response;
    std::string Waiting; ///< pieces for OnData that the main thread has not taken yet
    bool HasHead = false, IsPaused = false, IsDone = false;
    std::atomic<bool> IsAborted{false};

    // Used by the worker alone.
    CURL* Transfer = nullptr;
    curl_slist* Headers = nullptr;
    // Counts what OnData has already taken too, so SizeLimit holds for the whole answer and not
    // just for what is waiting.
    std::size_t Received = 0;
    long Status = 0;
    bool IsTooLong = false;

    // With a status such as 404 the text goes to Response.Body even when OnData is set, so that
    // OnDone can read the error.
    bool IsStreaming() const { return Request.OnData && Status >= 200 && Status < 300; }
};

namespace {
/// Escapes what may not stand in an address; what is escaped already stays.
std::string EscapeUrl(std::string_view url) {
    // The percent sign is allowed, so "/a b" becomes "/a%20b" and "/a%20b" stays as it is.
    constexpr std::string_view allowed = "-._~:/?#[]@!$&'()*+,;=%";
    std::string escaped;
    for (const unsigned char c : url) {
        if (std::isalnum(c) || allowed.find(static_cast<char>(c)) != allowed.npos) escaped += static_cast<char>(c);
        else escaped += fmt::format("%{:02X}", c);
    }
    return escaped;
}

std::size_t TakeHeader(char* data, std::size_t, std::size_t length, void* user) {
    HttpJob& job = *static_cast<HttpJob*>(user);
    const std::string_view line(data, length);
    const std::lock_guard guard(Lock);
    if (line.starts_with("HTTP/")) job.Response.Headers.clear(); // after a redirect the last answer counts
    const std::size_t colon = line.find(':');
    // A name that comes twice keeps its last value.
    if (colon != line.npos)
        job.Response.Headers[ToLower(std::string(line.substr(0, colon)))] = TrimText(line.substr(colon + 1));
    return length;
}

std::size_t TakeBody(char* data, std::size_t, std::size_t length, void* user) {
    HttpJob& job = *static_cast<HttpJob*>(user);
    if (job.Status == 0) curl_easy_getinfo(job.Transfer, CURLINFO_RESPONSE_CODE, &job.Status);
    const std::lock_guard guard(Lock);
    // Checked before anything is counted or stored, because curl hands over the same block again
    // after the pause. Waiting can therefore pass the limit by one block at most.
    if (job.IsStreaming() && job.Waiting.size() > WaitingLimit) {
        job.IsPaused = true;
        return CURL_WRITEFUNC_PAUSE;
    }
    job.Received += length;
    job.IsTooLong = job.Received > job.Request.SizeLimit;
    // Any count other than `length` makes curl end the transfer; Finish then gives IsTooLong as
    // the reason.
    if (job.IsTooLong) return 0;
    (job.IsStreaming() ? job.Waiting : job.Response.Body).append(data, length);
    if (job.IsStreaming()) {
        job.Response.Status = static_cast<int>(job.Status);
        job.HasHead = true;
        SomethingArrived.notify_all();
    }
    return length;
}

class Worker {
public:
    Worker() {
        std::signal(SIGPIPE, SIG_IGN); // a server that hangs up must not end the program
        curl_global_init(CURL_GLOBAL_DEFAULT);
        // The thread uses the multi handle at once, so it must exist before the thread starts.
        _multi = curl_multi_init();
        _thread = std::thread([this] { Run(); });
    }

    ~Worker() {
        _isStopping = true;
        // Without this the thread could sit in its poll for up to a second before it sees the
        // flag. It must be joined before the cleanup, since Run still closes its jobs on the way
        // out.
        Wake();
        _thread.join();
        curl_multi_cleanup(_multi);
        curl_global_cleanup();
    }

    void Start(std::shared_ptr<HttpJob> job) {
        {
            const std::lock_guard guard(Lock);
            _new.push_back(std::move(job));
        }
        Wake();
    }

    // May be called from either thread. A wake-up that comes before the poll is not lost: the next
    // poll returns at once.
    void Wake() { curl_multi_wakeup(_multi); }

private:
    void Run() {
        while (!_isStopping) {
            TakeNewJobs();
            int running = 0;
            curl_multi_perform(_multi, &running);
            int left = 0;
            // The result is copied into the call before Finish removes the transfer, which makes
            // the message invalid.
            while (const CURLMsg* message = curl_multi_info_read(_multi, &left))
                if (message->msg == CURLMSG_DONE) Finish(*JobOf(message->easy_handle), message->data.result);
            DropAborted();
            curl_multi_poll(_multi, nullptr, 0, 1000, nullptr);
        }
        for (const auto& job : _jobs) Close(*job);
    }

    void TakeNewJobs() {
        std::vector<std::shared_ptr<HttpJob>> fresh;
        {
            const std::lock_guard guard(Lock);
            fresh.swap(_new);
            for (const auto& job : _jobs)
                if (job->IsPaused && job->Waiting.empty()) _resumed.push_back(job.get()), job->IsPaused = false;
        }
        // Must run outside Lock: curl may call TakeBody from in here, which takes Lock itself.
        // IsPaused is cleared beforehand because that same call may set it again.
        for (const HttpJob* job : _resumed) curl_easy_pause(job->Transfer, CURLPAUSE_CONT);
        _resumed.clear();
        for (auto& job : fresh) {
            Open(*job);
            _jobs.push_back(std::move(job));
        }
    }

    void Open(HttpJob& job) {
        const HttpRequest& request = job.Request;
        CURL* transfer = job.Transfer = curl_easy_init();
        const std::string url = EscapeUrl(request.Url);
        bool hasContentType = false;
        for (const auto& [name, value] : request.Headers) {
            // A line break would let one header smuggle in others, so such a header is left out.
            if ((name + value).find_first_of("\r\n") != std::string::npos) continue;
            hasContentType |= ToLower(name) == "content-type";
            // A header without a value needs this spelling, or it would be left out.
            job.Headers = curl_slist_append(job.Headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
        }
        // A name with nothing after the colon removes curl's own header: here the form type it
        // would give a POST, below the wait for the server's consent before a larger body.
        if (!hasContentType) job.Headers = curl_slist_append(job.Headers, "Content-Type:");
        job.Headers = curl_slist_append(job.Headers, "Expect:");
        curl_easy_setopt(transfer, CURLOPT_URL, url.c_str());
        if (IsThisMachine(url)) curl_easy_setopt(transfer, CURLOPT_PROXY, ""); // whatever the environment names
        curl_easy_setopt(transfer, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(transfer, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        // A redirect that answers a POST is not followed; its 3xx status reaches OnDone.
        curl_easy_setopt(transfer, CURLOPT_FOLLOWLOCATION, request.Method == "GET" ? 1L : 0L);
        curl_easy_setopt(transfer, CURLOPT_MAXREDIRS, RedirectLimit);
        curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
        // 2.5 seconds become 2500 ms; 0 or less becomes 0, which means no limit to curl.
        curl_easy_setopt(transfer, CURLOPT_TIMEOUT_MS, static_cast<long>(std::max(request.TimeoutSeconds, 0.f) * 1000));
        if (request.SilenceSeconds > 0) {
            curl_easy_setopt(transfer, CURLOPT_CONNECTTIMEOUT, static_cast<long>(request.SilenceSeconds));
            curl_easy_setopt(transfer, CURLOPT_LOW_SPEED_TIME, static_cast<long>(request.SilenceSeconds));
            curl_easy_setopt(transfer, CURLOPT_LOW_SPEED_LIMIT, 1L); // bytes a second
        }
        curl_easy_setopt(transfer, CURLOPT_HTTPHEADER, job.Headers);
        curl_easy_setopt(transfer, CURLOPT_HEADERFUNCTION, TakeHeader);
        curl_easy_setopt(transfer, CURLOPT_HEADERDATA, &job);
        curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, TakeBody);
        curl_easy_setopt(transfer, CURLOPT_WRITEDATA, &job);
        curl_easy_setopt(transfer, CURLOPT_PRIVATE, &job);
        if (request.Method == "POST") {
            curl_easy_setopt(transfer, CURLOPT_POST, 1L);
            // The explicit size lets the body contain zero bytes. curl does not copy the body, so
            // the job must outlive the transfer; _jobs holds it until it is closed.
            curl_easy_setopt(transfer, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Body.size()));
            curl_easy_setopt(transfer, CURLOPT_POSTFIELDS, request.Body.data());
        }
        curl_multi_add_handle(_multi, transfer);
    }

    static HttpJob* JobOf(CURL* transfer) {
        HttpJob* job = nullptr;
        curl_easy_getinfo(transfer, CURLINFO_PRIVATE, &job);
        return job;
    }

    // The transfer leaves the multi handle before it is freed, and its headers go after it because
    // it refers to them. The null at the end makes a second call do nothing.
    void Close(HttpJob& job) {
        if (!job.Transfer) return;
        curl_multi_remove_handle(_multi, job.Transfer);
        curl_easy_cleanup(job.Transfer);
        curl_slist_free_all(job.Headers);
        job.Transfer = nullptr;
    }

    void Finish(HttpJob& job, CURLcode result) {
        // Must be asked before Close frees the transfer.
        curl_easy_getinfo(job.Transfer, CURLINFO_RESPONSE_CODE, &job.Status);
        Close(job);
        const std::lock_guard guard(Lock);
        if (result == CURLE_OK) {
            job.Response.Status = static_cast<int>(job.Status);
            job.HasHead = true;
        } else {
            // A failed transfer counts as no answer, even if a status and part of the body had
            // come.
            job.Response.Status = 0;
            job.Response.Body.clear();
            job.Response.Error = job.IsTooLong ? "the answer is too long" : curl_easy_strerror(result);
        }
        job.IsDone = true;
        // This may release the last reference to an aborted job, so `job` must not be used after
        // it.
        std::erase_if(_jobs, [&](const auto& other) { return other.get() == &job; });
        SomethingArrived.notify_all();
    }

    void DropAborted() {
        std::erase_if(_jobs, [this](const auto& job) {
            if (!job->IsAborted) return false;
            Close(*job);
            return true;
        });
    }

    CURLM* _multi = nullptr;
    std::vector<std::shared_ptr<HttpJob>> _new, _jobs;
    std::vector<HttpJob*> _resumed;
    std::atomic<bool> _isStopping{false};
    std::thread _thread;
};

/// What the main thread keeps of a request: the worker never touches owners and handlers.
struct Call {
    std::shared_ptr<HttpJob> Job;
    Ref<RefTarget> Owner;
    // Tells a request sent without an owner from one whose owner is gone; Owner is empty in both
    // cases.
    bool HasOwner = false;
    std::function<void(HttpResponse&)> OnDone;
    std::function<bool(std::string_view)> OnData;
    std::function<void(const HttpResponse&)> OnHead;
    bool IsHeadDelivered = false;
};

std::unique_ptr<Worker> TheWorker;
std::vector<std::shared_ptr<Call>> Calls;

void AbortJob(HttpJob& job) {
    job.IsAborted = true;
    if (TheWorker) TheWorker->Wake();
}

/// False when the receiver does not want more.
bool DeliverPieces(Call& call) {
    if (!call.OnData) return true;
    std::string pieces;
    {
        const std::lock_guard guard(Lock);
        if (!call.Job->HasHead) return true;
        // The pieces are taken out in one swap, so that handlers run without Lock and do not hold
        // up the worker. Emptying Waiting is also what lets a paused transfer go on.
        pieces.swap(call.Job->Waiting);
        if (call.Job->IsPaused) TheWorker->Wake();
    }
    if (!std::exchange(call.IsHeadDelivered, true) && call.OnHead) {
        HttpResponse head;
        {
            const std::lock_guard guard(Lock);
            head.Status = call.Job->Response.Status;
            head.Headers = call.Job->Response.Headers;
        }
        Guarded([&] { call.OnHead(head); });
    }
    // 10000 bytes arrive as 4096, 4096 and 1808. The handler may abort its own request, hence the
    // check before each piece; one that throws leaves wantsMore false and ends the request.
    for (std::size_t at = 0; at < pieces.size() && !call.Job->IsAborted; at += PieceSize) {
        bool wantsMore = false;
        Guarded([&] { wantsMore = call.OnData(std::string_view(pieces).substr(at, PieceSize)); });
        if (!wantsMore) return false;
    }
    return true;
}

// The caller must hold Lock.
bool IsAnythingThere() {
    return std::ranges::any_of(Calls, [](const auto& call) { return call->Job->IsDone || !call->Job->Waiting.empty(); });
}
} // namespace

HttpHandle SendHttp(HttpRequest request, Ref<RefTarget> owner, std::function<void(HttpResponse&)> onDone) {
    auto call = std::make_shared<Call>();
    call->HasOwner = static_cast<bool>(owner);
    call->Owner = std::move(owner);
    call->OnDone = std::move(onDone);
    call->OnData = request.OnData;
    call->OnHead = std::exchange(request.OnHead, nullptr);
    call->Job = std::make_shared<HttpJob>();
    call->Job->Request = std::move(request);
    if (call->OnData) call->Job->Request.OnData = [](std::string_view) { return true; }; // only tells the worker
    Calls.push_back(call);
    if (IsReachable) {
        if (!TheWorker) TheWorker = std::make_unique<Worker>();
        TheWorker->Start(call->Job);
    } else {
        // Even this failure is delivered by PumpHttp, so onDone does not run inside SendHttp.
        call->Job->Response.Error = "there is no network";
        call->Job->IsDone = true;
    }
    HttpHandle handle;
    handle._job = call->Job;
    return handle;
}

void HttpHandle::Abort() {
    if (!_job) return;
    AbortJob(*_job);
    // IsRunning is false from here on, though the worker drops the transfer a little later.
    std::erase_if(Calls, [this](const auto& call) { return call->Job == _job; });
}

bool HttpHandle::IsRunning() const {
    return _job && std::ranges::any_of(Calls, [this](const auto& call) { return call->Job == _job; });
}

void PumpHttp(float patience) {
    if (Calls.empty()) return;
    {
        std::unique_lock guard(Lock);
        if (patience > 0) SomethingArrived.wait_for(guard, std::chrono::duration<float>(patience), IsAnythingThere);
        if (!IsAnythingThere()) return;
    }
    const std::vector<std::shared_ptr<Call>> calls = Calls; // handlers start and abort requests
    for (const auto& call : calls) {
        HttpJob& job = *call->Job;
        // A handler that ran earlier in this round may have aborted this one.
        if (job.IsAborted) continue;
        if (call->HasOwner && !call->Owner) {
            AbortJob(job);
            std::erase(Calls, call);
            continue;
        }
        bool isDone = false;
        {
            const std::lock_guard guard(Lock);
            // Read before the pieces are taken: once it is true no more can come, so DeliverPieces
            // gets the last of them. The other way round, pieces that arrive in between would be
            // lost.
            isDone = job.IsDone;
        }
        const bool wantsMore = DeliverPieces(*call);
        if (job.IsAborted || (!isDone && wantsMore)) continue;
        if (!isDone) AbortJob(job);
        HttpResponse response;
        // Needs no lock: wantsMore without isDone has already gone on to the next call, and the
        // worker leaves the response of a finished job alone.
        if (wantsMore) response = std::move(job.Response);
        else response.Error = "aborted by the receiver";
        // Removed first, so that IsRunning is already false inside OnDone. The owner is asked
        // again below because OnData or OnHead may have ended it.
        std::erase(Calls, call);
        if (call->OnDone && (!call->HasOwner || call->Owner)) Guarded([&] { call->OnDone(response); });
    }
}

// The worker is joined before the calls go; their OnDone does not run.
void StopHttp() {
    TheWorker.reset();
    Calls.clear();
}

// The fields a = "1 2" and b = "&" give "a=1+2&b=%26".
std::string FormBody(const std::vector<std::pair<std::string, std::string>>& fields) {
    const auto escape = [](std::string_view text) {
        std::string escaped;
        for (const unsigned char c : text) {
            if (std::isalnum(c) || c == '-' || c == '.' || c == '_' || c == '*') escaped += static_cast<char>(c);
            else if (c == ' ') escaped += '+';
            else escaped += fmt::format("%{:02X}", c);
        }
        return escaped;
    };
    std::string body;
    for (const auto& [name, value] : fields) {
        if (!body.empty()) body += '&';
        body += escape(name) + '=' + escape(value);
    }
    return body;
}

void SetNetworkReachable(bool isReachable) { IsReachable = isReachable; }
bool IsNetworkReachable() { return IsReachable; }

} // namespace Engine
