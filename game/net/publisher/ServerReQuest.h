#pragma once
// Asks the server the same question until it says yes, or too often no.

#include "engine/base/Ref.h"
#include "game/Engine.h"
#include "game/net/ServerHelper.h"

#include <functional>

namespace Morvell {

class ServerReQuest : public RefTarget {
public:
    using OnResult = std::function<void(bool)>;
    /// Sends the question once.
    using Query = std::function<void(OnResult onAnswer, ServerHelper::OnError onError)>;

    static constexpr float ReInterval = 0.5f; ///< seconds between a no and the next question
    static constexpr int ReQuestCount = 20;   ///< questions after the first

    /// `result` hears once; a request that fails ends it with no.
    void StartQuest(Query query, OnResult result);
    /// Nobody hears of it any more.
    void Stop();

private:
    void ReQuestCall();
    void TryGetResult(bool success);
    void End(bool success);

    Query _query;
    OnResult _result;
    int _curQuestCount = 0;
};

} // namespace Morvell
