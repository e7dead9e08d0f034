/*
 * Plays element effects over several frames and lets each kind of player pick the moment of its
 * hit. CreateElementVFX chooses the player; its Play sets things up, then Update runs each frame
 * until one of the two answers false. The hit itself is Parent.Effect(), called at the start, on
 * arrival or after a wait. Loops go through Show or Keep, so the base destructor takes them back
 * however the player ends, while completion effects are not kept and outlast it.
 */
#include "game/battle/elements/Players.h"

#include "engine/base/Time.h"
#include "game/battle/board/CellBase.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"

#include <glm/geometric.hpp>

#include <array>

namespace Morvell::Vfx {

// Entries may be null, since Show keeps whatever PlayVFX returns, even nothing.
UpdateEffect::~UpdateEffect() {
    for (const Ref<CustomEffect>& effect : _shown)
        if (effect) effect->StartDelayRecycle(0);
}

Ref<CustomEffect> UpdateEffect::Show(int vfxId, Vec3 position) {
    return Keep(VFXServices::Instance().PlayVFX(vfxId, position, true));
}

Ref<CustomEffect> UpdateEffect::Keep(Ref<CustomEffect> effect) { return _shown.emplace_back(std::move(effect)); }

// The entry is erased too, so that the destructor does not recycle the same effect a second time.
void UpdateEffect::TakeBack(const Ref<CustomEffect>& effect) {
    if (effect) effect->StartDelayRecycle(0);
    std::erase(_shown, effect);
}

void UpdateEffect::Aim(const Ref<CustomEffect>& effect, Vec3 position, Vec3 dir) {
    if (!effect || !effect->GObj()) return;
    effect->SetPostion(position);
    // A zero direction gives no way to turn, so the effect keeps its rotation. Only x and y count;
    // depth is dropped.
    if (Vec2(dir) != Vec2(0)) effect->GObj()->SetUp(Vec2(dir));
}

void UpdateEffect::PlayCompleteVFX(Vec3 position) const {
    VFXServices::Instance().PlayVFX(Parent.Config->CompleteVFXId, position);
}

int UpdateEffect::VFXId() const { return Parent.Config->VFXId; }

namespace {

class DelayedHit : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override { return true; }
    bool Update(float) override {
        _timer += Time::Delta(); // as the battle's timers, whatever its speed
        // A Delay of 0 hits at the first update. Answering false after the hit ends the player,
        // which keeps it from hitting twice.
        if (_timer < Parent.Config->Delay) return true;
        Parent.Effect();
        return false;
    }

private:
    float _timer = 0;
};

/// A line through the targets, and on to the hero for ConnectSelf. Hits at once, and again with each repeat.
class ConnectEffect : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    // Update calls this again for each repeat, so it reads the targets' positions afresh, restarts
    // the time and takes the old line back before it shows a new one. Without a row it answers
    // false before any hit.
    bool Play() override {
        const auto* row = ConfigService::TryGet<EffectVFXConfig>(VFXId());
        if (!row) return false;
        _timeLeft = row->ActiveTime;
        std::vector<Vec3> points;
        for (const Ref<CellBase>& target : Parent.Targets)
            if (target) points.push_back(target->GetPosition());
        if (Parent.Config->ElementVFXType == ElementVFXType::ConnectSelf)
            points.push_back(Parent.Hero->Position() + Vec3(0, 1, 0)); // his body, not his feet
        TakeBack(_line);
        _line = Show(VFXId(), Vec3(0));
        if (_line) _line->SetLine(points);
        Parent.Effect();
        return true;
    }
    bool Update(float seconds) override {
        _timeLeft -= seconds;
        // _repeats counts up only when the time has run out. With a RepeatCount of 2 the
        // comparisons are 0 < 2, 1 < 2 and 2 < 2, so Play runs twice more and the targets are hit
        // three times in all.
        return _timeLeft >= 0 || (_repeats++ < Parent.Config->RepeatCount && Play());
    }

private:
    Ref<CustomEffect> _line;
    float _timeLeft = 0;
    int _repeats = 0;
};

/// Falls from the top of the view and hits where its shape lies.
class DownEffect : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        if (VFXId() == 0) return false;
        _place = {Parent.EffectPos.x, MapServices::Instance().RightUp.y, Parent.EffectPos.z};
        _effect = Show(VFXId(), _place);
        return true;
    }
    bool Update(float seconds) override {
        constexpr float speed = 20;
        _place.y -= speed * seconds;
        if (_effect) _effect->SetPostion(_place);
        // Without an effect there is no fall to wait for, and the hit lands at the first update.
        // Otherwise a fall from 10 above the shape takes 10 / 20 = 0.5 s. What follows uses
        // EffectPos, as _place may have dropped past it.
        if (_effect && _place.y >= Parent.EffectPos.y) return true;
        PlayCompleteVFX(Parent.EffectPos);
        Parent.Effect();
        return false;
    }

private:
    Ref<CustomEffect> _effect;
    Vec3 _place{0};
};

/// Hits at once and rises through the whole view: in its middle, or for PetMoveUp where its shape lies.
class UpEffect : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        if (VFXId() == 0) return false;
        const MapServices& map = MapServices::Instance();
        const bool isInMiddle = Parent.Config->ElementVFXType == ElementVFXType::Up;
        _place = {isInMiddle ? map.Center.x : Parent.EffectPos.x, map.LeftBottom.y, map.Center.z};
        _effect = Show(VFXId(), _place);
        Parent.Effect();
        return true;
    }
    bool Update(float seconds) override {
        constexpr float speed = 30;
        // The hit was dealt in Play, so ending here leaves out nothing but the completion effect.
        if (!_effect) return false;
        _place.y += speed * seconds;
        _effect->SetPostion(_place);
        if (_place.y <= MapServices::Instance().RightUp.y) return true;
        PlayCompleteVFX(_place);
        return false;
    }

private:
    Ref<CustomEffect> _effect;
    Vec3 _place{0};
};

/// Hits when its effect has played.
class WaitEffectComplete : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        if (VFXId() == 0) return false;
        // Played without the loop flag that Show sets, so that it can come to an end; Keep still
        // has it taken back with the player.
        _effect = Keep(VFXServices::Instance().PlayVFX(VFXId(), Parent.EffectPos));
        return true;
    }
    bool Update(float seconds) override {
        constexpr float longest = 5; // an effect that is drawn as a loop must not hold the round up
        _timer += seconds;
        if (_effect && !_effect->IsEnd() && _timer < longest) return true;
        Parent.Effect();
        return false;
    }

private:
    Ref<CustomEffect> _effect;
    float _timer = 0;
};

/// Flies from its owner to its shape, or for MoveToTargetBottom to the foot of the first target's column, and hits.
class MoveToTarget : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        if (VFXId() == 0) return false;
        _place = Parent.StartPos;
        _goal = Parent.EffectPos;
        if (Parent.Config->ElementVFXType == ElementVFXType::MoveToTargetBottom && !Parent.Targets.empty())
            _goal = MapServices::Instance().GetPosition({Parent.Targets.front()->Pos.x, MapServices::AtkRow});
        _effect = Show(VFXId(), _place);
        Aim(_effect, _place, _goal - _place);
        return true;
    }
    bool Update(float seconds) override {
        constexpr float speed = 10;
        // Arrival is judged by height alone, so a goal level with the start or below it is hit at
        // the first update. The check also means that the vector to normalize is not zero.
        if (_effect && _place.y < _goal.y) {
            const Vec3 dir(glm::normalize(Vec2(_goal - _place)), 0);
            _place += dir * (speed * seconds);
            Aim(_effect, _place, dir);
            if (_place.y < _goal.y) return true;
        }
        PlayCompleteVFX(Parent.EffectPos);
        Parent.Effect();
        return false;
    }

private:
    Ref<CustomEffect> _effect;
    Vec3 _place{0}, _goal{0};
};

/// Two roars fly from its owner to the upper corners of the board, and hit together.
class DogRoar : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        for (std::size_t i = 0; i < Goals.size(); ++i) _roars[i] = Show(VFXId(), Parent.StartPos);
        // Adds no flight time; it aims both roars in the same frame in which they appear.
        return Update(0);
    }
    bool Update(float seconds) override {
        constexpr float flightSeconds = 0.5f;
        // _rate is the share of the way flown: after 0.25 s it is 0.25 / 0.5 = 0.5, and both roars
        // are halfway, however long each way is.
        _rate += seconds / flightSeconds;
        for (std::size_t i = 0; i < Goals.size(); ++i) {
            const Vec3 way = MapServices::Instance().GetPosition(Goals[i]) - Parent.StartPos;
            if (_rate < 1) Aim(_roars[i], Parent.StartPos + way * _rate, way);
            else PlayCompleteVFX(Parent.StartPos + way);
        }
        if (_rate >= 1) Parent.Effect();
        return _rate < 1;
    }

private:
    static constexpr std::array<GridPoint, 2> Goals{{{3, 9}, {9, 9}}};
    std::array<Ref<CustomEffect>, 2> _roars;
    float _rate = 0;
};

} // namespace

std::unique_ptr<UpdateEffect> CreateDelay(const ElementHit& hit) { return std::make_unique<DelayedHit>(hit); }

std::unique_ptr<UpdateEffect> CreateElementVFX(const ElementHit& hit) {
    // Sweeps are asked first, since the default below would turn their types into a DownEffect.
    if (std::unique_ptr<UpdateEffect> sweep = CreateSweep(hit)) return sweep;
    switch (hit.Config->ElementVFXType) {
    case ElementVFXType::Connect:
    case ElementVFXType::ConnectSelf: return std::make_unique<ConnectEffect>(hit);
    case ElementVFXType::Up:
    case ElementVFXType::PetMoveUp: return std::make_unique<UpEffect>(hit);
    case ElementVFXType::PlayComplete: return std::make_unique<WaitEffectComplete>(hit);
    case ElementVFXType::MoveToTarget:
    case ElementVFXType::MoveToTargetBottom: return std::make_unique<MoveToTarget>(hit);
    case ElementVFXType::DogRoar: return std::make_unique<DogRoar>(hit);
    default: return std::make_unique<DownEffect>(hit);
    }
}

} // namespace Morvell::Vfx
