#pragma once
// Friends and what they send each other.

#include "game/net/records/ItemRecords.h"

#include <optional>
#include <string>
#include <vector>

namespace Morvell {

/// A player as lists of friends show him.
struct FriendData {
    static constexpr std::int64_t NeverSeen = -1;
    std::int64_t id = 0; ///< 0: nobody
    std::string nick;
    std::string head;
    int power = 0;
    int level = 0;
    std::int64_t lastTime = 0; ///< of his last request, or NeverSeen
    bool operator==(const FriendData&) const = default;
    template <class F> void Fields(F&& f) {
        f("id", id), f("nick", nick), f("head", head), f("power", power), f("level", level), f("lastTime", lastTime);
    }
};

struct FriendGift {
    std::int64_t id = 0;  ///< who has sent it
    std::int64_t tag = 0; ///< its own id
    int configId = 0;
    int qualityId = 0;
    int count = 0;
    template <class F> void Fields(F&& f) {
        f("id", id), f("tag", tag), f("configId", configId), f("qualityId", qualityId), f("count", count);
    }
};

/// So many can be given a day, and so many claimed.
inline constexpr int FriendGiftsADay = 10;
/// In place of a friend's id in "handleDelete".
inline constexpr std::int64_t AllFriends = -1;
/// The `type` of "handleApply".
enum FriendAnswer : int { RefuseFriend, AcceptFriend };

} // namespace Morvell

namespace Morvell::ServerHelper {

using openFriends_SendData = RoleFirst_SendData;
using innerRecommend_SendData = RoleFirst_SendData;
using heartBeat_SendData = RoleFirst_SendData;

struct openFriends_RecvData {
    std::vector<FriendData> friends;
    std::vector<FriendGift> awards; ///< not yet claimed
    std::vector<FriendData> applys; ///< who asks to be a friend
    int leftPresentCount = 0;
    int leftAwardsCount = 0;
    int maxFriends = 0;
    std::vector<std::int64_t> haveGifts; ///< who has got his gift today
    FriendData selfInfo;
    template <class F> void Fields(F&& f) {
        f("friends", friends), f("awards", awards), f("applys", applys), f("leftPresentCount", leftPresentCount),
            f("leftAwardsCount", leftAwardsCount), f("maxFriends", maxFriends), f("haveGifts", haveGifts),
            f("selfInfo", selfInfo);
    }
};

struct handleAward_SendData : RoleFirst_SendData {
    std::vector<std::int64_t> tags;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("tags", tags); }
};
struct handleAward_RecvData : OnlyAward_RecvData {
    std::optional<int> leftAwardsCount; ///< gifts that have gone with their senders were not counted
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("leftAwardsCount", leftAwardsCount); }
};

struct handleGift_SendData : RoleFirst_SendData {
    std::vector<std::int64_t> friendIds;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("friendIds", friendIds); }
};

struct handleApply_SendData : RoleFirst_SendData {
    std::vector<std::int64_t> friendIds;
    int type = 0; ///< a FriendAnswer
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("friendIds", friendIds), f("type", type); }
};

struct queryFriend_SendData : RoleFirst_SendData {
    std::int64_t friendId = 0;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("friendId", friendId); }
};
using applyFriend_SendData = queryFriend_SendData;
using handleDelete_SendData = queryFriend_SendData;

struct queryFriend_RecvData {
    FriendData found;
    template <class F> void Fields(F&& f) { f("friend", found); }
};

struct innerRecommend_RecvData {
    std::vector<FriendData> friends;
    template <class F> void Fields(F&& f) { f("friends", friends); }
};

/// Two flags: whether gifts and whether requests of friends have arrived.
struct heartBeat_RecvData {
    std::vector<int> flags;
    template <class F> void Fields(F&& f) { f("flags", flags); }
};

} // namespace Morvell::ServerHelper
