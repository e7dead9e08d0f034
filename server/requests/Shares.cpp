// What telling others of the game brings.

#include "game/config/SharedSettings.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
/// The game cannot tell others of itself yet (GameController::HaveShare): the awards would be free.
constexpr bool IsSharingOn = false;

// Kept apart from the day's counts, though under the same name, so that this award comes once and
// not once a day.
struct CollectAward {
    static constexpr Kept As{"shares"};
    bool IsFetched = false;
    template <class F> void Fields(F&& f) { f("hasCollectAward", IsFetched); }
};

struct SharesToday {
    static constexpr Kept As{"shares", Kept::Today};
    std::map<int, int> Counts;
    template <class F> void Fields(F&& f) { f("counts", Counts); }
};

int SharesLeft(Visit& visit, const ShareConfig& share) {
    // The limit holds for each share row by itself: with a MaxCount of 3 and 1 counted, 2 are
    // left.
    return std::max(0, share.MaxCount - visit.Mine<SharesToday>().Counts[share.Id]);
}

/// A share a few times a day, or once the award for keeping the game at hand.
GetShareAward_RecvData GetShareAward(Visit& visit, const GetShareAward_SendData& send) {
    // collectionAward is the id of a setting; the award's own id is the number read from that
    // setting.
    constexpr int collection = 3, collectionAward = 39;
    // A reference into the kept record: setting it below is what stores the flag, and the reply
    // then reports the new value.
    bool& hasCollectAward = visit.Mine<CollectAward>().IsFetched;
    GetShareAward_RecvData reply;
    reply.configId = send.configId;
    if (send.shareType == collection) {
        Require(!hasCollectAward, "this award was fetched");
        hasCollectAward = true;
        visit.GiveAward(SettingNumber(collectionAward));
    } else {
        // While the constant is false, requests of other types than the collection end here, and
        // the counting below is not reached.
        Require(IsSharingOn, "nothing is shared here");
        const ShareConfig& share = RowOf<ShareConfig>(send.configId);
        Require(SharesLeft(visit, share) > 0, "no more awards for this today");
        // Counted even if the row has no award, so that such a share uses up the day's number too.
        ++visit.Mine<SharesToday>().Counts[share.Id];
        if (share.AwardID) visit.GiveAward(share.AwardID);
        reply.count = SharesLeft(visit, share);
    }
    reply.level = visit.Me.Level;
    reply.collectionState = hasCollectAward;
    // Assigns just the base part of the reply, which leaves the fields set above as they are. It
    // stands after the awards so that the totals can include them.
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    return reply;
}
} // namespace

void AddShareRequests(Requests& requests) {
    requests.Add("getShareAward", GetShareAward);
    // The login reply carries the flag of the one-time award; the snapshot lists what is left of
    // the daily shares, whether or not sharing is on.
    requests.On.Login.Add(
        [](Visit& visit, Login_RecvData& reply) { reply.collectionState = visit.Mine<CollectAward>().IsFetched; });
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        for (const ShareConfig* row : ConfigService::GetAll<ShareConfig>())
            reply.shareItemList.push_back({row->Id, SharesLeft(visit, *row)});
    });
}

} // namespace Morvell::Server
