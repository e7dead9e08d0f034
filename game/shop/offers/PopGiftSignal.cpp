/*
 * Turns events of the game into a request for one kind of offer and then has the result shown. An
 * event or the end of a listed battle leads to SetSignal, which asks the server only if the
 * function is open and no offer of the kind runs. When the answer is in, GetPopGiftOver opens the
 * offer over its own window or leaves it to the queue of TimeOperateGiftServices. WaitWebBack
 * spans the whole request, and CanShow is what the queue looks at.
 */
#include "game/shop/offers/PopGiftSignal.h"

#include "engine/base/Log.h"
#include "game/app/framework/EventServices.h"
#include "game/net/AskInTurn.h"
#include "game/net/requests/GiftRequests.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

PopGiftSignal::PopGiftSignal(PopGiftType popGiftType, int functionId) : _type(popGiftType), _functionId(functionId) {
    const auto hear = [this](CustomEventType event) {
        EventServices::AddListener<&PopGiftSignal::SetSignal>(event, this);
    };
    switch (_type) {
    case PopGiftType::UpLevel_Player:
        hear(CustomEventType::UpLevel_Player);
        hear(CustomEventType::UpTalent);
        _battles = {BattleType::ChallengeDay};
        _window = UiEnum::Panel_Talent;
        break;
    case PopGiftType::UpEquip:
        hear(CustomEventType::UpEquip);
        _battles = {BattleType::Activity_Reel, BattleType::Activity_Cavern};
        _window = UiEnum::Panel_Equip;
        break;
    case PopGiftType::BattleOver:
        // No window is set, so an offer of this kind goes through the queue.
        _battles = {BattleType::Main};
        break;
    case PopGiftType::Pet:
        hear(CustomEventType::UpPetLevel);
        _window = UiEnum::Panel_Pet;
        break;
    default:
        LogError("nothing raises offers of the kind {}", static_cast<int>(_type));
    }
    // Heard for every kind; where _battles is empty, as for Pet, OnBattleOver does nothing.
    EventServices::AddListener<&PopGiftSignal::OnBattleOver>(CustomEventType::BattleOver, this);
}

void PopGiftSignal::SetSignal_Data() { CanShow = TimeOperateGiftServices::Instance().IsRunning(_type); }

void PopGiftSignal::OnBattleOver(GameStatus, BattleType battleType) {
    if (std::ranges::count(_battles, battleType) > 0) SetSignal();
}

void PopGiftSignal::SetSignal() {
    // During a request CanShow stays up without the other tests being made again.
    CanShow = WaitWebBack || (FunctionServices::Instance().IsFunctionOpen(_functionId) &&
                              !TimeOperateGiftServices::Instance().IsRunning(_type));
    if (CanShow && !std::exchange(WaitWebBack, true)) // a battle that brings a level raises two kinds
        AskInTurn(this, "triggerTimeGift", [this] { GetPopGift(); });
}

void PopGiftSignal::GetPopGift() {
    // SetEvent may destroy the signal while the answer is under way, hence the test of the Ref.
    // Both callbacks are the same, because the outcome is read from the list of offers.
    const auto over = [self = Ref<PopGiftSignal>(this)](const auto&...) {
        if (self) self->GetPopGiftOver();
    };
    ServerHelper::triggerTimeGift(_type, over, over);
}

void PopGiftSignal::GetPopGiftOver() {
    TimeOperateGiftServices& offers = TimeOperateGiftServices::Instance();
    UIServices& windows = UIServices::Instance();
    WaitWebBack = false;
    if (!offers.IsRunning(_type)) {
        CanShow = false;
    } else if (_window && windows.IsWindowOpen(*_window) && !GuideServices::Instance().CurrentGuide()) {
        windows.OpenPopGift(_type);
        // Lowered by hand, since this way past the queue does not go through CheckHavePop, and the
        // offer would be shown a second time.
        CanShow = false;
        windows.UpdateWindow(UiEnum::Panel_Home);
    } else {
        // CanShow is left as it is, because TryOpenPopGift queues nothing unless a signal has it
        // raised.
        offers.TryOpenPopGift(_type);
    }
}

} // namespace Morvell
