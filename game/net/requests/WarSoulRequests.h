#pragma once
// War souls and the shrine.

#include "game/net/ServerHelper.h"
#include "game/net/records/WarSoulRecords.h"

namespace Morvell::ServerHelper {

/// Draws once or ten times, and opens the window that reveals what has come.
void astrology(int count, Action onComplete = {}, OnError failedAction = {});
/// Claims a row of ShopWarBlessingConfig.
void astrologyAward(int configID, Action onComplete = {}, OnError failedAction = {});
void shrineGrade(Action onComplete = {}, OnError failedAction = {});
void shrineLevel(Action onComplete = {}, OnError failedAction = {});
/// Wakes a soul or raises its level; `type` as in spiritGrade_SendData.
void spiritGrade(int configID, int type, Action onComplete = {}, OnError failedAction = {});
/// `onComplete` runs before the line-up changes.
void wearSpirit(int configID, int type, int index, Action onComplete = {}, OnError failedAction = {});
/// Asks whether the soul's skill may be used.
void useSpriteSKill(int configID, std::function<void(bool flag)> onComplete, OnError failedAction = {});

} // namespace Morvell::ServerHelper
