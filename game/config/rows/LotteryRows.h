#pragma once
// The slot machine, the turntable and the wishes.

#include "game/config/Row.h"

namespace Morvell {

/// One step of the slot machine.
struct RaffleConfig : IConfig {
    int RaffleTime = 0; ///< draws that it takes
    std::vector<std::string> Award; ///< rewards
    std::vector<std::string> Award_Op; ///< optional rewards
    std::vector<int> BGState; ///< background states
    ROW_COLUMNS(RaffleTime, Award, Award_Op, BGState)
};

/// One prize of the slot machine.
struct RafflePoolConfig : IConfig {
    int Type = 0; ///< prize type; 2: a prize of the board
    std::string Award; ///< the prize, an item text
    int QianId = 0; ///< unused
    int Weight = 0; ///< how often it is drawn, beside the others
    static constexpr int RingType = 2;
    ROW_COLUMNS(Type, Award, QianId, Weight)
};

/// One sector of the battle turntable; ids from 10001.
struct TurnplateAwardConfig : IConfig {
    static constexpr int FirstId = 10001, Slots = 6; ///< a row for each slot of the wheel
    int TargetType = 0; ///< place in the chapter's TurntableReward: 0 coins, else gems
    int RateValue = 0; ///< multiplier of that reward
    int Weight = 0; ///< draw weight
    ROW_COLUMNS(TargetType, RateValue, Weight)
    bool IsGold() const { return TargetType == 0; }
};

/// One wish level.
struct WishConfig : IConfig {
    std::vector<int> WishPoolId; ///< WishPoolConfig ids of the level's pools
    int WishPoolOpMin = 0; ///< so many other rewards are won before the chosen one can be
    int WishPoolOpId = 0; ///< WishPoolConfig id of the optional pool; shown before the pools of WishPoolId
    int UseItem = 0; ///< item paid per wish
    int Cost = 0; ///< count of that item paid per wish
    int CoinLimit = 0; ///< won battles bring at most so many of that item a day
    int CoinRandom = 0; ///< the chance that one does, in percent
    ROW_COLUMNS(WishPoolId, WishPoolOpMin, WishPoolOpId, UseItem, Cost, CoinLimit, CoinRandom)
};

/// One pool of wishes.
struct WishPoolConfig : IConfig {
    int WishAwardlType = 0; ///< 1: Award; else one of Award_Op
    std::string Award; ///< the reward, an item text
    std::vector<std::string> Award_Op; ///< the rewards to choose from, item texts
    ROW_COLUMNS(WishAwardlType, Award, Award_Op)
};

/// A pack that the wishing well sells.
struct WishGiftConfig : IConfig {
    int Discount = 0; ///< text id of its worth
    int PayID = 0; ///< ShopId row
    int MaxCount = 0; ///< purchases while the well is open
    std::vector<std::string> Award; ///< item texts
    std::vector<std::string> Award_Op; ///< item texts to choose one from
    ROW_COLUMNS(Discount, PayID, MaxCount, Award, Award_Op)
};

/// One wish task.
struct WishTaskConfig : IConfig {
    int WishTime = 0; ///< wish count of the task
    std::string Award; ///< reward, an item text
    ROW_COLUMNS(WishTime, Award)
};

} // namespace Morvell
