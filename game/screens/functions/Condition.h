#pragma once
// One thing that a function of the game or a farm plot waits for: a player level, a chapter, ... What each kind asks
// stands in a list in Condition.cpp.

#include "game/config/Enums.h"

#include <string>

namespace Morvell {

struct Condition {
    Condition(Morvell::ConditionType type, int value) : ConditionType(type), ConditionValue(value) {}

    Morvell::ConditionType ConditionType;
    int ConditionValue;

    bool Check() const;
    /// What is still missing, for the player: a chapter, a level, or the time until the wishing well opens.
    std::string GetDescribeText() const;
};

} // namespace Morvell
