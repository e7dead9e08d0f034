// Errands in what comes and goes: the well, the slot machine, the jigsaw, the holiday and the trade-in.

#include "game/activities/jigsaw/FragmentCollectServices.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/rows/FarmRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/slots/GiftSlots.h"
#include "game/shop/wish/WishService.h"
#include "tests/player/Errands.h"

#include <fmt/format.h>

namespace Morvell::Errands {

// The same test decides whether he goes to the well and when he stops, so he comes back once the
// well closes, is emptied or costs more than he holds.
void MakeWishes(Walker& me) {
    const WishService& well = WishService::Instance();
    const auto canWish = [&] {
        return well.CheckWishOpen() && !well.IsEmptied() &&
               Player().HaveItemNum(well.CurWishConfig->UseItem, well.CurWishConfig->Cost);
    };
    if (!canWish() || !me.Enter(TownHouse::Well)) return;
    while (canWish()) {
        if (!well.HaveSelectedCustomWish()) {
            me.Press("Panel_Wishing/Com_SelectItem");
            me.Choose();
        }
        // The very first wish has a window in between: Btn_Wishing is pressed, and then its OK
        // brings the gain. Later wishes pay on Btn_Wishing itself.
        const bool isFirst = well.GotWishItemCount() == 0;
        if (isFirst) me.Press("Panel_Wishing/Btn_Wishing");
        me.PressForGain(isFirst ? "Panel_PopWindow/Btn_OK" : "Panel_Wishing/Btn_Wishing");
        // The prize shows in one of two ways: Panel_Receive opens, or the mask just goes. The mask
        // must be gone before the next round, for canWish() knows nothing of it.
        me.Hand.Until("the prize", [&] {
            return !me.Hand.Find("Panel_Wishing/Com_Mask") || Walker::IsOpen(UiEnum::Panel_Receive);
        });
        me.CloseRewards();
        me.Hand.UntilGone("Panel_Wishing/Com_Mask");
    }
    me.Diary.Modes.insert("well");
}

void PlaySlotMachine(Walker& me) {
    constexpr int manyDraws = 10, lastHours = 12;
    const SlotMachineServices& machine = SlotMachineServices::Instance();
    // With 12 hours (43200 s) or more to go he saves up for ten draws; below that, enough for one
    // will do.
    const int draws = machine.GetCloseTime() < lastHours * 3600 ? 1 : manyDraws;
    if (!machine.IsSlotMachineOpen() || !machine.IsSlotMachineUnLock() || !machine.HaveConsumeItem(draws)) return;
    if (!me.OpenFromTown("LeftMenu/Btn_SlotMachine")) return;
    while (machine.HaveConsumeItem(draws)) {
        // In the last hours, enough for 23 draws makes two presses of ten and three single ones;
        // earlier, the three are kept.
        me.Press(machine.HaveConsumeItem(manyDraws) ? "Panel_SlotMachine/Btn_Tentimes" : "Panel_SlotMachine/Btn_Onece");
        me.Hand.Tap("Panel_SlotMachine/Btn_Skip", 10);
        me.TakeReward();
    }
    // The bound is inclusive: index 0 means one task to look at, a negative index none.
    for (int task = 0; task <= machine.CanGetAwardIndex(); ++task) {
        if (machine.RaffleInfos.at(task).State != 0) continue;
        me.Press(fmt::format("Panel_SlotMachine/Btn_Task{}/Btn_SoltMachine", task));
        me.Choose();
    }
    me.Diary.Modes.insert("slots");
}

void PlaceJigsawPieces(Walker& me) {
    const FragmentCollectServices& jigsaw = FragmentCollectServices::Instance();
    const auto canPlace = [&] {
        return jigsaw.IsOpen() && !jigsaw.IsLighMax() &&
               Player().HaveItemNum(jigsaw.SpringFestival->Config->JigsawItemId, 1);
    };
    if (!canPlace() || !me.OpenFromTown("RightMenu/Btn_FragmentCollect")) return;
    while (canPlace()) me.PressForGain("Panel_Jigsaw/Btn_Light");
    // The rows lie one above the reward's index: reward 0 is pressed at row 1.
    for (int reward = 0; reward < std::ssize(jigsaw.SpringFestival->process); ++reward) {
        if (jigsaw.CanGetAward(reward) != FragmentCollectServices::Award::CanGet) continue;
        me.Press(fmt::format("Panel_Jigsaw/List_Rate/{}", reward + 1));
        me.Choose();
    }
    me.Diary.Modes.insert("jigsaw");
}

void ClaimHoliday(Walker& me) {
    const SpringFestivalServer& holiday = SpringFestivalServer::Instance();
    if (!holiday.IsOpen() || !holiday.HaveHint() || !me.OpenFromTown("LeftMenu/Btn_SpringSign")) return;
    for (int day = 0; day < std::ssize(holiday.SignInfos); ++day) {
        // The pointer is copied, so the gift lives on even if SignInfos is filled anew during the
        // presses.
        const std::shared_ptr<SignInfo> gift = holiday.SignInfos[day];
        if (!holiday.CanGetAward(*gift)) continue;
        // What can be selected is chosen slot by slot before Btn_Get asks for the day's gift.
        for (int slot = 0; slot < std::ssize(gift->giftInfo); ++slot) {
            if (!IsCanSelect(gift->giftInfo[slot])) continue;
            me.Press(fmt::format("Panel_SpringSignIn/List_Item/{}/List_Award/{}", day, slot));
            me.Choose();
        }
        me.PressForGain(fmt::format("Panel_SpringSignIn/List_Item/{}/Btn_Get", day));
    }
    me.Diary.Modes.insert("holiday");
}

void TradeInPets(Walker& me) {
    constexpr int mostPointsOfASmallPet = 3;
    LimitExchangeService& tradeIn = LimitExchangeService::Instance();
    if (!tradeIn.IsActivityOpen()) return;
    const LimitExchangeInfo trade = tradeIn.LimitExchangeMsg.gifts.at(0);
    if (trade.buyCount < 1 || !Player().HaveItemNum(trade.priceItems.at(0).configId, trade.priceItems[0].count)) return;
    tradeIn.ReadPetDatas();
    std::vector<int> cells;
    int points = 0;
    // Takes small pets in list order until the price is reached. For 5 points and scores 3, 4, 1,
    // 3 it takes 3, passes over 4, and takes 1 and 3, which makes 7. The cells are kept because
    // they are also the rows to press in Panel_SelectPet.
    for (int cell = 0; cell < std::ssize(tradeIn.PetDatas) && points < trade.pricePoints; ++cell) {
        if (tradeIn.PetDatas[cell].Score > mostPointsOfASmallPet) continue;
        points += tradeIn.PetDatas[cell].Score;
        cells.push_back(cell);
    }
    if (points < trade.pricePoints || !me.OpenFromTown("RightMenu/Btn_LimitExchange")) return;
    me.Press("Panel_LimitExchange/List_Item/1");
    for (const int cell : cells) me.Press(fmt::format("Panel_SelectPet/List_Content/{}", cell));
    me.Press("Panel_SelectPet/Btn_OK");
    // Paying too much, as 7 for 5, brings up an inquiry. Then Btn_Exchange is a plain press and
    // the gain comes with the inquiry's OK.
    const bool isAsked = points > trade.pricePoints;
    if (isAsked) me.Press("Panel_LimitExchange/Btn_Exchange");
    me.PressForGain(isAsked ? "Panel_CommonInquiry/Btn_OK" : "Panel_LimitExchange/Btn_Exchange");
    me.Diary.Modes.insert("trade-in");
}

} // namespace Morvell::Errands
