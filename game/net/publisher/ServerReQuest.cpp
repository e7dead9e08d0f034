/*
 * Repeats a query on a timer until a yes, a failed request or the last allowed no, then reports
 * once through End. Starting a new quest silently drops the one before it.
 */
#include "game/net/publisher/ServerReQuest.h"

#include "engine/base/Log.h"
#include "game/app/framework/TimerService.h"

namespace Morvell {

void ServerReQuest::StartQuest(Query query, OnResult result) {
    Stop();
    _query = std::move(query);
    _result = std::move(result);
    ReQuestCall();
}

void ServerReQuest::Stop() {
    EndRefs();
    _result = nullptr;
    _curQuestCount = 0;
}

void ServerReQuest::ReQuestCall() {
    // An answer may come after Stop or after this object is gone, so self is tested first.
    const Ref<ServerReQuest> self = this;
    _query(
        [self](bool success) {
            if (self) self->TryGetResult(success);
        },
        [self](std::int64_t, const std::string&) {
            if (self) self->End(false);
        });
}

void ServerReQuest::TryGetResult(bool success) {
    // With a ReQuestCount of 20, the 21st no is final, after about ten seconds of pauses besides
    // the answers' own time.
    if (!success && _curQuestCount < ReQuestCount) {
        ++_curQuestCount;
        TimerService::Instance().Decrease(this, ReInterval, [this] { ReQuestCall(); });
        return LogInfo("没有获取到结果，尝试再次获取 当前次数：{}", _curQuestCount);
    }
    if (!success) LogInfo("实在没有获取到结果");
    End(success);
}

void ServerReQuest::End(bool success) {
    // _result is emptied before the call, so the listener may start a new quest from inside it.
    if (const OnResult result = std::exchange(_result, nullptr)) result(success);
}

} // namespace Morvell
