#pragma once
// The buttons of the two menus beside the town: when each one shows, what it is called and where it leads.

#include "game/ui/UiEnum.h"

#include <span>
#include <string>

namespace Morvell {

// The places of the buttons in their lists.
enum class LeftBtnType {
    SignIn, Ranking, Task, SlotMachine, Activity, Recharge, Carnival, MonthCard, SpringSign, Setting
};
enum class RightBtnType {
    GrowthFund, LevelGift, OperationGift, ChapterGift, LimitExchange, OptionalGift, FragmentCollect, Gift, MoneyPot,
    LimitSale, PopGift, Carnival
};

struct BtnInfo {
    int FunctionId; ///< a row of FunctionConfig, or only a key for GetFunctionBtnStatus
    int HintId;
    int Title; ///< 0: the layout's
    UiEnum Window;
    void (*Open)(UiEnum window);

    /// An event's button counts down to its end.
    struct Countdown {
        std::string (*TimeText)();
        bool (*IsOver)();
    } Time{};
    /// Another title for the time being, or 0.
    int (*SpecialTitle)() = nullptr;
};

namespace HomeButtons {
std::span<const BtnInfo> LeftBtnInfos();
std::span<const BtnInfo> RightBtnInfos();
/// Whether the button of this function shows now.
bool GetFunctionBtnStatus(int functionId);
} // namespace HomeButtons

} // namespace Morvell
