#include "game/screens/home/UIHomeController.h"

#include "engine/scene/SceneObject.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/scene/Layers.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/resources/ResourcesService.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UIHomeController::GetAllComponent() {
    Scene = std::make_unique<HomeScene>(ContentPane()->GetList("SceneContainer"));
    Graph_Hero = ContentPane()->GetChildByPath("SceneContainer/Com_Scene/Graph_Hero").As<UiGraph>();
    Btn_Chapter = ContentPane()->GetButton("Btn_Chapter");
}

void UIHomeController::AddEvent() {
    Scene->onClickBuilding.Add<&UIHomeController::OnClickBtn_Building>(this);
    ListenClick<&UIHomeController::OnClickBtn_Chapter>(Btn_Chapter);
}
void UIHomeController::DelEvent() { Scene->onClickBuilding.Remove<&UIHomeController::OnClickBtn_Building>(this); }

void UIHomeController::SetText() {
    constexpr int textChapter = 130102;
    const int chapter = PlayerDataServices::Instance().UnlockMaxChapterIndex;
    SetPart(Btn_Chapter, LanguageHelper::GetLanguageFormat(textChapter, {chapter}));
}

void UIHomeController::OpenPanel_Derive() {
    Scene->SetPos(0.5f, 0);
    Scene->Oepn(PlayerDataServices::Instance().CoustomData.HomeSkin);
    ShowHero();
}

void UIHomeController::DoClosePanel_Derive() {
    Scene->Close();
    if (_hero) _hero->Destroy();
}

void UIHomeController::ShowHero() {
    constexpr float pixelsPerUnit = 125;
    const HeroConfig* hero = ConfigService::Get<HeroConfig>(PlayerDataServices::Instance().CurUseHeroId);
    if (!hero || !Graph_Hero) return;
    _hero = ResourcesService::Instance().GetSceneObject(hero->ABName, hero->ModelName);
    if (!_hero) return;
    const SkeletonAnimator animation(_hero->GetInChildren<Puppet>());
    animation.SetSortLayer(Constant::SortLayer::Map);
    animation.PlayAnimation("Hero_Idle", true);
    Graph_Hero->SetSceneObject(_hero, pixelsPerUnit);
}

Ref<UiObject> UIHomeController::GetGuideTarget(const std::vector<int>& targetArgs) {
    if (targetArgs.size() < 2 || targetArgs[0] != 1) return nullptr;
    const Ref<Building> building = Scene->GetBuildingByFunction(targetArgs[1]);
    return building ? building->Build : nullptr;
}

void UIHomeController::OnClickBtn_Building(Building& /*building*/) {
    constexpr int notOpenYet = 130109;
    UIServices::Instance().ShowToast(notOpenYet);
}

void UIHomeController::OnClickBtn_Chapter() { UIMainController::ShowMainPanel(true, MainMenuType::MainBattle); }

} // namespace Morvell
