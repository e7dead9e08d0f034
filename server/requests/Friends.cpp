// Friends, who asks to be one, and the gifts between them. A computer-run mage says yes at once and returns each gift.

#include "game/config/rows/ComputerMageRows.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"
#include "server/social/Profiles.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
using Ids = std::vector<std::int64_t>;

// Friendship is checked against this on both sides. OpenFriends and the login reply send the same
// number to the game.
constexpr int MostFriends = 50;
/// Of the requests and of the gifts that wait for a player, the newest so many stay.
constexpr int MostWaiting = 100;
// The gifts table stores who gave and who receives, not what is given. A change here therefore
// also changes the gifts that are already waiting.
constexpr Amount GiftOfAFriend{static_cast<int>(GoodsId::Energy), 1};

// GivenTo does two jobs: it names who has had a gift today, and its size is the number of gifts
// sent, so an id must not stand in it twice.
struct FriendsToday {
    static constexpr Kept As{"friends", Kept::Today};
    Ids GivenTo;
    int Claimed = 0;
    template <class F> void Fields(F&& f) { f("givenTo", GivenTo), f("claimed", Claimed); }
};

// Reads the first column, so a query that is passed in must select the id first. No rows give an
// empty list.
Ids ReadIds(Rows rows) {
    Ids ids;
    while (rows.Next()) ids.push_back(rows.Number(0));
    return ids;
}

// Takes the role as a parameter because HasRoomForFriend also asks this for the other player, not
// just for the visitor.
Ids FriendsOf(Visit& visit, std::int64_t roleId) {
    return ReadIds(visit.Store.Shared().Ask("SELECT friend FROM friends WHERE role = ?", roleId));
}

Ids Applicants(Visit& visit) {
    return ReadIds(
        visit.Store.Shared().Ask("SELECT sender FROM applications WHERE role = ? ORDER BY id", visit.RoleId));
}

// An id without a profile is left out, so the result can be shorter than the list of ids.
std::vector<FriendData> ProfilesOf(Visit& visit, const Ids& ids) {
    std::vector<FriendData> profiles;
    for (const std::int64_t id : ids)
        if (std::optional<FriendData> profile = FindProfile(visit, id)) profiles.push_back(std::move(*profile));
    return profiles;
}

bool HasRoomForFriend(Visit& visit, std::int64_t roleId) { return std::ssize(FriendsOf(visit, roleId)) < MostFriends; }

/// False when the other had not asked.
bool TakeApplication(Visit& visit, std::int64_t sender) {
    // RETURNING makes the deletion and the check one statement: a row comes back exactly when a
    // request was there to delete.
    return visit.Store.Shared()
        .Ask("DELETE FROM applications WHERE role = ? AND sender = ? RETURNING id", visit.RoleId, sender)
        .Next();
}

/// A computer-run mage keeps no list of his own, so he has room for everybody.
void Befriend(Visit& visit, std::int64_t other) {
    // OR IGNORE lets a pair that is already stored pass without an error.
    constexpr const char* add = "INSERT OR IGNORE INTO friends VALUES (?, ?)";
    Database& tables = visit.Store.Shared();
    tables.Run(add, visit.RoleId, other);
    // A friendship between two players is two rows, one for each side, as FriendsOf reads by role
    // alone. With a mage there is just the player's row.
    if (!FindComputerMage(other)) tables.Run(add, other, visit.RoleId);
    // This ends the player's own request to the other. The request in the other direction was
    // already removed by TakeApplication, which both callers use before they befriend a player.
    tables.Run("DELETE FROM applications WHERE role = ? AND sender = ?", other, visit.RoleId);
}

void EndFriendship(Visit& visit, std::int64_t other) {
    Database& tables = visit.Store.Shared();
    // Both directions have to go, or one of the two would still list the other. Gifts that wait
    // between them go as well, whoever sent them.
    for (const auto& [role, sender] : {std::pair(visit.RoleId, other), std::pair(other, visit.RoleId)}) {
        tables.Run("DELETE FROM friends WHERE role = ? AND friend = ?", role, sender);
        tables.Run("DELETE FROM gifts WHERE role = ? AND sender = ?", role, sender);
    }
}

void EndAllFriendships(Visit& visit) {
    // FriendsOf has read the ids into a list of its own before the first deletion, so the loop
    // does not read from rows that it is deleting.
    for (const std::int64_t other : FriendsOf(visit, visit.RoleId)) EndFriendship(visit, other);
}

void SendFriendGift(Database& tables, std::int64_t sender, std::int64_t receiver) {
    tables.Run("INSERT INTO gifts VALUES (NULL, ?, ?)", receiver, sender);
    // Skips the 100 highest tags of this receiver and deletes the rest: with 101 waiting, the one
    // with the lowest tag goes. LIMIT -1 means no limit; SQLite takes an OFFSET only after a
    // LIMIT.
    tables.Run("DELETE FROM gifts WHERE tag IN"
               " (SELECT tag FROM gifts WHERE role = ? ORDER BY tag DESC LIMIT -1 OFFSET ?)",
               receiver, MostWaiting);
}

// The tag goes to the game with the gift and comes back in HandleAward to name the gift that is
// claimed.
std::vector<FriendGift> WaitingGifts(Visit& visit) {
    std::vector<FriendGift> gifts;
    Rows rows = visit.Store.Shared().Ask("SELECT sender, tag FROM gifts WHERE role = ? ORDER BY tag", visit.RoleId);
    while (rows.Next())
        gifts.push_back({rows.Number(0), rows.Number(1), GiftOfAFriend.Id, GiftOfAFriend.Quality,
                         static_cast<int>(GiftOfAFriend.Count)});
    return gifts;
}

// --- requests ---

openFriends_RecvData OpenFriends(Visit& visit, const openFriends_SendData&) {
    const FriendsToday& today = visit.Mine<FriendsToday>();
    return {.friends = ProfilesOf(visit, FriendsOf(visit, visit.RoleId)),
            .awards = WaitingGifts(visit),
            .applys = ProfilesOf(visit, Applicants(visit)),
            .leftPresentCount = FriendGiftsADay - static_cast<int>(today.GivenTo.size()),
            .leftAwardsCount = FriendGiftsADay - today.Claimed,
            .maxFriends = MostFriends,
            .haveGifts = today.GivenTo,
            .selfInfo = OwnProfile(visit)};
}

/// Some of the people who were here last; computer-run mages take the places that are left.
innerRecommend_RecvData Recommend(Visit& visit, const innerRecommend_SendData&) {
    constexpr std::size_t shown = 8;
    constexpr int latestPeople = 200;
    const Ids friends = FriendsOf(visit, visit.RoleId);
    Ids chosen, mages;
    // Draws with equal weight and removes who was drawn, so nobody is drawn twice from one list.
    // It adds to what is already chosen: if 5 people are left after the filter, the next call can
    // add 3 more.
    const auto choose = [&](Ids candidates) {
        std::erase_if(candidates, [&](std::int64_t id) { return id == visit.RoleId || Has(friends, id); });
        while (chosen.size() < shown && !candidates.empty()) {
            chosen.push_back(Draw(candidates, [](std::int64_t) { return 1; }));
            std::erase(candidates, chosen.back());
        }
    };
    // People must come before the mages, because a call stops once 8 are chosen. The other way
    // round, the mages could take the places of people.
    choose(ReadIds(visit.Store.Shared().Ask("SELECT role FROM profiles ORDER BY seen DESC LIMIT ?", latestPeople)));
    for (const ComputerMageConfig* mage : ConfigService::GetAll<ComputerMageConfig>()) mages.push_back(mage->Id);
    choose(mages);
    return {ProfilesOf(visit, chosen)};
}

queryFriend_RecvData QueryFriend(Visit& visit, const queryFriend_SendData& send) {
    const std::optional<FriendData> found = FindProfile(visit, send.friendId);
    Require(found.has_value(), "nobody has this id");
    return {*found};
}

/// Asking a friend, or asking twice, changes nothing. Two who have asked each other are friends.
Empty_RecvData ApplyFriend(Visit& visit, const applyFriend_SendData& send) {
    const std::int64_t other = send.friendId;
    Require(other != visit.RoleId && FindProfile(visit, other), "nobody else has this id");
    // This comes before the check for room, so that a player with a full list who asks a friend
    // again gets an empty reply and no refusal.
    if (Has(FriendsOf(visit, visit.RoleId), other)) return {};
    Require(HasRoomForFriend(visit, visit.RoleId), "he has all the friends that he can have");
    // The order matters: the other's request is taken only if he has room. If his list is full,
    // his request stays and the player's own is filed below. A mage needs neither test.
    if (FindComputerMage(other) || (HasRoomForFriend(visit, other) && TakeApplication(visit, other))) {
        Befriend(visit, other);
        return {};
    }
    Database& tables = visit.Store.Shared();
    tables.Run("INSERT OR IGNORE INTO applications VALUES (NULL, ?, ?)", other, visit.RoleId);
    // The limit is on the receiver's side: when more than 100 requests wait for him, those with
    // the lowest ids are dropped, whoever sent them.
    tables.Run("DELETE FROM applications WHERE id IN"
               " (SELECT id FROM applications WHERE role = ? ORDER BY id DESC LIMIT -1 OFFSET ?)",
               other, MostWaiting);
    return {};
}

/// The request of somebody who has gone, or whose own list has filled meanwhile, only ends.
Empty_RecvData HandleApply(Visit& visit, const handleApply_SendData& send) {
    Require(send.type == AcceptFriend || send.type == RefuseFriend, "that is no answer");
    for (const std::int64_t other : send.friendIds) {
        // The request is taken for either answer, so refusing needs no further step. An id that
        // had not asked, or that stands in the list twice, is skipped here.
        if (!TakeApplication(visit, other) || send.type == RefuseFriend) continue;
        // Checked anew for each id, as Befriend fills the list: with 49 friends, the first
        // acceptance makes 50 and the second is refused.
        Require(HasRoomForFriend(visit, visit.RoleId), "he has all the friends that he can have");
        if (HasRoomForFriend(visit, other)) Befriend(visit, other);
    }
    return {};
}

Empty_RecvData HandleDelete(Visit& visit, const handleDelete_SendData& send) {
    // AllFriends is a special value in the place of an id, so it must be tested before the id is
    // used as one.
    if (send.friendId == AllFriends) EndAllFriendships(visit);
    else EndFriendship(visit, send.friendId);
    return {};
}

/// Who is no friend any more is passed over: the player's list may be older than that.
Empty_RecvData HandleGift(Visit& visit, const handleGift_SendData& send) {
    const Ids friends = FriendsOf(visit, visit.RoleId);
    Ids& givenTo = visit.Mine<FriendsToday>().GivenTo;
    for (const std::int64_t other : send.friendIds) {
        if (!Has(friends, other)) continue;
        // The id is noted straight after this check, so one that is repeated within the same
        // request is refused too.
        Require(!Has(givenTo, other) && std::ssize(givenTo) < FriendGiftsADay, "no more such gifts today");
        givenTo.push_back(other);
        // The mage's return gift takes the place of the player's own: sender and receiver are
        // swapped, and nothing is stored for the mage.
        if (FindComputerMage(other)) SendFriendGift(visit.Store.Shared(), other, visit.RoleId);
        else SendFriendGift(visit.Store.Shared(), visit.RoleId, other);
    }
    return {};
}

/// Gifts that have gone with their senders are passed over, unless nothing else is asked for.
handleAward_RecvData HandleAward(Visit& visit, const handleAward_SendData& send) {
    int& claimed = visit.Mine<FriendsToday>().Claimed;
    const int before = claimed;
    for (const std::int64_t tag : send.tags) {
        // The role in the condition keeps a tag from reaching another player's gift. A tag that is
        // sent twice finds no row the second time and is not counted again.
        Rows gift = visit.Store.Shared().Ask("DELETE FROM gifts WHERE tag = ? AND role = ? RETURNING tag", tag,
                                             visit.RoleId);
        if (!gift.Next()) continue;
        Require(++claimed <= FriendGiftsADay, "no more gifts can be claimed today");
        visit.Give(GiftOfAFriend);
    }
    // An empty list of tags is refused here as well, since nothing was claimed.
    Require(claimed > before, "there is no such gift");
    return {visit.Totals(), FriendGiftsADay - claimed};
}

heartBeat_RecvData HeartBeat(Visit& visit, const heartBeat_SendData&) {
    // A flag is raised only if the player can act on it: gifts do not count once today's claims
    // are used up, nor requests while his own list is full.
    const bool hasGifts = !WaitingGifts(visit).empty() && visit.Mine<FriendsToday>().Claimed < FriendGiftsADay;
    const bool hasRequests = !Applicants(visit).empty() && HasRoomForFriend(visit, visit.RoleId);
    return {.flags = {hasGifts, hasRequests}};
}

void LeaveFriends(Visit& visit) {
    EndAllFriendships(visit);
    // Both the requests he received and those he sent go. ?1 stands twice but is bound once.
    visit.Store.Shared().Run("DELETE FROM applications WHERE role = ?1 OR sender = ?1", visit.RoleId);
}
} // namespace

void AddFriendRequests(Requests& requests) {
    requests.Add("openFriends", OpenFriends);
    requests.Add("innerRecommend", Recommend);
    requests.Add("queryFriend", QueryFriend);
    requests.Add("applyFriend", ApplyFriend);
    requests.Add("handleApply", HandleApply);
    requests.Add("handleDelete", HandleDelete);
    requests.Add("handleGift", HandleGift);
    requests.Add("handleAward", HandleAward);
    requests.Add("heartBeat", HeartBeat);
    requests.On.Deleted.Add(LeaveFriends);
    requests.On.Login.Add([](Visit&, Login_RecvData& reply) {
        reply.friendConfig = {.friendsMaxCount = MostFriends, .connectTime = 60, .offLineTime = 300,
                              .friendsUpdateTime = 10, .recommendTime = 10};
    });
}

} // namespace Morvell::Server
