#pragma once
// The player's friends, their gifts and who asks to be one, as the server has last told them.

#include "game/app/framework/Singleton.h"
#include "game/net/records/EventRecords.h"
#include "game/net/requests/FriendRequests.h"

#include <map>
#include <set>

namespace Morvell {

class Clock;

/// The lists that may not be fetched again at once.
enum class RefreshActionType { RefreshData, RefreshRecommended };
/// What the heartbeat tells of.
enum class FriendFlags { Gift, Request };

class FriendServices : public Singleton<FriendServices> {
public:
    using Action = ServerHelper::Action;
    using Players = std::vector<FriendData>;
    enum class LineState { OnLine, OffLine, OffLine30Up };

    FriendNetConfig FriendConfig;
    int LeftPresentCount = 0, LeftAwardsCount = 0; ///< gifts that he may still give and claim today
    Players FriendDatas, FriendRequests, Recommended;
    std::vector<FriendGift> FriendGifts;
    Players FriendGiftDataCache; ///< after GetGitData the sender of each gift
    FriendData SelfData;
    std::set<FriendFlags> HintFlags;

    // --- logins ---

    void InitFriendNetConfigData(const FriendNetConfig& config) { FriendConfig = config; }
    /// Starts the heartbeat.
    void InitData();
    /// At each later login: nothing of the last account stays.
    void Refresh();

    // --- questions ---

    int MaxFriends() const { return FriendConfig.friendsMaxCount; }
    bool IsFull() const { return std::ssize(FriendDatas) >= MaxFriends(); }
    bool CanRequestData(RefreshActionType type) const { return GetLastTime(type) == NoLimit; }
    static constexpr std::int64_t NoLimit = -1;
    /// The last second in which the list is not fetched, or NoLimit.
    std::int64_t GetLastTime(RefreshActionType type) const;
    /// Whether he counts as online, and the seconds since he was seen.
    std::pair<bool, std::int64_t> GetRoleOnLineData(std::int64_t lastTime) const;
    LineState GetLineState(const FriendData& player) const;
    bool IsTransferred(std::int64_t roleID) const;
    bool HaveRequestHint() const { return !IsFull() && !FriendRequests.empty(); }
    bool HaveGiftHint() const { return !FriendGifts.empty() && LeftAwardsCount > 0; }
    bool CheckFlags(FriendFlags flag) const { return HintFlags.contains(flag); }
    bool CheckAnyFlags() const { return !HintFlags.empty() || HaveRequestHint() || HaveGiftHint(); }
    /// An empty record when he is no friend.
    FriendData GetFriendData(std::int64_t id) const;
    /// By line state, then the strongest first.
    Players SortFriendData(Players players) const;
    /// Drops the gifts of those who are no friends any more.
    const Players& GetGitData();
    /// The first gift of this sender; none when there is none.
    const FriendGift* GetFriendGift(const FriendData& row) const;

    // --- requests: an action runs only after a success ---

    /// While the list is fresh the action runs at once, unless it is forced.
    void GetFriendData(Action action, bool force);
    /// Fetches the list again, and tells the window.
    void Reload();
    /// False, and nothing happens, while the last ones are fresh.
    bool GetNewRecommendedFriends(Action action);
    void TransferGift(std::int64_t id, Action action);
    /// A gift is left today, and a friend who has not had his.
    bool CanTransfer() const;
    /// To as many as he may, chosen by chance.
    void TransferAll(Action action);
    void AcceptGift(std::vector<std::int64_t> tags, Action action);
    void AcceptTotalGift(Action action);
    void ApplyFriendRequest(FriendAnswer state, std::int64_t roleID, Action onComplete,
                            ServerHelper::OnError onError = {});
    void AcceptTotalFriendsRequest(Action action);
    void RefuseeTotalFriendsRequest(Action onComplete);

    // --- replies ---

    void RefreshAllData(const ServerHelper::openFriends_RecvData& reply);
    void RefreshRecommended(Players players) { Recommended = std::move(players); }
    void RemoveFriend(std::int64_t id);
    void ClearAllFriendData();
    void AddTransferred(std::int64_t id) { _transferredRoleID.push_back(id); }
    void RemoveGiftData(std::int64_t tag);
    /// False, logged, when he has not asked.
    bool RemoveFriendRequest(std::int64_t id);

private:
    void HeartBeat();
    /// The action after the limit has been set.
    Action Limiting(RefreshActionType type, int seconds, Action action);
    void AnswerFirst(std::ptrdiff_t count, FriendAnswer answer, Action action);
    void SendAnswer(FriendAnswer answer, std::vector<std::int64_t> ids, Action onComplete,
                    ServerHelper::OnError onError);

    std::vector<std::int64_t> _transferredRoleID; ///< who has got his gift today
    std::map<RefreshActionType, std::int64_t> _refreshLimit;
    std::shared_ptr<Clock> _heartBeat;
    bool _isAnswering = false;
};

} // namespace Morvell
