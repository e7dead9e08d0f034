/*
 * Runs the arena battle, in which monsters grow by a table with one row for each round. A row
 * holds both that round's step and the total up to it: a newborn gets the total, and a monster
 * already on the board gets the step when a round starts. The agent's Turn is the last round that
 * has been applied, and it keeps creation, restoring and OnRollStart from counting a round twice.
 * The first shot after a restore is skipped by the state inherited from DamageBattle's side.
 */
#include "game/battle/seasons/ElementArenaBattle.h"

#include "game/activities/hall/UIActivityController.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/flow/StandardStates.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/seasons/BattleFeature.h"
#include "game/config/rows/ArenaRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
class PlayerReadyAttack_Arena : public PlayerReadyAttack_Damage {
    void AddTask() override {
        PlayerReadyAttack::AddTask();
        fsmTaskManager.CreateTask<BattleFeature>(0);
    }
};

const ElementTurnAttribute& GrowthOf(int roll) {
    return ElementArenaServices::Instance().GetElementTurnAttribute(roll);
}

void Grow(Propertity& attribute, float percent, float fixed) {
    attribute.AddPro(percent, true);
    attribute.AddValue(fixed, true);
}

void SetExtraHurt(Monster& monster, const ElementTurnAttribute& row) {
    // These values are set, not added, so the row's total is right every time. Other monsters get
    // the empty TurnAttr.
    const TurnAttr extra = monster.MonsterType == MonsterType::Boss ? row.BossExtHurt : TurnAttr();
    monster.ActionHandler->SetDamageRatio(extra.TotalPercent);
    monster.ActionHandler->SetExtraDamage(extra.TotalFixed);
}

/// One round's step, for a monster that stands on the board.
void AddRollTurnAttribute(Monster& monster, const ElementTurnAttribute& row) {
    // Only attack grows on the board. Health from the table is given once, at birth.
    const TurnAttr& attack = monster.MonsterType == MonsterType::Boss ? row.BossAtk : row.MonsterAtk;
    Grow(monster.Propertity().ATK(), attack.Percent, attack.Fixed);
    SetExtraHurt(monster, row);
}

/// All steps up to its birth.
void ApplyTurnAttribute(Monster& monster, const ElementTurnAttribute& row) {
    const bool isBoss = monster.MonsterType == MonsterType::Boss;
    const TurnAttr& attack = isBoss ? row.BossAtk : row.MonsterAtk;
    Grow(monster.Propertity().ATK(), attack.TotalPercent, attack.TotalFixed);
    // The table's health is for ordinary monsters; a boss keeps what the base agent gave him.
    if (!isBoss) Grow(monster.Propertity().HP(), row.MonsterHp.TotalPercent, row.MonsterHp.TotalFixed);
    SetExtraHurt(monster, row);
    monster.RefreshHp(true);
}
} // namespace

void ElementArenaBattle::ElementArenaCreateMonaterAgent::OnCreateMonster(Monster* monster, float hpScale,
                                                                         float atkScale) {
    CreateMonsterAgent::OnCreateMonster(monster, hpScale, atkScale);
    ApplyTurnAttribute(*monster, GrowthOf(Turn));
}

// The record has its health, which is written after this, but not its attack.
void ElementArenaBattle::ElementArenaCreateMonaterAgent::OnRestoreMonster(Monster* monster, float hpScale,
                                                                          float atkScale) {
    // Calls the base's creation on purpose, not this class's own, which would give the total of
    // the present Turn before the steps below are added.
    CreateMonsterAgent::OnCreateMonster(monster, hpScale, atkScale);
    ApplyTurnAttribute(*monster, GrowthOf(monster->BronData.Roll));
    // Born in round 3 and restored in round 5, a monster has the total of row 3 and now gets the
    // steps of rows 4 and 5. When it was born in the present round, the loop doesn't run.
    for (int roll = monster->BronData.Roll + 1; roll <= Turn; ++roll) AddRollTurnAttribute(*monster, GrowthOf(roll));
}

BattleStates ElementArenaBattle::GetAllStatus() { return Flow::StandardStatesWith<PlayerReadyAttack_Arena>(); }

// The season's buffs come with the hero, as those of a chapter do.
void ElementArenaBattle::OnPreStartBattle() {
    const ElementArenaServices& arena = ElementArenaServices::Instance();
    SeasonConfig = arena.BattleSeason();
    if (!SeasonConfig) throw Error("the arena has no season");
    DamageBattle::OnPreStartBattle();
    // Has to be set before monsters are created or restored, because the agent picks its rows by
    // Turn.
    _agent.Turn = RollCount;
    // Lent for this battle only; OnStopBattle gives them back, also on shutdown.
    _pets.InitPetData(arena.GetCurSeasonEquipedPets());
    LevelService::Instance().MonsterBuffData.IsAnyPos = true;
    DropService::Instance().InitByChapterID(DropSrcType::ElementArena, DifficultyID);
    DropService::Instance().InitDropScale(1, 1, 1, 1, 1);
    UIServices::Instance().OpenBattle(1, BattleTipDataType::Boss, true);
}

void ElementArenaBattle::OnRollStart(int roll) {
    const MonsterServices& monsters = MonsterServices::Instance();
    // Turn moves on in any case, but the step is given only when it was behind. From 4 to round 5
    // row 5 is added; a board restored with Turn 5 gets nothing more.
    if (std::exchange(_agent.Turn, roll) != roll) // a resumed board has this round's step already
        for (Monster* monster : monsters.CurMonsters) AddRollTurnAttribute(*monster, GrowthOf(roll));
    if (roll < SeasonConfig->DeathTurn) return;
    ShowDeathRound();
    // Repeated each round from DeathTurn on, so a boss who appears later becomes deadly too.
    for (Monster* boss : monsters.CurBossLst) MakeDeadly(*boss);
}

void ElementArenaBattle::OnStopBattle(bool shutdown) {
    DamageBattle::OnStopBattle(shutdown);
    _pets.RecoveryPetData();
    if (!shutdown) UIActivityController::ReturnTo(ActivityType::ElementArena);
}

} // namespace Morvell
