/*
 * Prepares a monster for the board by setting its layers and scaling its attributes, with one
 * shared default agent for battles that need nothing special.
 */
#include "game/battle/levels/CreateMonsterAgent.h"

#include "game/app/scene/Layers.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/monsters/Monster.h"

namespace Morvell {

CreateMonsterAgent& CreateMonsterAgent::Default() {
    static CreateMonsterAgent agent;
    return agent;
}

void CreateMonsterAgent::OnCreateMonster(Monster* monster, float hpScale, float atkScale) {
    monster->SetLayer(Constant::Layer::Monster, true);
    monster->SkeletonHandler->SetSortLayer(Constant::SortLayer::Monster);
    monster->SetPropertyScale(hpScale, atkScale);
}

// The class name in the call bypasses virtual dispatch: an agent that overrides only
// OnCreateMonster does not change how restored monsters are treated.
void CreateMonsterAgent::OnRestoreMonster(Monster* monster, float hpScale, float atkScale) {
    CreateMonsterAgent::OnCreateMonster(monster, hpScale, atkScale);
}

} // namespace Morvell
