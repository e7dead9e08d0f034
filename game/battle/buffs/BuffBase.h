#pragma once
// One row of BuffConfig on one carrier: a condition, effects, a count, rounds, and what it shows.
//
// This class is the buff of the life cycles Round (ends by its rounds) and Count (also when its count is used up).
// Buffs are pooled by id: every operation may meet one that has served before.

#include "game/battle/buffs/BuffSaveData.h"
#include "game/battle/buffs/BuffSource.h"
#include "game/config/rows/BuffRows.h"

#include <memory>
#include <optional>
#include <vector>

namespace Morvell {

namespace Conditions {
class TriConditions;
}
namespace Effects {
class BuffEffect;
}

class BuffBase {
public:
    BuffBase();
    virtual ~BuffBase();

    const BuffConfig* Config = nullptr;
    BuffSource Source;
    Ref<GobjBase> BuffOwner; ///< the carrier; of a scene buff, the source's hero
    int CurCount = 0;        ///< stacks, charges or firings, by life cycle
    int ResidualRound = 0;   ///< below 1 it never counts down

    /// Makes condition and effects, once in the buff's life.
    void Init(const BuffConfig& config);
    /// Every application: counts, restarts the rounds, aims the effects, and fires a buff of the moment Promptly.
    virtual void SetOwnerTarget(IEffectOwner* source, GobjBase* target, bool force);
    /// Aims the effects at somebody else than the carrier.
    void SetTarget(GobjBase* target);

    /// Tests the condition, then fires the effects or the failure. Nothing when the buff has ended.
    void Trigger();
    /// Fires the effects without a test.
    virtual void TriggerBuff();
    /// The test of Trigger alone.
    bool CheckCondition();
    /// The same test for other objects.
    bool TriConditions(GobjBase* owner, GobjBase* target);

    /// One round; true when the buff has run out.
    virtual bool CheckBuff();
    /// Ends it: forgets carrier, source and counters, and takes its visuals away.
    virtual void Recycle();

    BuffSaveData SaveBuff() const;
    /// Takes a saved count; the effects apply again what lasts, nothing fires.
    void RebackTriBuff(int count);

    /// What the stacks of a RoundBuff are worth together; 0 for all others.
    virtual int GetBuffValue() const { return 0; }
    virtual int GetAllResidualRound() const { return ResidualRound; }
    bool IsBuffOwnerActive() const;
    /// Whether its row names a visual.
    bool HaveEffect() const { return _addingVfxConfig || _triVfxConfig || _completeVfxConfig; }
    /// Its effects are running: although it may have ended meanwhile, it can't serve anybody else yet.
    bool IsFiring() const { return _firings > 0; }

protected:
    /// An effect with its two numbers of the row.
    struct Part {
        std::unique_ptr<Effects::BuffEffect> Effect;
        int Type = 0, Value = 0;
    };

    /// Marks the buff as firing for as long as it exists.
    struct Firing {
        explicit Firing(BuffBase& buff) : Buff(buff) { ++Buff._firings; }
        Firing(const Firing&) = delete;
        ~Firing() { --Buff._firings; }
        BuffBase& Buff;
    };

    virtual void TriFailure();
    virtual void SaveCounts(BuffSaveData& data) const;
    virtual void ShowTriVfx();
    /// Puts the visual that shows while the buff is held in its place.
    virtual void PlaceAddingVfx(CustomEffect& effect);
    virtual bool CanShowAddingVfx() const { return IsBuffOwnerActive(); }

    /// Timer, and the rounds that effects have granted to this id.
    int FullRounds() const;
    void Attach(IEffectOwner* source, GobjBase* target);
    void FailFirstEffect();
    void ShowAtOwner(const EffectVFXConfig* config) const;
    void PlaySound(int id) const;

    std::vector<Part> _parts;
    const EffectVFXConfig* _triVfxConfig = nullptr;

private:
    void AddCount(bool force);
    void ShowAddingVfx();
    void ClearEffect();
    void HideTriVfx();
    /// The visual of this row that another buff holds on the same carrier. They share it: several glows on top of each
    /// other would bleach him.
    Ref<CustomEffect> HeldByAnother(const EffectVFXConfig* row) const;
    void LetGo(Ref<CustomEffect>& kept, const EffectVFXConfig* row) const;
    /// None: as it was drawn, for whoever gets the pooled visual next.
    void FillGauge(std::optional<float> share);

    std::unique_ptr<Conditions::TriConditions> _conditions;
    const EffectVFXConfig* _addingVfxConfig = nullptr;
    const EffectVFXConfig* _completeVfxConfig = nullptr;
    Ref<CustomEffect> _triEffect, _addingEffect;
    int _firings = 0;
};

} // namespace Morvell
