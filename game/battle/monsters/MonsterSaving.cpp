// The board in the resume record.
#include "game/battle/board/CellObjService.h"
#include "game/battle/board/CellObject.h"
#include "game/battle/board/SaveCellInfo.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"
#include "game/battle/monsterskills/ChangeFace.h"
#include "game/battle/monsterskills/Hide.h"
#include "game/battle/monsterskills/PassiveSkill.h"
#include "game/battle/resume/RestoreGameService.h"

namespace Morvell {

namespace {
// Turns the board into records and builds it again from them. SaveAllBattleCellObjInfo collects
// GetCellInfo from the units and stores the list in RestoreGameService; RestoreSaveBattleCellObj
// reads it, makes the units anew and calls their Restore. For a monster the order there matters:
// first the plain values, then the birth, then what the birth may have changed, and at last the
// passive skills, buffs and debuffs. A new field has to be written and read on both sides.
void SavePassives(const ActionHandler& actions, SaveMonsterInfo& info) {
    const auto* rebirth = actions.TryGetPassiveSkill<PassiveSkill::Rebirth>();
    const auto* face = actions.TryGetPassiveSkill<PassiveSkill::TurnFace>();
    info.RebirthSpent = rebirth && !rebirth->CanRebirth;
    info.RoundsToRise = actions.skillBuffs.RoundsLeft(SkillBuffId::Rebirth);
    info.FaceTurned = face && face->Changed;
}

void RestorePassives(ActionHandler& actions, const SaveMonsterInfo& info) {
    if (auto* unyielding = actions.TryGetPassiveSkill<PassiveSkill::Unyielding>()) unyielding->Trigger();
    auto* rebirth = actions.TryGetPassiveSkill<PassiveSkill::Rebirth>();
    // A Rebirth that was not yet used needs nothing; a spent one also gets back the rounds that
    // were left until it rises.
    if (rebirth && info.RebirthSpent) rebirth->RestoreSpent(info.RoundsToRise);
    // The turned face is read from the passive TurnFace but put back through the active ChangeFace
    // skill. The cast relies on the skill found under that type being a ChangeFace.
    auto* turn = static_cast<MonsterSkill::ChangeFace*>(actions.TryGetActiveSkill(MonsterSkill::SkillType::ChangeFace));
    if (turn && info.FaceTurned) turn->RestoreTurned();
}
} // namespace

// Skill buffs are not saved, so the record must not hold what only their end would undo.
std::optional<SaveMonsterInfo> Monster::GetCellInfo() {
    const bool isGazed = ActionHandler->skillBuffs.Has(SkillBuffId::Gaze);
    const auto* rebirth = ActionHandler->TryGetPassiveSkill<PassiveSkill::Rebirth>();
    const bool isHeldBySkill = isGazed || (rebirth && rebirth->AgonalState);
    SaveMonsterInfo info;
    info.Type = Morvell::CellType::Monster;
    info.Pos = Pos;
    info.State = State;
    SavePassives(*ActionHandler, info);
    // A monster that lies waiting with no health left, or with no rounds left to wait, is recorded
    // with full health: 0 of 300 is saved as 300. With 40 points and two rounds to go, the 40 are
    // kept.
    const bool changesForm = rebirth && rebirth->AgonalState && (CurHP() <= 0 || info.RoundsToRise == 0);
    info.Hp = changesForm ? MaxHP() : CurHP();
    info.IsActive = IsActive;
    info.IsHideState = HideState && !isGazed;
    // A gazed monster is recorded as able to attack even when a debuff holds it as well; that
    // debuff is in the record by itself and is added again in Restore.
    info.CanAtk = CanAtk || isHeldBySkill;
    info.CanMove = CanMove || isHeldBySkill;
    info.AtkInterval = AtkInterval;
    info.SkillsIndex = ActionHandler->GetSkillsIndex();
    info.RestoreData = MonsterData(BronData.ID, Pos, BirthLevel, BronData.Roll, BronData.BossSplit);
    info.IsSplit = IsSplit;
    // The born skill is still owed if the birth is being played or if the monster waits in the
    // cache. Restore puts it back into that cache, from which BornSkill casts.
    info.BornSkillDue = (State == BattleState::Born && PlayBron) ||
                        std::ranges::count(MonsterServices::Instance().CurBornMonsterCache, this) > 0;
    info.SaveMonsterBuffData(this);
    for (const auto& [type, rounds] : _buffState->DeBuffState.DeBuffs) info.DeBuffs.push_back({type, rounds});
    return info;
}

void Monster::SetCellInfo(const SaveMonsterInfo& info) {
    WriteHp(info.Hp);
    State = info.State;
    IsActive = info.IsActive;
    HideState = info.IsHideState;
    SetUnassailable(info.Unassailable);
    CanAtk = info.CanAtk;
    CanMove = info.CanMove;
    if (info.RestoreData) BirthLevel = info.RestoreData->BirthLevel;
    AtkInterval = info.AtkInterval;
    RefreshRoundSign();
    ActionHandler->RestoreSkillIndex(info.SkillsIndex);
    RefreshHp(true);
}

void Monster::Restore(const SaveMonsterInfo& info) {
    SetCellInfo(info);
    Birth(false);
    if (info.IsActive) { // the birth has allowed it everything
        // The record can only take away here: what is refused after the birth stays refused, even
        // if the record allows it.
        CanAtk = CanAtk && info.CanAtk;
        CanMove = CanMove && info.CanMove;
    }
    if (HideState && ActionHandler->SoleHide) ActionHandler->SoleHide->RestoreHidden();
    RestorePassives(*ActionHandler, info);
    if (info.BornSkillDue) AddOnce(MonsterServices::Instance().CurBornMonsterCache, this);
    if (BronData.BossSplit) MonsterServices::Instance().AddBoosLst(this);
    // Saved buffs are added in the hero's name, so without a hero they are left out.
    if (Hero* hero = HeroServices::Instance().MyHero())
        for (const BuffSaveData& buff : info.BuffSaveDatas) _buffState->AddSavedBuff(buff, hero);
    for (const SavedDeBuff& debuff : info.DeBuffs) {
        _buffState->DeBuffState.AddDebuff(debuff.Type, debuff.Rounds);
        // AddDebuff may leave other rounds than the saved ones, so these are written over them.
        // The check comes first because the index would otherwise create an entry for a debuff
        // that was not accepted.
        if (_buffState->DeBuffState.CheckSomeDeBuff(debuff.Type))
            _buffState->DeBuffState.DeBuffs[debuff.Type] = debuff.Rounds;
    }
}

void MonsterServices::SaveAllBattleCellObjInfo() {
    std::vector<SaveMonsterInfo> board;
    for (CellBase* unit : CurCellObjects)
        if (std::optional<SaveMonsterInfo> info = unit->GetCellInfo()) board.push_back(std::move(*info));
    RestoreGameService::Instance().SaveBattleCellInfo.SetValue(std::move(board));
}

void MonsterServices::RestoreSaveBattleCellObj(float hpScale, float atkScale, CreateMonsterAgent& agent) {
    // The loop works on its own copy, so it stays valid even if the stored board is set anew while
    // units are being made.
    const std::vector<SaveMonsterInfo> board = RestoreGameService::Instance().SaveBattleCellInfo.Value();
    for (const SaveMonsterInfo& info : board) {
        if (info.Type == CellType::CellObj) {
            CellObject* pickUp =
                CellObjService::Instance().GetCellObject(info.ObjType, info.Pos, false, info.BirthLevelID);
            if (pickUp) pickUp->Restore(info);
        } else if (info.Type == CellType::Monster && info.RestoreData) {
            CreatMonster(
                *info.RestoreData, false, [&](Monster* monster) { monster->IsSplit = info.IsSplit; },
                [&](Monster* monster) {
                    // The agent goes first with its scales, so that the health from the record is
                    // written after it and stands.
                    agent.OnRestoreMonster(monster, hpScale, atkScale);
                    monster->Restore(info);
                });
        }
    }
}

} // namespace Morvell
