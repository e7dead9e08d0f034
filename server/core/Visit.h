#pragma once
// One request of a player while it is answered. What a handler changes through it is stored together with the answer,
// or not at all when the handler refuses.
//
//     ChapterAward_RecvData ChapterAward(Visit& visit, const ChapterAward_SendData& send) {
//         const ChapterAwardsConfig& box = RowOf<ChapterAwardsConfig>(send.awardId);
//         ...
//         visit.Give({1000, 120});
//         return {visit.Totals(), send.awardId};
//     }

#include "game/config/Enums.h"
#include "server/core/Clock.h"
#include "server/core/Hooks.h"
#include "server/core/Player.h"
#include "server/core/Settings.h"
#include "server/core/Store.h"
#include "server/core/Tables.h"

#include <algorithm>
#include <vector>

namespace Morvell::Server {

class Visit {
public:
    struct Surroundings {
        Server::Store& Store;
        const Server::Clock& Clock;
        const Server::Settings& Settings;
        const Hooks& On;
    };
    /// The game takes a moment to notice midnight. For so many seconds the old day goes on, unless it asks for the new.
    static constexpr int MidnightGrace = 5;
    Visit(StoredPlayer& player, std::int64_t roleId, std::int64_t token, std::int64_t requestId, Surroundings server,
          bool asksForNewDay = false);

    Player& Me;
    const std::int64_t RoleId, Token;
    const std::int64_t RequestId; ///< grows with each request since the login
    Server::Store& Store;
    const Server::Clock& Clock;
    const Server::Settings& Settings;
    const Hooks& On;
    const std::int64_t Now;
    /// The player is gone; nothing is stored for him.
    bool IsDeleted = false;

    /// A feature's own record of this player (StoredPlayer.h).
    template <class Record> Record& Mine() { return _player.Get<Record>(); }
    /// One that belongs to a period: in another one it begins, or goes on as he had left it there. Then this is true.
    template <class Record> bool Turn(int Record::*period, int now) { return _player.Turn(period, now); }
    /// Noon of the day that he is in. Dates are taken from this, not from `Now`, which can be put back.
    std::int64_t Today() const { return Me.DayBegin + Server::Clock::Day / 2; }
    int DayNumber() const { return static_cast<int>(Today() / Server::Clock::Day); }
    /// A row of LanguageConfig in his language.
    const std::string& Text(int id) const;

    // --- what the player has ---

    int Count(int id) const;
    int Count(GoodsId id) const { return Count(static_cast<int>(id)); }
    /// Things, pieces of equipment and pets. Experience raises the level; chests and eggs open at once. Refuses
    /// what nobody can have, and a count below 0.
    void Give(const Amount& amount);
    /// Everything in a row of AwardConfig, `times` times.
    void GiveAward(int awardId, int times = 1);
    /// Refuses when there is too little, and a price below 0.
    void Pay(const Amount& price);
    /// The new totals of what has changed since the last call, and the pieces that were added.
    ServerHelper::OnlyAward_RecvData Totals();
    std::vector<ServerHelper::Item2> Resources() { return Totals().changeResources; }
    /// They travel apart from other things, and the game shows them also when there are none.
    static constexpr GoodsId Currencies[] = {GoodsId::Gold, GoodsId::Gem,   GoodsId::Energy,
                                             GoodsId::EXP,  GoodsId::Glory, GoodsId::Advertising};
    static bool IsResource(int id) {
        return std::ranges::find(Currencies, static_cast<GoodsId>(id)) != std::end(Currencies);
    }

private:
    bool IsAnotherDay(bool isAskedFor) const;
    void ChangeDay();
    void Change(int id, std::int64_t amount);
    void GainExperience(std::int64_t amount);
    void AddItem(const Amount& amount);
    void AddPiece(std::vector<ServerHelper::Equip4>& pieces, const Amount& piece);
    void Open(const std::vector<std::string>& contents);

    StoredPlayer& _player;
    std::vector<int> _changed;
    std::vector<ServerHelper::Equip4> _gained;
};

/// Whether a list holds a value.
template <class T> bool Has(const std::vector<T>& list, const T& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

} // namespace Morvell::Server
