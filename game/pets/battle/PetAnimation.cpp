/*
 * Turns the named events of a pet's clips into callbacks and maps the skill types of the tables to
 * clips. PetBase fills the callbacks; the start of a skill is kept apart from the others because
 * it may fire once per cast.
 */
#include "game/pets/battle/PetAnimation.h"

#include "game/config/rows/PetRows.h"

#include <utility>

namespace Morvell {

void PetAnimationEvent::OnEvent(const std::string& event) {
    if (event == "StartSkillEvent") return StartSkillEvent();
    RunActionOf(event, {{"BornOverEvent", BornOverAction},
                        {"Skill1OverEvent", Skill1OverAction},
                        {"Skill2OverEvnet", Skill2OverAction},
                        {"LeftDropEvent", LeftDropAction},
                        {"RightDropEvent", RightDropAction}});
}

void PetAnimationEvent::StartSkillEvent() {
    // Emptied before it runs: a repeated event does nothing, and an action that sets a new one
    // does not lose it. PetBase also reads an empty slot as proof that the skill has taken effect.
    if (const std::function<void()> action = std::exchange(StartSkillAction, nullptr)) action();
}

void PetAnimation::Play(PetAnimType type) {
    switch (type) {
    case PetAnimType::Skill1: return PlaySkill1();
    case PetAnimType::SKill2: return PlaySkill2();
    case PetAnimType::Born: return PlayBorn();
    case PetAnimType::Idle: return PlayIdle();
    // Leaves the current clip running.
    case PetAnimType::None: return;
    }
}

void PetAnimation::PlayBorn() {
    PlayIdle(); // the loop to which all other clips return
    ForcePlay(Born);
}

} // namespace Morvell
