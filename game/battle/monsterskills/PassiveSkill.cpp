/*
 * Gives monsters standing rules that answer when health changes or when a hit, a debuff or a death
 * arrives. CreatePassive turns a kind into an object, which works on the monster that Init hands
 * it and so must not be asked before. Rebirth spans rounds: a skill buff counts them, two watched
 * clips show the change of form, and TakeForm settles the new state. The other rules answer at
 * once. Rebirth and TurnFace carry state from hit to hit, which ResetData puts back.
 */
#include "game/battle/monsterskills/PassiveSkill.h"

#include "game/app/scene/SkeletonHandler.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsterskills/SkillBuff.h"
#include "game/battle/monsterskills/WatchedClip.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/MonsterRows.h"

#include <algorithm>
#include <cmath>

namespace Morvell::PassiveSkill {

namespace {
// A monster without a health bar shows no text; the rule's answer stays the same.
void Say(Monster& monster, DamageState word) {
    if (monster.HpSlider) monster.HpSlider->ShowText(word);
}
} // namespace

std::unique_ptr<PSBase> CreatePassive(PSkillType type) {
    switch (type) {
    case PSkillType::Unyielding: return std::make_unique<Unyielding>();
    case PSkillType::Block: return std::make_unique<Block>();
    case PSkillType::Immune: return std::make_unique<Immune>();
    case PSkillType::Rebirth: return std::make_unique<Rebirth>();
    case PSkillType::TurnFace: return std::make_unique<TurnFace>();
    default: return nullptr;
    }
}

// The steps are counted anew from the present health and applied to the maximum, so repeated calls
// do not add up. At 0.5 of its health two steps ask for 1.3 times the maximum; at 0.7 there are
// none, and the plain maximum is set again.
bool Unyielding::Trigger() {
    constexpr double triggerValue = 0.6, lossHpStep = 0.05, addAtkStep = 0.15;
    constexpr double rounding = 1e-6; // exactly half of its health is two steps
    const double drop = triggerValue - Monster->HpRatio() + rounding;
    // The first step counts from 0.6 down: at 0.58 the floor gives 0, which max lifts to 1.
    const double steps = drop < 0 ? 0 : std::max(1.0, std::floor(drop / lossHpStep));
    // From the maximum, which holds the battle's scale and what others have done to its attack.
    Propertity& attack = Monster->Propertity().ATK();
    attack.SetCurrentVal(attack.MaxVal * (1 + addAtkStep * steps));
    return steps > 0;
}

// A hit in the back doubles `mul`, so that 1.5 becomes 3. The direction None neither hurts nor
// counts as stopped.
bool Block::Trigger(BallBase* ball, float mul) {
    const HitDir dir = Monster->GetHitDir(ball);
    if (dir == HitDir::Front) Say(*Monster, DamageState::格挡);
    else if (dir != HitDir::None)
        Monster->Hurt(ball->OwnerRole, ball->Config->ElementType, dir == HitDir::Back ? mul * 2 : mul, dir);
    return dir == HitDir::Front;
}

void Immune::InitData() {
    // Drops what AddImmuneDebuff has put in since the last placing.
    DebuffImmuneLst.clear();
    for (const int type : Monster->Config->ImmuneBuffLst)
        if (type > 0) AddImmuneDebuff(static_cast<DeBuffType>(type));
}

void Immune::AddImmuneDebuff(DeBuffType type) {
    if (std::ranges::count(DebuffImmuneLst, type) == 0) DebuffImmuneLst.push_back(type);
}

bool Immune::Trigger(DeBuffType type) {
    if (std::ranges::count(DebuffImmuneLst, type) == 0) return false;
    Say(*Monster, DamageState::免控);
    return true;
}

void Rebirth::Trigger() {
    constexpr int waitRound = 3;
    WaitToRise(waitRound);
    ChangeForm("skill", "bron3", true);
}

void Rebirth::RestoreSpent(int roundsToRise) {
    CanRebirth = false;
    if (roundsToRise <= 0) return;
    WaitToRise(roundsToRise);
    NameClips(true);
    Monster->CanAtk = Monster->CanMove = false;
    Monster->Idle();
}

void Rebirth::WaitToRise(int rounds) {
    CanRebirth = false;
    AgonalState = true;
    // The buff may also end early, so this asks whether the monster still lies there. ResetData
    // clears AgonalState, and a buff that ends after that raises nobody.
    const auto rise = [this] {
        if (AgonalState && Monster->State != BattleState::Dead) ChangeForm("skill2", "bron2", false);
    };
    Monster->ActionHandler->AddBuff({.ID = SkillBuffId::Rebirth, .KeepRound = rounds, .OnRemove = rise});
}

// The arriving clip's name is held as a bare pointer until the leaving clip's moment, so pass a
// literal.
void Rebirth::ChangeForm(const char* leavingClip, const char* arrivingClip, bool isAgonal) {
    if (Monster->State == BattleState::Attack) Monster->SetPosition(); // back from its lunge
    Monster->SetUnassailable(true);
    Monster->MyBuffState().ClearBuff();
    // The round goes on meanwhile, and must not ask it to move or to strike.
    Monster->CanAtk = Monster->CanMove = false;
    Monster->State = BattleState::Confine;
    Monster->SkeletonHandler->Resume();
    const auto takeForm = [this, isAgonal] { TakeForm(isAgonal); };
    // Shared, because both callbacks hold copies. It is set before the arriving clip takes the
    // leaving one's place, so that the cut this causes does not take the form too early. A cut
    // before the moment means no arrival, and the form is taken at once.
    const auto isArriving = std::make_shared<bool>(false);
    const auto arrive = [=, this] {
        *isArriving = true;
        PlayWatchedClip(Monster, arrivingClip, "", {.OnEnd = takeForm, .OnCut = takeForm});
    };
    PlayWatchedClip(Monster, leavingClip, "OnSkillPrimary", {.OnMoment = arrive, .OnCut = [=] {
                                                                 if (!*isArriving) takeForm();
                                                             }});
}

void Rebirth::TakeForm(bool isAgonal) {
    if (Monster->State == BattleState::Dead) return;
    NameClips(isAgonal);
    AgonalState = isAgonal;
    Monster->CanAtk = Monster->CanMove = !isAgonal;
    Monster->Propertity().HP().SetCurrentVal(Monster->MaxHP()); // no healing, which the hero could turn into damage
    Monster->RefreshHp(true);
    Monster->Idle();
    if (!isAgonal) Monster->ReapplyDeBuffs();
    // Ends the protection that ChangeForm gave, unless a defence still needs it.
    Monster->SetUnassailable(Monster->ActionHandler->HasDefend);
}

void Rebirth::NameClips(bool isAgonal) {
    const std::string form = isAgonal ? "2" : "";
    SkeletonHandler& clips = *Monster->SkeletonHandler;
    clips.Idle = "idle" + form;
    clips.Hitted = "hitted" + form;
    clips.Dead = "dead" + form;
}

void Rebirth::ResetData() {
    CanRebirth = true;
    AgonalState = false;
    NameClips(false);
    Monster->CanAtk = Monster->CanMove = true;
}

// `Changed` swaps the weak and the swallowing side together, so one direction never satisfies both
// this and CheckDefDir. Front and back satisfy neither.
bool TurnFace::CheckHitDir(HitDir dir) {
    if (dir != (Changed ? HitDir::Right : HitDir::Left)) return false;
    Say(*Monster, DamageState::暴击);
    return true;
}

bool TurnFace::CheckDefDir(HitDir dir, BallBase* ball) {
    if (dir != (Changed ? HitDir::Left : HitDir::Right)) return false;
    if (ball) ball->ForceRecycle();
    Say(*Monster, DamageState::吸收);
    return true;
}

} // namespace Morvell::PassiveSkill
