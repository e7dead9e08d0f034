// The trial tower. A floor costs a torch; winning it pays medals and offers skills, which last for this climb. A sweep
// repeats the best climb with skills that he has taken before.

#include "engine/base/Record.h"
#include "game/config/TowerSkills.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TowerRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"
#include "server/requests/Fights.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
constexpr int Torch = static_cast<int>(GoodsId::Torch), TrialMedal = static_cast<int>(GoodsId::TrialMedal);

// The tower's state from one request to the next. EnterFloor admits the floor above Floor,
// LeaveFloor raises Floor and fills Offer, ChooseTowerSkill moves a skill from Offer to Held and
// Unlocked, and ResetTower begins again at the foot.
struct Climb {
    static constexpr Kept As{"tower"};
    // Highest is not below Floor: a win raises both, a sweep stops at Highest, and a reset lowers
    // Floor alone.
    int Floor = 0, Highest = 0; ///< passed in this climb, and ever
    // Unlocked outlives the climb and has no duplicates; it decides what a sweep may hold. Offer
    // stands for one choice and is emptied by choosing, by entering a floor and by a reset.
    std::vector<int> Held, Unlocked, Offer;
    std::vector<int> LastHeld; ///< at the end of the climb before
    template <class F> void Fields(F&& f) {
        f("floor", Floor), f("highest", Highest), f("held", Held), f("unlocked", Unlocked), f("offer", Offer),
            f("lastHeld", LastHeld);
    }
};

struct TorchesToday {
    static constexpr Kept As{"tower", Kept::Today};
    bool AreGiven = false;
    template <class F> void Fields(F&& f) { f("areGiven", AreGiven); }
};

/// Once a day his torches are filled up; the first time when the tower opens.
void GiveTorches(Visit& visit) {
    constexpr int dailyTorches = 5;
    // The order matters: while the tower is locked the flag stays untouched, so the torches still
    // come later on the day it opens. The exchange marks the day as done even if nothing is
    // missing.
    if (!HasUnlocked(visit, ActivityType::Pagoda) || std::exchange(visit.Mine<TorchesToday>().AreGiven, true)) return;
    // With 2 torches he gets 3; with 5 or more he gets none and keeps what he has.
    if (const int missing = dailyTorches - visit.Count(Torch); missing > 0) visit.Give({Torch, missing});
}

const TrialTowerConfig& FloorOf(int number) {
    const auto& floors = ConfigService::GetAll<TrialTowerConfig>();
    // The search goes by the Chapter column, not by the row's id. The table holds pointers, hence
    // the double dereference at the end.
    const auto found = std::ranges::find(floors, number, &TrialTowerConfig::Chapter);
    Require(found != floors.end(), "the tower has no such floor");
    return **found;
}

TrailTowerInfo Tell(const Climb& climb) {
    // A 1 for each floor up to the highest: 3 gives {1, 1, 1}, 0 gives an empty list. The round
    // brackets matter, as braces would make a list of the two numbers.
    return {climb.Floor, climb.Highest, std::vector<int>(climb.Highest, 1), climb.Held, climb.Unlocked, climb.Offer};
}

/// Of different families, each of a rank that the floor draws.
std::vector<int> DrawOffer(const TrialTowerConfig& floor) {
    constexpr std::size_t cards = 3;
    // A copy of the table's pointers, so that the erasing below leaves the table itself alone.
    auto left = ConfigService::GetAll<TowerSkillConfig>();
    std::vector<int> offer;
    // The offer can be shorter than three cards when the families run out, and a floor without
    // skill cards offers nothing.
    while (offer.size() < cards && !left.empty() && !floor.SkillCard.empty()) {
        const int rank = DrawNumbers(floor.SkillCard, 1).front();
        // The weight is 1 for rows of the drawn rank and 0 for the others.
        const TowerSkillConfig* skill = Draw(left, [&](const TowerSkillConfig* row) { return row->Rank == rank; });
        offer.push_back(skill->Id);
        // The whole family goes, not just the drawn row. The pointer leads to the table's row, so
        // it stays good while the list shrinks.
        std::erase_if(left, [&](const TowerSkillConfig* row) { return row->Type == skill->Type; });
    }
    return offer;
}

// Checks the floor and boss that the client names and notes them in the fight. Floor stays as it
// is until LeaveFloor sees a win.
void EnterFloor(Visit& visit, RunningFight& fight, const std::string& activityInfo) {
    Climb& climb = visit.Mine<Climb>();
    TowerFightInfo info;
    Require(Engine::ReadRecord(activityInfo, info), "no floor is named");
    // With 4 floors passed only floor 5 can be entered.
    Require(info.trialLevel - 1 == climb.Floor, "this floor is not open");
    Require(Has(FloorOf(info.trialLevel).ChapterId, info.trialChapter), "this floor has no such boss");
    fight.Chapter = info.trialChapter;
    fight.Stage = info.trialLevel;
    // An offer that was not used before the next fight is lost.
    climb.Offer.clear();
}

void LeaveFloor(Visit& visit, const RunningFight& fight, const SideReport& report, EndChallengeDay_RecvData& reply) {
    Climb& climb = visit.Mine<Climb>();
    const TrialTowerConfig& floor = FloorOf(fight.Stage);
    // The report must name the floor that was entered, and that floor must still be the next one.
    // If the climb was reset during a fight on floor 5, Floor is 0 and the win does not count.
    const bool isPassed = report.fightResult == 1 && report.trialLevel == fight.Stage && fight.Stage == climb.Floor + 1;
    // Must be worked out before Highest is raised below; afterwards it would be false for each
    // win.
    const bool isFirst = isPassed && fight.Stage > climb.Highest;
    if (isPassed) {
        climb.Floor = fight.Stage;
        climb.Highest = std::max(climb.Highest, climb.Floor);
        climb.Offer = DrawOffer(floor);
        visit.Give({TrialMedal, floor.Medal});
    }
    // Told after the changes, so that the reply has the new floor and offer, and before the
    // return, so that a lost fight gets it too.
    reply.trailTowerInfo = Tell(climb);
    if (!isFirst) return;
    // Assigning through the base sets the award part alone and keeps the tower's info that was
    // just filled in.
    static_cast<OnlyAward_RecvData&>(reply) = visit.Totals(); // the first reward is shown apart
    visit.GiveAward(floor.FirstAward);
    reply.trailTowerInfo.firstCompleteAward = visit.Totals();
}

ChooseTowerSkill_RecvData ChooseTowerSkill(Visit& visit, const ChooseTowerSkill_SendData& send) {
    Climb& climb = visit.Mine<Climb>();
    Require(Has(climb.Offer, send.addSkillId), "this skill is not on offer");
    const TowerSkillConfig& skill = RowOf<TowerSkillConfig>(send.addSkillId);
    // An index equal to the number of held skills adds one, a lower index replaces: with 3 held, 3
    // appends and 0 to 2 name a slot.
    if (send.index == std::ssize(climb.Held) && CanTakeTowerSkill(climb.Held, skill)) {
        climb.Held.push_back(skill.Id);
    } else {
        Require(CanReplaceTowerSkill(climb.Held, send.index, skill), "the skill cannot go into this slot");
        climb.Held[send.index] = skill.Id;
    }
    // One won floor gives one skill: a repeated request finds the offer empty and is refused.
    climb.Offer.clear();
    if (!Has(climb.Unlocked, skill.Id)) climb.Unlocked.push_back(skill.Id);
    return {climb.Held};
}

ResetTower_RecvData ResetTower(Visit& visit, const Account_SendData&) {
    Climb& climb = visit.Mine<Climb>();
    // Must run before Floor is set to 0. Without the condition, a second reset at the foot would
    // overwrite the last climb's skills with an empty list.
    if (climb.Floor > 0) climb.LastHeld = std::exchange(climb.Held, {});
    climb.Floor = 0;
    climb.Offer.clear();
    return {climb.Held, climb.Unlocked, climb.Floor};
}

GetLastTowerSkill_RecvData LastTowerSkills(Visit& visit, const Account_SendData&) {
    return {visit.Mine<Climb>().LastHeld};
}

/// It pays a share of the floors' medals: it costs one torch, a climb one a floor.
ClearanceTower_RecvData SweepTower(Visit& visit, const ClearanceTower_SendData& send) {
    constexpr int sweepFunction = 23, shareOfMedals = 3;
    Climb& climb = visit.Mine<Climb>();
    Require(climb.Highest >= RowOf<FunctionConfig>(sweepFunction).ConditionArgs.at(0), "the sweep is locked");
    Require(climb.Floor == 0, "a sweep begins at the foot of the tower");
    for (const int id : send.skillIds) {
        // Each skill is checked against those added before it, so the order in the request counts,
        // and the list must be valid as a whole before the torch is paid.
        Require(Has(climb.Unlocked, id) && CanTakeTowerSkill(climb.Held, RowOf<TowerSkillConfig>(id)),
                "these skills cannot be held");
        climb.Held.push_back(id);
    }
    visit.Pay({Torch, 1});
    // The loop raises Floor before it reads the row, so it sums floors 1 to Highest and leaves the
    // climb standing at Highest.
    int medals = 0;
    while (climb.Floor < climb.Highest) medals += FloorOf(++climb.Floor).Medal;
    // The sum is divided, not each floor: three floors of 10 medals pay 30 / 3 = 10, where single
    // shares would pay 9.
    visit.Give({TrialMedal, medals / shareOfMedals});
    return {visit.Totals(), climb.Held, climb.Floor};
}

constexpr SideMode TowerMode{.Start = EnterFloor,
                             .Drops = DropsIn<TrialTowerDropConfig>,
                             .End = LeaveFloor,
                             .Ticket = [](Visit&) { return Torch; }};
} // namespace

int HighestTowerFloor(Visit& visit) { return visit.Mine<Climb>().Highest; }

void AddTowerRequests(Requests& requests) {
    requests.Add("chooseTowerSkill", ChooseTowerSkill);
    requests.Add("resetTower", ResetTower);
    requests.Add("getLastTowerSkill", LastTowerSkills);
    requests.Add("clearanceTower", SweepTower);
    requests.On.SideModes[ActivityType::Pagoda] = &TowerMode;
    // A fight may be what opens the tower, so the torches are tried here as well as in the
    // snapshot; the day's flag keeps them from coming twice.
    requests.On.FightEnded.Add([](Visit& visit, const FightEnd&, EndFight_RecvData&) { GiveTorches(visit); });
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        GiveTorches(visit);
        reply.trailTowerInfo = Tell(visit.Mine<Climb>());
    });
}

} // namespace Morvell::Server
