/*
 * Bends the standard battle flow around bosses by handing it four states of its own. The birth
 * state asks whether a boss lives and picks the source of new monsters by that; when a boss has
 * been born, the flow passes through the skill choice before the player attacks. The level-up
 * state tells LevelService whether a boss, or a part of one, is still on the field.
 */
#include "game/battle/modes/ReelBattle.h"

#include "game/battle/flow/FlowServices.h"
#include "game/battle/flow/RoundEdges.h"
#include "game/battle/flow/SkillChoices.h"
#include "game/battle/flow/StandardStates.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
class ReelBornMonster : public Flow::BornMonster {
    bool IsCreateMonster(BattleFsm&) override { return LevelService::Instance().CanRowCreateMonster(); }
    void CreateMonster(BattleFsm& fsm, bool isFistBorn) override {
        // Read once, before anything is created, so that the position rule and the choice of
        // source agree even if this very call brings a boss.
        const bool haveBoss = !Flow::Monsters().CurBossLst.empty();
        LevelService::Instance().MonsterBuffData.IsAnyPos = haveBoss;
        if (haveBoss)
            fsm.Owner().RandomCreateMonster();
        else
            fsm.Owner().CreateMonster(isFistBorn);
    }
    // Without a newly born boss the player attacks at once. With one, the path is EquipChioseSkill
    // if HasSkillAtBoss, then ReelChioseSkill, then PlayerReadyAttack.
    Morvell::FlowType GetNextFlowType(BattleFsm&) override {
        if (!IsBossBirth()) return FlowType::PlayerReadyAttack;
        return HasSkillAtBoss() ? FlowType::EquipChioseSkill : FlowType::ReelChioseSkill;
    }
};

class ReelEquipChioseSkill : public Flow::EquipChioseSkill {
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::ReelChioseSkill; }
};

class ReelChioseSkill : public BattleFsmState {
public:
    ReelChioseSkill() : BattleFsmState(FlowType::ReelChioseSkill) {}
    void OnEnter(BattleFsm&) override { UIServices::Instance().OpenSelectSkill(SelectSkillType::Skill_9); }
    // The state is left only when the skill window reports that it has closed, so the attack
    // cannot begin behind an open choice.
    void OnUpdate(BattleFsm& fsm, float, float) override {
        if (Flow::Manager().CheckSkillClose()) GoOn(fsm);
    }
    Morvell::FlowType GetNextFlowType(BattleFsm&) override { return FlowType::PlayerReadyAttack; }
};

class ReelLevelUp : public Flow::LevelUp {
    void OnLevelUp(BattleFsm& fsm) override {
        // Children of a split boss count as well: with the boss dead and two such children alive,
        // none_of gives false. An empty field gives true.
        const auto holdsLevel = [](const Monster* monster) {
            return monster->MonsterType == MonsterType::Boss || monster->BronData.BossSplit;
        };
        LevelService::Instance().OnLevelUp(std::ranges::none_of(fsm.Owner().AllMonsters, holdsLevel));
    }
};
} // namespace

BattleStates ReelBattle::GetAllStatus() {
    return Flow::StandardStatesWith<ReelBornMonster, ReelEquipChioseSkill, ReelChioseSkill, ReelLevelUp>();
}

void ReelBattle::OnPreStartBattle() {
    BattleBase::OnPreStartBattle();
    InitActivityDrops(DropSrcType::Reel);
    InitMonsterCfgByChapter(DifficultyID);
    UIServices::Instance().OpenBattle(0, BattleTipDataType::Boss, true);
}

void ReelBattle::CreateMonster(bool) {
    Flow::Monsters().CreateMonsters(LevelService::Instance().GetBossNotExistMonsterData(), HPScale, AtkScale,
                                    GetCreateMonsterAgent());
}

// Dead monsters alone are not enough, since a parent can be dead while its split children are
// still being born.
bool ReelBattle::CheckChapterVictory() {
    return LevelService::Instance().IsEndLevel() && Flow::Monsters().IsAllMonsterDie() &&
           Flow::Monsters().IsAllSplitMonsterBronEnd();
}

void ReelBattle::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) {
    SendReport(ActivityType::Reel, EndActivity_Common(), gameResult, dropItems);
}

} // namespace Morvell
