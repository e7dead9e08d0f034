/*
 * Runs the wishing well, from the rewards and the price on show to a wish and its reward.
 * WishService holds the state of the well. A click passes the checks, MakeWish asks the server,
 * ShowWish plays the flights, and Grant hands over the reward through _finishWish. If the window
 * closes before that, DoClosePanel_Derive sees to the reward instead. The window is busy from the
 * request until the last flight has landed, and UpdatePanel draws nothing in that time.
 */
#include "game/shop/wish/UIWishingController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiParts.h"
#include "game/app/RoutineHelper.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/LogHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/LotteryRows.h"
#include "game/net/requests/LotteryRequests.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/shop/wish/WishService.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

#include <fmt/format.h>
#include <glm/geometric.hpp>

#include <algorithm>

namespace Morvell {

namespace {
// The values are page numbers of the "state" controller on each reward, so their order has to
// follow the pages in the layout.
enum WishItemPage { HiddenPage, RevealedPage, FlownAwayPage };
WishService& Well() { return WishService::Instance(); }
} // namespace

// --- the slot of the player's choice ---

int UIWishingController::CustomSelectWishItem::NowSelectIndex() const { return Well().GetSelectWish() + 1; }
// The choice is open only until the first reward is won, which is why the first wish asks for a
// confirmation.
bool UIWishingController::CustomSelectWishItem::IsSelectSlot() const { return Well().GotWishItemCount() == 0; }
void UIWishingController::CustomSelectWishItem::SetSelect(int, int value) { Well().SetSelectWish(value); }

std::vector<ItemData> UIWishingController::CustomSelectWishItem::GetAwardItemMeg() const {
    return Well().GetCustomSelectItems();
}

// UpdatePanel calls this only once it has a level config, which the mask needs to tell whether the
// chosen reward is already won.
void UIWishingController::CustomSelectWishItem::Update() {
    constexpr int violet = 1;
    const std::optional<ItemData> chosen = Well().GetSelectedWishItem();
    if (!chosen) return SetNeedSelect(violet);
    SetHaveSelect(*chosen);
    ShowMask(Well().IsItemTake(Well().CurWishConfig->WishPoolOpId) != nullptr);
}

// --- what it shows ---

void UIWishingController::GetAllComponent() {
    constexpr int fixedRewards = 9;
    const Ref<UiComponent> content = ContentPane();
    Btn_WishCoin = content->GetButton("Btn_WishCoin");
    TargetPos = content->GetChild("TargetPos");
    // The parts are named from 1 but stored from 0: Com_Item_1 lands at index 0 and shows the
    // reward at index 0 of WishPoolId.
    for (int i = 1; i <= fixedRewards; ++i) _wishItems.push_back(content->GetCom("Com_Item_" + std::to_string(i)));
    _customWishItem.emplace(content->GetCom("Com_SelectItem"));
    _flights.emplace(content->GetCom("Com_Flights"));
}

void UIWishingController::AddEvent() {
    const Ref<UiComponent> content = ContentPane();
    ListenClick<&UIWishingController::OnClickBtn_Wishing>(content->GetButton("Btn_Wishing"));
    ListenClick<&UIWishingController::OnClickBtn_Preview>(content->GetButton("Btn_Preview"));
    ListenClick<&UIWishingController::OnClickBtn_Gift>(content->GetButton("Btn_Gift"));
    ListenClick<&UIWishingController::OnClickBtn_Help>(content->GetButton("Btn_Help"));
    ListenClick<&UIWishingController::ClosePanel>(content->GetButton("Btn_Back"));
    EventServices::AddListener<&UIWishingController::ShowCoins>(CustomEventType::RefreshWishCoin, this);
}

// Names the same event, method and object as AddEvent, so the listener does not outlive the
// window's use of it.
void UIWishingController::DelEvent() {
    EventServices::RemoveListener<&UIWishingController::ShowCoins>(CustomEventType::RefreshWishCoin, this);
}

void UIWishingController::DoClosePanel_Derive() {
    _flights->Stop();
    SetBusy(false);
    // Still set only if the server has answered and Grant has not run, so the reward is still
    // owed. The exchange below empties it at once, and it cannot be granted a second time.
    if (!_finishWish) return;
    // In the next frame: the window also closes on the way back to the login, where no reward may pop up.
    RoutineHelper::DelayToDo(&Player(), DELAY::WaitForNextFrame, [finish = std::exchange(_finishWish, {})] {
        if (Player().IsLoggedIn()) finish();
    });
}

void UIWishingController::UpdatePanel(bool) {
    constexpr int levelText = 302379;
    const WishConfig* level = Well().CurWishConfig;
    // A redraw during the flights would show the outcome too early. The end of the flights frees
    // the window and calls this again.
    if (!level || _isBusy) return;
    // ShowRewards reads one id for each of the nine places, and a shorter list would make it
    // throw. A config with 8 ids is logged and the window closes.
    if (level->WishPoolId.size() < _wishItems.size()) {
        LogHelper::LogError("当前配置文件的固定奖励不足9个" + std::to_string(level->Id));
        return ClosePanel();
    }
    SetPart(ContentPane()->GetText("Text_Title"), LanguageHelper::GetLanguageFormat(levelText, {Well().GetCurLevel()}));
    ShowTaskBox();
    ShowRewards();
    _customWishItem->Update();
    ShowTopLevel();
    ShowCoins();
    Btn_WishCoin->SetVisible(!Well().IsEmptied());
    ContentPane()->GetButton("Btn_Wishing")->SetGrayed(Well().IsEmptied());
    // Stands last because it may close the window.
    UpdateTime();
}

void UIWishingController::UpdateTime() {
    constexpr int timeLeft = 130170, isOver = 302312;
    SetPart(ContentPane()->GetText("Text_Timer"),
            LanguageHelper::GetLanguage(timeLeft) +
                TimeHelper::SencondToUI(Well().GetWishCloseTime(), UITextTimeType::T11));
    // The toast and the closing come from here, so a well that runs out while the window is open
    // closes it at the next update.
    if (Well().CheckWishOpen()) return;
    UIServices::Instance().ShowToast(isOver);
    ClosePanel();
}

/// The layout keeps the box hidden.
void UIWishingController::ShowTaskBox() {
    constexpr int wishesOf = 302380;
    const WishTask* task = Well().GetFirstCompletedTaskBox();
    if (!task) return;
    const Ref<UiComponent> box = ContentPane()->GetCom("Btn_AwardBox");
    SetPart(box->GetCom("Btn_AwardBox")->GetController("BoxState"), task->state);
    SetPart(box->GetText("Text_Name"),
            LanguageHelper::GetLanguageFormat(wishesOf, {Well().GetWishTotalCount(), task->count}));
}

void UIWishingController::ShowRewards() {
    if (!Well().CurWishConfig) return;
    for (std::size_t i = 0; i < _wishItems.size(); ++i) {
        // Place and id share the index; UpdatePanel has made sure that there are enough ids.
        const WishItemData* won = Well().IsItemTake(Well().CurWishConfig->WishPoolId.at(i));
        const Ref<UiButton> icon = _wishItems[i]->GetButton("icon");
        icon->SetIcon(won ? UiKitHelper::GetIcon(won->awardItem.configId) : "ui://Main/wenhao");
        icon->SetTitle(won ? std::to_string(won->awardItem.count) : "");
        SetPart(_wishItems[i]->GetController("state"), won ? RevealedPage : HiddenPage);
    }
}

void UIWishingController::ShowTopLevel() {
    constexpr float scale = 200;
    const Ref<UiGraph> graph = ContentPane()->GetGraph("Graph_Effect");
    // The flag is touched only at the top level, as the left side is tested first. The first time
    // it yields false and the effect is made; later calls find it set and only switch the
    // visibility.
    if (Well().IsMaxWishLevel() && !std::exchange(_hasTopEffect, true))
        graph->SetSceneObject(ResourcesService::Instance().GetSceneObject(AssetsBundles::UIEffect, "Rewardstar"),
                              scale);
    graph->SetVisible(Well().IsMaxWishLevel());
    ContentPane()->GetChild("Text_Des")->SetVisible(!Well().IsMaxWishLevel()); // it promises a next level
}

// Without a level there is no price, and the answer is no.
bool UIWishingController::HaveCoin() const {
    const WishConfig* level = Well().CurWishConfig;
    return level && Player().HaveItemNum(level->UseItem, level->Cost);
}

// Also the listener for RefreshWishCoin, so it can run at any moment and checks for a level
// itself. With a cost of 5 and 12 coins in hand the title reads 5/12.
void UIWishingController::ShowCoins() {
    const WishConfig* level = Well().CurWishConfig;
    if (!level) return;
    Btn_WishCoin->SetTitle(fmt::format("{}/{}", level->Cost, Player().GetItemNum(level->UseItem)));
    SetPriceColor(Btn_WishCoin->GetText("title"), HaveCoin());
}

void UIWishingController::OnClickBtn_Preview() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_AwardPool, UiLayer::Middle, UiPackageEnum::Main);
}

void UIWishingController::OnClickBtn_Gift() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_WishingGift, UiLayer::Middle, UiPackageEnum::Activity);
}

void UIWishingController::OnClickBtn_Help() {
    constexpr int title = 302388, rules = 302389;
    UIServices::Instance().OpenDescribe(LanguageHelper::GetLanguage(title), {LanguageHelper::GetLanguage(rules)});
}

// --- a wish ---

void UIWishingController::OnClickBtn_Wishing() {
    constexpr int chooseFirst = 302386, tooFewCoins = 302385, isEmptied = 160010;
    constexpr int title = 110004, choiceIsFinal = 302387, ok = 110001, no = 110002;
    UIServices& windows = UIServices::Instance();
    // The checks go from the well to the choice to the coins, so the player is told of the first
    // thing that stops him.
    if (Well().IsEmptied()) return windows.ShowToast(isEmptied);
    if (!Well().HaveSelectedCustomWish()) return windows.ShowToast(chooseFirst);
    if (!HaveCoin()) return windows.ShowToast(tooFewCoins);
    // After a first reward the choice is already fixed, so there is nothing left to confirm.
    if (Well().GotWishItemCount() > 0) return MakeWish();
    PopWindowTask::Create(LanguageHelper::GetLanguage(title), LanguageHelper::GetLanguage(choiceIsFinal))
        .SetBtnOk(Guard([this] { MakeWish(); }), ok)
        .SetBtnNo(no)
        .OpenUI();
}

void UIWishingController::MakeWish() {
    // Checked again, since the player may have left the question open for a while before he said
    // yes.
    if (_isBusy || !Well().HaveSelectedCustomWish()) return;
    // Set before the request goes out, so that a second call cannot send another wish.
    SetBusy(true);
    // Opening() is taken when the wish is made and shows, when the answer comes, whether that
    // opening of the window still lasts. Members of the window are touched only after that test.
    const auto take = [this, opening = Opening()](std::function<void()> finish, int wishId, bool hasLevelChanged) {
        // Counted in every case, as the server has accepted the wish whether or not anyone is
        // looking.
        Well().AddWishCount();
        // With no window or no level to show it on, the reward is granted at once and without
        // flights.
        if (!opening || !Well().CurWishConfig) return finish();
        // Held back until the flights are over, when Grant calls it.
        _finishWish = std::move(finish);
        ShowWish(wishId, hasLevelChanged);
    };
    // If the request fails, the last argument frees the window again.
    ServerHelper::wish(Well().GetSelectWish(), take, Guard([this](const auto&...) { SetBusy(false); }));
}

void UIWishingController::ShowWish(int wishId, bool hasLevelChanged) {
    constexpr float shortOfChoice = 65;
    const Vec2 water = MiddleOf(TargetPos), choice = MiddleOf(_customWishItem->Com);
    const std::vector<int>& pools = Well().CurWishConfig->WishPoolId;
    // The place of the won id among the fixed rewards. An id that is not found gives the size of
    // the list: with 9 ids that is 9, which is no place on the board and so means the player's own
    // choice.
    const auto slot = static_cast<std::size_t>(std::ranges::find(pools, wishId) - pools.begin());
    std::vector<WishFlights::Flight> answer;
    if (slot < _wishItems.size()) {
        // A fixed reward rises from the water to its place.
        answer.push_back({water, MiddleOf(_wishItems[slot])});
    } else {
        for (const Ref<UiComponent>& item : _wishItems) {
            const Vec2 from = MiddleOf(item);
            // For the player's choice, every fixed reward sends a flight towards it that stops 65
            // short: from (300, 0) to a choice at (0, 0) it ends at (65, 0). No reward may lie
            // exactly on the choice, or there is no direction to normalize.
            answer.push_back({from, choice + glm::normalize(from - choice) * shortOfChoice, "", true});
        }
    }
    const auto onAnswered = [this, hasLevelChanged] {
        Grant();
        if (hasLevelChanged) {
            // The window stays busy here; ShowNextLevel frees it after its own flights.
            StartRoutine(Opening(), ShowNextLevel());
            return;
        }
        // Freed before the redraw, because UpdatePanel returns at once while the window is busy.
        SetBusy(false);
        UpdatePanel(false);
    };
    // The coin falls into the water first, and only its landing starts the answer. The flights and
    // the callback are captured by value, since this method has returned by then.
    _flights->Play({{MiddleOf(Btn_WishCoin->GetChild("icon")), water, Btn_WishCoin->Icon(), true}},
                   [this, answer, onAnswered] { _flights->Play(answer, onAnswered); });
}

void UIWishingController::Grant() {
    ShowRewards();
    // Emptied before it is called, so closing the window from within the call finds nothing left
    // to grant. It must be set, as calling an empty function throws.
    std::exchange(_finishWish, {})();
    // Comes after the reward, so that it shows the coins as the grant leaves them.
    ShowCoins();
}

/// The old level's rewards sink into the well, and new ones rise from it.
Routine UIWishingController::ShowNextLevel() {
    // Waits until the reward window is neither open nor queued and no question is on the screen,
    // so the change of level is not played behind them.
    co_await Until([] {
        const UIServices& windows = UIServices::Instance();
        return !windows.HaveTargetWaitUI(WaitOpenUIType::Receive) && !windows.IsWindowOpen(UiEnum::Panel_Receive) &&
               !windows.IsWindowOpen(UiEnum::Panel_PopWindow);
    });
    std::vector<WishFlights::Flight> sinking, rising;
    for (const Ref<UiComponent>& item : _wishItems) {
        // The icons are still those of the old level, since no redraw has run while the window is
        // busy. They are noted before the state below hides the places.
        sinking.push_back({MiddleOf(item), MiddleOf(TargetPos), item->GetButton("icon")->Icon()});
        rising.push_back({MiddleOf(TargetPos), MiddleOf(item)});
        SetPart(item->GetController("state"), FlownAwayPage);
    }
    _flights->Play(sinking, [this, rising] {
        _flights->Play(rising, [this] {
            // Freed first here as well; the redraw then fills the places with the new level.
            SetBusy(false);
            UpdatePanel(false);
        });
    });
}

/// A mask over the whole screen takes the touches meanwhile.
void UIWishingController::SetBusy(bool isBusy) {
    // The flag holds back the code in MakeWish and UpdatePanel, the page below the player's
    // fingers. Both have to change together.
    _isBusy = isBusy;
    SetPart(ContentPane()->GetController("IsBusy"), isBusy);
}

// The middle of the part, in the coordinates of Com_Flights, where the flights are drawn. Parts
// with different parents can thus be compared: one of 100 by 60 starts from its own point (50,
// 30).
Vec2 UIWishingController::MiddleOf(const Ref<UiObject>& part) const {
    return part->TransformPoint(part->Size() / 2.0f, ContentPane()->GetCom("Com_Flights"));
}

} // namespace Morvell
