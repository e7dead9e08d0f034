/*
 * Runs one window that shows friends, a search, deletion, gifts or requests in a single list. Open
 * loads the assets and the friends before the window appears. ChangeState is the centre: it stores
 * _curUIState, updates hints and count, and calls the Show method of that state, which sets the
 * buttons and hands its players to ShowList. FriendUI then draws the rows from _friendDatas. Tabs,
 * buttons, the RefreshFriends event and the callbacks made by Redraw all lead back to ChangeState.
 */
#include "game/modes/friends/UIFriendsController.h"

#include "engine/base/Text.h"
#include "engine/ui/UiList.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/EventServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/modes/friends/FriendServices.h"
#include "game/modes/friends/FriendUI.h"
#include "game/resources/DownLoadEntity.h"
#include "game/app/root/LoadIds.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <fmt/format.h>

namespace Morvell {

namespace {
// The values are positions in List_Type and also index the states in OnClickTab, so all of them
// must keep one order.
enum FriendsTab { MyFriendsTab, GetGiftTab, FriendsRequestTab };
constexpr int TextBack = 302286, TextTypeAnId = 302360, TextNoFriends = 302363, TextNoGifts = 302364;

FriendServices& Friends() { return FriendServices::Instance(); }
} // namespace

// The click is hooked up once; later calls of Set replace only Action, so handlers do not pile up.
void UIFriendsController::ActionButton::Init(const Ref<UiButton>& button) {
    Button = button;
    Button->OnClick.Add<&ActionButton::OnClick>(this);
}

// Replaces title and action together, so a button shared by several states does not keep the work
// of the last one.
void UIFriendsController::ActionButton::Set(int titleId, std::function<void()> action, bool isEnabled) {
    Button->SetTitle(LanguageHelper::GetLanguage(titleId));
    Button->SetEnabled(isEnabled);
    Action = std::move(action);
}

void UIFriendsController::ActionButton::OnClick() {
    if (const auto action = Action) action(); // a copy: it may set another one
}

void UIFriendsController::Open() {
    const auto open = [] {
        UIServices::Instance().OpenWindow(UiEnum::Panel_Friends, UiLayer::InfoPanel, UiPackageEnum::Friends);
    };
    // Each step waits for the one before: assets, then friends, then the window, so the first
    // drawing already has its players.
    DownLoadEntity::Create(LoadIds::GetPetLoadAndOther({LoadAssetTypes::FriendUiAsset}))
        .AddComplete([open] { Friends().GetFriendData(open, false); })
        .Send();
}

void UIFriendsController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    List_Type = content->GetList("List_Type");
    List_Type->OnClickItem.Add<&UIFriendsController::OnClickTab>(this);
    Text_Count = content->GetText("Text_Count");
    Text_TransferCount = content->GetText("Text_TransferCount");
    Text_Tip = content->GetText("Text_Tip");
    Input_RoleID = content->GetCom("Com_Find")->GetInput("Input_RoleID");
    Btn_Find = content->GetCom("Com_Find")->GetButton("Btn_Find");
    Btn_Blue.Init(content->GetButton("Btn_Blue"));
    Btn_Red.Init(content->GetButton("Btn_Red"));
    Btn_Yellow.Init(content->GetButton("Btn_Yellow"));
    Btn_Green.Init(content->GetButton("Btn_Green"));
    List_RoleDatas = content->GetList("List_RoleDatas");
    // ShowList fills _friendDatas before it sets the count, so index is in range here; at() would
    // throw otherwise.
    List_RoleDatas->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<FriendUI>(item).SetData(*this, _friendDatas.at(index));
    });
    // A virtual list reuses its rows while scrolling, so FriendUI::SetData has to set again
    // whatever depends on the player.
    List_RoleDatas->SetVirtual();
}

void UIFriendsController::AddEvent() {
    ListenClick<&UIFriendsController::OnFind>(Btn_Find);
    Input_RoleID->OnSubmit.Add<&UIFriendsController::OnFind>(this);
    // FriendUI::Leave broadcasts this after a row has slid away. DelEvent has to name the same
    // method and object to undo it.
    EventServices::AddListener<&UIFriendsController::ChangeState>(CustomEventType::RefreshFriends, this);
}

void UIFriendsController::DelEvent() {
    EventServices::RemoveListener<&UIFriendsController::ChangeState>(CustomEventType::RefreshFriends, this);
}

void UIFriendsController::SetText() {
    constexpr int firstTab = 302344, ownId = 162002;
    // Needs consecutive text ids in the order of the tabs: tab 2 takes 302344 + 2 = 302346.
    for (int tab = 0; tab < List_Type->NumItems(); ++tab)
        List_Type->ItemAt(tab).As<UiButton>()->SetTitle(LanguageHelper::GetLanguage(firstTab + tab));
    Input_RoleID->SetPrompt(LanguageHelper::GetLanguage(TextTypeAnId));
    SetPart(ContentPane()->GetText("Text_OwnID"),
            LanguageHelper::GetLanguageFormat(ownId, {std::to_string(Friends().SelfData.id)}));
}

void UIFriendsController::OpenPanel_Derive() {
    List_Type->SetSelectedIndex(MyFriendsTab);
    Friends().HintFlags.clear();
    ChangeState(UIState::TransferGift);
    // ChangeState scrolls up only when the state differs, and a window closed in TransferGift
    // reopens in that same state.
    List_RoleDatas->ScrollTop();
}

void UIFriendsController::DoClosePanel_Derive() {
    Input_RoleID->SetText("");
    // Closing while an answer is under way must not leave the lock on for the next opening, where
    // UpdatePanel would skip its redraws.
    _lock.Set(false);
}

/// A row that is sliding away, and what a search has found, stay.
void UIFriendsController::UpdatePanel(bool isOpen) {
    // Opening is left out because OpenPanel_Derive calls ChangeState itself.
    if (!isOpen && !_lock.IsSet() && _curUIState != UIState::FindFriends) ChangeState(_curUIState);
}

void UIFriendsController::UpdateTime() {
    if (_curUIState == UIState::FindFriends) ShowCountDown();
}

void UIFriendsController::ChangeState(UIState state) {
    constexpr int friendsLabel = 302347;
    const FriendServices& friends = Friends();
    List_Type->ItemAt(GetGiftTab).As<UiButton>()->SetPage("ShowHint", friends.HaveGiftHint());
    List_Type->ItemAt(FriendsRequestTab).As<UiButton>()->SetPage("ShowHint", friends.HaveRequestHint());
    Text_Count->SetText(fmt::format("{0}{1}/{2}", LanguageHelper::GetLanguage(friendsLabel), friends.FriendDatas.size(),
                                    friends.MaxFriends()));
    // The exchange stores the new state and returns the old one, so a redraw of the same state
    // keeps the scroll position.
    if (std::exchange(_curUIState, state) != state) List_RoleDatas->ScrollTop();
    // The number is the position in UIState, so the order of the enum must match the pages of
    // "State".
    ContentPane()->SetPage("State", static_cast<int>(state));
    switch (state) {
    case UIState::TransferGift: return ShowFriends();
    case UIState::FindFriends: return ShowSearch();
    case UIState::DelFriend: return ShowDeleting();
    case UIState::GetGift: return ShowGifts();
    case UIState::Request: return ShowRequests();
    }
}

std::function<void()> UIFriendsController::Redraw() {
    // Reads _curUIState when the reply arrives, not when the request is sent, so a tab chosen
    // meanwhile stays.
    return Guard([this] { ChangeState(_curUIState); });
}

std::function<void()> UIFriendsController::GoTo(UIState state) {
    return [this, state] {
        Input_RoleID->SetText("");
        ChangeState(state);
        // Suggestions already fetched are shown again; only an empty set asks the server, after
        // the empty list has been drawn.
        if (state == UIState::FindFriends && Friends().Recommended.empty()) FetchRecommended();
    };
}

void UIFriendsController::ShowFriends() {
    constexpr int findFriends = 302348, removeFriends = 302349, giveToAll = 302350, giftsToGive = 302351;
    Btn_Blue.Set(findFriends, GoTo(UIState::FindFriends));
    Btn_Red.Set(removeFriends, GoTo(UIState::DelFriend));
    Btn_Yellow.Set(giveToAll, [this] { Friends().TransferAll(Redraw()); });
    Btn_Yellow.Button->SetGrayed(!Friends().CanTransfer());
    Text_TransferCount->SetText(LanguageHelper::GetLanguageFormat(giftsToGive, {Friends().LeftPresentCount}));
    std::vector<FriendData> players = Friends().SortFriendData(Friends().FriendDatas);
    // Put in front after sorting, so the player's own row comes first whatever the order of the
    // friends.
    players.insert(players.begin(), Friends().SelfData);
    ShowList(std::move(players), TextNoFriends);
}

void UIFriendsController::ShowSearch() {
    constexpr int nobodyToSuggest = 302362;
    Btn_Blue.Set(TextBack, GoTo(UIState::TransferGift));
    ShowCountDown();
    ShowList(Friends().SortFriendData(Friends().Recommended), nobodyToSuggest);
}

void UIFriendsController::ShowDeleting() {
    constexpr int removeAll = 302393;
    Btn_Blue.Set(TextBack, GoTo(UIState::TransferGift));
    Btn_Red.Set(removeAll, [this] { ServerHelper::handleDelete(AllFriends, Redraw()); },
                !Friends().FriendDatas.empty());
    ShowList(Friends().FriendDatas, TextNoFriends);
}

void UIFriendsController::ShowGifts() {
    constexpr int giftsToClaim = 302355, claimAll = 302356;
    Btn_Green.Set(claimAll, [this] {
        if (Friends().FriendGifts.empty()) UIServices::Instance().ShowToast(TextNoGifts);
        else Friends().AcceptTotalGift(Redraw());
    });
    // Greyed rather than disabled, so a click still arrives and can show the toast that there are
    // no gifts.
    Btn_Green.Button->SetGrayed(Friends().FriendGifts.empty() || Friends().LeftAwardsCount < 1);
    Text_TransferCount->SetText(LanguageHelper::GetLanguageFormat(giftsToClaim, {Friends().LeftAwardsCount}));
    ShowList(Friends().GetGitData(), TextNoGifts);
}

void UIFriendsController::ShowRequests() {
    constexpr int refuseAll = 162000, acceptAll = 162001, noRequests = 302365;
    const bool isAsked = !Friends().FriendRequests.empty();
    Btn_Red.Set(refuseAll, [this] { Friends().RefuseeTotalFriendsRequest(Redraw()); }, isAsked);
    const auto accept = [this] {
        if (HasRoom()) Friends().AcceptTotalFriendsRequest(Redraw());
    };
    Btn_Green.Set(acceptAll, accept, isAsked);
    ShowList(Friends().FriendRequests, noRequests);
}

bool UIFriendsController::HasRoom() {
    constexpr int listIsFull = 162004;
    if (Friends().IsFull()) UIServices::Instance().ShowToast(listIsFull);
    return !Friends().IsFull();
}

void UIFriendsController::ShowList(std::vector<FriendData> players, int emptyTextId) {
    _friendDatas = std::move(players);
    // The players are stored first, because setting the count can run the renderer, which reads
    // _friendDatas.
    List_RoleDatas->SetNumItems(static_cast<int>(_friendDatas.size()));
    Text_Tip->SetText(LanguageHelper::GetLanguage(emptyTextId));
    Text_Tip->SetVisible(_friendDatas.empty());
}

void UIFriendsController::ShowCountDown() {
    constexpr int others = 302358;
    const std::int64_t limit = Friends().GetLastTime(RefreshActionType::RefreshRecommended);
    // Enabled only at NoLimit. While a limit lies ahead, the time left replaces the title just
    // set; UpdateTime repeats this, so the text counts down.
    Btn_Yellow.Set(others, [this] { FetchRecommended(); }, limit == FriendServices::NoLimit);
    if (limit > TimeHelper::ClientNowSeconds())
        Btn_Yellow.Button->SetTitle(TimeHelper::GetFutureTimeText(limit, UITextTimeType::T5));
}

void UIFriendsController::FetchRecommended() { Friends().GetNewRecommendedFriends(Redraw()); }

/// A computer-run friend returns a gift at once, so the gifts are fetched anew.
void UIFriendsController::OnClickTab(UiTouch&) {
    constexpr UIState states[] = {UIState::TransferGift, UIState::GetGift, UIState::Request};
    // A selected index of -1 becomes 0 and so leads to TransferGift.
    const int tab = std::clamp<int>(List_Type->SelectedIndex(), MyFriendsTab, FriendsRequestTab);
    ChangeState(states[tab]);
    if (tab == GetGiftTab) Friends().Reload();
}

void UIFriendsController::OnFind() {
    constexpr int nobodyHasThisId = 302370;
    const std::string text = TrimText(Input_RoleID->Text());
    if (text.empty()) return UIServices::Instance().ShowToast(TextTypeAnId);
    const std::optional<long long> id = ToInteger(text);
    if (!id) return;
    const auto show = [this](const FriendData& found) {
        // The reply counts only if the search is still shown. The player found goes into the list
        // alone and not into Recommended, so the next redraw of this state brings the suggestions
        // back.
        if (_curUIState == UIState::FindFriends) ShowList({found}, nobodyHasThisId);
    };
    ServerHelper::queryFriend(*id, Guard(show), [](auto&&...) { UIServices::Instance().ShowToast(nobodyHasThisId); });
}

} // namespace Morvell
