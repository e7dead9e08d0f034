#pragma once
// The first window of the game, and the one that every way back leads to: the player agrees to the terms, logs in and
// watches the bar while the game loads.
//
//     who is it? (LoginHelper) - which server? (LoginServerServices) - log in (ServerHelper::login) - load - enter

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UILoginController : public BaseUi, public IUpdate {
public:
    void DoUpdate() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void SetText() override;
    void AddEvent() override;
    void DelEvent() override;

private:
    /// What the player sees: the buttons, nothing to touch, the bar.
    enum class Page { Idle, Busy, Loading };
    void ShowPage(Page page);
    /// Says why there was no login and lets the player try again.
    void Fail(int title, int content);
    /// As Guard; an error in it ends the login, too, so that the player never waits for what will not come.
    template <class Action> auto LoginStep(Action action);

    void SetPrivacyPolicyState();
    void ClickPrivacyText(const std::string& link);
    void Open16Plus();
    bool CheckCanLogin() const; ///< whether the player has agreed; otherwise he is asked to

    void ReadyLogin();
    Routine TryLogin();
    void AskWhoItIs();
    void OnClickBtn_Login();
    Routine LoginByName();
    void GetServerInfo(const std::string& account);
    void LoginToServer(const std::string& account);
    void ReadyEnterGame();
    void EnterGame();
    void EnterTown();
    void BeginFirstFight();
    void DelayClose();

    Ref<UiButton> Btn_SDKLogin0; ///< the publisher's login
    Ref<UiButton> Btn_Login;     ///< that under a typed name, for developers
    Ref<UiInput> Input_UserName;
    Ref<UiButton> Btn_Select; ///< the player agrees
    Ref<UiText> RText_Data;   ///< to what: its links open the texts
    Ref<UiButton> Btn_Tip;    ///< the age notice
    Ref<UiProgressBar> Pro_Loading;
    bool _isLoading = false;
};

} // namespace Morvell
