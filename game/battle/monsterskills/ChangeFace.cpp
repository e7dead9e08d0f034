/*
 * Plays the change between the two faces of a monster. ReleaseSkill settles the target face and
 * renames the clips at once; the passive skill TurnFace follows in StartSkill. _turnsToChanged
 * holds the target in between, so a clip that is cut can still complete the change.
 */
#include "game/battle/monsterskills/ChangeFace.h"

#include "engine/base/Log.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/PassiveSkill.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/CustomEffect.h"

namespace Morvell::MonsterSkill {

void ChangeFace::Init(Morvell::Monster* monster) {
    Skill::Init(monster);
    turnFace = monster->ActionHandler->TryGetPassiveSkill<PassiveSkill::TurnFace>();
    if (!turnFace) LogError("被动技能列表中没有配置该技能：TurnFace");
}

void ChangeFace::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    // Without the passive there is no face to change, so the skill ends without a clip.
    if (!turnFace) return OnSkillCompelete();
    _turnsToChanged = !turnFace->Changed;
    NameClips();
    const char* signs = _turnsToChanged ? "fx_167_7_2" : "fx_167_7_1";
    if (const Ref<CustomEffect> effect = MonsterServices::Instance().PlayEffect(signs, Monster->Position())) {
        effect->SetParent(Monster->GetVFXRoot());
        // A monster 2 cells wide gets scale 1, one of a single cell 0.5.
        effect->SetScale(static_cast<float>(Monster->Config->SizeX) / 2); // it is drawn for a boss
    }
    PlaySkillAnimation();
}

void ChangeFace::RestoreTurned() {
    if (!turnFace) return;
    // Sets the flag directly, as no clip plays that would lead to StartSkill. The clips are
    // renamed before Idle, so that it finds the names of the new face.
    turnFace->Changed = _turnsToChanged = true;
    NameClips();
    Monster->Idle();
}

void ChangeFace::NameClips() {
    SkeletonHandler& clips = Skeleton();
    const std::string face = _turnsToChanged ? "_2" : "";
    clips.Skill = _turnsToChanged ? "skill" : "skill_2"; // the turn begins with the face that it leaves
    clips.Move = "move" + face;
    clips.Hitted = "hitted" + face;
    clips.Attack = "attack" + face;
    clips.PreAttack = "preattack" + face;
    clips.Idle = "idle" + face;
}

void ChangeFace::StartSkill() {
    // Compares with the target, so a cut after the faces already agree doesn't turn the monster
    // again.
    if (turnFace->Changed != _turnsToChanged) turnFace->ChangFace();
}

void ChangeFace::OnClipCut() {
    StartSkill(); // its clips show the other face already
    Skill::OnClipCut();
}

} // namespace Morvell::MonsterSkill
