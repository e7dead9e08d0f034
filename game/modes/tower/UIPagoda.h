#pragma once
// A floor in the tower's window: its bosses, of which the player chooses one, its conditions and its first reward.

#include "engine/ui/UiList.h"
#include "game/Engine.h"

#include <vector>

namespace Engine {
class SceneObject;
}

namespace Morvell {

struct Pagoda;

class UIPagoda : public RefTarget {
public:
    explicit UIPagoda(const Ref<UiComponent>& component);
    ~UIPagoda() override { Reset(); }

    void SetData(const Pagoda& floor);
    /// Lets go of the bosses and of the choice.
    void Reset();

private:
    void RenderBoss(int index, const Ref<UiObject>& item);
    void OnClickMonster(UiTouch& touch);
    void OnClickEnter();
    void OnClickReward();

    Ref<UiComponent> Com;
    Ref<UiList> List_Monsters;
    const Pagoda* _floor = nullptr;
    std::vector<Ref<SceneObject>> _bosses;
    Ref<SceneObject> _selectEffect;
};

} // namespace Morvell
