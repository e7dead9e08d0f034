#pragma once
// The home tab: the town, the mage, and the button that leads to the chapters.

#include "game/app/scene/SkeletonAnimator.h"
#include "game/screens/home/HomeScene.h"
#include "game/ui/BaseUi.h"

#include <memory>

namespace Morvell {

class UIHomeController : public BaseUi {
public:
    std::unique_ptr<HomeScene> Scene;
    void SetText() override;
    /// With 1 and a FuncType: that building.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void ShowHero();
    void OnClickBtn_Building(Building& building);
    void OnClickBtn_Chapter();

    Ref<UiButton> Btn_Chapter;
    Ref<UiGraph> Graph_Hero;
    Ref<SceneObject> _hero;
};

} // namespace Morvell
