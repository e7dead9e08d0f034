#pragma once
// A player's row in the inn. What its buttons do follows from the window's state.

#include "game/modes/friends/UIFriendsController.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Com_Head.h"

namespace Morvell {

class UIFriendsController::FriendUI : public RefTarget {
public:
    explicit FriendUI(const Ref<UiComponent>& item);
    void SetData(UIFriendsController& window, const FriendData& player);

private:
    void ShowPlayer();
    void SetActions();
    void AskToBeFriends();
    void ClaimGift();
    void Answer(FriendAnswer answer);
    /// For a reply: the row slides away, then the list is drawn again.
    std::function<void()> Leave();
    void OnClickHead();

    Ref<UiComponent> _view;
    Com_Head Com_Header;
    Btn_ItemContainer Btn_Item;
    ActionButton Btn_Green, Btn_Red;
    Ref<UIFriendsController> _window;
    FriendData _player;
};

} // namespace Morvell
