#pragma once
// The inn: friends and their gifts, the search for new ones, and who asks to be one. One list shows all of these.

#include "game/app/framework/GameModule.h"
#include "game/net/records/FriendRecords.h"
#include "game/ui/BaseUi.h"
#include "game/ui/TouchLock.h"

namespace Morvell {

class UIFriendsController : public BaseUi, public IUpdateTime {
public:
    enum class UIState { TransferGift, FindFriends, DelFriend, GetGift, Request };

    /// Loads what it shows, fetches the friends, and opens it.
    static void Open();
    void SetText() override;
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    void ChangeState(UIState state);

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    class FriendUI;
    /// A button whose title and action change with the state.
    struct ActionButton : RefTarget {
        void Init(const Ref<UiButton>& button);
        void Set(int titleId, std::function<void()> action, bool isEnabled = true);
        void OnClick();
        Ref<UiButton> Button;
        std::function<void()> Action;
    };

    void ShowFriends();
    void ShowSearch();
    void ShowDeleting();
    void ShowGifts();
    void ShowRequests();
    void ShowList(std::vector<FriendData> players, int emptyTextId);
    /// Tells the player when nobody more fits into his list.
    static bool HasRoom();
    void ShowCountDown();
    void FetchRecommended();
    void OnClickTab(UiTouch& touch);
    void OnFind();
    /// For a reply: shows the state that the window has then.
    std::function<void()> Redraw();
    std::function<void()> GoTo(UIState state);

    Ref<UiList> List_Type, List_RoleDatas;
    Ref<UiText> Text_Count, Text_TransferCount, Text_Tip;
    Ref<UiInput> Input_RoleID;
    Ref<UiButton> Btn_Find;
    ActionButton Btn_Blue, Btn_Red, Btn_Yellow, Btn_Green;
    std::vector<FriendData> _friendDatas;
    UIState _curUIState = UIState::TransferGift;
    TouchLock _lock; ///< while a request of friendship is answered
};

} // namespace Morvell
