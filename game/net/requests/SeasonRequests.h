#pragma once
// The ranked season's room, and the element arena.

#include "game/net/ServerHelper.h"
#include "game/net/records/SeasonRecords.h"

#include <memory>

namespace Morvell::ServerHelper {

/// Takes the player into this season's room, and fetches it.
void getRankScene(Action onBack = {});
/// The award for having reached a grade.
void getRankAward(RankGradeType rankGradeType, Action onBack = {});
/// Tells the server how far the running ranked battle has come.
void recordRankDamage();

/// For the paid order: a gift of the arena, whose successor takes its place.
void buyOperateGift_Element(std::shared_ptr<TimeOperateGift> gift, Action onComplete = {});

namespace ElementArena {
using OnRankInfo = std::function<void(const RankInfo&)>;
/// Takes the player into a group of this season, and fetches the lists.
void attendElement(OnRankInfo onComplete);
/// The list of everybody as `rankData`.
void queryGlobalElement(OnRankInfo onComplete);
void buyElementShop(int configId);
/// A battle's reward without the battle.
void clearElement(Action onComplete = {});
} // namespace ElementArena

} // namespace Morvell::ServerHelper
