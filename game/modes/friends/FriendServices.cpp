/*
 * Keeps the player's friends, gifts and requests in memory, sends his actions to the server and
 * works out what may be shown or done. Requests go out through ServerHelper; the methods under
 * replies change the lists, RefreshAllData replacing them whole. Methods that change friends or
 * gifts end in GetGitData, which keeps FriendGifts and FriendGiftDataCache in step. InitData
 * starts a heartbeat that renews itself and adds to HintFlags.
 */
#include "game/modes/friends/FriendServices.h"

#include "engine/base/Random.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/LogHelper.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

// --- logins ---

void FriendServices::InitData() {
    // A full day's allowance is assumed until RefreshAllData brings the server's counts.
    LeftPresentCount = LeftAwardsCount = FriendGiftsADay;
    HintFlags = {FriendFlags::Gift, FriendFlags::Request};
    HeartBeat();
}

void FriendServices::Refresh() {
    // An empty reply clears the friends, gifts, requests and the record of who has had a gift. It
    // overwrites the two counts as well, so InitData has to come after it.
    RefreshAllData({});
    Recommended.clear();
    _refreshLimit.clear();
    _isAnswering = false;
    InitData();
}

void FriendServices::HeartBeat() {
    // Ends the earlier timer first, or a second InitData would leave two heartbeats side by side.
    // It stands before the test below so that the old one also stops when friends are switched
    // off.
    if (_heartBeat) _heartBeat->isTerminate = true;
    if (FriendConfig.friendsMaxCount <= 0 || FriendConfig.connectTime <= 0) return; // a server without friends
    ServerHelper::heartBeat([this](const std::vector<int>& flags) {
        // The enum's value is the place in flags: a reply of {0, 1} adds Request alone. A shorter
        // reply is accepted, and a 0 does not take back a hint already set.
        for (const FriendFlags flag : {FriendFlags::Gift, FriendFlags::Request})
            if (const auto place = static_cast<std::size_t>(flag); place < flags.size() && flags[place] == 1)
                HintFlags.insert(flag);
    });
    const auto period = static_cast<float>(FriendConfig.connectTime);
    _heartBeat = TimerService::Instance().Decrease(this, period, [this] { HeartBeat(); });
}

// --- questions ---

std::int64_t FriendServices::GetLastTime(RefreshActionType type) const {
    const auto limit = _refreshLimit.find(type);
    // The last second still counts: a limit of 60 seconds set at 1000 is kept as 1060, so at 1060
    // the list is still blocked and from 1061 it is free.
    return limit == _refreshLimit.end() || limit->second < TimeHelper::ClientNowSeconds() ? NoLimit : limit->second;
}

std::pair<bool, std::int64_t> FriendServices::GetRoleOnLineData(std::int64_t lastTime) const {
    const std::int64_t seconds = TimeHelper::ClientNowSeconds() - lastTime;
    return {seconds < FriendConfig.offLineTime, seconds};
}

FriendServices::LineState FriendServices::GetLineState(const FriendData& player) const {
    constexpr std::int64_t lineRule = 30 * TimeHelper::OneDayMax;
    const auto [isOnline, seconds] = GetRoleOnLineData(player.lastTime);
    // The second bound matters just for players who are not online; one last seen exactly 30 days
    // ago is already OffLine30Up.
    return isOnline ? LineState::OnLine : seconds < lineRule ? LineState::OffLine : LineState::OffLine30Up;
}

bool FriendServices::IsTransferred(std::int64_t roleID) const {
    return std::ranges::count(_transferredRoleID, roleID) > 0;
}

FriendData FriendServices::GetFriendData(std::int64_t id) const {
    const auto found = std::ranges::find(FriendDatas, id, &FriendData::id);
    return found == FriendDatas.end() ? FriendData{} : *found;
}

FriendServices::Players FriendServices::SortFriendData(Players players) const {
    // Pairs compare by state first, in the order of the enum, and the minus puts greater power in
    // front: online 80, online 50, then offline 900. Equal pairs keep their order.
    const auto order = [this](const FriendData& one) { return std::pair(GetLineState(one), -one.power); };
    std::ranges::stable_sort(players, {}, order);
    return players;
}

// Entry i of the cache is the sender of FriendGifts[i], so a friend with two gifts appears twice.
// The result is the member itself, which the next call refills.
const FriendServices::Players& FriendServices::GetGitData() {
    // GetFriendData returns an empty record for somebody who is no friend, and an id of 0 is taken
    // as its mark.
    std::erase_if(FriendGifts, [this](const FriendGift& gift) { return GetFriendData(gift.id).id == 0; });
    FriendGiftDataCache.clear();
    for (const FriendGift& gift : FriendGifts) FriendGiftDataCache.push_back(GetFriendData(gift.id));
    return FriendGiftDataCache;
}

// Points into FriendGifts, so the result must not be kept across a change to that list.
const FriendGift* FriendServices::GetFriendGift(const FriendData& row) const {
    const auto found = std::ranges::find(FriendGifts, row.id, &FriendGift::id);
    return found == FriendGifts.end() ? nullptr : &*found;
}

// --- requests ---

FriendServices::Action FriendServices::Limiting(RefreshActionType type, int seconds, Action action) {
    // The limit is written when the returned action runs, not when it is made. The wait therefore
    // counts from the reply, and a failed request leaves the list free to be asked for again.
    return [=, this] {
        _refreshLimit[type] = TimeHelper::ClientNowSeconds() + seconds;
        if (action) action();
    };
}

// The action may run before this returns, when the list is fresh, or later with the reply. A
// forced fetch starts the limit anew too.
void FriendServices::GetFriendData(Action action, bool force) {
    constexpr auto type = RefreshActionType::RefreshData;
    if (force || CanRequestData(type))
        ServerHelper::openFriends(Limiting(type, FriendConfig.friendsUpdateTime, action));
    else if (action)
        action();
}

void FriendServices::Reload() {
    GetFriendData([] { UIServices::Instance().UpdateWindow(UiEnum::Panel_Friends); }, true);
}

bool FriendServices::GetNewRecommendedFriends(Action action) {
    constexpr auto type = RefreshActionType::RefreshRecommended;
    if (!CanRequestData(type)) return false;
    ServerHelper::innerRecommend(Limiting(type, FriendConfig.recommendTime, std::move(action)));
    return true;
}

void FriendServices::TransferGift(std::int64_t id, Action action) { ServerHelper::handleGift({id}, std::move(action)); }

bool FriendServices::CanTransfer() const {
    return LeftPresentCount > 0 &&
           std::ranges::any_of(FriendDatas, [this](const FriendData& one) { return !IsTransferred(one.id); });
}

// With 14 friends still without a gift and 10 presents left, four ids are struck out at random.
// CanTransfer has made sure that a present and a friend are there, so the loop leaves at least one
// id.
void FriendServices::TransferAll(Action action) {
    if (!CanTransfer()) return;
    std::vector<std::int64_t> ids;
    for (const FriendData& one : FriendDatas)
        if (!IsTransferred(one.id)) ids.push_back(one.id);
    while (std::ssize(ids) > LeftPresentCount) ids.erase(ids.begin() + Random::Range(0, static_cast<int>(ids.size())));
    ServerHelper::handleGift(std::move(ids), std::move(action));
}

void FriendServices::AcceptGift(std::vector<std::int64_t> tags, Action action) {
    // After a failure the gifts held here may no longer match the server's, so they are fetched
    // again, whatever the error was.
    ServerHelper::handleAward(std::move(tags), std::move(action), [this](auto&&...) { Reload(); });
}

void FriendServices::AcceptTotalGift(Action action) {
    if (LeftAwardsCount < 1) return;
    std::vector<std::int64_t> tags;
    // Takes from the front: with 5 gifts and 3 claims left, the first three tags are sent and the
    // other two gifts wait.
    for (const FriendGift& gift : FriendGifts)
        if (std::ssize(tags) < LeftAwardsCount) tags.push_back(gift.tag);
    if (!tags.empty()) AcceptGift(std::move(tags), std::move(action));
}

void FriendServices::ApplyFriendRequest(FriendAnswer state, std::int64_t roleID, Action onComplete,
                                        ServerHelper::OnError onError) {
    SendAnswer(state, {roleID}, std::move(onComplete), std::move(onError));
}

/// A second answer would be dropped without a word while one is on its way, so it fails at once.
void FriendServices::SendAnswer(FriendAnswer answer, std::vector<std::int64_t> ids, Action onComplete,
                                ServerHelper::OnError onError) {
    // Wraps a callback so that the flag falls before it runs, which lets the callback send the
    // next answer itself. Success and failure both need this, or the flag would block further
    // answers until Refresh.
    const auto ending = [this](auto callback) {
        return [this, callback](const auto&... args) {
            _isAnswering = false;
            if (callback) callback(args...);
        };
    };
    // The exchange tests and sets the flag in one step. A caller who is turned away gets onError
    // with code 0 and an empty text, and his onComplete does not run.
    if (!std::exchange(_isAnswering, true))
        ServerHelper::handleApply(answer, std::move(ids), ending(std::move(onComplete)), ending(std::move(onError)));
    else if (onError)
        onError(0, "");
}

void FriendServices::AcceptTotalFriendsRequest(Action action) {
    // Accepts as many as there is room for: with 50 places, 48 friends and 5 requests, the first
    // two. A full list gives a count of 0, and AnswerFirst then sends nothing.
    AnswerFirst(MaxFriends() - std::ssize(FriendDatas), AcceptFriend, std::move(action));
}

void FriendServices::RefuseeTotalFriendsRequest(Action onComplete) {
    AnswerFirst(std::ssize(FriendRequests), RefuseFriend, std::move(onComplete));
}

// Picks from the front of FriendRequests, so those listed first are answered first. The requests
// stay in the list here; RemoveFriendRequest takes them out.
void FriendServices::AnswerFirst(std::ptrdiff_t count, FriendAnswer answer, Action action) {
    std::vector<std::int64_t> ids;
    for (const FriendData& one : FriendRequests)
        if (std::ssize(ids) < count) ids.push_back(one.id);
    if (!ids.empty()) SendAnswer(answer, std::move(ids), std::move(action), {});
}

// --- replies ---

void FriendServices::RefreshAllData(const ServerHelper::openFriends_RecvData& reply) {
    SelfData = reply.selfInfo;
    FriendDatas = reply.friends;
    FriendGifts = reply.awards;
    FriendRequests = reply.applys;
    LeftPresentCount = reply.leftPresentCount;
    LeftAwardsCount = reply.leftAwardsCount;
    _transferredRoleID = reply.haveGifts;
    GetGitData();
}

void FriendServices::RemoveFriend(std::int64_t id) {
    std::erase_if(FriendDatas, [id](const FriendData& one) { return one.id == id; });
    GetGitData();
}

void FriendServices::ClearAllFriendData() {
    FriendDatas.clear();
    GetGitData();
}

// Takes one off the claims left at each call, so it belongs to a single claimed gift and must not
// be run twice for the same one.
void FriendServices::RemoveGiftData(std::int64_t tag) {
    std::erase_if(FriendGifts, [tag](const FriendGift& gift) { return gift.tag == tag; });
    --LeftAwardsCount;
    GetGitData();
}

bool FriendServices::RemoveFriendRequest(std::int64_t id) {
    const auto found = std::ranges::find(FriendRequests, id, &FriendData::id);
    if (found == FriendRequests.end()) {
        LogHelper::LogError("没有找到当前的好友ID");
        return false;
    }
    FriendRequests.erase(found);
    return true;
}

} // namespace Morvell
