// Levels that players have made: published, listed, liked and played. The computer-run mages have made the first ones.

#include "engine/base/Text.h"
#include "game/config/Language.h"
#include "game/config/LevelText.h"
#include "game/config/rows/ComputerMageRows.h"
#include "game/net/records/CreationRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Fights.h"
#include "server/social/Profiles.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
using Levels = std::vector<LevelInfo>;

/// In a list, and so the most that one player may have published.
constexpr int MostListedLevels = 50;

// Likes and rewarded plays share this record of the day, so LikeLevel and EndLevelPlay both change
// it, and EnterWorkshop reads the count through RewardedPlaysLeft.
struct WorkshopToday {
    static constexpr Kept As{"workshop", Kept::Today};
    int Rewarded = 0;
    std::vector<std::int64_t> Liked;
    template <class F> void Fields(F&& f) { f("rewarded", Rewarded), f("liked", Liked); }
};

// Held at 0, since the limit comes from the configuration and may be lowered during the day: with
// 5 rewarded plays counted and a new limit of 3 the difference would be -2.
int RewardedPlaysLeft(Visit& visit) {
    return std::max(0, LevelText::RewardedPlaysADay() - visit.Mine<WorkshopToday>().Rewarded);
}

/// The table of levels, with the mages' own as their rows have them now.
Database& LevelTable(Visit& visit) {
    // Each row is inserted under its own id, or overwrites role, name and data there. Plays, wins
    // and likes are not named in the update, so a mage's level keeps them when its row changes.
    // The WHERE leaves unchanged rows unwritten, which matters because this runs at nearly every
    // request here.
    Database& tables = visit.Store.Shared();
    for (const ComputerLevelConfig* row : ConfigService::GetAll<ComputerLevelConfig>())
        tables.Run("INSERT INTO levels (id, role, name, data) VALUES (?1, ?2, ?3, ?4) ON CONFLICT DO UPDATE"
                   " SET role = ?2, name = ?3, data = ?4 WHERE (role, name, data) != (?2, ?3, ?4)",
                   row->Id, row->Mage, TextIn(Language::English, row->Name), row->Data);
    return tables;
}

// The queries select *, so the order of this enum must be that of the table's columns. A new
// column belongs at the end of both.
Levels ReadLevels(Visit& visit, Rows rows) {
    enum Column { Id, Role, Name, Data, Plays, Wins, Likes };
    Levels levels;
    while (rows.Next()) {
        // An author whose profile is not found leaves nick and head empty; the level is listed all
        // the same.
        const FriendData author = FindProfile(visit, rows.Number(Role)).value_or(FriendData{});
        const auto plays = static_cast<int>(rows.Number(Plays));
        // The share of plays that were won: 3 wins in 4 plays give 0.75. The divisor is at least
        // 1, so that a level nobody has played yet shows 0 and not a division by zero.
        const float won = static_cast<float>(rows.Number(Wins)) / static_cast<float>(std::max(plays, 1));
        levels.push_back({rows.Number(Id), plays, rows.Number(Likes), rows.Text(Name), author.nick, author.head, won,
                          rows.Text(Data)});
    }
    return levels;
}

// Newest first. PublishLevel also counts this list against the limit, so it must stay without a
// LIMIT of its own.
Levels OwnLevels(Visit& visit) {
    return ReadLevels(visit,
                      visit.Store.Shared().Ask("SELECT * FROM levels WHERE role = ? ORDER BY id DESC", visit.RoleId));
}

/// Those that are played most.
Levels BestLevels(Visit& visit) {
    return ReadLevels(visit,
                      LevelTable(visit).Ask("SELECT * FROM levels ORDER BY plays DESC, id LIMIT ?", MostListedLevels));
}

OnEnter_Receive EnterWorkshop(Visit& visit, const OnEnter_Send&) {
    Database& tables = LevelTable(visit);
    // The order is that of the reply's fields: plays left, newest, own, most liked, most played.
    // Ties in the last two go to the lower id, which keeps the lists steady between requests.
    return {RewardedPlaysLeft(visit),
            ReadLevels(visit, tables.Ask("SELECT * FROM levels ORDER BY id DESC LIMIT ?", MostListedLevels)),
            OwnLevels(visit),
            ReadLevels(visit, tables.Ask("SELECT * FROM levels ORDER BY likes DESC, id LIMIT ?", MostListedLevels)),
            BestLevels(visit)};
}

Recommend_Receive RecommendLevels(Visit& visit, const Recommend_Send&) { return {BestLevels(visit)}; }
Recommend_Receive ListOwnLevels(Visit& visit, const Recommend_Send&) { return {OwnLevels(visit)}; }

// An id that is not in the table gives an empty LevelInfo instead of a refusal.
GetEditor_Receive FindLevel(Visit& visit, const GetEditor_Send& send) {
    const Levels found = ReadLevels(visit, LevelTable(visit).Ask("SELECT * FROM levels WHERE id = ?", send.editorId));
    return {found.empty() ? LevelInfo{} : found.front()};
}

// The length is counted in code points, not bytes, so a name in Cyrillic may be as long as one in
// Latin letters. Emptiness is tested first because the minimum of an empty range is undefined;
// that minimum then rules out control characters such as a line break.
bool IsLevelName(const std::string& name) {
    constexpr std::size_t longest = 24; // letters
    const auto letters = Engine::ToCodePoints(name);
    return !letters.empty() && letters.size() <= longest && std::ranges::min(letters) >= U' ';
}

/// The game shows its author why a level is refused.
Publish_Receive PublishLevel(Visit& visit, const Publish_Send& send) {
    constexpr int badName = 302447, tooMany = 302493, placeAMonster = 164001;
    // The text is parsed once here, and what gets stored below is written anew from the parsed
    // units, so the table never holds the text as it was sent.
    const LevelText::Reading level = LevelText::Read(send.editorData);
    const std::string name = Engine::TrimText(send.editorName);
    Require(HasUnlocked(visit, ActivityType::Create), "the workshop is still locked");
    Require(level.IsWhole, "this level does not fit the board");
    // This is also true of a board without units, so an empty level is refused with the same text.
    Require(!std::ranges::all_of(level.Units, &LevelText::Unit::IsObstacle), visit.Text(placeAMonster).c_str());
    Require(IsLevelName(name), visit.Text(badName).c_str());
    // Counted before the new one is added: with 49 levels the publishing goes on, with 50 it is
    // refused.
    Require(std::ssize(OwnLevels(visit)) < MostListedLevels,
            Engine::FormatText(visit.Text(tooMany), {MostListedLevels}).c_str());
    // The price is taken after all the checks, so that a refused level costs nothing.
    visit.Pay({static_cast<int>(GoodsId::Gem), LevelText::PublishGems});
    Rows added = visit.Store.Shared().Ask("INSERT INTO levels (role, name, data) VALUES (?, ?, ?) RETURNING id",
                                          visit.RoleId, name, LevelText::Write(level.Units));
    // The new id is in the first row of the answer, which has to be stepped to before it can be
    // read.
    added.Next();
    return {added.Number(0), visit.Resources()};
}

/// Once a day for each level.
bool LikeLevel(Visit& visit, const Like_Send& send) {
    constexpr std::size_t mostADay = 200;
    std::vector<std::int64_t>& liked = visit.Mine<WorkshopToday>().Liked;
    // The second condition also bounds how long the stored list can grow in a day.
    if (Has(liked, send.editorId) || liked.size() >= mostADay) return false;
    // RETURNING yields a row just when the id exists, so a like for a deleted level returns false
    // and is not remembered.
    if (!LevelTable(visit).Ask("UPDATE levels SET likes = likes + 1 WHERE id = ? RETURNING id", send.editorId).Next())
        return false;
    liked.push_back(send.editorId);
    return true;
}

/// A level that was deleted during the play brings nothing, but the battle must be able to end.
EndFight_Receive EndLevelPlay(Visit& visit, const EndFight_Send& send) {
    Require(HasUnlocked(visit, ActivityType::Create), "the workshop is still locked");
    constexpr const char* count = "UPDATE levels SET plays = plays + 1, wins = wins + ? WHERE id = ? RETURNING id";
    // The play is counted before the awards are looked at, so the statistics go on when the
    // rewarded plays of the day are used up.
    const bool exists = LevelTable(visit).Ask(count, send.ifPass ? 1 : 0, send.editorId).Next();
    // The award depends on how many rewarded plays are left, this one included, and not on
    // winning. With a limit of 5 and 2 rewarded, left is 3 here and 2 at the next play.
    if (const int left = RewardedPlaysLeft(visit); exists && left > 0) {
        visit.GiveAward(LevelText::AwardOfPlay(left));
        ++visit.Mine<WorkshopToday>().Rewarded;
    }
    return visit.Totals();
}

Empty_RecvData DeleteLevel(Visit& visit, const DelEditor_SendData& send) {
    // The role in the condition keeps a player to his own levels; another's level and an unknown
    // id get the same refusal.
    constexpr const char* remove = "DELETE FROM levels WHERE id = ? AND role = ? RETURNING id";
    Require(visit.Store.Shared().Ask(remove, send.editorId, visit.RoleId).Next(), "he has no such level");
    return {};
}
} // namespace

void AddPlayerLevelRequests(Requests& requests) {
    requests.Add("getInEditActivity", EnterWorkshop);
    requests.Add("getRecommend", RecommendLevels);
    requests.Add("getEditors", ListOwnLevels);
    requests.Add("getEditor", FindLevel);
    requests.Add("publish", PublishLevel);
    requests.Add("suggest", LikeLevel);
    requests.Add("endChallengeEditor", EndLevelPlay);
    requests.Add("delEditor", DeleteLevel);
    // A deleted player's levels go with him, or they would stay in the lists without an author.
    requests.On.Deleted.Add(
        [](Visit& visit) { visit.Store.Shared().Run("DELETE FROM levels WHERE role = ?", visit.RoleId); });
}

} // namespace Morvell::Server
