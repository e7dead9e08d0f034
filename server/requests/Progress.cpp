// What progress brings: chapter boxes, level awards, talents; and what sharing brings.

#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
ChapterAward_RecvData OpenChapterBox(Visit& visit, const ChapterAward_SendData& send) {
    const auto box = std::ranges::find(visit.Me.Boxes, send.awardId, &ChapterAward::awardId);
    Require(box != visit.Me.Boxes.end() && !box->state, "there is no such box to open");
    box->state = true;
    for (const std::string& text : RowOf<ChapterAwardsConfig>(send.awardId).Rewards) {
        const std::vector<int> parts = Numbers(text, ':'); // thing, count, quality
        if (parts.size() == 3) visit.Give({parts[0], parts[1], parts[2]});
    }
    return {visit.Totals(), send.awardId};
}

/// The awards of all levels that were reached since the last time. Experience among them may reach further ones, which
/// wait for the next time.
OnlyAward_RecvData ReceiveLevelAward(Visit& visit, const OnlyRole_SendData&) {
    for (const int reached = visit.Me.Level; visit.Me.AwardedLevel < reached;) {
        const PlayerExpConfig* level = ConfigService::Get<PlayerExpConfig>(++visit.Me.AwardedLevel);
        if (level && level->Reward) visit.GiveAward(level->Reward);
    }
    return visit.Totals();
}

TalentLevelUp_RecvData TalentLevelUp(Visit& visit, const TalentLevelUp_SendData& send) {
    const TalentConfig& talent = RowOf<TalentConfig>(send.talentLevelId);
    int& last = talent.TalentType == TalentType::Advanced ? visit.Me.BigTalent : visit.Me.SmallTalent;
    Require(talent.Id == last + 1, "talents are learned one after another");
    Require(talent.NeedLv <= visit.Me.Level, "the player's level is too low");
    visit.Pay({static_cast<int>(talent.ItemId), talent.Comsume});
    last = talent.Id;
    OnlyAward_RecvData totals = visit.Totals();
    return {talent.Id, std::move(totals.changeResources), std::move(totals.changeItems)};
}

ConsumeResources_RecvData ConsumeResources(Visit& visit, const ConsumeResources_SendData& send) {
    Require(send.consumeCount > 0, "there is nothing to take");
    visit.Pay({send.configId, send.consumeCount});
    return {send.configId, visit.Count(send.configId)};
}

/// A share a few times a day, or once the award for keeping the game at hand.
GetShareAward_RecvData GetShareAward(Visit& visit, const GetShareAward_SendData& send) {
    constexpr int collection = 3, collectionAward = 39;
    GetShareAward_RecvData reply;
    reply.configId = send.configId;
    if (send.shareType == collection) {
        Require(!visit.Me.HasCollectAward, "this award was fetched");
        visit.Me.HasCollectAward = true;
        visit.GiveAward(Setting(collectionAward));
    } else {
        const ShareConfig& share = RowOf<ShareConfig>(send.configId);
        Require(SharesLeft(visit.Me, share) > 0, "no more awards for this today");
        ++visit.Me.Today.Shares[share.Id];
        if (share.AwardID) visit.GiveAward(share.AwardID);
        reply.count = SharesLeft(visit.Me, share);
    }
    reply.level = visit.Me.Level;
    reply.collectionState = visit.Me.HasCollectAward;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    return reply;
}
} // namespace

int SharesLeft(const Player& me, const ShareConfig& share) {
    const auto used = me.Today.Shares.find(share.Id);
    return std::max(0, share.MaxCount - (used == me.Today.Shares.end() ? 0 : used->second));
}

void AddProgressRequests(Requests& requests) {
    requests.Add("chapterAward", OpenChapterBox);
    requests.Add("receiveLevelAward", ReceiveLevelAward);
    requests.Add("talentLevelUp", TalentLevelUp);
    requests.Add("consumeResources", ConsumeResources);
    requests.Add("getShareAward", GetShareAward);
}

} // namespace Morvell::Server
