/*
 * Keeps a row of counters in step with the player's data and passes their clicks on. AddEvent
 * hooks each counter to changes of its item; a change runs that counter's Refresh, which reads the
 * amount anew and writes it, with versions of their own for level and energy. SetStatus takes
 * order and visibility from a fixed table. A click goes from the component through the counter's
 * onClick to onClickItem. DelEvent undoes AddEvent, and ClosePanel takes the energy counter off
 * the one-second timer.
 */
#include "game/screens/hub/TopBar.h"

#include "engine/base/Log.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiTransition.h"
#include "game/app/account/EnergyCountServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/items/ItemServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/TaskRows.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {

struct StatusInfo {
    GoodsId goodsId;
    bool IsShow;
    int ShowIndex; ///< its place among the counters
};

// Each table lists all seven counters, so a switch leaves none with the place or visibility of the
// status before. Shown counters take places 0 to 3 and hidden ones 4 to 6. A new counter needs an
// entry in all three tables.
const std::vector<StatusInfo>& StatusOf(TopBarStatus status) {
    using enum GoodsId;
    static const std::vector<StatusInfo> mainScreen = {
        {EXP, true, 0},        {Energy, true, 1},        {Gold, true, 2},         {Gem, true, 3},
        {TalentMat, false, 4}, {LingHunStone, false, 5}, {ShenHunStone, false, 6}};
    static const std::vector<StatusInfo> talents = {
        {EXP, true, 0},       {Energy, false, 4},       {Gold, true, 2},         {Gem, true, 3},
        {TalentMat, true, 1}, {LingHunStone, false, 5}, {ShenHunStone, false, 6}};
    static const std::vector<StatusInfo> warSouls = {{Gold, true, 0},         {Gem, true, 1},  {ShenHunStone, true, 2},
                                                     {LingHunStone, true, 3}, {EXP, false, 5}, {Energy, false, 4},
                                                     {TalentMat, false, 6}};
    return status == TopBarStatus::Status1 ? mainScreen : status == TopBarStatus::Status2 ? talents : warSouls;
}

} // namespace

// --- a counter ---

TopBar::TopBarItemBase::TopBarItemBase(GoodsId goodId, const Ref<UiComponent>& component)
    : GoodId(goodId), Com(component), _ToBig(component->GetTransition("ToBig")) {
    // onClick stays empty until TopBar::AddEvent fills it, so a click before that does nothing.
    Com->OnClick.Add(this, "click", [this](UiTouch&) {
        if (onClick) onClick(GoodId);
    });
}

void TopBar::TopBarItemBase::PlayToBig() const {
    if (_ToBig) _ToBig->Play();
}

void TopBar::TopBarItemBase::AddEvent() {
    // Refresh is virtual, so the level and energy counters run their own version on a change.
    // DelEvent names the same GoodId and owner to remove this callback again.
    Player().SetItemChangeAction(GoodId, this, [this] { Refresh(); });
}

void TopBar::TopBarItemBase::DelEvent() { Player().RemoveItemChangeAction(GoodId, this); }

void TopBar::TopBarItemBase::Refresh() {
    if (!ItemServices::Instance().CanUseRefreshEffect(GoodId)) SetValue(Player().GetItemNum(GoodId));
}

void TopBar::TopBarItemBase::SetValue(int value) {
    SetPart(Com.As<UiButton>(), StringHelper::SetNumToKMB(std::to_string(value)));
}

// --- level ---

TopBar::ExpBarItem::ExpBarItem(GoodsId goodId, const Ref<UiComponent>& component)
    : TopBarItemBase(goodId, component), Pro_EXP(component.As<UiProgressBar>()),
      Text_Lv(component->GetText("Text_Lv")) {}

void TopBar::ExpBarItem::AddEvent() {
    TopBarItemBase::AddEvent();
    EventServices::AddListener<&ExpBarItem::OnUpLevel>(CustomEventType::UpLevel_Player, this);
}

void TopBar::ExpBarItem::DelEvent() {
    TopBarItemBase::DelEvent();
    EventServices::RemoveListener<&ExpBarItem::OnUpLevel>(CustomEventType::UpLevel_Player, this);
}

// Replaces the base version without calling it, so experience goes to the bar and not through
// SetValue. For a level without a PlayerExpConfig row the number is still shown, while the bar
// stays as it was.
void TopBar::ExpBarItem::Refresh() {
    const int level = Player().PlayerLevel;
    SetPart(Text_Lv, std::to_string(level));
    const PlayerExpConfig* row = ConfigService::Get<PlayerExpConfig>(level);
    if (!Pro_EXP || !row) return;
    Pro_EXP->SetMax(static_cast<float>(row->NeedExp));
    Pro_EXP->SetValue(static_cast<float>(Player().GetItemNum(GoodId)));
}

// --- energy ---

TopBar::EnergyItem::EnergyItem(GoodsId goodId, const Ref<UiComponent>& component)
    : TopBarItemBase(goodId, component), Text_EnergyRecoverTime(component->GetText("Text_Time")) {}

void TopBar::EnergyItem::Refresh() {
    TopBarItemBase::Refresh();
    // Joined again on each Refresh, because RefreshEnergyTime leaves the timer once energy is
    // full. The direct call after it spares the text the wait for the next tick.
    TimerService::Instance().OneSecondIncrease.Add<&EnergyItem::RefreshEnergyTime>(this);
    RefreshEnergyTime();
}

void TopBar::EnergyItem::SetValue(int value) {
    SetPart(Com.As<UiButton>(), fmt::format("{}/{}", value, Player().MaxEnergy));
}

void TopBar::EnergyItem::ClosePanel() {
    TimerService::Instance().OneSecondIncrease.Remove<&EnergyItem::RefreshEnergyTime>(this);
}

void TopBar::EnergyItem::RefreshEnergyTime() {
    std::int64_t left = -1;
    if (!Player().NotMaxEnergy()) {
        ClosePanel();
        // This has to be the base version: EnergyItem::Refresh would join the timer again and call
        // back into this method, without end while energy is full. The amount still appears with
        // its maximum, since SetValue is virtual.
        TopBarItemBase::Refresh();
    } else if (TimeHelper::IsGetWebTime()) {
        left = EnergyCountServices::Instance().NextrecoverTime - TimeHelper::ClientNowSeconds();
    }
    if (!Text_EnergyRecoverTime) return;
    // left stays at -1, which hides the text, when energy is full or the web time is not there
    // yet. With NextrecoverTime 1000 and the clock at 970 it is 30 and shown; at 1000 it is 0 and
    // still shown, at 1001 it is hidden.
    Text_EnergyRecoverTime->SetVisible(left >= 0);
    if (left >= 0) Text_EnergyRecoverTime->SetText(TimeHelper::SencondToUI(left, UITextTimeType::T5));
}

// --- the bar ---

TopBar::TopBar(const Ref<UiComponent>& contentPanel) : barList(contentPanel->GetList("List")) {
    const auto counter = [&](const char* name) { return barList->GetCom(name); };
    const auto add = [&]<class Item>(std::unique_ptr<Item> item) { Items.push_back(std::move(item)); };
    add(std::make_unique<ExpBarItem>(GoodsId::EXP, counter("EXP")));
    add(std::make_unique<EnergyItem>(GoodsId::Energy, counter("Energy")));
    add(std::make_unique<TopBarItem>(GoodsId::Gold, counter("Gold")));
    add(std::make_unique<TopBarItem>(GoodsId::Gem, counter("Diamond")));
    add(std::make_unique<TopBarItem>(GoodsId::TalentMat, counter("Talent")));
    add(std::make_unique<TopBarItem>(GoodsId::LingHunStone, counter("LingHunStone")));
    add(std::make_unique<TopBarItem>(GoodsId::ShenHunStone, counter("ShenHunStone")));
}

TopBar::TopBarItemBase& TopBar::GetItem(GoodsId goodsId) const {
    const auto found = std::ranges::find(Items, goodsId, [](const auto& item) { return item->GoodId; });
    // SetStatus looks up its table entries here too, so an entry without a counter built in the
    // constructor throws on the switch.
    if (found == Items.end()) throw Error("the top bar has no counter of " + std::to_string(static_cast<int>(goodsId)));
    return **found;
}

void TopBar::SetStatus(TopBarStatus status) {
    CurStatus = status;
    for (const StatusInfo& info : StatusOf(status)) {
        TopBarItemBase& item = GetItem(info.goodsId);
        barList->SetChildIndex(item.Com, info.ShowIndex);
        item.Com->SetVisible(info.IsShow);
        if (info.IsShow) item.Refresh();
    }
}

void TopBar::AddEvent() {
    for (const auto& item : Items) {
        item->AddEvent();
        // onClickItem is read only when a click comes, so the owner may set it before or after
        // AddEvent.
        item->onClick = [this](GoodsId goodsId) { OnClickBarItem(goodsId); };
    }
}

void TopBar::DelEvent() {
    for (const auto& item : Items) {
        item->DelEvent();
        item->onClick = {};
    }
}

void TopBar::OnClickBarItem(GoodsId goodsId) const {
    if (onClickItem) onClickItem(goodsId);
}

void TopBar::Refresh() {
    for (const auto& item : Items) item->Refresh();
}
void TopBar::OpenPanel() {
    for (const auto& item : Items) item->OpenPanel();
}
void TopBar::ClosePanel() {
    for (const auto& item : Items) item->ClosePanel();
}

} // namespace Morvell
