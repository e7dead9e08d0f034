/*
 * Runs the controls and displays over a battle and passes taps on to the battle services.
 * GetAllComponent builds the widgets, AddEvent connects them to clicks and broadcasts, and
 * OpenPanel_Derive brings them to a fresh state from the arguments that SetValues stored. After
 * that, DoUpdate polls what has no event of its own, while gold, combo and arriving monsters come
 * in as events. The widgets must exist before AddEvent, and DelEvent must take off the same
 * listener and object pairs.
 */
#include "game/battle/windows/UIBattleController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/aim/BattleTouch_Main.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/core/BoardControl.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/windows/BattleTips.h"
#include "game/battle/windows/BattleWidgets.h"
#include "game/battle/windows/UICombo.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {

constexpr int OpenSppedUpId = 28;

// Either the purchase or the opened function is enough. It is asked anew at each use, so a speed
// unlocked meanwhile counts at the next tap.
bool MaySpeedUp() {
    return PlayerDataServices::Instance().Pay_CelerityGame ||
           FunctionServices::Instance().IsFunctionOpen(OpenSppedUpId);
}

// Follows the function's first condition argument to a chapter and gives its index, for the toast
// of the locked button. A missing function row, an empty argument list or an unknown chapter all
// end in the log line and 23.
int SpeedUpChapter() {
    constexpr int whenUnknown = 23;
    const auto* function = ConfigService::Get<FunctionConfig>(OpenSppedUpId);
    if (function && !function->ConditionArgs.empty())
        if (const auto* chapter = ConfigService::Get<ChapterConfig>(function->ConditionArgs.front()))
            return chapter->Index;
    LogError("没有找到解锁加速的章节或者条件");
    return whenUnknown;
}

} // namespace

UIBattleController::UIBattleController() = default;
// Constructor and destructor are defined here because the header only forward-declares the widget
// classes, and unique_ptr needs the complete types to delete them.
UIBattleController::~UIBattleController() = default;

void UIBattleController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Btn_Pause = content->GetButton("Btn_Pause");
    Btn_Gold = content->GetButton("Btn_Gold");
    Btn_Move = content->GetButton("Btn_Move");
    Btn_ChangeSpeed = content->GetButton("Btn_ChangeSpeed");
    Loader_TipMeg = content->GetLoader("Loader_TipMeg");
    _touch = std::make_unique<BattleTouch_Main>(content->GetCom("Com_Touch"));
    _uiCombo = std::make_unique<UICombo>(content->GetButton("Btn_Combo"));
    _recycleBall = std::make_unique<RecycleBallButton>(content->GetButton("Btn_Recycle"));
    List_WarSoulSkills = std::make_unique<WarSoulSkills>(content->GetList("List_WarSoulSkills"));
    Btn_Move->SetVisible(false);
    OpSpeedLevel = SpeedUpChapter();
}

// Arguments go by position; a missing third one means that the gold button is shown.
// OpenPanel_Derive reads all three, so they have to be stored before it runs.
void UIBattleController::SetValues(const Values& values) {
    tipType = Arg<int>(values, 0);
    showType = Arg<BattleTipDataType>(values, 1);
    showGoldBtn = Arg<bool>(values, 2, true);
}

void UIBattleController::SetText() { _uiCombo->SetText(); }

void UIBattleController::AddEvent() {
    using enum CustomEventType;
    _touch->AddEvent();
    _recycleBall->AddEvent();
    ListenClick<&UIBattleController::OnClickBtn_Pause>(Btn_Pause);
    ListenClick<&UIBattleController::OnClickBtn_Move>(Btn_Move);
    ListenClick<&UIBattleController::OnClickBtn_ChangeSpeed>(Btn_ChangeSpeed);
    List_WarSoulSkills->AddEvent();
    // The combo listens directly, without a method of this class between. DelEvent must therefore
    // be given the same _uiCombo pointer, and the widget must not be replaced while it is
    // subscribed.
    EventServices::AddListener<&UICombo::RefreshComboCount>(RefreshHitCount, _uiCombo.get());
    EventServices::AddListener<&UIBattleController::RefreshGold>(RefreshBattleGold, this);
    EventServices::AddListener<&UIBattleController::OnMonsterEnterWorld>(MonsterEnterWorld, this);
    EventServices::AddListener<&UIBattleController::OnGoldArrived>(AddResourceEffect, this);
}

void UIBattleController::DelEvent() {
    using enum CustomEventType;
    _touch->RemoveEvent();
    _recycleBall->RemoveEvent();
    List_WarSoulSkills->RemoveEvent();
    EventServices::RemoveListener<&UICombo::RefreshComboCount>(RefreshHitCount, _uiCombo.get());
    EventServices::RemoveListener<&UIBattleController::RefreshGold>(RefreshBattleGold, this);
    EventServices::RemoveListener<&UIBattleController::OnMonsterEnterWorld>(MonsterEnterWorld, this);
    EventServices::RemoveListener<&UIBattleController::OnGoldArrived>(AddResourceEffect, this);
}

void UIBattleController::OpenPanel_Derive() {
    constexpr int fastSpeed = 2;
    Btn_Gold->SetVisible(showGoldBtn);
    // Each opening starts without records, so kinds announced in an earlier battle get their
    // banner again.
    _monsterTipsRecords.clear();
    ContentPane()->SetPage("TipMegType", tipType);
    // The page and the kind of tip both go by tipType, and have to match the component that the
    // loader holds.
    nowTipMeg = Com_BattleTipMegBase::Create(tipType, Loader_TipMeg->Component());
    nowTipMeg->SetData(showType);
    ResetComboCount();
    RefreshGold();
    EventServices::Broadcast(CustomEventType::CanShowRecyleBall, false);
    AudioServices::Instance().PlayBGM(Music::Battle);
    // A player who may speed up starts at the fast speed, and that value is stored as the current
    // one. For others the speed is left as it is. ShowSpeed comes after this, since it reads the
    // speed back from the service.
    if (MaySpeedUp()) {
        BattleServices::Instance().ChangeBattleSpeed(fastSpeed);
        PlayerDataServices::Instance().CurBattleSpeed.SetValue(fastSpeed);
    }
    ShowSpeed();
    List_WarSoulSkills->Init();
    // Run once by hand, so that the pause button and the tips are right before the first regular
    // update.
    DoUpdate();
}

// The tip belongs to one opening; from here until the next one the null check in DoUpdate skips
// it.
void UIBattleController::DoClosePanel_Derive() { nowTipMeg = nullptr; }

void UIBattleController::DoUpdate() {
    Btn_Pause->SetVisible(BattleServices::Instance().ShowPause());
    if (nowTipMeg) nowTipMeg->DoUpdate();
    List_WarSoulSkills->DoUpdate();
}

// The result is always true.
bool UIBattleController::ResetComboCount() {
    _uiCombo->Reset();
    return true;
}

void UIBattleController::SetSkillsVisible(bool isVisible) { List_WarSoulSkills->SetVisible(isVisible); }

// --- buttons ---

void UIBattleController::OnClickBtn_Pause() {
    // The button goes only with the next fixed step; by then the volley may have begun.
    if (BattleServices::Instance().ShowPause()) BoardControl::GamePause();
}

void UIBattleController::OnClickBtn_Move() {
    if (BattleBase* battle = BattleServices::Instance().CurrentBattle) battle->ForceChangeToMove();
}

// When locked, the tap only names the chapter kept in OpSpeedLevel. Otherwise the service picks
// the next speed, and the button is redrawn from what the service then reports.
void UIBattleController::OnClickBtn_ChangeSpeed() {
    constexpr int opensAfterChapter = 302117;
    if (!MaySpeedUp())
        return UIServices::Instance().ShowToast(LanguageHelper::GetLanguageFormat(opensAfterChapter, {OpSpeedLevel}));
    BattleServices::Instance().ChangeBattleSpeed();
    ShowSpeed();
}

void UIBattleController::ShowSpeed() {
    const int page = BattleServices::Instance().GetCurSpeedUiIndex();
    Btn_ChangeSpeed->SetPage("State", page);
    Btn_ChangeSpeed->SetPage("IsLock", !MaySpeedUp());
    // Page 0 is the normal speed; any other page reads as X2.
    Btn_ChangeSpeed->SetTitle(page != 0 ? "X2" : "X1");
}

// --- gold ---

Vec2 UIBattleController::GetGlobalPos(FlyItemMoveTargetType flyItemMove) const {
    if (flyItemMove != FlyItemMoveTargetType::CombatJinBi) return Vec2(0);
    const Ref<UiObject> coin = Btn_Gold->GetChild("icon");
    // The middle of the icon, not its corner: an icon of 40 by 40 gives the local point (20, 20),
    // which is then turned into root units.
    return coin->LocalToRoot(coin->Size() * 0.5f);
}

Vec3 UIBattleController::GetBtnGoldWorldPos() const {
    return MathHelper::ToNoZ(UiKitHelper::ToWorldPos(GetGlobalPos(FlyItemMoveTargetType::CombatJinBi)));
}

// Shows dropped gold and turntable gold as one sum. With the button hidden there is nothing to
// refresh.
void UIBattleController::RefreshGold() {
    if (!showGoldBtn) return;
    const DropService& drops = DropService::Instance();
    Btn_Gold->SetTitle(std::to_string(drops.GetDropNum(GoodsId::Gold) + drops.TurnplateAwardGlod));
    Btn_Gold->GetTransition("scale")->Play();
}

/// The gold of the turntable.
void UIBattleController::OnGoldArrived(FlyItemMoveTargetType target, int) {
    if (target != FlyItemMoveTargetType::CombatJinBi) return;
    constexpr float seconds = 0.5f;
    // Counts the turntable gold up from 0 on top of the dropped gold: with 300 dropped and 200
    // won, the number runs from 300 to 500. The dropped part is read at each step, so gold picked
    // up during the half second is included.
    UiTween::To(Opening(), 0, static_cast<float>(DropService::Instance().TurnplateAwardGlod), seconds)
        .OnUpdate([this](float won) {
            const int dropped = DropService::Instance().GetDropNum(GoodsId::Gold);
            Btn_Gold->SetTitle(MathHelper::ToKMB(dropped + static_cast<int>(won)));
        });
}

// --- banners ---

void UIBattleController::OnMonsterEnterWorld(Monster* monster, bool newAdd) {
    const MonsterConfig& row = *monster->Config;
    const auto announce = [monster](Morvell::UiEnum banner) {
        UIServices::Instance().OpenWindow(banner, UiLayer::Low, UiPackageEnum::Battle, false, WindowAnimationType::None,
                                          {monster});
    };
    const bool isLarge = row.BaseType == BaseCellType::Boss || row.BaseType == BaseCellType::SuperBoss;
    // Both the monster type and the base cell type must say boss. This comes before the guide
    // check and leaves no record, so such a boss is announced at each arrival, even during the
    // guide.
    if (row.MonsterType == static_cast<int>(MonsterType::Boss) && isLarge) return announce(UiEnum::Panel_BossComeStage);
    // Returns before the record is made, so a kind first met during the guide can still get its
    // banner later.
    if (BattleServices::Instance().isInOperatGuide) return;
    // The insert runs first, whatever newAdd says. A kind that arrives once with newAdd false is
    // thus recorded, and stays without a banner when it comes again with newAdd true. Swapping the
    // two conditions would change that.
    if (_monsterTipsRecords.insert(row.Id).second && newAdd) announce(UiEnum::Panel_MonsterComeStage);
}

} // namespace Morvell
