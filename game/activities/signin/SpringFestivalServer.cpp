/*
 * Holds the client's copy of the holiday sign-in, replaced whole on each sync and marked by
 * SetClaimed in between.
 */
#include "game/activities/signin/SpringFestivalServer.h"

#include "game/app/account/TimeHelper.h"

#include <algorithm>

namespace Morvell {

void SpringFestivalServer::SyncServerData(const SpringSignInData& data) {
    StartTime = data.startTime;
    CloseTime = data.endTime;
    SignDay = data.signInDay;
    SignInfos.clear();
    // Makes new objects, so a SignInfo pointer kept from before a sync no longer follows the data.
    for (const SignInfo& day : data.springSignItem) SignInfos.push_back(std::make_shared<SignInfo>(day));
}

void SpringFestivalServer::SetClaimed(int giftId) {
    for (const auto& day : SignInfos)
        if (day->giftId == giftId) day->state = 1;
}

std::int64_t SpringFestivalServer::GetCloseTime() const {
    // Never negative: 30 seconds ahead gives 30, a past time gives 0.
    return std::max<std::int64_t>(0, CloseTime - TimeHelper::ClientNowSeconds());
}

bool SpringFestivalServer::HaveHint() const {
    return IsOpen() && std::ranges::any_of(SignInfos, [this](const auto& day) { return CanGetAward(*day); });
}

bool SpringFestivalServer::IsAllAwardGetCompleted() const {
    return std::ranges::all_of(SignInfos, [](const auto& day) { return day->state != 0; });
}

} // namespace Morvell
