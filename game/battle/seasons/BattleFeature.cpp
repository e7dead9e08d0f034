/*
 * Plays one season rule each time the task starts, chosen by the season's element. The ice rule
 * moves a monster at once on the board and then lets its figure jump, and the task is not complete
 * until the shared flag says that it has landed. Fog and boulders are tied to a boss as buffs
 * instead: OnAdd puts them on the board, OnRemove takes them away, and both callbacks share one
 * list, so exactly what was laid is removed.
 */
#include "game/battle/seasons/BattleFeature.h"

#include "game/app/helpers/RandomHelper.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/ArenaRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/resources/CustomEffect.h"

#include <fmt/format.h>

namespace Morvell {

namespace {
/// None when there is none.
Monster* AnyOf(const std::vector<Monster*>& monsters) {
    return monsters.empty() ? nullptr : monsters[RandomHelper::RandomNumber(0, static_cast<int>(monsters.size()))];
}

/// It ends with the boss, at the latest. Without a boss, and when he carries it already, nothing happens.
void HangOnBoss(SkillBuff buff) {
    if (Monster* boss = AnyOf(Flow::Monsters().CurBossLst)) boss->ActionHandler->AddBuff(std::move(buff));
}

// Gives null when the board has no free cell. The boulder takes the level and the current round,
// but is created with both scales at 1.
Monster* PlaceBoulder() {
    constexpr int boulderId = 170;
    const std::optional<GridPoint> cell = MapServices::Instance().TrtGetRandomNullPos(BaseCellType::Base, {0, 0});
    if (!cell) return nullptr;
    BattleBase& battle = *Flow::Manager().CurrentBattle;
    const auto markAsSplit = [](Monster* boulder) {
        boulder->IsSplit = true;
        Flow::Monsters().AddSplitMonster(boulder);
    };
    return Flow::Monsters().CreatMonster(
        {boulderId, *cell, LevelService::Instance().Level, battle.RollCount}, true, markAsSplit,
        [&](Monster* boulder) { battle.GetCreateMonsterAgent().OnCreateMonster(boulder, 1, 1); });
}
} // namespace

void BattleFeature::OnStartTask() {
    // The season must not be null here; the arena battle throws at its start when there is none.
    switch (ElementArenaServices::Instance().BattleSeason()->Element) {
    case PetElement::Ice:
        return PushRandomMonsterToFirstRow();
    case PetElement::Thunder:
        return CreateFog();
    case PetElement::Hikari:
        return CreateObstacle();
    default:
        return;
    }
}

void BattleFeature::PushRandomMonsterToFirstRow() {
    constexpr float jumpSeconds = 0.35f;
    std::vector<Monster*> candidates = Flow::Monsters().CurMonsters;
    // Bosses and other special kinds stay where they are, and so does a monster whose row is not
    // beyond the attack row.
    std::erase_if(candidates, [](const Monster* monster) {
        return monster->MonsterType != MonsterType::Normal || monster->Pos.y <= MapServices::AtkRow;
    });
    Monster* monster = AnyOf(candidates);
    const std::optional<GridPoint> cell = monster ? MapServices::Instance().TryGetAtkRowRandomNullPos() : std::nullopt;
    // Without a candidate or a free cell no jump begins; the flag stays false and the task is
    // complete at once.
    if (!cell) return;
    // The old cells are given up while Pos still names them, and the new ones are taken only after
    // Pos has changed. In another order the board would keep a monster where none stands.
    monster->SetMapInfo(false);
    monster->Pos = *cell;
    monster->SetMapInfo(true);
    if (const Ref<CustomEffect> frost = Flow::Monsters().PlayEffect("fx_168_8", monster->Position()))
        frost->SetParent(monster->GObj);
    *_isJumping = true;
    TweenMove::DoJump(monster->GObj, monster->GetPosition(), jumpSeconds,
                      [isJumping = _isJumping, unit = Ref(monster)] {
                          *isJumping = false;
                          // The monster may have gone by the time it would land. The flag is
                          // cleared before this check, so the task ends in that case as well.
                          if (unit && unit->IsActive) unit->Ready();
                      });
}

void BattleFeature::CreateFog() {
    static constexpr const char* effect = "fx_171_8";
    const auto fogs = std::make_shared<std::vector<Ref<SceneObject>>>();
    const auto lay = [this, fogs] {
        const MapServices& map = MapServices::Instance();
        // The last centre goes in and the new one is kept, so each choice of area knows where the
        // fog lay before.
        const MapServices::Area area = map.Get4x4CellPosLst(lastPos);
        lastPos = area.Center;
        for (const GridPoint cell : area.Cells)
            fogs->push_back(Flow::Monsters().GetEffectObj(effect, map.GetPosition(cell)));
    };
    const auto lift = [fogs] {
        for (const Ref<SceneObject>& fog : *fogs)
            if (fog) Flow::Monsters().RecycleEffectObj(effect, fog);
    };
    // The round is part of the ID, so each round's fog is a buff of its own. With KeepRound 2,
    // Feature_Fog_6 can be added while Feature_Fog_5 is still there; a fixed ID would be taken for
    // the same buff.
    HangOnBoss({.ID = fmt::format("Feature_Fog_{}", Flow::Manager().CurrentBattle->RollCount),
                .KeepRound = 2,
                .OnAdd = lay,
                .OnRemove = lift});
}

void BattleFeature::CreateObstacle() {
    constexpr int count = 2;
    const auto boulders = std::make_shared<std::vector<Ref<Monster>>>();
    const auto place = [boulders] {
        // A full board puts a null into the list, which crumble skips, as it does a boulder that
        // is already dead.
        for (int i = 0; i < count; ++i) boulders->emplace_back(PlaceBoulder());
    };
    const auto crumble = [boulders] {
        for (const Ref<Monster>& boulder : *boulders)
            if (boulder && boulder->State != BattleState::Dead) boulder->Die();
    };
    HangOnBoss({.ID = "Feature_Obs", .KeepRound = 1, .OnAdd = place, .OnRemove = crumble});
}

} // namespace Morvell
