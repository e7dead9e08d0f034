#pragma once
// Opens the windows that many features need, each in its usual way. Part of UIServices.
//
//     UIServices::Instance().ShowDialogTips(title, text, [this] { Reset(); }, {});
//     UIServices::Instance().OpenGetAward(awards, true);
//
// Windows that belong to other rooms open once their room has registered them; until then nothing opens, which is
// logged.

#include "engine/base/Ref.h"
#include "game/Engine.h"
#include "game/config/Enums.h"
#include "game/ui/UiEnum.h"
#include "game/ui/UiLayer.h"
#include "game/ui/WindowInfo.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Morvell {

class Equip;
class PetData;
class UIDialogTipsController;
class UITipsController;
enum class OffLineTargetType;
struct EquipConfig;
struct GameMail;
struct ItemData;
struct WarSpiritConfig;

enum class SelectSkillType { Skill_3, Skill_9, Skill_3_Buff };
/// What the battle screen says at its top.
enum class BattleTipDataType { N, Level, Boss, Roll };

/// What the general dialog shows and does.
struct DTParams {
    std::string title, content;
    bool showWarning = false;
    std::string Warning;
    bool showUserChiose = false; ///< "do not ask again", whose state goes to onClose
    bool showBtns = false;
    std::function<void()> onOK, onCancel;
    std::function<void(bool isChosen)> onClose; ///< whatever has closed it
};

/// A line of the window of chances.
struct ProbabilityMeg {
    int AwardID = 0; ///< its first thing is shown
    std::string Content;
    float Value = 0; ///< percent
};

/// What the shortcuts ask of Panel_Main, which lies in another room.
class IMainBottomBar {
public:
    virtual ~IMainBottomBar() = default;
    virtual void SetBottonBarVisiable(bool isVisible) = 0;
    virtual void SetBottonBarHide(std::function<void()> completion) = 0;
};

class WindowShortcuts {
public:
    using Action = std::function<void()>;

    // --- questions ---

    /// Buys for `value` of an item, or, without an item, for money. It closes when `confirm` answers true. `btnBG` is
    /// the ground of the button.
    void ShowCommomBuy(std::function<bool()> confirm, Action onClickClose, const std::string& title,
                       const std::string& content, float value, int itemID, int btnBG);
    void OpenInquiry(Action confirm, Action onClose, const std::string& title, const std::string& content);
    /// `confirm` gets the text and closes the window when it accepts it. A name that is there already (`inputText`)
    /// costs something to change.
    void OpenInputDialog(const std::string& title, const std::string& prompt, const std::string& inputText,
                         std::function<void(const std::string&)> confirm, Action cancel);
    /// Asks for a new name.
    void OepnChangeNick();

    using Dialog = Ref<UIDialogTipsController>;
    using OnClose = std::function<void(bool isChosen)>;
    Dialog ShowDialogTips(DTParams params);
    Dialog ShowDialogTips(const std::string& title, const std::string& content, const std::string& warning = "");
    Dialog ShowDialogTips(const std::string& title, const std::string& content, Action onOk, Action onCancel);
    Dialog ShowDialogTips(const std::string& title, const std::string& content, const std::string& warning, Action onOk,
                          Action onCancel);
    Dialog ShowDialogTips(const std::string& title, const std::string& content, bool showUserChiose, Action onOk,
                          Action onCancel, OnClose onClose);
    Dialog ShowDialogTips(const std::string& title, const std::string& content, const std::string& warning,
                          bool showUserChiose, Action onOk, Action onCancel, OnClose onClose);
    Dialog ShowDialogTips(const std::string& title, const std::string& content, const std::string& warning,
                          bool showUserChiose, OnClose onClose);

    // --- information ---

    void OpenDescribe(const std::string& title, std::vector<std::string> content);
    void OpenShowProbability(const std::string& title, std::vector<ProbabilityMeg> probabilityMegs);
    /// The window of the tip bubbles, opened when needed; none when it cannot open.
    Ref<UITipsController> TipsUI();
    /// Hides the bubble that shows: its place scrolls, or another tab comes.
    static void HideTip();
    void OpenEquipData(std::shared_ptr<Equip> equip);
    /// A window that lies higher than most names its own layer, so that the details do not open behind it.
    void OpenEquipData(const EquipConfig* equipConfig, int equipQuality, UiLayer layer = UiLayer::Middle);
    void OpenPetData(std::shared_ptr<PetData> petData, bool isInstance, UiLayer layer = UiLayer::Middle);
    void ShowWarSoulData(const WarSpiritConfig* config, bool preview, UiLayer layer = UiLayer::Middle);
    void OpenMailInfo(std::shared_ptr<GameMail> gameMail);

    // --- rewards and battles ---

    /// `isNow`: at once, otherwise when the player is back on the main screen.
    void OpenGetAward(std::vector<ItemData> items, bool isNow);
    void OpenOffLine(OffLineTargetType targetType);
    void OpenSelectSkill(SelectSkillType selectSkillType);
    void OpenSettle_Pagoda(int state, std::vector<ItemData> award);
    void OpenSettle_ShootBall(bool isWin, std::vector<ItemData> award);
    void OpenBattle(int tipMegType, BattleTipDataType tipDataType, bool showGoldBtn);
    void OpenPopGift(PopGiftType popGiftType);
    void OpenSpecialActivityUI(UiEnum className, UiLayer layer, WindowAnimationType animationType, Values values = {});

    // --- the main window's bottom bar ---

    void ShowContent_Main(bool bottom);
    void HideMainBotton(Action completion);

    /// Sound 10000. What buttons play is AudioServices::PlaySound_Btn.
    void PlayNormalBtnSound();
};

} // namespace Morvell
