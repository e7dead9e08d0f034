/*
 * Runs the slot machine window: it lays out the ring, requests draws and plays their result. A
 * draw goes from Pull through the server to StartLight; DoUpdate then moves the light, CheerPrizes
 * shakes the won cells and ShowResults opens the awards. The skip button goes straight to
 * ShowResults. From Pull to EndDraw, _isInSlot holds back a second draw and the closing at the
 * event's end. A cell's index in _slotItems is also its place for SlotLight.
 */
#include "game/shop/slotmachine/UISlotMachineController.h"

#include "engine/base/Time.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiTransition.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/Lotteries.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/net/requests/LotteryRequests.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr int SlotMachineTitle = 302409;
SlotMachineServices& Machine() { return SlotMachineServices::Instance(); }
} // namespace

// A count of 0 returns the cell to rest, with no text and a transparent background. A positive one
// shows it as "x2" and plays "Up", after both shakes have been stopped.
void UISlotMachineController::SlotItem::SetState(int count) {
    Count = count;
    SetPart(View->GetText("Text_Count"), count > 0 ? "x" + std::to_string(count) : "");
    View->GetTransition("shake")->Stop();
    View->GetTransition("KeepShake")->Stop();
    View->GetChild("Image_Bg")->SetAlpha(count > 0 ? 1 : 0);
    if (count > 0) View->GetTransition("Up")->Play();
}

void UISlotMachineController::GetAllComponent() {
    constexpr int tasks = 5;
    const Ref<UiComponent> content = ContentPane();
    Btn_Onece = content->GetButton("Btn_Onece");
    Btn_Tentimes = content->GetButton("Btn_Tentimes");
    Pro_Rate = content->GetCom("Pro_Rate");
    Pingpong = content->GetCom("Com_Center")->GetTransition("Pingpong");
    // Btn_Task0 to Btn_Task4 show the service's tasks of the same index. A button beyond the
    // event's tasks hides itself in Update.
    for (int i = 0; i < tasks; ++i)
        _slotRateTasks.push_back(std::make_unique<SlotRateTask>(content->GetButton("Btn_Task" + std::to_string(i)), i));
    BuildRing();
}

void UISlotMachineController::BuildRing() {
    // Read as five rows of five, ringOrder follows the edge clockwise from the top left: 0 to 4,
    // down to 24, back to 20 and up to 5. The renderer hides all cells, and those given a prize
    // are shown again, so the nine inner ones stay hidden.
    constexpr int cells = 25, ringOrder[] = {0, 1, 2, 3, 4, 9, 14, 19, 24, 23, 22, 21, 20, 15, 10, 5};
    const Ref<UiList> list = ContentPane()->GetList("List_Items");
    list->FoldsHidden = false;
    list->SetItemRenderer([](int, const Ref<UiObject>& item) { item->SetVisible(false); });
    list->SetNumItems(cells);
    for (const RafflePoolConfig* row : SlotMachineRules::Ring()) {
        // The size of _slotItems is the next free place on the ring. At 16 the order has no more
        // cells, and further prizes are left out.
        if (_slotItems.size() == std::size(ringOrder)) break;
        const Ref<UiButton> view = list->ItemAt(ringOrder[_slotItems.size()]).As<UiButton>();
        const ItemData_Web prize = ResolveAward(row->Award);
        // May be null for a prize without an item row; its background then follows the prize's own
        // quality.
        const ItemConfig* plain = ConfigService::TryGet<ItemConfig>(prize.configId);
        view->SetVisible(true);
        view->SetIcon(UiKitHelper::GetIcon(prize.configId));
        view->SetTitle("x" + std::to_string(prize.count));
        SetPart(view->GetLoader("Loader_Bg"),
                UiKitHelper::GetItemBG(plain ? plain->Quality : static_cast<Quality>(prize.quality)).BG);
        _slotItems.push_back({view, row->Id});
    }
}

void UISlotMachineController::AddEvent() {
    const Ref<UiComponent> content = ContentPane();
    ListenClick<&UISlotMachineController::OnClickBtn_Onece>(Btn_Onece);
    ListenClick<&UISlotMachineController::OnClickBtn_Tentimes>(Btn_Tentimes);
    ListenClick<&UISlotMachineController::OnClickBtn_Hint>(content->GetButton("Btn_Hint"));
    ListenClick<&UISlotMachineController::ShowResults>(content->GetButton("Btn_Skip"));
    ListenClick<&UISlotMachineController::ClosePanel>(content->GetChild("bg"));
}

void UISlotMachineController::SetText() {
    constexpr int draws = 302411, fromFights = 302418, fromBoxes = 302419, fromPayments = 302420;
    const auto write = [](const Ref<UiComponent>& owner, const char* name, int text, int number) {
        SetPart(owner->GetText(name), LanguageHelper::GetLanguageFormat(text, {number}));
    };
    write(Btn_Onece, "Text_Title", draws, 1);
    write(Btn_Tentimes, "Text_Title", draws, SlotMachineRules::ManyDraws);
    write(ContentPane(), "Text_Daily", fromFights, Machine().History.fightCoin);
    write(ContentPane(), "Text_Slot", fromBoxes, Machine().History.boxCoin);
    write(ContentPane(), "Text_IAP", fromPayments, Machine().History.payCoin);
}

// Starts from rest, with no light, counted cell or busy mark left over.
void UISlotMachineController::OpenPanel_Derive() { EndDraw(); }

void UISlotMachineController::UpdatePanel(bool isOpen) {
    ShowCoins();
    RefreshSlotRateTask();
    if (isOpen) UpdateTime();
}

void UISlotMachineController::UpdateTime() {
    constexpr int timeLeft = 130170;
    const std::int64_t seconds = Machine().GetCloseTime();
    SetPart(ContentPane()->GetText("Text_Time"),
            LanguageHelper::GetLanguage(timeLeft) +
                (seconds > 0 ? TimeHelper::SencondToUI(seconds, UITextTimeType::T11) : "0"));
    // During a draw the closing waits for a later call, because ClearData also empties SlotResult,
    // which ShowResults still has to read.
    if (seconds > 0 || _isInSlot) return;
    ClosePanel();
    Machine().ClearData();
}

void UISlotMachineController::ShowCoins() {
    SetPart(ContentPane()->GetButton("Btn_Item"), std::to_string(Player().GetItemNum(Machine().ConsumeItem())));
    for (const auto& [button, count] : {std::pair(Btn_Onece, 1), {Btn_Tentimes, SlotMachineRules::ManyDraws}}) {
        button->SetTitle(std::to_string(count * Machine().ConsumeCoin()));
        SetPriceColor(button->GetText("title"), Machine().HaveConsumeItem(count));
    }
}

void UISlotMachineController::RefreshSlotRateTask() {
    for (const auto& task : _slotRateTasks) task->Update();
    Pro_Rate->GetChild("bar")->SetWidth(RateBarWidth());
}

/// The bar reaches each task's middle when its draws are made.
float UISlotMachineController::RateBarWidth() const {
    const std::vector<RaffleInfo>& tasks = Machine().RaffleInfos;
    const int reached = Machine().CanGetAwardIndex();
    // Full when all the shown tasks are reached. An empty list ends here too, as 0 >= 0, and below
    // this line reached + 1 is a valid index in both lists.
    if (reached + 1 >= std::min(std::ssize(tasks), std::ssize(_slotRateTasks))) return Pro_Rate->Width();
    // Gives a task's middle in the bar's own coordinates, since the button and the bar needn't
    // share a parent. Index -1 is the bar's start.
    const auto mark = [&](int index) {
        if (index < 0) return 0.0f;
        const Ref<UiButton>& task = _slotRateTasks[index]->View;
        return task->TransformPoint(task->Size() / 2.0f, Pro_Rate).x;
    };
    const int from = reached < 0 ? 0 : tasks[reached].Config->RaffleTime, to = tasks[reached + 1].Config->RaffleTime;
    // With tasks at 10 and 30 draws and 15 made, the share is 5 / 20 = 0.25, a quarter of the way
    // between the two middles. The next task is not reached yet, so `to` is above RaffleCount and
    // the divisor can't be zero.
    const float share = static_cast<float>(Machine().RaffleCount - from) / static_cast<float>(to - from);
    return mark(reached) + share * (mark(reached + 1) - mark(reached));
}

void UISlotMachineController::OnClickBtn_Hint() {
    constexpr int rules = 302413;
    UIServices::Instance().OpenDescribe(LanguageHelper::GetLanguage(SlotMachineTitle),
                                        {LanguageHelper::GetLanguage(rules)});
}

// --- a draw ---

void UISlotMachineController::OnClickBtn_Tentimes() { Pull(SlotMachineRules::ManyDraws); }

void UISlotMachineController::Pull(int count) {
    constexpr int notEnough = 110116, luckyCoins = 116172;
    if (_isInSlot) return;
    if (!Machine().HaveConsumeItem(count))
        return UIServices::Instance().ShowToast(
            LanguageHelper::GetLanguageFormat(notEnough, {LanguageHelper::GetLanguage(luckyCoins)}));
    // Set before the request goes out, so that taps made while waiting for the answer are ignored.
    // Both answers lead to EndDraw in the end, the first by way of the light.
    _isInSlot = true;
    Pingpong->Play({}, -1);
    ServerHelper::raffle(count, Guard([this] { StartLight(); }), Guard([this](const auto&...) { EndDraw(); }));
}

// Needs CurSoltsConfigId to hold the new draw already. An id that is not on the ring is passed
// over, and one drawn twice gives its place twice, so the light rests there on two laps.
void UISlotMachineController::StartLight() {
    std::vector<int> places;
    for (const int prize : Machine().CurSoltsConfigId) {
        const auto cell = std::ranges::find(_slotItems, prize, &SlotItem::PrizeId);
        if (cell != _slotItems.end()) places.push_back(static_cast<int>(cell - _slotItems.begin()));
    }
    // SlotLight needs at least one prize, so without any place the awards are shown at once.
    if (places.empty()) return ShowResults();
    SetPart(ContentPane()->GetController("InSlot"), 1);
    ShowCoins();
    _light.emplace(static_cast<int>(_slotItems.size()), places);
}

void UISlotMachineController::DoUpdate() {
    constexpr int tickSound = 11018, stopSound = 11019;
    // Without a light, or when it hasn't moved in this tick, there is nothing to do.
    const auto move = _light ? _light->Advance(Time::FixedDelta) : std::nullopt;
    if (!move) return;
    SlotItem& cell = _slotItems[move->Place];
    if (move->IsPrize) {
        // A second stop on the same cell turns its "x1" into "x2".
        cell.SetState(cell.Count + 1);
        AudioServices::Instance().Play2DSound(stopSound);
    } else {
        AudioServices::Instance().Play2DSound(tickSound);
        if (cell.Count == 0) cell.View->GetTransition("shake")->Play(); // a prize stays lit
    }
    // The light is over in the same move that reaches its last prize. Advance gives no move after
    // that, so this is called once for each light.
    if (_light->IsOver()) CheerPrizes();
}

void UISlotMachineController::CheerPrizes() {
    Pingpong->Stop();
    std::function<void()> then = [this] { ShowResults(); };
    // The exchange hands the callback to the first won cell and leaves the others an empty one, so
    // ShowResults is not called once per shaking cell.
    for (const SlotItem& cell : _slotItems)
        if (cell.Count > 0) cell.View->GetTransition("KeepShake")->Play(std::exchange(then, {}));
}

void UISlotMachineController::ShowResults() {
    // Comes first so that the ring is at rest and a new draw is possible by the time the awards
    // open.
    EndDraw();
    if (!Machine().SlotResult.empty()) UIServices::Instance().OpenGetAward(Machine().SlotResult, true);
    UpdatePanel(false);
}

// Undoes what Pull, StartLight and DoUpdate have set. It may also run with no draw under way, as
// it does on opening.
void UISlotMachineController::EndDraw() {
    _isInSlot = false;
    _light.reset();
    Pingpong->Stop();
    for (SlotItem& cell : _slotItems) cell.SetState(0);
    SetPart(ContentPane()->GetController("InSlot"), 0);
}

} // namespace Morvell
