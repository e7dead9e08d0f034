/*
 * Fills in layer, package and animation for OpenWindow wherever the caller does not choose them.
 * The buy, inquiry and input windows are opened first and then filled through SetData on their own
 * controllers; other windows get their contents as a list of values while opening and must read
 * them in the same order. Windows with assets to load go through a DownLoadEntity first, so they
 * may not be there yet when the call returns.
 */
#include "game/ui/WindowShortcuts.h"

#include "engine/base/Log.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/ItemRows.h"
#include "game/equipment/Equip.h"
#include "game/pets/PetData.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"
#include "game/ui/dialogs/Rename.h"
#include "game/ui/dialogs/UICommonBuyController.h"
#include "game/ui/dialogs/UICommonInquiryController.h"
#include "game/ui/dialogs/UIDialogTipsController.h"
#include "game/ui/dialogs/UIInputDialogController.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {

namespace {
using enum WindowAnimationType;

// OpenWindow's fourth argument is false for each window opened this way; one that needs it true
// must call UIServices itself.
Ref<BaseUi> Open(UiEnum window, UiLayer layer, UiPackageEnum package, WindowAnimationType animation = None,
                 Values values = {}) {
    return UIServices::Instance().OpenWindow(window, layer, package, false, animation, std::move(values));
}

/// None while the main window is closed.
IMainBottomBar* MainBottomBar() {
    // A closed window and one that lacks the interface both end as null, so callers have to check.
    // The pointer keeps nothing alive: use it at once and do not store it.
    return dynamic_cast<IMainBottomBar*>(
        UIServices::Instance().TryGetOpeningWindow<BaseUi>(UiEnum::Panel_Main).Get());
}
} // namespace

// Questions.

void WindowShortcuts::ShowCommomBuy(std::function<bool()> confirm, Action onClickClose, const std::string& title,
                                    const std::string& content, float value, int itemID, int btnBG) {
    const Ref<BaseUi> window = Open(UiEnum::Panel_CommonBuy, UiLayer::Middle, UiPackageEnum::Public, Scale);
    // When the window did not open there is nothing to fill, and both callbacks are dropped:
    // neither confirm nor onClickClose will run.
    if (const auto buy = window.As<UICommonBuyController>())
        buy->SetData(std::move(confirm), std::move(onClickClose), title, content, value, itemID, btnBG);
}

void WindowShortcuts::OpenInquiry(Action confirm, Action onClose, const std::string& title,
                                  const std::string& content) {
    const Ref<BaseUi> window = Open(UiEnum::Panel_CommonInquiry, UiLayer::Middle, UiPackageEnum::Public, Scale);
    if (const auto inquiry = window.As<UICommonInquiryController>())
        inquiry->SetData(std::move(confirm), std::move(onClose), title, content);
}

void WindowShortcuts::OpenInputDialog(const std::string& title, const std::string& prompt, const std::string& inputText,
                                      std::function<void(const std::string&)> confirm, Action cancel) {
    const Ref<BaseUi> window = Open(UiEnum::Panel_InputDialog, UiLayer::Middle, UiPackageEnum::Login);
    if (const auto input = window.As<UIInputDialogController>())
        input->SetData(title, prompt, inputText, std::move(confirm), std::move(cancel));
}

void WindowShortcuts::OepnChangeNick() { AskForNewName(); }

// The other overloads all end here. DTParams travels as one value, so a new field reaches the
// window without a change to this call. The result is empty when the dialog did not open.
WindowShortcuts::Dialog WindowShortcuts::ShowDialogTips(DTParams params) {
    return Open(UiEnum::Panel_DialogTips, UiLayer::High, UiPackageEnum::Public, None, {std::move(params)})
        .As<UIDialogTipsController>();
}
WindowShortcuts::Dialog WindowShortcuts::ShowDialogTips(const std::string& title, const std::string& content,
                                                        const std::string& warning) {
    // The warning depends on its text: the default "" gives showWarning false, "Sure?" gives true.
    // showBtns keeps its default, so this form asks for no buttons.
    return ShowDialogTips({.title = title, .content = content, .showWarning = !warning.empty(), .Warning = warning});
}
WindowShortcuts::Dialog WindowShortcuts::ShowDialogTips(const std::string& title, const std::string& content,
                                                        Action onOk, Action onCancel) {
    return ShowDialogTips(title, content, false, std::move(onOk), std::move(onCancel), {});
}
WindowShortcuts::Dialog WindowShortcuts::ShowDialogTips(const std::string& title, const std::string& content,
                                                        const std::string& warning, Action onOk, Action onCancel) {
    return ShowDialogTips(title, content, warning, false, std::move(onOk), std::move(onCancel), {});
}
WindowShortcuts::Dialog WindowShortcuts::ShowDialogTips(const std::string& title, const std::string& content,
                                                        bool showUserChiose, Action onOk, Action onCancel,
                                                        OnClose onClose) {
    return ShowDialogTips({.title = title,
                           .content = content,
                           .showUserChiose = showUserChiose,
                           .showBtns = true,
                           .onOK = std::move(onOk),
                           .onCancel = std::move(onCancel),
                           .onClose = std::move(onClose)});
}
WindowShortcuts::Dialog WindowShortcuts::ShowDialogTips(const std::string& title, const std::string& content,
                                                        const std::string& warning, bool showUserChiose, Action onOk,
                                                        Action onCancel, OnClose onClose) {
    // Positional, so the order of the fields in DTParams counts: the first true is showWarning,
    // the second showBtns. A field put in between would shift the values after it. Here
    // showWarning is true even for an empty warning.
    return ShowDialogTips({title, content, true, warning, showUserChiose, true, std::move(onOk), std::move(onCancel),
                           std::move(onClose)});
}
WindowShortcuts::Dialog WindowShortcuts::ShowDialogTips(const std::string& title, const std::string& content,
                                                        const std::string& warning, bool showUserChiose,
                                                        OnClose onClose) {
    return ShowDialogTips({title, content, true, warning, showUserChiose, false, {}, {}, std::move(onClose)});
}

// Information.

void WindowShortcuts::OpenDescribe(const std::string& title, std::vector<std::string> content) {
    Open(UiEnum::Panel_Describe, UiLayer::Middle, UiPackageEnum::Public, Scale, {title, std::move(content)});
}

void WindowShortcuts::OpenShowProbability(const std::string& title, std::vector<ProbabilityMeg> probabilityMegs) {
    Open(UiEnum::Panel_ShowProbability, UiLayer::Middle, UiPackageEnum::Public, Scale,
         {title, std::move(probabilityMegs)});
}

Ref<UITipsController> WindowShortcuts::TipsUI() {
    // An open window is reused. Looking it up again afterwards serves both cases and gives nothing
    // if opening failed.
    if (!UIServices::Instance().IsWindowOpen(UiEnum::Panel_Tips))
        Open(UiEnum::Panel_Tips, UiLayer::Highest, UiPackageEnum::Public);
    return UIServices::Instance().TryGetOpeningWindow<UITipsController>(UiEnum::Panel_Tips);
}

// Only looks for the window and never opens it, unlike TipsUI. Being static, it can be called from
// the completion callbacks below, which do not capture this.
void WindowShortcuts::HideTip() {
    if (const auto tips = UIServices::Instance().TryGetOpeningWindow<UITipsController>(UiEnum::Panel_Tips))
        tips->HideTip();
}

void WindowShortcuts::OpenEquipData(std::shared_ptr<Equip> equip) {
    HideTip();
    Open(UiEnum::Panel_EquipData, UiLayer::GuideSpecial, UiPackageEnum::Main, None, {std::move(equip)});
}
// Opens the same window as the overload above with other values: a row and a quality instead of
// one Equip. The row goes on as a bare pointer and must stay valid while the window uses it.
void WindowShortcuts::OpenEquipData(const EquipConfig* equipConfig, int equipQuality, UiLayer layer) {
    HideTip();
    Open(UiEnum::Panel_EquipData, layer, UiPackageEnum::Main, None, {equipConfig, equipQuality});
}

// petData must not be null, since its Config is read at once for the request. The callback holds
// its own shared pointer, so the pet lives until the window opens even if the caller lets go.
void WindowShortcuts::OpenPetData(std::shared_ptr<PetData> petData, bool isInstance, UiLayer layer) {
    DownLoadEntity::Create({LoadAssetTypes::PetUiAsset, petData->Config->Id})
        .AddComplete([petData, isInstance, layer] {
            // Hidden here and not before the request, so that a tip that came up during the
            // loading goes too.
            HideTip();
            Open(UiEnum::Panel_PetData, layer, UiPackageEnum::Pet, None, {petData, isInstance});
        })
        .Send();
}

void WindowShortcuts::ShowWarSoulData(const WarSpiritConfig* config, bool preview, UiLayer layer) {
    // The callback keeps config as a bare pointer and uses it after the loading, so the row must
    // outlive this call.
    DownLoadEntity::Create({LoadAssetTypes::WarSoulUiAsset})
        .AddComplete([config, preview, layer] {
            HideTip();
            Open(UiEnum::Panel_WarSoulData, layer, UiPackageEnum::WarSoul, None, {config, preview});
        })
        .Send();
}

void WindowShortcuts::OpenMailInfo(std::shared_ptr<GameMail> gameMail) {
    Open(UiEnum::Panel_MailInfo, UiLayer::Middle, UiPackageEnum::Main, None, {std::move(gameMail)});
}

// Rewards and battles.

void WindowShortcuts::OpenGetAward(std::vector<ItemData> items, bool isNow) {
    if (isNow)
        Open(UiEnum::Panel_Receive, UiLayer::MiddleHigh, UiPackageEnum::Public, Scale, {std::move(items)});
    else
        UIServices::Instance().SetCheckPanel(true, WaitOpenUIType::Receive, {std::move(items)});
}

void WindowShortcuts::OpenOffLine(OffLineTargetType targetType) {
    Open(UiEnum::Panel_OffLine, UiLayer::Middle, UiPackageEnum::Main, None, {targetType});
}

void WindowShortcuts::OpenSelectSkill(SelectSkillType selectSkillType) {
    // Extra buffs overrule the caller: even Skill_9 becomes Skill_3_Buff.
    if (BattleServices::Instance().HasExtraBuffs()) selectSkillType = SelectSkillType::Skill_3_Buff;
    Open(UiEnum::Panel_SelectSkill, UiLayer::Middle, UiPackageEnum::Battle, None, {selectSkillType});
}

void WindowShortcuts::OpenSettle_Pagoda(int state, std::vector<ItemData> award) {
    Open(UiEnum::Panel_SettlePagoda, UiLayer::High, UiPackageEnum::Battle, None, {state, std::move(award)});
}
// The result goes as an int, 1 for won and 0 for lost, so the window must read its first value as
// an int, not as a bool.
void WindowShortcuts::OpenSettle_ShootBall(bool isWin, std::vector<ItemData> award) {
    Open(UiEnum::Panel_SettleShootBall, UiLayer::Middle, UiPackageEnum::Battle, None,
         {isWin ? 1 : 0, std::move(award)});
}
void WindowShortcuts::OpenBattle(int tipMegType, BattleTipDataType tipDataType, bool showGoldBtn) {
    Open(UiEnum::Panel_Battle, UiLayer::Low, UiPackageEnum::Battle, None, {tipMegType, tipDataType, showGoldBtn});
}
void WindowShortcuts::OpenPopGift(PopGiftType popGiftType) {
    Open(UiEnum::Panel_PopGift, UiLayer::Middle, UiPackageEnum::PopGift, Scale, {popGiftType});
}

void WindowShortcuts::OpenSpecialActivityUI(UiEnum className, UiLayer layer, WindowAnimationType animationType,
                                            Values values) {
    // No callback opens the window here: the entity is told which window to open and with what
    // values, so both are set before Send.
    DownLoadEntity::Create({LoadAssetTypes::SpecialUiAsset})
        .SetCompleteOpenUI(className, layer, UiPackageEnum::SpecialActivity, animationType)
        .SetUIData(std::move(values))
        .Send();
}

// The main window.

void WindowShortcuts::ShowContent_Main(bool bottom) {
    if (auto* bar = MainBottomBar()) bar->SetBottonBarVisiable(bottom);
}
// While the main window is closed, completion is dropped without being called; hang nothing on it
// that must happen.
void WindowShortcuts::HideMainBotton(Action completion) {
    if (auto* bar = MainBottomBar()) bar->SetBottonBarHide(std::move(completion));
}

void WindowShortcuts::PlayNormalBtnSound() {
    AudioServices::Instance().Play2DSound(10000, &AudioServices::Instance(), [] { LogInfo("播放完成"); });
}

} // namespace Morvell
