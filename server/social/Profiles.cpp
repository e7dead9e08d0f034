/*
 * Works out what a hero, his gear and his pets amount to, and gives others the result as a profile
 * or as looks. A player's is stored in the shared table by PublishProfile and read back by
 * FindProfile and FindLooks; a mage's is computed from his config row at each call. Both pass
 * through AddStrength and PowerOf, so people and mages are measured alike. The lists in Boards.cpp
 * join this table, so a player appears in them only once he has been published.
 */
#include "server/social/Profiles.h"

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "game/config/HeroRules.h"
#include "game/config/rows/ComputerMageRows.h"
#include "server/requests/Features.h"
#include "server/social/Boards.h"

#include <utility>

namespace Morvell::Server {

namespace {
using Looks = ServerHelper::Rank_RecvData_Show;
using ServerHelper::Equip4;

std::vector<HeroRules::Piece> RulePieces(const std::vector<Equip4>& pieces) {
    std::vector<HeroRules::Piece> filled;
    for (const Equip4& piece : pieces)
        if (piece.id != 0) filled.push_back({piece.configId, piece.qualityId, piece.level});
    return filled;
}

// Reads the hero, gear and pets out of `looks`, so these must be filled in before the call.
void AddStrength(Looks& looks, const HeroRules::Additions& talents, const HeroRules::Additions& shrine) {
    const HeroRules::Strength strength = HeroRules::StrengthOf(
        {talents, HeroRules::OfHero(looks.heroId), HeroRules::OfEquipment(RulePieces(looks.equipInfoList)), shrine},
        HeroRules::OfPets(RulePieces(looks.petInfoList)));
    looks.roleAttack = static_cast<float>(strength.Attack);
    looks.roleHp = static_cast<float>(strength.Hp);
}

int PowerOf(const Looks& looks) { return HeroRules::Strength{looks.roleAttack, looks.roleHp}.Power(); }

/// One for each slot; an empty one has the id 0.
std::vector<Equip4> InSlots(const std::vector<Equip4>& owned, const std::vector<std::int64_t>& slots) {
    std::vector<Equip4> pieces;
    for (const std::int64_t id : slots) {
        // An id that is no longer among the owned pieces leaves its slot empty, too.
        const auto piece = id == 0 ? owned.end() : std::ranges::find(owned, id, &Equip4::id);
        pieces.push_back(piece == owned.end() ? Equip4{} : *piece);
    }
    return pieces;
}

Looks OwnLooks(Visit& visit) {
    const Player& me = visit.Me;
    Looks looks{InSlots(me.Equips, me.WearEquips), InSlots(me.Pets.pets, me.Pets.wearPets), 0, 0, me.HeroId};
    // Gear is packed while pets keep their empty slots: worn gear 7, 0, 9 becomes two pieces, but
    // pets 4, 0 stay two entries. RulePieces skips the empty ones when strength is counted.
    std::erase_if(looks.equipInfoList, [](const Equip4& piece) { return piece.id == 0; });
    AddStrength(looks, AdditionsOfTalents(visit), AdditionsOfShrine(visit));
    return looks;
}

Looks LooksOf(const ComputerMageConfig& mage) {
    Looks looks{.heroId = mage.HeroId};
    // Numbers gear and pets from 1 in one run, because RulePieces takes a piece with the id 0 for
    // an empty slot and would leave it out of the strength.
    std::int64_t pieceId = 0;
    for (const int id : mage.Equips) looks.equipInfoList.push_back({mage.Quality, id, ++pieceId, mage.PieceLevel});
    for (const int id : mage.Pets) looks.petInfoList.push_back({mage.Quality, id, ++pieceId, mage.PieceLevel});
    AddStrength(looks, HeroRules::OfTalents(mage.Talent, mage.HighTalent),
                HeroRules::OfShrine(mage.ShrineLevel, mage.ShrineGrade));
    return looks;
}
} // namespace

// Profiles are stored with the name in this form, so what is read from the table must not be
// passed through here again.
std::string TravellingNick(const std::string& nick) { return nick.starts_with("user") ? nick : Engine::ToBase62(nick); }

FriendData OwnProfile(Visit& visit) {
    const Player& me = visit.Me;
    return {visit.RoleId, TravellingNick(me.Nick), me.Head, PowerOf(OwnLooks(visit)), me.Level, visit.Now};
}

std::optional<FriendData> FindProfile(Visit& visit, std::int64_t roleId) {
    // Mages are looked up first, so a mage's id hides a person with the same one: the two kinds of
    // ids must not overlap.
    if (const ComputerMageConfig* mage = FindComputerMage(roleId)) return ProfileOf(*mage);
    Rows rows = visit.Store.Shared().Ask("SELECT nick, head, power, level, seen FROM profiles WHERE role = ?", roleId);
    if (!rows.Next()) return {};
    const auto power = static_cast<int>(rows.Number(2)), level = static_cast<int>(rows.Number(3));
    return FriendData{roleId, rows.Text(0), rows.Text(1), power, level, rows.Number(4)};
}

std::optional<Looks> FindLooks(Visit& visit, std::int64_t roleId) {
    if (const ComputerMageConfig* mage = FindComputerMage(roleId)) return LooksOf(*mage);
    Rows rows = visit.Store.Shared().Ask("SELECT looks FROM profiles WHERE role = ?", roleId);
    // No row, text that is not JSON and JSON that does not fit the record all end in none.
    const std::optional<Engine::Json> stored = rows.Next() ? Engine::ParseJson(rows.Text(0)) : std::nullopt;
    Looks looks;
    return stored && Engine::FromJson(*stored, looks) ? std::optional(looks) : std::nullopt;
}

const ComputerMageConfig* FindComputerMage(std::int64_t roleId) {
    // Without the range check a large id could be cut down to a mage's: 4294967297 would become 1
    // in a 32-bit int.
    return std::in_range<int>(roleId) ? ConfigService::Get<ComputerMageConfig>(static_cast<int>(roleId)) : nullptr;
}

FriendData ProfileOf(const ComputerMageConfig& mage) {
    return {mage.Id, TravellingNick(mage.Name), mage.Head, PowerOf(LooksOf(mage)), mage.Level, FriendData::NeverSeen};
}

void PublishProfile(Visit& visit) {
    constexpr std::int64_t seenStep = 60; // so that most requests write nothing here
    const Player& me = visit.Me;
    const Looks looks = OwnLooks(visit);
    // Power is not compared, as it follows from the looks. If only the time differs, a profile
    // seen at 1000 is left alone at 1059 and written at 1060; abs() lets a clock that was set back
    // write as well.
    visit.Store.Shared().Run(
        "INSERT INTO profiles VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7) ON CONFLICT DO UPDATE"
        " SET nick = ?2, head = ?3, power = ?4, level = ?5, seen = ?6, looks = ?7"
        " WHERE (nick, head, level, looks) != (?2, ?3, ?5, ?7) OR abs(seen - ?6) >= ?8",
        visit.RoleId, TravellingNick(me.Nick), me.Head, PowerOf(looks), me.Level, visit.Now, Engine::WriteRecord(looks),
        seenStep);
    // Not PutBestScore: power may also fall, when he takes off gear for example.
    PutScore(visit, {Board::Power}, PowerOf(looks));
}

// His scores stay until DeleteScores. Without a profile the lists leave him out, but his seat in a
// group still counts as taken.
void DeleteProfile(Visit& visit) { visit.Store.Shared().Run("DELETE FROM profiles WHERE role = ?", visit.RoleId); }

} // namespace Morvell::Server
