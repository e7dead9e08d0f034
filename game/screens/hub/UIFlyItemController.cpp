/*
 * Lets icons fly from a starting point to the counter of a reward. SetData queues a job, and
 * DoUpdate releases its icons one at a time at random intervals. Each icon bursts out, flies to
 * its target and shrinks, and Recycle then hands it back. A job counts the icons still to come and
 * those in the air, and leaves the list when both are zero; when the list is empty the window
 * closes. The first landing of a job broadcasts the whole amount.
 */
#include "game/screens/hub/UIFlyItemController.h"

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/ui/UiTween.h"
#include "game/app/framework/EventServices.h"
#include "game/app/sound/AudioServices.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/screens/hub/FlyTargets.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace Morvell {

namespace {

/// How many icons stand for an amount.
int IconCount(int number) {
    if (number == 1) return 1;
    struct Band {
        int Min, Max;
    };
    // Bands exclude Min and include Max: 4 still draws from Range(1, 4), while 5 draws from
    // Range(4, 8). A number that no band holds, such as 20, takes the last range.
    constexpr Band bands[] = {{1, 4}, {4, 8}, {8, 15}};
    for (const Band& band : bands)
        if (number > band.Min && number <= band.Max) return LooksRandom::Range(band.Min, band.Max);
    return LooksRandom::Range(bands[2].Min, bands[2].Max);
}

} // namespace

// --- flights ---

void UIFlyItemController::SetData(int number, FlyItemMoveTargetType target, Vec2 startPos, const ItemConfig* item,
                                  const EquipConfig* equip) {
    // The number of icons is for the eye only; the amount itself travels along unchanged for
    // SendChange.
    showNumber.push_back(std::make_shared<FlyItemJob>(FlyItemJob{.waitCreateCount = IconCount(number),
                                                                 .FlyItemMove = target,
                                                                 .StartPos = startPos,
                                                                 .Icon = item    ? item->Icon
                                                                         : equip ? equip->Icon
                                                                                 : "",
                                                                 .number = number}));
}

void UIFlyItemController::DoUpdate() {
    for (const Job& job : showNumber)
        if (job->CanCreate()) ShowFly(job);
}

// The list is emptied before the first broadcast, so an icon that lands later finds no job in
// Recycle and broadcasts nothing more.
void UIFlyItemController::DoClosePanel_Derive() {
    // Counters wait for their flights: those that will not arrive are told now.
    for (const Job& job : std::exchange(showNumber, {})) job->SendChange();
}

bool UIFlyItemController::FlyItemJob::CanCreate() {
    if (waitCreateCount <= 0) return false;
    createCD.x += Time::FixedDelta;
    // createCD.x is the time since the last icon and createCD.y the wait, drawn anew for each icon
    // up to 0.1 seconds. With steps of 0.02 and a wait of 0.05, the third step releases the icon.
    if (createCD.x < createCD.y) return false;
    constexpr float longest = 0.1f;
    createCD = {0, LooksRandom::Range(0.f, longest)};
    --waitCreateCount;
    ++haveCount;
    return true;
}

void UIFlyItemController::FlyItemJob::SendChange() {
    // The old value tells whether the amount was sent already. A job of 20 with 10 icons sends
    // AddResourceEffect once, with 20, not in ten parts.
    if (std::exchange(sendChange, true)) return;
    EventServices::Broadcast(CustomEventType::AddResourceEffect, FlyItemMove, number);
}

bool UIFlyItemController::FlyItemJob::OnRecycleCom() {
    SendChange();
    EventServices::Broadcast(CustomEventType::FlyOnResourceEffect, FlyItemMove);
    // Zero icons in the air is not enough: with 3 icons, the first may land before the second is
    // made, and the job must stay for the other 2.
    return --haveCount == 0 && waitCreateCount == 0;
}

// --- icons ---

void UIFlyItemController::ShowFly(const Job& job) {
    // The place is looked up for each icon, so a window that opens or closes during a job changes
    // where the next icons go.
    GetFlyItem().SetData(job, FlyTargets::GetGlobalPos(job->FlyItemMove));
}

UIFlyItemController::Com_FlyItem_0& UIFlyItemController::GetFlyItem() {
    const Ref<UiComponent> component = UIServices::Instance().CreateRepeatGCom(UiPackageEnum::Public, "Com_FlyItem_0");
    ContentPane()->AddChild(component);
    return UiKitHelper::GetUiListChild<Com_FlyItem_0>(
        component, [this](Com_FlyItem_0& icon) { icon.OnEnd = [this](Com_FlyItem_0& ended) { Recycle(ended); }; });
}

void UIFlyItemController::Recycle(Com_FlyItem_0& icon) {
    // Jobs are compared as pointers, so two flights with equal contents stay apart. The icon lets
    // go of its job only after the erase, which still needs it.
    const auto found = std::ranges::find(showNumber, icon.FlyItemJob);
    if (found != showNumber.end() && icon.FlyItemJob->OnRecycleCom()) std::erase(showNumber, icon.FlyItemJob);
    icon.FlyItemJob = nullptr;
    UIServices::Instance().RecycleRepeatGCom(icon.Com);
    if (showNumber.empty()) ClosePanel();
}

UIFlyItemController::Com_FlyItem_0::Com_FlyItem_0(const Ref<UiComponent>& component)
    : Com(component), Icon(component->GetLoader("Icon")) {
    Com->SetPivot(Vec2(0.5f), true);
}

void UIFlyItemController::Com_FlyItem_0::SetData(Job job, Vec2 end) {
    SetPart(Icon, PublicUrl(job->Icon));
    FlyItemJob = std::move(job);
    endPos = end;
    // Components are used again, so the mark, place and scale of the flight before are reset here.
    doEnd = false;
    Com->SetPosition(FlyItemJob->StartPos);
    Com->SetScale(Vec2(0));
    PlaySound_BeginMove();
    constexpr float radius = 100, seconds = 0.5f;
    const Vec2 burst(LooksRandom::Range(-radius, radius), LooksRandom::Range(-radius, radius));
    UiTween::Scale(Com, Vec2(1), seconds);
    UiTween::Move(Com, FlyItemJob->StartPos + burst, seconds).OnComplete([this] { DoStart(); });
}

void UIFlyItemController::Com_FlyItem_0::PlaySound_BeginMove() const {
    using enum FlyItemMoveTargetType;
    constexpr int goldSound = 11008, gemSound = 11009;
    const auto target = FlyItemJob->FlyItemMove;
    if (target == JinBi || target == CombatJinBi) AudioServices::Instance().Play2DSound(goldSound);
    if (target == ZuanShi || target == SettleSavingDiamond) AudioServices::Instance().Play2DSound(gemSound);
}

void UIFlyItemController::Com_FlyItem_0::DoStart() {
    constexpr float speed = 2500, shortest = 0.1f;
    const Vec2 from = Com->Position();
    // The time follows from the distance at 2500 units a second: 1000 units take 0.4 seconds. 100
    // units would take 0.04 and are raised to 0.1.
    moveTime = std::max(glm::length(endPos - from) / speed, shortest);
    UiTween::To(Com, from, endPos, moveTime)
        .Easing(Ease::Linear)
        .OnUpdate2([this](Vec2 place, float fraction) {
            Com->SetPosition(place);
            OnMove(fraction);
        })
        .OnComplete([this] { OnEnd(*this); });
}

void UIFlyItemController::Com_FlyItem_0::OnMove(float fraction) {
    constexpr float end = 0.8f;
    if (doEnd || fraction < end) return;
    doEnd = true;
    // The shrinking fills the last fifth of the flight, 0.08 seconds of 0.4, and so ends with the
    // landing. doEnd keeps later updates from starting it again.
    UiTween::Scale(Com, Vec2(0), moveTime * (1 - end)).Easing(Ease::Linear);
}

} // namespace Morvell
