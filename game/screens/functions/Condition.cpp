/*
 * Decides whether a requirement of the player is met by finding its type in a table of small tests
 * that read the live services. Nothing is cached, so two calls may give different answers as the
 * player advances. The text for the player is chosen by separate branches, so a new type needs a
 * row for the test and a branch for its text.
 */
#include "game/screens/functions/Condition.h"

#include "engine/base/Log.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/LevelService.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/shop/wish/WishService.h"

namespace Morvell {

namespace {
struct Kind {
    ConditionType Type;
    bool (*Holds)(int value);
};

// WishSwitch turns the state of the well into 1 or 0: a value of 1 holds while it is open, a value
// of 0 at any time.
const Kind Kinds[] = {
    {ConditionType::FightTime, [](int value) { return PlayerDataServices::Instance().CoustomData.FightTime >= value; }},
    {ConditionType::RoleLevel, [](int value) { return PlayerDataServices::Instance().PlayerLevel >= value; }},
    {ConditionType::Chpater, [](int value) { return LevelService::Instance().UnlockChapter > value; }}, // a later one
    {ConditionType::PagodaIndex, [](int value) { return PagodaServices::Instance().PassPagodaIndex_Max >= value; }},
    {ConditionType::CarnivalID, [](int value) { return CarnivalService::Instance().GetCarnivalID() >= value; }},
    {ConditionType::WishSwitch, [](int value) { return value <= (WishService::Instance().CheckWishOpen() ? 1 : 0); }},
};
} // namespace

bool Condition::Check() const {
    for (const Kind& kind : Kinds)
        if (kind.Type == ConditionType) return kind.Holds(ConditionValue);
    // A type without a row counts as not met, so whatever waits for it stays closed.
    return false;
}

std::string Condition::GetDescribeText() const {
    // Chapter values are counted from firstChapter: 10003 is shown to the player as 3.
    constexpr int afterChapter = 130186, atLevel = 302200, opensIn = 130185, firstChapter = 10000;
    if (ConditionType == ConditionType::Chpater)
        return LanguageHelper::GetLanguageFormat(afterChapter, {ConditionValue - firstChapter});
    if (ConditionType == ConditionType::RoleLevel) return LanguageHelper::GetLanguageFormat(atLevel, {ConditionValue});
    if (ConditionType == ConditionType::WishSwitch)
        return LanguageHelper::GetLanguage(opensIn) + " " + WishService::Instance().OpenNeedTimeText();
    LogError("暂时没有配置该类型的文本！");
    return "";
}

} // namespace Morvell
