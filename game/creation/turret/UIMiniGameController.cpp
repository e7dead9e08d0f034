/*
 * Lists the open small games in a window and starts the chosen one. UpdatePanel fetches the games
 * and sets the number of rows; the list's two callbacks then pick a template for a row and fill
 * it, both by index into `_games`. Com_MiniGameBase holds what rows share, and a derived class
 * supplies the config, the data and the clicks. Opening hides the main content and changes the top
 * bar, and OnClickBtn_Close puts both back.
 */
#include "game/creation/turret/UIMiniGameController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/framework/EventServices.h"
#include "game/app/items/AwardServices.h"
#include "game/app/root/GameController.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/FarmRows.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Start.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

class UIMiniGameController::Com_MiniGameBase : public RefTarget {
public:
    explicit Com_MiniGameBase(const Ref<UiComponent>& entry)
        : TextName(entry->GetText("TextName")), TextHaveJoinCount(entry->GetText("TextHaveJoinCount")),
          Btn_Start(entry->GetButton("Btn_Start")) {
        // The award list and the help button are optional in a row's template; the start button is
        // not.
        if (const Ref<UiList> list = entry->GetList("List_Awards")) _awards = std::make_unique<List_Awards>(list);
        if (const Ref<UiButton> help = entry->GetButton("Btn_Help"))
            help->OnClick.Add<&Com_MiniGameBase::OnClickBtn_Help>(this);
        // Bound in the base constructor, yet a click goes through the virtual call and so reaches
        // the derived class, which is complete by then.
        Btn_Start->OnClick.Add<&Com_MiniGameBase::OnClickBtn_Start>(this);
    }
    virtual const MiniGameConfig& Config() const = 0;
    virtual void SetData() = 0;

protected:
    virtual void OnClickBtn_Help() {}
    virtual void OnClickBtn_Start() = 0;

    void SetConfig() {
        TextName->SetText(LanguageHelper::GetLanguage(Config().Name));
        const std::vector<ItemData>* award = AwardServices::Instance().GetAwardMeg(Config().AwardID);
        // Without an award the list is left as it is, not emptied.
        if (_awards && award) _awards->SetData(*award);
    }
    void SetBtn_Start(const std::string& title, bool isLock) {
        Btn_Start->SetTitle(title);
        Btn_Start->SetTouchable(!isLock);
        Btn_Start->SetGrayed(isLock);
    }

    Ref<UiText> TextName, TextHaveJoinCount;
    Ref<UiButton> Btn_Start;
    std::unique_ptr<List_Awards> _awards;
};

class UIMiniGameController::Com_ShootBall : public Com_MiniGameBase {
public:
    explicit Com_ShootBall(const Ref<UiComponent>& entry) : Com_MiniGameBase(entry) {}
    const MiniGameConfig& Config() const override { return Game().Config; }
    void SetData() override {
        constexpr int start = 110034, leftToday = 302240;
        SetConfig();
        // Locked by the game itself or by having no tries left: a count of 0 greys the button even
        // when the game is open.
        SetBtn_Start(LanguageHelper::GetLanguage(start), Game().IsLock() || Game().HaveJoinCount < 1);
        SetPart(TextHaveJoinCount, LanguageHelper::GetLanguage(leftToday) + std::to_string(Game().HaveJoinCount));
    }

private:
    /// It is listed only when there is one.
    static const ShootBallData& Game() { return *MiniGameService::Instance().GetData<ShootBallData>(); }
    void OnClickBtn_Start() override {
        // Closed through UIServices and not through OnClickBtn_Close, which would first ask for
        // the main content and the top bar again.
        UIServices::Instance().CloseWindow(UiEnum::Panel_MiniGame);
        GameController::BeginBattle(BattleType::ShootBall, 0, {});
    }
    void OnClickBtn_Help() override {
        constexpr int details = 302233;
        // HelpMeg is the key of a text, so it is looked up like the title.
        UIServices::Instance().OpenDescribe(LanguageHelper::GetLanguage(details),
                                            {LanguageHelper::GetLanguage(Config().HelpMeg)});
    }
};

void UIMiniGameController::GetAllComponent() {
    ListContent = ContentPane()->GetList("ListContent");
    ListContent->SetItemProvider([this](int index) {
        // A new game type needs a branch here and one in the renderer below; without the first it
        // is logged as an error, without the second its row stays unfilled.
        if (_games.at(index) == MiniGameType::ShootBall) return "ui://MiniGame/Com_ShootBall";
        LogError("没有配置Url\n{}", static_cast<int>(_games.at(index)));
        return "";
    });
    ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        if (_games.at(index) == MiniGameType::ShootBall) UiKitHelper::GetUiListChild<Com_ShootBall>(item).SetData();
    });
}

void UIMiniGameController::AddEvent() {
    // The listener holds `this`, so DelEvent has to remove the same pair of event and method.
    EventServices::AddListener<&UIMiniGameController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
}

void UIMiniGameController::DelEvent() {
    EventServices::RemoveListener<&UIMiniGameController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
}

void UIMiniGameController::OpenPanel_Derive() {
    UIServices::Instance().ShowContent_Main(false);
    // The main window may not be open, in which case there is no top bar to change.
    if (const auto main = UIServices::Instance().TryGetOpeningWindow<UIMainController>(UiEnum::Panel_Main))
        main->TopBar->SetStatus(TopBarStatus::Status2);
}

void UIMiniGameController::UpdatePanel(bool /*isOpen*/) {
    // The games must be in place before the count is set, because the callbacks look them up by
    // index and `at` throws beyond the end.
    _games = MiniGameService::Instance().GetUIShow();
    ListContent->SetNumItems(static_cast<int>(_games.size()));
}

void UIMiniGameController::OnClickBtn_Close() {
    // Also run when the main menu changes state, so it must undo everything that OpenPanel_Derive
    // did.
    UIServices::Instance().ShowContent_Main(true);
    if (const auto main = UIServices::Instance().TryGetOpeningWindow<UIMainController>(UiEnum::Panel_Main))
        main->TopBar->SetStatus(TopBarStatus::Status1);
    ClosePanel();
}

} // namespace Morvell
