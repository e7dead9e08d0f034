/*
 * Moves pitons between four lists that stand for their stages: on the board, waiting below,
 * thrown, and being absorbed. Picked-up ones leave one per tick of a clock and strike the boss on
 * landing; absorbed ones leave together and raise the boss's IceNum instead. Both ways end in
 * FlyInto, which recycles the piton. Recycling empties its list entries, so the lists may hold
 * nulls, and the code either skips or erases them.
 */
#include "game/battle/bosses/IceServer.h"

#include "game/app/framework/TimerService.h"
#include "game/app/helpers/ListHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/bosses/IcePiton.h"
#include "game/battle/bosses/WindBoss.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"

#include <glm/geometric.hpp>

namespace Morvell {

namespace {
// A list of nothing but nulls counts as empty.
bool HoldsAny(const std::vector<Ref<IcePiton>>& ices) {
    return std::ranges::any_of(ices, [](const Ref<IcePiton>& ice) { return ice != nullptr; });
}

/// With its tip ahead. It is recycled where it arrives.
void FlyInto(IcePiton* ice, const Boss175& boss, IceServer::Action onEnd) {
    // The goal is fixed at the start, so a boss that moves meanwhile is not followed.
    const Vec3 way = boss.Position() - ice->Position();
    TweenMove::Release(ice->GObj); // it may still be falling
    // A piton straight on the boss has no direction to point in. For a way of (3, 4) the tip turns
    // there and the flight covers 5 units, if both have the same depth.
    if (Vec2(way) != Vec2(0)) ice->GObj->SetUp(Vec2(way));
    TweenMove::DoMove(ice->GObj, boss.Position(), MonsterServices::GetBulletFlyTime(glm::length(way)),
                      [ice = Ref(ice), onEnd = std::move(onEnd)] {
                          if (!ice) return;
                          // Comes before onEnd, which asks whether thrown pitons are left: this
                          // one must no longer count.
                          ice->Recycle();
                          if (onEnd) onEnd();
                      });
}

void StrikeWithPiton(Boss175& boss) {
    constexpr double timesAttack = 20;
    constexpr int curseBuff = 88888;
    Hero* hero = HeroServices::Instance().GetMyHero();
    double damage = hero->Propertity().ATK().CurrentVal() * timesAttack;
    // Added before the damage is worked out, so a piton profits from the curse it brings itself.
    // An attack of 50 gives 1000, and a curse value of 30 makes it 1300.
    boss.MyBuffState().AddBuff(curseBuff, hero);
    if (const BuffBase* curse = boss.MyBuffState().GetBuff(curseBuff)) damage *= 1 + curse->GetBuffValue() / 100.0;
    boss.OnRealHurt(damage, ElementType::None);
}
} // namespace

Boss175* IceServer::CurBoss() const {
    for (Monster* monster : MonsterServices::Instance().CurBossLst)
        if (auto* boss = dynamic_cast<Boss175*>(monster)) return boss;
    return nullptr;
}

void IceServer::AddSceneIce(IcePiton* ice) { AddOnce(sceneIces, ice); }

void IceServer::AddBossIce(IcePiton* ice) {
    std::erase(bossIces, nullptr);
    AddOnce(bossIces, ice);
}

void IceServer::AddPlayerIce(IcePiton* ice) {
    // A piton must leave the board's list here, or the boss could absorb it after it was picked
    // up.
    std::erase(sceneIces, ice);
    AddOnce(playerIces, ice);
}

// The clock runs until the last one has landed, so that it also throws those that are picked up meanwhile.
void IceServer::IcesAttackBoss() {
    constexpr float interval = 0.15f;
    if (IsIcesAttackCompleted()) return;
    // An older clock is stopped first; two at once would throw at double pace.
    if (_throwing) _throwing->isTerminate = true;
    _throwing = TimerService::Instance().Increase(this, 0, interval, [this] {
        // Nulls go first, so that front() is a living piton. One is thrown per tick, and the clock
        // goes on while any still waits or flies.
        std::erase(playerIces, nullptr);
        std::erase(_thrownIces, nullptr);
        if (!playerIces.empty()) IceAtkBoss(playerIces.front().Get());
        return IsIcesAttackCompleted();
    });
}

bool IceServer::IsIcesAttackCompleted() const { return !HoldsAny(playerIces) && !HoldsAny(_thrownIces); }

void IceServer::IceAtkBoss(IcePiton* ice) {
    // Leaves the waiting list before anything else, so the next tick can't throw it again, with or
    // without a boss.
    std::erase(playerIces, ice);
    const Ref<Boss175> boss = CurBoss();
    if (!boss) return ice->Recycle();
    _thrownIces.emplace_back(ice);
    FlyInto(ice, *boss, [this, boss] {
        if (boss) StrikeWithPiton(*boss);
        // The last landing stops the clock at once, without waiting for its next tick.
        if (_throwing && IsIcesAttackCompleted()) _throwing->isTerminate = true;
    });
}

void IceServer::BossObsorbSceneIces() {
    if (!CurBoss()) return;
    // The list is taken out whole, so pitons that are added during the loop are not touched by it.
    for (const Ref<IcePiton>& ice : std::exchange(sceneIces, {}))
        if (ice) IceMoveToBoss(ice.Get());
}

void IceServer::IceMoveToBoss(IcePiton* ice) {
    // Its only caller has made sure that the boss is there.
    Boss175& boss = *CurBoss();
    // Counted at the start of the flight, not on arrival; IceAbsorb reads the number for its
    // missiles.
    ++boss.ActionHandler->IceNum;
    ice->OnMoveBossEnd();
    AddBossIce(ice);
    FlyInto(ice, boss, {});
}

// The clock is stopped first, so that it throws nothing more. Pitons on the board are only
// forgotten here, while the others are recycled. Each list is emptied before its loop, because
// recycling acts on the entries.
void IceServer::ClearData() {
    if (_throwing) std::exchange(_throwing, nullptr)->isTerminate = true;
    sceneIces.clear();
    for (Ices* offBoard : {&playerIces, &_thrownIces, &bossIces})
        for (const Ref<IcePiton>& ice : std::exchange(*offBoard, {}))
            if (ice) ice->Recycle();
}

std::optional<GridPoint> IceServer::TryGetIceCreatePos() const {
    std::vector<int> columns;
    // Leaves out barred columns and full ones. If 4 is barred and 6 has no free cell, then of 2, 4
    // and 6 only 2 remains.
    for (const int col : MapServices::MonColLst)
        if (std::ranges::count(iceColLst, col) == 0 && MapServices::Instance().IsColHaveNullPos(col))
            columns.push_back(col);
    return columns.empty() ? std::nullopt : std::optional(GetRandomPos(columns));
}

// Draws the column first and the cell after it, so a column with one free cell has the same chance
// as one with five. The columns passed in must have a free cell, or the second draw has nothing to
// choose from.
GridPoint IceServer::GetRandomPos(const std::vector<int>& posLst) {
    const int col = ListHelper::ListRandom(posLst);
    MapServices::Points cells = MapServices::Instance().GetCurUsablePosLst(BaseCellType::Base);
    std::erase_if(cells, [col](GridPoint cell) { return cell.x != col; });
    return ListHelper::ListRandom(cells);
}

} // namespace Morvell
