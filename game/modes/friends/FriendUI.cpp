/*
 * Draws one player's row and gives its two buttons the work that fits the window's present state.
 * SetData takes the window and the player, then ShowPlayer fills the texts, head, gift and online
 * line, and SetActions sets the titles and actions. The actions read _player at the moment of the
 * click and send their requests through FriendServices or ServerHelper. To refresh the list
 * afterwards they pass on Redraw, which draws it at once, or Leave, which lets the row slide away
 * first.
 */
#include "game/modes/friends/FriendUI.h"

#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/account/PlayerNames.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/items/ItemData.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/modes/friends/FriendServices.h"
#include "game/modes/ranking/UIPlayerInfoController.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/LevelTag.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

UIFriendsController::FriendUI::FriendUI(const Ref<UiComponent>& item)
    : _view(item), Com_Header(item->GetCom("Com_Header")), Btn_Item(item->GetCom("Btn_Item")) {
    Btn_Green.Init(item->GetButton("Btn_Green"));
    Btn_Red.Init(item->GetButton("Btn_Red"));
    Com_Header.Com->OnClick.Add<&FriendUI::OnClickHead>(this);
}

void UIFriendsController::FriendUI::SetData(UIFriendsController& window, const FriendData& player) {
    _window = &window;
    _player = player;
    // The row may still be sliding away for another player when the list hands it a new one.
    _view->GetTransition("Move")->Stop();
    ShowPlayer();
    SetActions();
}

void UIFriendsController::FriendUI::ShowPlayer() {
    constexpr int online = 302353, seenAgo = 302354;
    const FriendServices& friends = FriendServices::Instance();
    SetPart(_view->GetText("Text_Name"), PlayerNames::GetRoleName(_player.nick));
    SetPart(_view->GetText("Text_Level"), LevelTag(_player.level));
    SetPart(_view->GetText("Text_Fight"), MathHelper::ToKMB(_player.power));
    _view->SetPage("isSelf", _player.id == friends.SelfData.id);
    Com_Header.SetIcon(_player.head);

    // Looked up only in the GetGift state; elsewhere the pointer is null, which hides the item
    // button.
    const FriendGift* gift = _window->_curUIState == UIState::GetGift ? friends.GetFriendGift(_player) : nullptr;
    if (gift) Btn_Item.SetData(ItemData(gift->configId, gift->count, gift->qualityId));
    Btn_Item.Btn->SetVisible(gift != nullptr);

    const Ref<UiButton> line = _view->GetButton("Btn_LineState");
    line->SetVisible(_player.lastTime != FriendData::NeverSeen);
    const bool isOnline = friends.GetRoleOnLineData(_player.lastTime).first;
    line->SetPage("LineState", isOnline);
    const std::string since = TimeHelper::GetOldTimeText(_player.lastTime, UITextTimeType::T10);
    line->SetTitle(isOnline ? LanguageHelper::GetLanguage(online)
                            : LanguageHelper::GetLanguageFormat(seenAgo, {since}));
}

void UIFriendsController::FriendUI::SetActions() {
    constexpr int give = 302390, ask = 302357, remove = 302352, claim = 110091, accept = 302392, refuse = 302391;
    enum { Green, Red, Both };
    const FriendServices& friends = FriendServices::Instance();
    const UIState state = _window->_curUIState;
    _view->SetPage("State", state == UIState::Request ? Both : state == UIState::DelFriend ? Red : Green);
    switch (state) {
    case UIState::TransferGift:
        // Disabled once this player has been given a gift, and for everybody when LeftPresentCount
        // is 0.
        return Btn_Green.Set(give, [this] { FriendServices::Instance().TransferGift(_player.id, _window->Redraw()); },
                             !friends.IsTransferred(_player.id) && friends.LeftPresentCount > 0);
    case UIState::FindFriends:
        return Btn_Green.Set(ask, [this] { AskToBeFriends(); });
    case UIState::DelFriend:
        return Btn_Red.Set(remove, [this] { ServerHelper::handleDelete(_player.id, Leave()); });
    case UIState::GetGift:
        return Btn_Green.Set(claim, [this] { ClaimGift(); }, friends.LeftAwardsCount > 0);
    case UIState::Request:
        Btn_Green.Set(accept, [this] { Answer(AcceptFriend); });
        return Btn_Red.Set(refuse, [this] { Answer(RefuseFriend); });
    }
}

/// The other may have said yes at once, so the friends are fetched anew.
void UIFriendsController::FriendUI::AskToBeFriends() {
    constexpr int requestSent = 302371;
    // HasRoom shows its own toast, so a full list ends the request without a further message.
    if (!HasRoom()) return;
    ServerHelper::applyFriend(_player.id, [] {
        UIServices::Instance().ShowToast(requestSent);
        FriendServices::Instance().Reload();
    });
}

void UIFriendsController::FriendUI::ClaimGift() {
    FriendServices& friends = FriendServices::Instance();
    // Looked up again, since the gift may be gone by the time of the click; then nothing is sent.
    if (const FriendGift* gift = friends.GetFriendGift(_player)) friends.AcceptGift({gift->tag}, _window->Redraw());
}

void UIFriendsController::FriendUI::Answer(FriendAnswer answer) {
    // Only accepting needs room; a refusal goes through with a full list.
    if (answer == AcceptFriend && !HasRoom()) return;
    // Locked until the slide that Leave starts is over, or until giveTouchBack is called.
    // Meanwhile UpdatePanel does not redraw, which would cut the slide short.
    _window->_lock.Set(true);
    const auto giveTouchBack = _window->Guard([window = _window](auto&&...) { window->_lock.Set(false); });
    FriendServices::Instance().ApplyFriendRequest(answer, _player.id, Leave(), giveTouchBack);
}

std::function<void()> UIFriendsController::FriendUI::Leave() {
    constexpr float slideSeconds = 0.25f;
    // The id is kept because the row may show another player when the reply comes; then it does
    // not slide, but the list is still refreshed.
    return _window->Guard([row = Ref<FriendUI>(this), window = _window, id = _player.id] {
        if (row && row->_player.id == id) row->_view->GetTransition("Move")->Play();
        // The refresh waits 0.25 seconds for the slide, because a redraw calls SetData, which
        // stops Move. The broadcast carries the state of that moment, not that of the click.
        UiTween::Delay(window->Opening(), slideSeconds, [window] {
            window->_lock.Set(false);
            EventServices::Broadcast(CustomEventType::RefreshFriends, window->_curUIState);
        });
    });
}

void UIFriendsController::FriendUI::OnClickHead() { ShowPlayerInfo(_player.id); }

} // namespace Morvell
