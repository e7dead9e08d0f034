/*
 * Puts living models into the graphs of a chapter view. Show clears the old models, lists the boss
 * and the monsters, and keeps each model it placed in _monsters, from where Clear destroys them.
 */
#include "game/screens/chapters/ChapterPreview.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiParts.h"
#include "game/app/scene/Layers.h"
#include "game/app/scene/SkeletonAnimator.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

void ChapterPreview::Show(const ChapterConfig& chapter) {
    Clear();
    // At most one boss is taken: Boss {7, 8} and Monster {3, 4} give 7, 3, 4. With no boss, the
    // first monster stands in Graph_0.
    std::vector<int> monsters(chapter.Boss.begin(),
                              chapter.Boss.begin() + std::min<std::size_t>(chapter.Boss.size(), 1));
    monsters.insert(monsters.end(), chapter.Monster.begin(), chapter.Monster.end());
    for (std::size_t i = 0; i < monsters.size(); ++i) {
        const Ref<UiGraph> place = _component->GetGraph("Graph_" + std::to_string(i), true);
        const MonsterConfig* monster = ConfigService::Get<MonsterConfig>(monsters[i]);
        // Without a graph there is no room for the rest, so the loop ends; a missing row or model
        // only leaves its own graph unfilled.
        if (!place) return;
        if (!monster) continue;
        const Ref<SceneObject> model = ResourcesService::Instance().GetSceneObject(monster->Package, monster->Model);
        if (!model) continue;
        const SkeletonAnimator animator(model->GetInChildren<Puppet>());
        animator.SetSortLayer(Constant::SortLayer::Map);
        animator.PlayAnimation("idle", true);
        place->SetSceneObject(model, place->Height());
        _monsters.push_back(model);
    }
}

void ChapterPreview::Clear() {
    // The member is emptied before the first Destroy, so a repeated Clear finds nothing.
    for (const Ref<SceneObject>& monster : std::exchange(_monsters, {}))
        if (monster) monster->Destroy();
}

} // namespace Morvell
