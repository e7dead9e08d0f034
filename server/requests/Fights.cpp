// Chapter fights. The game plays them; the server takes the energy, looks whether the report can be true, and gives
// what was won.

#include "engine/base/Random.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/DropRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/net/records/FightRecords.h"
#include "server/requests/AllRequests.h"

#include <cstdlib>
#include <limits>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int Gold = static_cast<int>(GoodsId::Gold), Gem = static_cast<int>(GoodsId::Gem),
              Experience = static_cast<int>(GoodsId::EXP);

const ChapterConfig* ChapterOf(int index) {
    for (const ChapterConfig* row : ConfigService::GetAll<ChapterConfig>())
        if (row->Type == 0 && row->Index == index) return row;
    return nullptr;
}

int HighestChapter(const Visit& visit) { return RowOf<ChapterConfig>(visit.Me.Chapter).Index; }

/// The value of a random "value:chance" text; 0 when there is none.
int DrawValue(const std::vector<std::string>& entries) {
    const auto chance = [](const std::string& text) { return std::atof(text.c_str() + text.find(':') + 1); };
    return entries.empty() ? 0 : std::atoi(Draw(entries, chance).c_str());
}

// --- fights ---

/// Learning to fight is free until a first fight has ended; a restored fight was paid for.
StartFight_RecvData StartFight(Visit& visit, const StartFight_SendData& send) {
    Player& me = visit.Me;
    const ChapterConfig& chapter = RowOf<ChapterConfig>(send.chapterId);
    if (send.isRestoreFight) {
        Require(me.FightChapter == chapter.Id, "no such fight was interrupted");
    } else {
        Require(chapter.Type == 0 && chapter.Index <= HighestChapter(visit), "this chapter is not open");
        if (!send.isGuide || me.HasFought) visit.Pay({static_cast<int>(GoodsId::Energy), chapter.Use});
        me.FightChapter = chapter.Id;
        me.FightId = ++me.LastFightId;
        me.HasAdRevival = true;
    }
    const auto& prizes = ConfigService::GetAll<TurnplateAwardConfig>();
    return {.chapterId = chapter.Id,
            .changeResources = visit.Resources(),
            .turnId = Draw(prizes, [](const TurnplateAwardConfig* row) { return row->Weight; })->Id,
            .fightId = me.FightId};
}

/// Whether one of these lists of "value:chance" texts has a value. The game takes `usual` when it draws nothing.
bool CanDraw(int value, int usual, std::initializer_list<const std::vector<std::string>*> lists) {
    const auto isValue = [value](const std::string& text) { return std::atoi(text.c_str()) == value; };
    return value == usual ||
           std::ranges::any_of(lists, [&](const auto* list) { return std::ranges::any_of(*list, isValue); });
}

/// Only simple pieces and pets drop.
bool IsSimple(int id) {
    const EquipConfig* equip = ConfigService::Get<EquipConfig>(id);
    const PetConfig* pet = ConfigService::Get<PetConfig>(id);
    return (equip && equip->Grade == EquipGrade::Normal) || (pet && pet->Grade == PetGrade::A);
}

/// Whether a chapter can have dropped this.
bool IsPossible(const EndFight_Common& report, const DropConfig& drops) {
    constexpr int usualItem = 2000, usualQuality = 0;
    const auto count = [&](const std::vector<Item2>& items) {
        std::int64_t sum = 0;
        for (const Item2& item : items) {
            const bool isDrop =
                CanDraw(item.configId, usualItem, {&drops.ItemList, &drops.PetItemList, &drops.BossItemList});
            if (!isDrop || item.count <= 0) return std::numeric_limits<std::int64_t>::max();
            sum += item.count;
        }
        return sum;
    };
    const bool isGear = std::ranges::all_of(report.dropEquips, [&](const Equip4& piece) {
        return IsSimple(piece.configId) &&
               CanDraw(piece.qualityId, usualQuality, {&drops.DropList, &drops.BossDropList});
    });
    constexpr int scale = 2; // powers of the hero may raise what drops
    return report.dropGold >= 0 && report.dropGold <= scale * drops.CoinMax && report.dropExp >= 0 &&
           report.dropExp <= scale * drops.ExpMax && count(report.dropItems) <= scale * drops.ItemMax &&
           count(report.dropPetItems) <= scale * drops.PetItemMax && isGear &&
           std::ssize(report.dropEquips) <= scale * drops.EquipMax;
}

void GiveTurntablePrize(Visit& visit, const ChapterConfig& chapter, int prizeId) {
    const TurnplateAwardConfig* prize = ConfigService::Get<TurnplateAwardConfig>(prizeId);
    if (!prize || prize->TargetType < 0 || prize->TargetType >= std::ssize(chapter.TurntableReward)) return;
    visit.Give({prize->TargetType == 0 ? Gold : Gem,
                static_cast<std::int64_t>(chapter.TurntableReward[prize->TargetType]) * prize->RateValue});
}

/// Boxes up to the level that was reached; their ids.
std::vector<int> EarnBoxes(Player& me, const ChapterConfig& chapter, int level) {
    std::vector<int> earned;
    for (const ChapterAwardsConfig* box : ConfigService::GetAll<ChapterAwardsConfig>()) {
        if (box->Index != chapter.Index || box->Level > level) continue;
        if (std::ranges::find(me.Boxes, box->Id, &ChapterAward::awardId) != me.Boxes.end()) continue;
        me.Boxes.push_back({box->Id, false});
        earned.push_back(box->Id);
    }
    return earned;
}

EndFight_RecvData EndFight(Visit& visit, const EndFight_Common& send) {
    enum { NoFight = 1, Impossible = 2 };
    Player& me = visit.Me;
    EndFight_RecvData reply;
    reply.level = me.Level;
    reply.chapterId = me.Chapter;
    if (me.FightChapter == 0) {
        reply.code = NoFight;
        return reply;
    }
    const ChapterConfig& chapter = RowOf<ChapterConfig>(me.FightChapter);
    if (!IsPossible(send, RowOf<DropConfig>(chapter.Id))) {
        reply.code = Impossible;
        return reply;
    }
    me.FightChapter = 0;
    me.HasFought = true;
    visit.Give({Gold, send.dropGold});
    visit.Give({Experience, send.dropExp});
    for (const auto* items : {&send.dropItems, &send.dropPetItems})
        for (const Item2& item : *items) visit.Give({item.configId, item.count});
    for (const Equip4& piece : send.dropEquips) visit.Give({piece.configId, 1, piece.qualityId});
    GiveTurntablePrize(visit, chapter, send.drawConfigId);

    const bool isWon = send.fightResult == 1;
    reply.chapterAwardIds = EarnBoxes(me, chapter, isWon ? chapter.LevelNum : std::min(send.leveIdx, chapter.LevelNum));
    const ChapterConfig* next =
        isWon && chapter.Index == HighestChapter(visit) ? ChapterOf(chapter.Index + 1) : nullptr;
    if (next) me.Chapter = next->Id;

    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.level = me.Level;
    reply.chapterId = me.Chapter;
    reply.flag = true;
    return reply;
}

/// A chapter that was won gives, without a fight, what its monsters would drop.
QuickFight_RecvData QuickFight(Visit& visit, const QuickFight_SendData& send) {
    constexpr int forEnergy = 1;
    const ChapterConfig& chapter = RowOf<ChapterConfig>(send.chapterId);
    const DropConfig& drops = RowOf<DropConfig>(chapter.Id);
    Require(send.fightType == forEnergy, "there is no such way to sweep");
    Require(chapter.Type == 0 && chapter.Index < HighestChapter(visit), "this chapter was not won");
    visit.Pay({static_cast<int>(GoodsId::Energy), chapter.ADSweepUse > 0 ? chapter.ADSweepUse : chapter.Use});
    visit.Give({Gold, drops.CoinMax});
    visit.Give({Experience, drops.ExpMax});
    for (int i = 0; i < drops.ItemMax; ++i) visit.Give({DrawValue(drops.ItemList), 1});
    for (int i = 0; i < drops.PetItemMax; ++i) visit.Give({DrawValue(drops.PetItemList), 1});
    const auto gear =
        ConfigService::Get<EquipConfig>([](const EquipConfig& row) { return row.Grade == EquipGrade::Normal; });
    const std::vector<int> pieces = Numbers(drops.BossDropRange, '_');
    if (pieces.size() == 2)
        for (int i = Engine::Random::Range(pieces[0], pieces[1] + 1); i > 0; --i)
            visit.Give({Draw(gear, [](const EquipConfig*) { return 1; })->Id, 1, DrawValue(drops.BossDropList)});
    QuickFight_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.level = visit.Me.Level;
    return reply;
}

/// For gems as often as the player pays, through an ad once a fight.
Resurgence_RecvData Resurgence(Visit& visit, const Resurgence_SenData& send) {
    constexpr int forGems = 0, price = 100;
    Require(visit.Me.FightChapter != 0, "there is no fight");
    if (send.useType == forGems) {
        visit.Pay({Gem, price});
    } else {
        Require(visit.Me.HasAdRevival, "this fight had its free revival");
        visit.Me.HasAdRevival = false;
    }
    return {visit.Resources()};
}

fightRecord_RecvData CheckFigures(Visit&, const FightRecord_SendData& send) {
    const VerifyRoleData& figures = send.fightRecord;
    return {.flag = figures.attack >= 0 && figures.hp >= 0 && figures.damage >= 0};
}
} // namespace

void AddFightRequests(Requests& requests) {
    requests.Add("startFight", StartFight);
    requests.Add("endFight", EndFight);
    requests.Add("quickFight", QuickFight);
    requests.Add("resurgence", Resurgence);
    requests.Add("fightRecord", CheckFigures);
}

} // namespace Morvell::Server
