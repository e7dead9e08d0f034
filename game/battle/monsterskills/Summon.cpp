/*
 * Puts new monsters on free cells, either called by a summoner or split off from a parent.
 * PlaceDerivant finds the cell and makes the monster, the level's agent then sets it up with the
 * battle's scales, and InheritStrength may overrule the result. CreateDerivant lets the child be
 * born at once, whereas SplitDerivant delays the birth until a blob has landed. Without a current
 * battle nothing is made.
 */
#include "game/battle/monsterskills/Summon.h"

#include "game/app/sound/AudioServices.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/CustomEffect.h"

namespace Morvell::MonsterSkill {

namespace {

constexpr int SummonSound = 13021;
constexpr float SplitJumpSeconds = 0.5f;

/// A monster on a free cell, not yet born, which the round waits for. None when no cell is free.
Monster* PlaceDerivant(const BattleBase& battle, int id, int birthLevel, bool isSplit, bool isBossPart) {
    const std::optional<GridPoint> pos = MapServices::Instance().TryGetNullPos();
    if (!pos) return nullptr;
    MonsterServices& monsters = MonsterServices::Instance();
    Monster* placed = monsters.CreatMonster(MonsterData(id, *pos, birthLevel, battle.RollCount, isBossPart), false,
                                            [&](Monster* made) {
                                                made->IsSplit = isSplit;
                                                monsters.AddSplitMonster(made);
                                                if (isBossPart) monsters.AddBoosLst(made);
                                            });
    // The cell was chosen for a monster that did not come about, so its entry is written back
    // without one.
    if (!placed) MapServices::Instance().SetMapInfo({*pos, false, nullptr});
    return placed;
}

/// In a level that a player has made, strength comes from the parent: the tables know nothing of it.
void InheritStrength(const BattleBase& battle, Monster& child, Monster* parent) {
    if (!parent || battle.BattleType != BattleType::Creation) return;
    // Half of the maximum, not of what is left: a parent with 300 health and 40 attack gives 150
    // and 20, however wounded it is. It has to come after the agent's setup, whose values it
    // replaces.
    child.ResetHp(parent->MaxHP() / 2);
    child.ResetAtk(parent->Propertity().ATK().MaxVal / 2);
}

void LandChild(Monster& child) {
    // It may have died while the blob was in the air.
    if (child.State == BattleState::Dead) return;
    child.Birth(false);
    // A boss may have come to cover the cell during the jump. The child is born all the same and
    // then dies through the usual Die.
    if (!MapServices::Instance().IsPosHasBossOccupy(child.Pos)) return;
    child.TriggerDead = true;
    child.Die();
}

} // namespace

void Summon::StartSkill() {
    // Summoned monsters are marked as split ones too, and take the summoner's birth level.
    Split::CreateDerivant(Monster, Monster->Config->DerivantId, Monster->BirthLevel, Monster->ActionHandler->SummonNum,
                          true);
    AudioServices::Instance().Play2DSound(SummonSound);
}

// The result holds just those that found a place: with three asked for and two free cells it has
// two. `parent` may be null, which leaves the strength to the agent.
std::vector<Monster*> Split::CreateDerivant(Morvell::Monster* parent, int monsterId, int birthLevel, int num,
                                            bool isSplit) {
    std::vector<Morvell::Monster*> made;
    BattleBase* battle = BattleServices::Instance().CurrentBattle;
    for (int i = 0; battle && i < num; ++i) {
        Morvell::Monster* child = PlaceDerivant(*battle, monsterId, birthLevel, isSplit, false);
        if (!child) continue;
        battle->GetCreateMonsterAgent().OnCreateMonster(child, battle->HPScale, battle->AtkScale);
        child->Birth(true);
        InheritStrength(*battle, *child, parent);
        made.push_back(child);
    }
    return made;
}

void Split::SplitDerivant(Morvell::Monster* parent) {
    BattleBase* battle = BattleServices::Instance().CurrentBattle;
    const ActionHandler& actions = *parent->ActionHandler;
    for (int i = 0; battle && i < actions.SplitNum; ++i) {
        // A Ref, because the child has to be looked at again after the jump.
        const Ref<Morvell::Monster> child =
            PlaceDerivant(*battle, parent->Config->DerivantId, parent->BirthLevel, true, actions.BossSplit);
        if (!child) continue;
        CreateMonsterAgent::Default().OnCreateMonster(child.Get(), battle->HPScale, battle->AtkScale);
        InheritStrength(*battle, *child, parent);
        // The child waits out of sight while a blob jumps to its cell.
        const Ref<CustomEffect> blob = MonsterServices::Instance().PlayEffectLoop("Slime", parent->Position());
        // The callback does not hold the parent, which may be gone by the time the blob lands. The
        // blob is recycled even if the child no longer exists.
        TweenMove::DoJump(blob ? blob->GObj() : nullptr, child->GetPosition(), SplitJumpSeconds, [blob, child] {
            MonsterServices::Instance().RecycleLoopEffect(blob);
            if (child) LandChild(*child);
        });
    }
}

// Without a clip name the split happens at once and this call does not run the end action; with
// one, the clip's end does.
void Split::SplitRetinue(const std::string& aniName) {
    if (aniName.empty()) StartSkill();
    else PlayClip(aniName);
}

} // namespace Morvell::MonsterSkill
