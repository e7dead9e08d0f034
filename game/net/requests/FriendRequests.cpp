/*
 * Sends the friend requests and keeps FriendServices in step with the answers. Some replies bring
 * data that is written in as it is; others are empty, and then the change is worked out from the
 * ids that were sent, which the callback holds as a copy. Lists and counts change only after the
 * server has agreed, and onComplete runs after that. Searching, applying and the heartbeat store
 * nothing and just pass the answer on.
 */
#include "game/net/requests/FriendRequests.h"

#include "game/modes/friends/FriendServices.h"
#include "game/net/Request.h"

namespace Morvell::ServerHelper {

void openFriends(Action onComplete, OnError failedAction) {
    const auto apply = [=](const openFriends_RecvData& reply) {
        // The reply goes in as a whole, whereas the other requests here change single parts of it.
        FriendServices::Instance().RefreshAllData(reply);
        Run(onComplete);
    };
    Request<openFriends_RecvData>("openFriends", openFriends_SendData{}, apply, std::move(failedAction));
}

void handleAward(std::vector<std::int64_t> tags, Action onComplete, OnError failedAction) {
    const auto apply = [=](const handleAward_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        FriendServices& friends = FriendServices::Instance();
        // The gifts to remove are those that were asked for, since the tags are taken from the
        // request and not from the reply.
        for (const std::int64_t tag : tags) friends.RemoveGiftData(tag);
        // A reply may leave out the count, and then the old one stays.
        friends.LeftAwardsCount = reply.leftAwardsCount.value_or(friends.LeftAwardsCount);
        Run(onComplete);
    };
    Request<handleAward_RecvData>("handleAward", handleAward_SendData{.tags = tags}, apply, std::move(failedAction));
}

void handleGift(std::vector<std::int64_t> ids, Action onComplete, OnError failedAction) {
    const auto apply = [=](const Empty_RecvData&) {
        FriendServices& friends = FriendServices::Instance();
        // The reply is empty, so the count is reduced here by the length of the list: 10 left and
        // 3 ids make 7. An id that is listed twice counts twice, and an empty list changes
        // nothing.
        friends.LeftPresentCount -= static_cast<int>(ids.size());
        for (const std::int64_t id : ids) friends.AddTransferred(id);
        Run(onComplete);
    };
    Request<Empty_RecvData>("handleGift", handleGift_SendData{.friendIds = ids}, apply, std::move(failedAction));
}

void handleDelete(std::int64_t id, Action onComplete, OnError failedAction) {
    const auto apply = [=](const Empty_RecvData&) {
        // AllFriends is a special id that names no single friend, so it must be tested before
        // RemoveFriend is tried.
        if (id == AllFriends) FriendServices::Instance().ClearAllFriendData();
        else FriendServices::Instance().RemoveFriend(id);
        Run(onComplete);
    };
    Request<Empty_RecvData>("handleDelete", handleDelete_SendData{.friendId = id}, apply, std::move(failedAction));
}

void handleApply(FriendAnswer type, std::vector<std::int64_t> ids, Action onComplete, OnError failedAction) {
    const auto apply = [=](const Empty_RecvData&) {
        FriendServices& friends = FriendServices::Instance();
        // The requests disappear whichever answer was given, as both settle them.
        for (const std::int64_t id : ids) friends.RemoveFriendRequest(id);
        // The empty reply says nothing about the new friends, so after an acceptance the data has
        // to be loaded again. A refusal adds nobody and needs no reload.
        if (type == AcceptFriend) friends.Reload();
        Run(onComplete);
    };
    Request<Empty_RecvData>("handleApply", handleApply_SendData{.friendIds = ids, .type = type}, apply,
                            std::move(failedAction));
}

void innerRecommend(Action onComplete, OnError failedAction) {
    const auto apply = [=](const innerRecommend_RecvData& reply) {
        FriendServices::Instance().RefreshRecommended(reply.friends);
        Run(onComplete);
    };
    Request<innerRecommend_RecvData>("innerRecommend", innerRecommend_SendData{}, apply, std::move(failedAction));
}

void queryFriend(std::int64_t id, std::function<void(const FriendData&)> onComplete, OnError failedAction) {
    // The friend found isn't stored. He is handed over by reference into the reply, so a caller
    // who wants to keep him must make a copy.
    const auto apply = [=](const queryFriend_RecvData& reply) { Run(onComplete, reply.found); };
    Request<queryFriend_RecvData>("queryFriend", queryFriend_SendData{.friendId = id}, apply, std::move(failedAction));
}

void applyFriend(std::int64_t id, Action onComplete, OnError failedAction) {
    // Nothing changes in FriendServices, because an application doesn't make a friend yet.
    const auto apply = [=](const Empty_RecvData&) { Run(onComplete); };
    Request<Empty_RecvData>("applyFriend", applyFriend_SendData{.friendId = id}, apply, std::move(failedAction));
}

// Sends one heartbeat. There is no timer here, so the caller sets the pace and also decides what
// the flags mean.
void heartBeat(std::function<void(const std::vector<int>&)> onComplete, OnError failedAction) {
    const auto apply = [=](const heartBeat_RecvData& reply) { Run(onComplete, reply.flags); };
    Request<heartBeat_RecvData>("heartBeat", heartBeat_SendData{}, apply, std::move(failedAction));
}

} // namespace Morvell::ServerHelper
