#pragma once
// States of a few rounds that skills, bosses and arenas put on a monster: what happens when one begins, and what when
// it ends. They have nothing to do with the buffs of BuffConfig.
//
//     skillBuffs.Add({.ID = "Fog", .KeepRound = 2, .OnAdd = [] { ... }, .OnRemove = [] { ... }});

#include "engine/base/Ref.h"
#include "game/battle/BattleTypes.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Morvell {

namespace SkillBuffId {
inline constexpr const char *Defend = "Defend", *Increase = "Increase", *Gaze = "Gaze", *Rebirth = "Rebirth";
}

struct SkillBuff {
    std::string ID;    ///< a monster carries one of each
    int KeepRound = 0; ///< it ends at this round check from now; 0: at none
    std::function<void()> OnAdd = {}, OnRemove = {};
    std::function<void()> OnUpdate = {}; ///< when it is added, and in every fixed step
    Monster* EndsWith = nullptr;         ///< it ends when this monster starts dying
    bool Overlay = false;                ///< a second one of its ID doubles the rounds that it has left
};

/// The skill buffs of one monster, in the order in which they came. Their actions may add and end buffs.
class SkillBuffs {
public:
    SkillBuffs();
    ~SkillBuffs();

    /// False when its ID is taken: none of its actions runs then.
    bool Add(SkillBuff buff);
    bool Has(std::string_view id) const;
    /// 0 when there is none of this ID.
    int RoundsLeft(std::string_view id) const;
    /// Ends one, with its OnRemove or without.
    void Clear(std::string_view id);
    void Dispose(std::string_view id);
    void ClearAll();

    /// Once a round.
    void Check();
    /// Every fixed step.
    void Update();

private:
    struct Held;
    void End(Held* held, bool runsRemove);
    Held* Find(std::string_view id) const;

    std::vector<std::shared_ptr<Held>> _held;
};

} // namespace Morvell
