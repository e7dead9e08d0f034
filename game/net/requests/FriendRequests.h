#pragma once
// Friends, their requests and their gifts. The replies are written into FriendServices.

#include "game/net/ServerHelper.h"
#include "game/net/records/FriendRecords.h"

namespace Morvell::ServerHelper {

void openFriends(Action onComplete = {}, OnError failedAction = {});
/// Claims gifts.
void handleAward(std::vector<std::int64_t> tags, Action onComplete = {}, OnError failedAction = {});
/// Gives a gift to each of these friends.
void handleGift(std::vector<std::int64_t> ids, Action onComplete = {}, OnError failedAction = {});
/// One friend, or AllFriends.
void handleDelete(std::int64_t id, Action onComplete = {}, OnError failedAction = {});
void handleApply(FriendAnswer type, std::vector<std::int64_t> ids, Action onComplete = {}, OnError failedAction = {});
void innerRecommend(Action onComplete = {}, OnError failedAction = {});
void queryFriend(std::int64_t id, std::function<void(const FriendData&)> onComplete, OnError failedAction = {});
void applyFriend(std::int64_t id, Action onComplete = {}, OnError failedAction = {});
void heartBeat(std::function<void(const std::vector<int>& flags)> onComplete, OnError failedAction = {});

} // namespace Morvell::ServerHelper
