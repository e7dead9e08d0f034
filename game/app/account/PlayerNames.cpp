/*
 * Turns the base-62 texts of names and picture addresses into something to show. A picture request
 * is answered from the loader's map when its text is known there; otherwise it joins a queue that
 * is worked off one download at a time. Each reply stores its result, calls back if the owner
 * still exists and starts the next download.
 */
#include "game/app/account/PlayerNames.h"

#include "engine/base/Codec.h"
#include "engine/base/Http.h"
#include "engine/base/Text.h"
#include "engine/draw/Picture.h"
#include "game/app/account/PlayerDataServices.h"

#include <deque>

namespace Morvell {

namespace {

/// The plain text of a base-62 text; none when it is no such text.
std::optional<std::string> Decode(const std::string& text) {
    std::optional<std::string> plain = FromBase62(text);
    // Ordinary words can also be base-62 texts, so decoded bytes that are not UTF-8 count as no
    // text.
    if (plain && !IsValidUtf8(*plain)) plain.reset();
    return plain;
}

/// Fetches pictures of players, one at a time.
class HeadLoader : public Singleton<HeadLoader> {
public:
    struct HeadData {
        std::string URL;
        Ref<RefTarget> Owner;
        std::function<void(const PlayerNames::Head&)> OnBack;
    };

    void Get(HeadData request) {
        constexpr const char* builtInHead = "touxiang1";
        // Entered without a picture, so the built-in head is answered at once with none and is not
        // downloaded.
        if (request.URL == builtInHead) _heads.try_emplace(request.URL);
        if (const auto known = _heads.find(request.URL); known != _heads.end()) {
            const PlayerNames::Head head = known->second;
            request.OnBack(head);
            return;
        }
        _waiting.push_back(std::move(request));
        LoadNext();
    }

    void ClearWaiting() { _waiting.clear(); }

private:
    void LoadNext() {
        // The only gate that keeps downloads single; a request that meets a running one stays in
        // the queue.
        if (_isLoading || _waiting.empty()) return;
        _isLoading = true;
        HeadData request = std::move(_waiting.front());
        _waiting.pop_front();
        HttpRequest http;
        http.Url = Decode(request.URL).value_or("");
        http.SizeLimit = 2u << 20;
        SendHttp(std::move(http), this, [this, request = std::move(request)](HttpResponse& response) {
            const PlayerNames::Head head = response.IsOk() ? Pictures::Decode(response.Body) : nullptr;
            // A failed download is stored as none, too, so later requests for this text find it
            // and do not try again.
            _heads.try_emplace(request.URL, head);
            // Cleared before the callback, which may itself ask for a picture and so start the
            // next download. The LoadNext below then finds the loader busy and returns.
            _isLoading = false;
            if (request.Owner) Guarded([&] { request.OnBack(head); });
            LoadNext();
        });
    }

    std::map<std::string, PlayerNames::Head> _heads; ///< a failed one stays none
    std::deque<HeadData> _waiting;
    bool _isLoading = false;
};

} // namespace

std::string PlayerNames::GetRoleName(const std::string& str) {
    // A default name must be caught first: "user1234" consists of base-62 characters and could be
    // decoded into something else. A text that cannot be decoded is shown as it is.
    return IsDefaultName(str) ? str : Decode(str).value_or(str);
}

void PlayerNames::SetUserName(const std::string& name) {
    if (!name.empty()) PlayerDataServices::Instance().UserName = name;
}

void PlayerNames::GetHeadIcon(const std::string& url, Ref<RefTarget> owner, std::function<void(const Head&)> onBack) {
    HeadLoader::Instance().Get({url, std::move(owner), std::move(onBack)});
}

void PlayerNames::ClearLoadHead() { HeadLoader::Instance().ClearWaiting(); }

} // namespace Morvell
