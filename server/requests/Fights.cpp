// Chapter fights. The game plays them; the server takes the energy, looks whether the report can be true, and gives
// what was won.

#include "engine/base/Random.h"
#include "game/config/DropTexts.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/DropRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/LoginRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"

#include <algorithm>

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int Gold = static_cast<int>(GoodsId::Gold), Gem = static_cast<int>(GoodsId::Gem),
              Experience = static_cast<int>(GoodsId::EXP);
constexpr int FirstVictoryAward = 3904; ///< the staff that the first tutorial has him wear

// Null when no chapter of Type 0 has this index; EndFight then leaves the player's chapter as it
// is.
const ChapterConfig* ChapterOf(int index) {
    for (const ChapterConfig* row : ConfigService::GetAll<ChapterConfig>())
        if (row->Type == 0 && row->Index == index) return row;
    return nullptr;
}

/// The value of a random "value:chance" text; 0 when there is none.
int DrawValue(const std::vector<std::string>& entries) {
    const auto chance = [](const std::string& text) { return ReadDropEntry(text).Weight; };
    // The 0 matters for the gear in QuickFight, which draws a quality without asking whether the
    // list is empty.
    return entries.empty() ? 0 : ReadDropEntry(Draw(entries, chance)).Value;
}

// --- fights ---

/// Learning to fight is free until a first fight has ended; a restored fight was paid for.
StartFight_RecvData StartFight(Visit& visit, const StartFight_SendData& send) {
    RunningFight& fight = visit.Mine<RunningFight>();
    const ChapterConfig& chapter = RowOf<ChapterConfig>(send.chapterId);
    if (send.isRestoreFight) {
        Require(fight.Chapter == chapter.Id && fight.Activity == 0, "no such fight was interrupted");
    } else {
        Require(chapter.Type == 0 && chapter.Index <= HighestChapter(visit), "this chapter is not open");
        if (!send.isGuide || fight.HasFought) visit.Pay({static_cast<int>(GoodsId::Energy), chapter.Use});
        // A new start replaces whatever fight was noted, without giving its energy back. It gets a
        // new Id, while a restored fight keeps its own.
        fight.Chapter = chapter.Id;
        fight.Id = ++fight.LastId;
        fight.Activity = 0;
    }
    fight.HasAdRevival = true; // a restored fight may go on from before the hero's fall
    const auto& prizes = ConfigService::GetAll<TurnplateAwardConfig>();
    return {.chapterId = chapter.Id,
            .changeResources = visit.Resources(),
            .turnId = Draw(prizes, [](const TurnplateAwardConfig* row) { return row->Weight; })->Id,
            .fightId = fight.Id};
}

EndFight_RecvData EndFight(Visit& visit, const EndFight_Common& send) {
    Player& me = visit.Me;
    RunningFight& fight = visit.Mine<RunningFight>();
    EndFight_RecvData reply;
    // Filled in before the first return, so that a reply with NoFight or Impossible still shows
    // the present state.
    reply.level = me.Level;
    reply.chapterId = me.Chapter;
    if (fight.Chapter == 0 || fight.Activity != 0) {
        reply.code = NoFight;
        return reply;
    }
    const ChapterConfig& chapter = RowOf<ChapterConfig>(fight.Chapter);
    // An impossible report leaves fight.Chapter set, so the fight still counts as running.
    if (!CanHaveDropped(send, RowOf<DropConfig>(chapter.Id))) {
        reply.code = Impossible;
        return reply;
    }
    // Once this is 0, a second report of the same fight ends at NoFight and gives nothing.
    fight.Chapter = 0;
    fight.HasFought = true;
    GiveDrops(visit, send, chapter);

    const bool isWon = send.fightResult == 1;
    // Only a win in the highest open chapter opens another: at highest 5, winning 5 moves him to
    // 6, while winning 3 moves nothing. HighestChapter reads me.Chapter, so this must be settled
    // before that changes.
    const ChapterConfig* next =
        isWon && chapter.Index == HighestChapter(visit) ? ChapterOf(chapter.Index + 1) : nullptr;
    if (next) me.Chapter = next->Id;
    if (next && chapter.Index == 1) visit.GiveAward(FirstVictoryAward);
    // The level of a lost fight comes from the report and is capped: 25 in a chapter of 20 levels
    // counts as 20.
    const int level = isWon ? chapter.LevelNum : std::min(send.leveIdx, chapter.LevelNum);
    // The listeners run after me.Chapter has moved and before Totals is read, so they see the new
    // chapter and what they give is in the reply.
    visit.On.FightEnded(visit, {chapter, isWon, level}, reply);

    // Only the base part is overwritten, so other fields that listeners filled stay. Level and
    // chapter are read again because both may have changed since the top.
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
    // Stricter than StartFight: the highest chapter may be open without having been won, so an
    // equal index is refused.
    Require(chapter.Type == 0 && chapter.Index < HighestChapter(visit), "this chapter was not won");
    visit.Pay({static_cast<int>(GoodsId::Energy), chapter.ADSweepUse > 0 ? chapter.ADSweepUse : chapter.Use});
    visit.Give({Gold, drops.CoinMax});
    visit.Give({Experience, drops.ExpMax});
    GivePassExperience(visit, chapter, chapter.LevelNum);
    for (int i = 0; i < drops.ItemMax && !drops.ItemList.empty(); ++i) visit.Give({DrawValue(drops.ItemList), 1});
    for (int i = 0; i < drops.PetItemMax && !drops.PetItemList.empty(); ++i)
        visit.Give({DrawValue(drops.PetItemList), 1});
    const auto gear =
        ConfigService::Get<EquipConfig>([](const EquipConfig& row) { return row.Grade == EquipGrade::Normal; });
    const DropRange pieces = ReadDropRange(drops.BossDropRange).value_or(DropRange{});
    int weightLeft = drops.Weight;
    for (int i = std::min(Engine::Random::Range(pieces.Least, pieces.Most + 1), drops.EquipMax); i > 0; --i) {
        const int quality = DrawValue(drops.BossDropList);
        // A piece too heavy for the remaining weight is lost, not drawn again. With a weight of 5
        // and draws weighing 3, 3 and 2, only the first and third are given.
        if (DropWeightOf(quality) > weightLeft) continue;
        weightLeft -= DropWeightOf(quality);
        visit.Give({Draw(gear, [](const EquipConfig*) { return 1; })->Id, 1, quality});
    }
    QuickFight_RecvData reply;
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals();
    reply.level = visit.Me.Level;
    return reply;
}

/// For gems as often as the player pays, through an ad once a fight.
Resurgence_RecvData Resurgence(Visit& visit, const Resurgence_SenData& send) {
    constexpr int forGems = 0, price = 100;
    RunningFight& fight = visit.Mine<RunningFight>();
    Require(fight.Chapter != 0, "there is no fight");
    if (send.useType == forGems) {
        visit.Pay({Gem, price});
    } else {
        // Any useType other than forGems takes this way.
        Require(fight.HasAdRevival, "this fight had its free revival");
        fight.HasAdRevival = false;
    }
    return {visit.Resources()};
}

fightRecord_RecvData CheckFigures(Visit&, const FightRecord_SendData& send) {
    const VerifyRoleData& figures = send.fightRecord;
    return {.flag = figures.attack >= 0 && figures.hp >= 0 && figures.damage >= 0};
}

clearState_RecvData ClearState(Visit& visit, const clearState_SendData&) {
    RunningFight& fight = visit.Mine<RunningFight>();
    // A fight of an activity keeps its chapter and only loses CanResume. A chapter fight is given
    // up, and EndFight then answers NoFight.
    if (fight.Activity == 0) fight.Chapter = 0;
    fight.CanResume = false;
    return {};
}
} // namespace

// Me.Chapter holds a row's Id, while chapters are compared by Index.
int HighestChapter(const Visit& visit) { return RowOf<ChapterConfig>(visit.Me.Chapter).Index; }

bool BringsTickets(const Visit& visit, const FightEnd& fight) {
    // Doubling avoids rounding: of 15 levels, 7 are too few (14) and 8 are enough (16). The - 1
    // still admits a chapter whose win has just raised HighestChapter.
    return fight.Level * 2 > fight.Chapter.LevelNum && fight.Chapter.Index >= HighestChapter(visit) - 1;
}

// Gives what the report says without testing it, so the caller has to ask CanHaveDropped first, as
// EndFight does.
void GiveDrops(Visit& visit, const EndFightDataBase& report, const ChapterConfig& chapter, int turntablePerCent) {
    visit.Give({Gold, report.dropGold});
    visit.Give({Experience, report.dropExp});
    for (const auto* items : {&report.dropItems, &report.dropPetItems})
        for (const Item2& item : *items) visit.Give({item.configId, item.count});
    for (const Equip4& piece : report.dropEquips) visit.Give({piece.configId, 1, piece.qualityId});

    const TurnplateAwardConfig* prize = ConfigService::Get<TurnplateAwardConfig>(report.drawConfigId);
    // The drops above are already given, so a missing or unfitting prize costs only the
    // turntable's part.
    if (!prize || prize->TargetType < 0 || prize->TargetType >= std::ssize(chapter.TurntableReward)) return;
    // Widened before multiplying, so a large reward does not overflow int. A reward of 500, a
    // RateValue of 3 and 50 per cent give 750.
    const std::int64_t count = static_cast<std::int64_t>(chapter.TurntableReward[prize->TargetType]) * prize->RateValue;
    visit.Give({prize->TargetType == 0 ? Gold : Gem, count * turntablePerCent / 100});
}

void AddFightRequests(Requests& requests) {
    requests.Add("startFight", StartFight);
    requests.Add("endFight", EndFight);
    requests.Add("quickFight", QuickFight);
    requests.Add("resurgence", Resurgence);
    requests.Add("fightRecord", CheckFigures);
    requests.Add("clearState", ClearState);
    requests.On.Login.Add([](Visit& visit, Login_RecvData& reply) {
        const RunningFight& fight = visit.Mine<RunningFight>();
        // Both fields get the same yes or no. The chapter's id goes into paidChapterId, and only
        // for a fight with Activity 0.
        reply.fightState = reply.fightChapterId = fight.Chapter != 0 && (fight.Activity == 0 || fight.CanResume);
        reply.paidChapterId = fight.Activity == 0 ? fight.Chapter : 0;
    });
}

} // namespace Morvell::Server
