#pragma once
// The battles of the side modes, extra tries, and the daily challenge.

#include "game/net/ServerHelper.h"
#include "game/net/records/ActivityFightRecords.h"

namespace Morvell {

struct ActivityConfig;
struct ChallengeDayConfig;

namespace ServerHelper {

using OnActivityEnd = std::function<void(const std::vector<ItemData>& gains, const EndChallengeDay_RecvData& reply)>;

void changeDifficult(const ChallengeDayConfig& challenge, Action onBack = {});
void buyChallengeTime(int activityId, Action onBack = {});
/// Opens a box of the daily challenge.
void getChallengeAward(int index, Action onBack = {});

/// Pays for a battle and begins it; a restored one is named by the stored fight id. `onBack` gets the chapter that
/// sets the difficulty.
void startChallengeDay(const ActivityConfig& activityConfig, std::string activityInfo, bool isRestoreFight,
                       std::function<void(int baseChapterId)> onBack, OnError onError = {});
/// Reports its end, again and again until the server has it; `Report` is one of ActivityFightRecords.h. `onEndFight`
/// does not run when the server refuses the result, which leads back to the login.
template <class Report>
void endChallengeDay(Report endFightData, const ActivityConfig& config, OnActivityEnd onEndFight, OnError onError);

} // namespace ServerHelper
} // namespace Morvell
