#pragma once
// The slot machine and the wishing well.

#include "game/net/ServerHelper.h"

namespace Morvell::ServerHelper {

void raffle(int count, Action onComplete = {}, OnError failedAction = {});
/// The reward for enough draws; `selectIndex` counts from 1.
void raffleAward(int configId, int selectIndex, Action onComplete = {}, OnError failedAction = {});
/// Where the lucky coins came from.
void getRaffleInfo(Action onComplete = {}, OnError failedAction = {});
/// The count of draws anew; a developer's server counts one more first.
void add(Action onComplete = {}, OnError failedAction = {});

/// What was won reaches the player only when `finish` is run, once: the window shows the wish first.
using OnWish = std::function<void(Action finish, int wishId, bool hasLevelChanged)>;
void wish(int index, OnWish onComplete, OnError failedAction = {});
void wishTaskAward(int cfgId, Action onSuccess = {});

} // namespace Morvell::ServerHelper
