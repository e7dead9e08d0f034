/*
 * Carries one request's work on a player. The constructor first brings him to the right day, then
 * lets the features act. Give() sends each thing to the bag, the pieces or a feature's handler,
 * and Pay() takes from the bag. Both leave a trace of what changed, which Totals() hands over and
 * clears.
 */
#include "server/core/Visit.h"

#include "engine/base/Log.h"
#include "game/config/Language.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TaskRows.h"

#include <algorithm>

namespace Morvell::Server {

namespace {
constexpr int Experience = static_cast<int>(GoodsId::EXP);
// The first limit lies below 2,147,483,647, so a capped count fits an int.
constexpr std::int64_t MostOfAThing = 2'000'000'000, MostPiecesAtOnce = 1000;
} // namespace

Visit::Visit(StoredPlayer& player, std::int64_t roleId, std::int64_t token, std::int64_t requestId, Surroundings server,
             bool asksForNewDay)
    : Me(player.Get<Player>()), RoleId(roleId), Token(token), RequestId(requestId), Store(server.Store),
      Clock(server.Clock), Settings(server.Settings), On(server.On), Now(Clock.Now()), _player(player) {
    if (IsAnotherDay(asksForNewDay)) ChangeDay();
    On.EachVisit(*this);
}

/// Less than half a day off is only another zone. When the clock was put back, the day goes on until the game asks.
bool Visit::IsAnotherDay(bool isAskedFor) const {
    constexpr std::int64_t half = Server::Clock::Day / 2;
    // Unless the game asks, the new day waits until the grace after midnight is over.
    const std::int64_t day = Clock.DayBegin(isAskedFor ? Now : Now - MidnightGrace);
    if (day >= Me.DayBegin + half) return true;
    // Adding half a day before dividing rounds to the nearest day: a day that begins at 23:00 of
    // day 99 counts as 100.
    return isAskedFor && day < Me.DayBegin - half && (day + half) / Server::Clock::Day < DayNumber();
}

const std::string& Visit::Text(int id) const { return TextIn(static_cast<Language>(Me.Language), id); }

void Visit::ChangeDay() {
    const int before = DayNumber();
    Me.DayBegin = Clock.DayBegin(Now);
    // If the clock went from day 110 back to an unknown day 100, CameFrom is 110; a change
    // straight to 110 then reports 10 days. This runs before the turn, so the records of the day
    // being left are still there.
    if (Me.CameFrom != 0 && DayNumber() >= Me.CameFrom) On.ClockWasBehind(*this, DayNumber() - before);
    const bool isKnown = _player.Turn(Kept::Today, before, DayNumber());
    // A day that he returns to is not counted again.
    Me.LoginDays += !isKnown;
    Me.CameFrom = !isKnown && DayNumber() < before ? before : 0;
    if (const int month = Clock.Month(Now); month != Me.Month)
        _player.Turn(Kept::ThisMonth, std::exchange(Me.Month, month), month);
    // Comes last, so that the features find the records of the new day and month.
    On.NewDay(*this);
}

// --- what the player has ---

int Visit::Count(int id) const {
    const auto found = Me.Bag.find(id);
    return found == Me.Bag.end() ? 0 : found->second;
}

void Visit::Change(int id, std::int64_t amount) {
    // Added in 64 bits and capped before the cast: 1.9 billion plus 0.5 billion gives 2 billion.
    // There is no lower bound here; Pay() checks before it subtracts.
    Me.Bag[id] = static_cast<int>(std::min(Count(id) + amount, MostOfAThing));
    if (!Has(_changed, id)) _changed.push_back(id);
}

void Visit::Give(const Amount& amount) {
    Require(amount.Count >= 0 && amount.Count <= MostOfAThing, "so many cannot be given");
    if (amount.Count == 0) return;
    switch (const ItemType type = TypeOfThing(amount.Id)) {
    case ItemType::Item:
        return AddItem(amount);
    case ItemType::Equip:
        // Called only for its refusal when the table has no such row.
        RowOf<EquipConfig>(amount.Id);
        return AddPiece(Me.Equips, amount);
    case ItemType::Pet:
        RowOf<PetConfig>(amount.Id);
        return AddPiece(Me.Pets.pets, amount);
    default:
        Require(On.Give.contains(type), "nobody can have such a thing");
        return On.Give.at(type)(*this, amount);
    }
}

void Visit::AddItem(const Amount& amount) {
    const ItemConfig& item = RowOf<ItemConfig>(amount.Id);
    if (amount.Id == Experience) return GainExperience(amount.Count);
    if (!OpensWhenGiven(item.GameItemType)) return Change(amount.Id, amount.Count);
    // Each one is opened by a draw of its own, so the count bounds the loop.
    Require(amount.Count <= MostPiecesAtOnce, "so many cannot be opened at once");
    const AwardConfig& contents = RowOf<AwardConfig>(item.AwardId);
    for (std::int64_t i = 0; i < amount.Count; ++i)
        Open(item.GameItemType == ItemKind::Chest ? contents.EquipRandom : contents.PetRandom);
}

void Visit::GiveAward(int awardId, int times) {
    for (const Amount& thing : ThingsOfAward(awardId)) Give({thing.Id, thing.Count * times, thing.Quality});
}

void Visit::Open(const std::vector<std::string>& contents) {
    std::vector<ThingText> pieces;
    for (const std::string& text : contents) {
        pieces.push_back(ReadChestThing(text));
        // All entries are read before the draw, so a malformed one refuses the request whichever
        // would have been drawn.
        if (pieces.back().Parts < 4) throw Refusal(Code::Failed, "a chest's thing of another form: " + text);
    }
    const ThingText& piece = Draw(pieces, [](const ThingText& piece) { return piece.Weight; });
    Give({piece.Id, piece.Count, piece.Quality});
}

void Visit::AddPiece(std::vector<ServerHelper::Equip4>& pieces, const Amount& piece) {
    // Counts what was gained since the last Totals(), equips and pets together: after 990 pieces,
    // 11 more are refused.
    Require(std::ssize(_gained) + piece.Count <= MostPiecesAtOnce, "so many pieces cannot be given at once");
    for (std::int64_t i = 0; i < piece.Count; ++i) {
        // The quality -1 of things without one is stored as 0. Equips and pets share the counter,
        // so their ids never meet.
        pieces.push_back({std::max(piece.Quality, 0), piece.Id, ++Me.LastPieceId, 1});
        _gained.push_back(pieces.back());
    }
}

void Visit::GainExperience(std::int64_t amount) {
    std::int64_t experience = Count(Experience) + amount;
    while (const PlayerExpConfig* row = ConfigService::Get<PlayerExpConfig>(Me.Level)) {
        if (experience < row->NeedExp) break;
        if (!ConfigService::Get<PlayerExpConfig>(Me.Level + 1)) { // the last level stays full
            experience = row->NeedExp;
            break;
        }
        experience -= row->NeedExp;
        ++Me.Level;
    }
    // Change() takes a difference, which may be negative. With 80 held, 30 gained and 100 needed,
    // the level rises, 10 remain and the difference is -70.
    Change(Experience, experience - Count(Experience));
}

void Visit::Pay(const Amount& price) {
    Require(price.Count >= 0, "a price is below nothing");
    if (price.Count == 0) return;
    // Checked before anything is taken, so a refusal leaves the bag as it was.
    if (Count(price.Id) < price.Count)
        throw Refusal(Code::TooLittle, fmt::format("{} of thing {} are needed", price.Count, price.Id));
    Change(price.Id, -price.Count);
}

ServerHelper::OnlyAward_RecvData Visit::Totals() {
    ServerHelper::OnlyAward_RecvData totals;
    // Reports the counts now held, not the differences, and each id once however often it changed.
    for (const int id : _changed)
        (IsResource(id) ? totals.changeResources : totals.changeItems).push_back({id, Count(id)});
    _changed.clear();
    totals.changeEquips = std::exchange(_gained, {});
    return totals;
}

} // namespace Morvell::Server
