/*
 * Holds the home window together: the town, the two button menus, the hero, the battle pass button
 * and the line of notices. GetAllComponent creates the parts once; OpenPanel_Derive fills them for
 * an opening and DoClosePanel_Derive empties them and takes the listeners away. UpdatePanel
 * refreshes what depends on running events, while newly opened functions and UpdateHomeBtnStatus
 * come in as signals. Taps on buildings go to Houses, and tutorials ask here for the object they
 * should point at.
 */
#include "game/screens/home/UIHomeController.h"

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/PlayerNames.h"
#include "game/app/framework/EventServices.h"
#include "game/app/scene/Layers.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/config/rows/ActivityRows.h"
#include "game/creation/farm/FarmService.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/screens/hints/HintController.h"
#include "game/screens/home/Houses.h"
#include "game/screens/hub/UIMainController.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
constexpr int BattlePassFunction = 22, BattlePassHint = 2002;
} // namespace

UIHomeController::UIHomeController() = default;
UIHomeController::~UIHomeController() = default;

void UIHomeController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Scene = std::make_unique<HomeScene>(content->GetList("SceneContainer"));
    Graph_Hero = content->GetChildByPath("SceneContainer/Com_Scene/Graph_Hero").As<UiGraph>();
    Btn_Chapter = content->GetButton("Btn_Chapter");
    // The two menus differ in their table of buttons and in the transition that brings the buttons
    // in, DoMove_L or DoMove_R.
    LeftMenu = std::make_unique<HomeMenu>(*this, content->GetCom("LeftMenu"), HomeButtons::LeftBtnInfos(), "DoMove_L");
    RightMenu =
        std::make_unique<HomeMenu>(*this, content->GetCom("RightMenu"), HomeButtons::RightBtnInfos(), "DoMove_R");
    Btn_BattlePass = content->GetButton("Btn_BattlePass");
    Pro_Exp = Btn_BattlePass->GetProgress("Pro_Exp");
    AddHint(std::make_shared<HintController>(BattlePassHint, Btn_BattlePass->GetController("ShowHint")));
    Btn_OpenBuyList = content->GetButton("Btn_OpenBuyList");
    // Decided once, when the parts are created; a later change of ActivityEnable does not show
    // here.
    Btn_OpenBuyList->SetVisible(SDKConfig::Instance().SdkConfigData.SdkPlatform == SDKPlatform::iOS &&
                                Player().ActivityEnable);
    _moveTexts = std::make_unique<MoveTexts>(content->GetCom("Com_Notices"));
}

void UIHomeController::AddEvent() {
    Scene->onClickBuilding.Add<&UIHomeController::OnClickBtn_Building>(this);
    for (HomeMenu* menu : Menus()) menu->SetEvent(true);
    ListenClick<&UIHomeController::OnClickBtn_Chapter>(Btn_Chapter);
    ListenClick<&UIHomeController::OpenBattlePassUI>(Btn_BattlePass);
    ListenClick<&UIHomeController::OpenBuyList>(Btn_OpenBuyList);
}

void UIHomeController::DelEvent() {
    Scene->onClickBuilding.Remove<&UIHomeController::OnClickBtn_Building>(this);
    for (HomeMenu* menu : Menus()) menu->SetEvent(false);
}

void UIHomeController::SetText() {
    constexpr int textChapter = 130102;
    const int chapter = Player().UnlockMaxChapterIndex;
    SetPart(Btn_Chapter, LanguageHelper::GetLanguageFormat(textChapter, {chapter}));
    // The buildings exist between Oepn and Close of the scene; before that this loop has nothing
    // to do.
    for (const auto& building : Scene->Buildings) building->SetText();
    for (HomeMenu* menu : Menus()) menu->SetText();
    RefreshBattlePass();
}

void UIHomeController::OpenPanel_Derive() {
    CheckShowChangeNick();
    EventServices::AddListener<&UIHomeController::OnUpdateHomeBtnStatus>(CustomEventType::UpdateHomeBtnStatus, this);
    Scene->SetPos(0.5f, 0);
    // Must come before ShowWhatIsOpen, which sets the locks on the buildings created here.
    Scene->Oepn(Player().CoustomData.HomeSkin);
    ShowHero();
    FunctionServices::Instance().onOpen.Add<&UIHomeController::OnFunctionOpen>(this);
    ShowWhatIsOpen();
    SDKHelper::CheckPayByDropOrder();
    _moveTexts->SetData();
}

void UIHomeController::UpdatePanel(bool isOpen) {
    // On opening, the buttons are shown without their entrance, because OpenPanel_Complete plays
    // it one after the other. A later update brings them all in at once.
    for (HomeMenu* menu : Menus()) menu->UpdateMenu(isOpen ? HomeMenu::Entrance::None : HomeMenu::Entrance::All);
    if (!isOpen) { // a new day: events may have titles of their own, and other notices pass
        SetText();
        ShowWhatIsOpen();
        _moveTexts->SetData();
    }
    InitCarnivalIcon();
    InitFarmHintIcon();
}

void UIHomeController::OpenPanel_Complete() {
    for (HomeMenu* menu : Menus()) menu->PlayDoMove();
}

// Undoes OpenPanel_Derive: both listeners are removed, the clock of the notices is stopped and the
// town is emptied. The scene and menu objects stay for the next opening.
void UIHomeController::DoClosePanel_Derive() {
    for (HomeMenu* menu : Menus()) menu->Close();
    Scene->Close();
    _hero.reset();
    FunctionServices::Instance().onOpen.Remove<&UIHomeController::OnFunctionOpen>(this);
    _moveTexts->Stop();
    EventServices::RemoveListener<&UIHomeController::OnUpdateHomeBtnStatus>(CustomEventType::UpdateHomeBtnStatus, this);
}

/// The menus' height depends on the screen's.
void UIHomeController::OnSizeChanged() {
    BaseUi::OnSizeChanged();
    // The size can change before GetAllComponent has run. RightMenu is created after LeftMenu, so
    // when it exists both do.
    if (RightMenu) OnUpdateHomeBtnStatus();
}

// --- what it shows ---

void UIHomeController::CheckShowChangeNick() {
    // Returns without setting the flag, so after a tutorial the question can still come at a later
    // opening.
    if (Player().OpenedChangeNick || GuideServices::Instance().CurrentGuide()) return; // not across a tutorial
    if (PlayerNames::IsDefaultName(Player().UserName)) UIServices::Instance().OepnChangeNick();
    // Set for a player with a name of his own too, so the check is made once.
    Player().OpenedChangeNick.SetValue(true);
}

void UIHomeController::ShowHero() {
    constexpr float pixelsPerUnit = 125;
    _hero = std::make_unique<HeroEquipData>(Player().CurUseHeroId);
    const Ref<SceneObject> model = HeroEquipServices::SetMyHeroModel(*_hero, _hero->HeroId);
    // Without a model the hero's graph is left as it is.
    if (!model) return;
    const SkeletonAnimator animation(model->GetInChildren<Puppet>());
    animation.SetSortLayer(Constant::SortLayer::Map);
    animation.PlayAnimation("Hero_Idle", true);
    Graph_Hero->SetSceneObject(model, pixelsPerUnit);
}

void UIHomeController::ShowWhatIsOpen() {
    for (const auto& building : Scene->Buildings) building->SetLocked(Houses::IsLocked(building->Config));
    // The battle pass has no row in the menus' tables, so its button is shown and hidden here.
    Btn_BattlePass->SetVisible(FunctionServices::Instance().IsFunctionOpen(BattlePassFunction));
}

void UIHomeController::RefreshBattlePass() {
    constexpr int textSeason = 302014;
    const BattlePassServices& pass = BattlePassServices::Instance();
    SetPart(Btn_BattlePass->GetButton("Btn_PassLevel"), std::to_string(pass.CurBPLevel));
    SetPart(Btn_BattlePass->GetText("Text_Title"), LanguageHelper::GetLanguageFormat(textSeason, {pass.CurSeason}));
    const auto [exp, needExp] = pass.GetCurLevel();
    // The maximum goes first, so that the new value is measured against the present level: 30 of
    // 100 fills the bar to 0.3.
    Pro_Exp->SetMax(static_cast<float>(needExp));
    Pro_Exp->SetValue(static_cast<float>(exp));
    Btn_BattlePass->SetPage("IsMax", pass.IsMaxLevel());
}

void UIHomeController::InitCarnivalIcon() {
    const CarnivalService& carnival = CarnivalService::Instance();
    // Both are checked, since the icon is read from the config. Otherwise the button keeps the
    // icon it has; the button itself is shown or hidden by UpdateMenu.
    if (carnival.IsOpen() && carnival.CarnConfig)
        LeftMenu->GetButton(static_cast<int>(LeftBtnType::Carnival))->SetIcon(PublicUrl(carnival.CarnConfig->Icon));
}

void UIHomeController::InitFarmHintIcon() {
    const Ref<UiComponent> bubble = Scene->GetHitCom("Hint_Farm");
    // The skin may have no building with this bubble.
    if (!bubble) return;
    const Ref<UiLoader> icon = bubble->GetChildAt(0).As<UiLoader>()->Component()->GetLoader("icon");
    const FarmService& farm = FarmService::Instance();
    // Planting goes before reaping when both are possible. When neither is, the last icon stays.
    if (farm.HaveCanPlantFarm())
        icon->SetUrl("ui://Main/tudi01");
    else if (farm.HaveCanReapFarm())
        icon->SetUrl(UiKitHelper::GetItemIcon(farm.GetFirstRipeCropID()));
}

void UIHomeController::OnFunctionOpen(int functionId) {
    for (HomeMenu* menu : Menus()) menu->OnFunctionOpen(functionId);
    // Runs for any function, since a building or the battle pass may wait for one that no menu
    // button has.
    ShowWhatIsOpen();
}

void UIHomeController::OnUpdateHomeBtnStatus() {
    // Buttons that showed already do not repeat their entrance.
    for (HomeMenu* menu : Menus()) menu->UpdateMenu(HomeMenu::Entrance::Newcomers);
}

// --- what others look for ---

Vec2 UIHomeController::GetGlobalPos(FlyItemMoveTargetType target) const {
    // The one target known here is the bar of the battle pass; others are logged and get the zero
    // point.
    if (target == FlyItemMoveTargetType::WarMakesExp) return Pro_Exp->LocalToRoot(Vec2(0));
    LogError("未知位置");
    return Vec2(0);
}

Routine UIHomeController::GuideScroll(int scrollTargets) {
    // With 0 or less there is no building to look for, and the routine ends at once.
    if (scrollTargets > 0) co_await Scene->SetBuildInView(scrollTargets);
}

// The first number tells where to look, the second which one: a FuncType in the town, an index in
// a menu. {1, 1005} gives the well's tap area, {2, 3} the left menu's slot machine button. Too few
// numbers, an unknown place or a building that is not there give null.
Ref<UiObject> UIHomeController::GetGuideTarget(const std::vector<int>& targetArgs) {
    enum { InTown = 1, OnTheLeft, OnTheRight };
    if (targetArgs.size() < 2) return nullptr;
    const int where = targetArgs[0], which = targetArgs[1];
    if (where == InTown) {
        const Ref<Building> building = Scene->GetBuildingByFunction(which);
        return building ? building->Build->GetChild("Area") : nullptr;
    }
    if (where != OnTheLeft && where != OnTheRight) return nullptr;
    HomeMenu& menu = where == OnTheLeft ? *LeftMenu : *RightMenu;
    // Comes before the button is handed out, so that the tutorial does not point at one that is
    // folded away or scrolled out of view.
    menu.Reveal(which);
    return menu.GetButton(which);
}

// --- taps ---

void UIHomeController::OnClickBtn_Building(Building& building) { Houses::Enter(building.Config); }

void UIHomeController::OnClickBtn_Chapter() {
    // Stored before the panel is shown, so that the panel can already read it.
    Player().LastSelectChapterIndex.SetValue(Player().UnlockMaxChapterIndex); // the map shows what the button names
    UIMainController::ShowMainPanel(true, MainMenuType::MainBattle);
}

void UIHomeController::OpenBattlePassUI() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_BattlePass, UiLayer::Middle, UiPackageEnum::Main);
}

void UIHomeController::OpenBuyList() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_Verify, UiLayer::GuideSpecial, UiPackageEnum::Public);
}

} // namespace Morvell
