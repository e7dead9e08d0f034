// The players that go from monster to monster and deal their own hits: without the row's sound, and without the hero's
// buffs that follow a skill.

#include "engine/base/Time.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/elements/Finders.h"
#include "game/battle/elements/Players.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/resources/ParticleService.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <array>

namespace Morvell::Vfx {

namespace {

/// Fire climbs the column of the monster that set it off, cell by cell, and burns the targets that it meets.
class MonkeyFire : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    // Without the monster that set it off there is no column to climb. The targets are copied
    // because Burn strikes off those it has met, and Parent is const.
    bool Play() override {
        if (!Parent.Origin) return false;
        _targets = Parent.Targets;
        _pos = {Parent.Origin->Pos.x, MapServices::AtkRow};
        // The middle of a boss lies between two columns: its shape has chosen one.
        if (_pos.x % MapServices::CellStep == 0) _pos.x += Parent.EffectPos.x < Parent.Origin->GetPosition().x ? -1 : 1;
        return true;
    }
    bool Update(float seconds) override {
        constexpr float interval = 0.03f;
        // Climbs at most one cell per update and drops the time left over: with frames of 0.016 s
        // the timer reads 0.016, then 0.032 > 0.03, so a cell burns every second frame.
        if ((_timer += seconds) <= interval) return true;
        _timer = 0;
        Burn();
        VFXServices::Instance().PlayVFX(VFXId(), MapServices::Instance().GetPosition(_pos));
        _pos.y += MapServices::CellStep;
        return _pos.y <= MapServices::BornRow + MapServices::CellStep;
    }

private:
    void Burn() {
        constexpr int leavesFireBuff = 500433, fireFloorBuff = 70143;
        const ElementEffectConfig& row = *Parent.Config;
        Monster* monster = MapServices::Instance().TryGetCellObj<Monster>(_pos);
        // Erasing is also the test: only a monster still on the list is hit, and just once even if
        // later cells find it again. Every other cell, empty or not, goes on to the fire floor
        // branch.
        if (monster && std::erase(_targets, monster) > 0) {
            // The monster is already struck off here, so a row without a damage factor gives it
            // neither buffs nor damage, and lays no fire floor either.
            if (row.ATKMul <= 0) return;
            Parent.Hero->SetTarget(monster);
            Parent.AddBuff(*monster);
            monster->Hurt(Parent.Hero.Get(), row.ElementType, row.ATKMul * Parent.BallMul * Parent.PetMul,
                          HitDir::None);
        } else if (std::ranges::count(row.Infliction, leavesFireBuff) > 0 && MapServices::Instance().IsPosInMap(_pos)) {
            BallBuffServices::Instance().AddSceneBuff(_pos, fireFloorBuff, Parent.Hero.Get());
        }
    }

    std::vector<Ref<CellBase>> _targets; ///< not yet met
    GridPoint _pos;
    float _timer = 0;
};

/// Arrows of ice give each monster back the damage that it last dealt the hero.
class IceRebound : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    // Takes a snapshot: blows that the hero receives later add no arrows, and all arrows start
    // from where he stands now. With the buff, each 1002 in CurHaveBall adds a volley, so balls
    // 1002, 1001, 1002 make 1 + 2 = 3 volleys.
    bool Play() override {
        constexpr int volleyForEachIceBallBuff = 5008321, iceBall = 1002;
        Hero& hero = *Parent.Hero;
        _startPos = hero.Position();
        _blows = hero.BeDamage;
        if (hero.MyBuffState().HaveBuff(volleyForEachIceBallBuff))
            _volleysLeft += static_cast<int>(std::ranges::count(hero.ShotBallAttack->CurHaveBall, iceBall));
        return true;
    }
    bool Update(float seconds) override {
        constexpr float interval = 0.1f;
        // _untilVolley starts at -1, so the first volley flies at the first update; the others
        // follow at least 0.1 s apart.
        if ((_untilVolley -= seconds) < 0 && _volleysLeft > 0) {
            --_volleysLeft;
            _untilVolley = interval;
            Shoot();
        }
        for (Arrow& arrow : _arrows) arrow.IsOver = !Move(arrow, seconds);
        std::erase_if(_arrows, [](const Arrow& arrow) { return arrow.IsOver; });
        return _volleysLeft > 0 || !_arrows.empty();
    }

private:
    static constexpr int ArrowVfx = 500132, HitVfx = 500133;
    struct Arrow {
        Hero::Blow Blow;
        Ref<CustomEffect> Effect;
        Vec3 Place, Goal;
        bool IsOver = false;
    };
    static bool IsThere(const Hero::Blow& blow) { return blow.Attacker && blow.Attacker->IsActive; }

    void Shoot() {
        // One arrow for each blow, not for each monster: an attacker with two blows on the list
        // gets two arrows from a volley. The goal is where it stands at the shot and does not
        // follow it.
        for (const Hero::Blow& blow : _blows) {
            if (!IsThere(blow)) continue;
            _arrows.push_back({blow, Show(ArrowVfx, _startPos), _startPos, blow.Attacker->GetPosition()});
            Parent.Hero->MyBuffState().TriBuffEffect(EffectTriType::IceRebound);
        }
    }
    /// Whether it flies on.
    bool Move(Arrow& arrow, float seconds) {
        constexpr float speed = 10;
        // Asked again on each move, since the attacker may go while the arrow is in the air; the
        // arrow then vanishes without a hit.
        if (IsThere(arrow.Blow)) {
            const Vec3 dir(glm::normalize(Vec2(arrow.Goal - _startPos)), 0);
            arrow.Place += dir * (speed * seconds);
            Aim(arrow.Effect, arrow.Place, dir);
            // Height alone decides arrival, and HalfSize below the goal is enough: with a goal at
            // y 6 and a HalfSize of 0.5 the arrow lands once its y is above 5.5.
            if (arrow.Place.y <= arrow.Goal.y - MapServices::Instance().HalfSize) return true;
            VFXServices::Instance().PlayVFX(HitVfx, arrow.Blow.Attacker->Position());
            arrow.Blow.Attacker->OnHurt(Parent.Hero.Get(), arrow.Blow.Damage, ElementType::Ice, HitDir::None);
        }
        TakeBack(arrow.Effect);
        return false;
    }

    std::vector<Hero::Blow> _blows;
    std::vector<Arrow> _arrows;
    Vec3 _startPos{0};
    int _volleysLeft = 1;
    float _untilVolley = -1;
};

/// Three rays from the hero sweep the lowest rows from left to right; what its shape finds dies as they pass.
class ReBornEffect : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        const auto* row = ConfigService::TryGet<EffectVFXConfig>(VFXId());
        if (!row) return false;
        _x = MapServices::Instance().LeftBottom.x;
        _points = {Parent.Hero->Position() + Vec3(0, 1, 0), Vec3(0)};
        for (Ray& ray : _rays)
            ray = {Show(row->Id, Vec3(0)), Keep(ParticleService::Instance().ShowParticle(
                                               "reborn_3", row->ABName, Vec3(0), Vec3(0), nullptr, true))};
        PlaceRays();
        std::vector<CellBase*> found = FindTargets(Parent.Config->FindType, nullptr).Targets;
        // Sorted by column, then stored in reverse, so that the next one to die can be popped off
        // the back: columns 5, 1, 3 become 5, 3, 1.
        std::ranges::stable_sort(found, {}, [](const CellBase* unit) { return unit->Pos.x; });
        _targets.assign(found.rbegin(), found.rend());
        return true;
    }
    bool Update(float) override {
        constexpr float speed = 4; // whatever the game's speed
        _x += speed * Time::Delta();
        PlaceRays();
        // Takes all that the rays have passed in this frame, and drops targets that are gone. As
        // the leftmost is at the back, the first one still ahead of the rays ends the loop.
        while (!_targets.empty() && (!_targets.back() || _targets.back()->GetPosition().x < _x)) {
            // Moved out and popped before Die, so that the list no longer holds it whatever Die
            // sets off, while this reference lasts through the call.
            const Ref<CellBase> target = std::move(_targets.back());
            _targets.pop_back();
            if (target && target->State != BattleState::Dead) target->Die();
        }
        return _x <= MapServices::Instance().RightUp.x;
    }

private:
    struct Ray {
        Ref<CustomEffect> Line, Flash;
    };
    // The rays share the hero's end and the same x and differ only in the height of their row, so
    // one pair of points is rewritten for each in turn.
    void PlaceRays() {
        for (std::size_t i = 0; i < _rays.size(); ++i) {
            _points[1] = {_x, MapServices::Instance().GetPosition({MapServices::LeftCol, MapServices::MonRowLst[i]}).y,
                          0};
            if (_rays[i].Line) _rays[i].Line->SetLine(_points);
            if (_rays[i].Flash) _rays[i].Flash->SetPostion(_points[1]);
        }
    }

    std::array<Ray, 3> _rays;
    std::vector<Vec3> _points;           ///< the hero, and the end of a ray
    std::vector<Ref<CellBase>> _targets; ///< the leftmost last
    float _x = 0;
};

/// Thirty times a monster that chance picks gets the row's buffs.
class WarSoulArrow : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override { return true; }
    bool Update(float seconds) override {
        constexpr float interval = 0.1f;
        constexpr int maxCount = 30;
        if ((_timer += seconds) <= interval) return true;
        _timer = 0;
        // After thirty picks, or when GetRandomMonster has none to give, null ends the player.
        // Nothing here stops chance from choosing the same monster twice. At more than 0.1 s for
        // each pick, thirty take over 3 s.
        Monster* monster = _count++ < maxCount ? MonsterServices::Instance().GetRandomMonster() : nullptr;
        if (!monster) return false;
        VFXServices::Instance().PlayVFX(VFXId(), monster->GetPosition());
        Parent.AddBuff(*monster);
        return true;
    }

private:
    float _timer = 0;
    int _count = 0;
};

/// Rises where its shape lies, and gives the row's buffs to the monsters among its targets, the last one first.
class WarSoulSpear : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        if (VFXId() == 0) return false;
        _targets = Parent.Targets;
        _place = {Parent.EffectPos.x, MapServices::Instance().LeftBottom.y, MapServices::Instance().Center.z};
        _effect = Show(VFXId(), _place);
        return bool(_effect);
    }
    bool Update(float seconds) override {
        constexpr float speed = 20;
        _place.y += speed * seconds;
        if (_effect) _effect->SetPostion(_place);
        // Only the last target is compared, so one that is still above the spear holds back those
        // before it: with heights 2 and 8 in that order, both get their buffs once the spear is
        // past 8.
        while (!_targets.empty() && (!_targets.back() || _targets.back()->GetPosition().y < _place.y)) {
            const Ref<Monster> monster = _targets.back().As<Monster>();
            _targets.pop_back();
            if (monster) Parent.AddBuff(*monster);
        }
        if (_place.y <= MapServices::Instance().RightUp.y) return true;
        PlayCompleteVFX(_place);
        return false;
    }

private:
    std::vector<Ref<CellBase>> _targets;
    Ref<CustomEffect> _effect;
    Vec3 _place{0};
};

} // namespace

// Null tells CreateElementVFX to choose a plain player, so a new sweep needs its case here, or it
// would be shown as a DownEffect.
std::unique_ptr<UpdateEffect> CreateSweep(const ElementHit& hit) {
    switch (hit.Config->ElementVFXType) {
    case ElementVFXType::ReBorn: return std::make_unique<ReBornEffect>(hit);
    case ElementVFXType::MonkeyFire: return std::make_unique<MonkeyFire>(hit);
    case ElementVFXType::IceRebound: return std::make_unique<IceRebound>(hit);
    case ElementVFXType::WarSoulArrow: return std::make_unique<WarSoulArrow>(hit);
    case ElementVFXType::WarSoulSpear: return std::make_unique<WarSoulSpear>(hit);
    default: return nullptr;
    }
}

} // namespace Morvell::Vfx
