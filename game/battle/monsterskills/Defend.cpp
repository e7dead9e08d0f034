/*
 * Shields random monsters through a buff on each target. ReleaseSkill picks the targets and adds
 * the buffs, so protection doesn't wait for the clip; StartSkill later draws the dome and the line
 * to the caster. Both steps share a ShieldData, which lets the buff's removal also recycle a line
 * that was drawn after the buff was made.
 */
#include "game/battle/monsterskills/Defend.h"

#include "game/app/helpers/ListHelper.h"
#include "game/battle/elements/LineRender.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/SkillBuff.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/CustomEffect.h"

#include <algorithm>
#include <array>

namespace Morvell::MonsterSkill {

// Owned by the callback in the buff. _unshown only watches it, so it goes when the buff goes.
struct Defend::ShieldData {
    Morvell::Monster* Target = nullptr; ///< carries the buff
    Ref<LineRender> Line;
};

namespace {

constexpr std::array NeverShielded{122, 133};

Monster* FindUnshielded() {
    // A copy, so that erasing candidates leaves the service's own list as it is.
    std::vector<Monster*> candidates = MonsterServices::Instance().CurMonsters;
    std::erase_if(candidates, [](const Monster* monster) {
        return monster->ActionHandler->HasDefend || std::ranges::count(NeverShielded, monster->BronData.ID) > 0;
    });
    return ListHelper::ListRandom(candidates);
}

} // namespace

void Defend::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    // Shields of an earlier release that were never shown must not be drawn with this one.
    _unshown.clear();
    // The shield of a dying monster would never be taken back with it.
    for (int i = 0; i < TargetNum && Monster->State != BattleState::Dead; ++i)
        if (Morvell::Monster* target = FindUnshielded()) AddShield(target);
    // No target was found, so there is nothing for a clip to show.
    if (_unshown.empty()) OnSkillCompelete();
    else PlaySkillAnimation();
}

void Defend::AddShield(Morvell::Monster* target) {
    const auto shield = std::make_shared<ShieldData>(ShieldData{target, nullptr});
    const auto protect = [target](bool isShielded) {
        target->ActionHandler->HasDefend = isShielded;
        // Hiding and shields share this one switch. When the shield ends on a monster with
        // HideState set, false || true keeps it unassailable.
        target->SetUnassailable(isShielded || target->HideState);
    };
    _unshown.push_back(shield);
    target->ActionHandler->AddBuff({.ID = SkillBuffId::Defend,
                                    .KeepRound = 1,
                                    .OnAdd = [protect] { protect(true); },
                                    .OnRemove =
                                        [protect, shield] {
                                            protect(false);
                                            // Line is still empty if the buff ends before
                                            // StartSkill has drawn it.
                                            if (shield->Line) shield->Line->Recycle();
                                        },
                                    .EndsWith = Monster});
}

void Defend::StartSkill() {
    MonsterServices& monsters = MonsterServices::Instance();
    // Empties the list while reading it, so the call from OnClipCut draws nothing a second time.
    for (const std::weak_ptr<ShieldData>& unshown : std::exchange(_unshown, {})) {
        const std::shared_ptr<ShieldData> shield = unshown.lock();
        // The buff ended before the clip's moment; a dome drawn now would have no shield under it.
        if (!shield) continue;
        const Morvell::Monster& target = *shield->Target;
        const Ref<CustomEffect> dome = monsters.PlayEffectLoop("Monster_1021_2", target.Position());
        // The longer side counts: a target of 2 x 1 cells gets scale 2, and nothing goes below 1.
        if (dome) dome->SetScale(static_cast<float>(std::max({1, target.Config->SizeX, target.Config->SizeY})));
        shield->Line = LineRender::Show(monsters.PlayEffectLoop("Monster_1021_1", target.Position()),
                                        {.Object = Monster->Follower}, {.Object = target.GObj, .Effect = dome});
    }
}

void Defend::OnClipCut() {
    StartSkill(); // what holds must be seen
    Skill::OnClipCut();
}

} // namespace Morvell::MonsterSkill
