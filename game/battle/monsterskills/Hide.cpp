/*
 * Changes a monster between its open and its hidden form in two steps. SetHidden runs when the
 * clip begins and sets HideState and the idle clip; StartSkill then brings looks and collisions
 * into line with HideState. Petrify replaces both steps but keeps the releases, the restoring and
 * the handling of a cut clip.
 */
#include "game/battle/monsterskills/Hide.h"

#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"

namespace Morvell::MonsterSkill {

namespace {

/// A shield that another monster holds over it outlasts its hiding.
void ProtectWhileHidden(Monster& monster) {
    monster.SetUnassailable(monster.HideState || monster.ActionHandler->HasDefend);
}

void ShowFormOf(Monster& monster) {
    ProtectWhileHidden(monster);
    // The bar needs both: a monster out of hiding whose DisPlayHp is false still shows none.
    if (monster.HpSlider) monster.HpSlider->SetHpBarDisplay(!monster.HideState && monster.DisPlayHp);
}

} // namespace

void Hide::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    ChangeForm(!Monster->HideState);
}

void Hide::ForceShowSelf(Action onShowEnd) {
    Monster->State = BattleState::Skill;
    OnSkillEnd = std::move(onShowEnd);
    // Asks for the open form outright, where a release would toggle.
    ChangeForm(false);
}

void Hide::RestoreHidden() {
    // Both steps run back to back, and Idle comes last so that the hidden idle clip is already
    // named.
    SetHidden(true);
    StartSkill();
    Monster->Idle();
}

void Hide::ChangeForm(bool isHidden) {
    SetHidden(isHidden);
    PlayClip(isHidden ? "skill_hide" : "skill_show");
}

void Hide::SetHidden(bool isHidden) {
    Monster->HideState = isHidden;
    Skeleton().Idle = isHidden ? "idle_hide" : "idle";
    ProtectWhileHidden(*Monster);
}

void Hide::StartSkill() {
    // A clip's moment that comes after death must not switch the collider or the bar back on.
    if (Monster->State == BattleState::Dead) return;
    constexpr float faint = 0.4f;
    Monster->Collider->SetEnabled(!Monster->HideState);
    Monster->SetBgDisplay(!Monster->HideState);
    Skeleton().SetAlpha(Monster->HideState ? faint : 1);
    ShowFormOf(*Monster);
}

void Hide::OnClipCut() {
    StartSkill(); // it must not stay between its forms
    Skill::OnClipCut();
}

void Petrify::SetHidden(bool isHidden) {
    Monster->HideState = isHidden;
    Skeleton().Idle = isHidden ? "idle_hide" : "idle";
    // Movement stops as the clip begins, but unlike in Hide the protection changes only in
    // StartSkill, through ShowFormOf.
    Monster->CanMove = !isHidden;
}

void Petrify::StartSkill() {
    if (Monster->State == BattleState::Dead) return;
    // The collider is left alone here, which is why balls still bounce off.
    Skeleton().SetDesaturate(Monster->HideState ? 1 : 0);
    ShowFormOf(*Monster);
}

} // namespace Morvell::MonsterSkill
