/*
 * Tests cells whose text or length has to obey a rule that reading the table doesn't enforce.
 * CheckCells hands CheckRows a column, a reason and a predicate for each rule, and CheckRows
 * reports the line of each row that fails. The rules don't depend on each other, so their order
 * matters only for the order of the reports.
 */
#include "game/config/CheckCells.h"

#include "engine/base/Record.h"
#include "game/config/ConfigService.h"
#include "game/config/DayTexts.h"
#include "game/config/PassRules.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/config/rows/RankRows.h"
#include "game/config/rows/SettingRows.h"
#include "game/config/rows/TaskRows.h"

#include <algorithm>

namespace Morvell {
namespace {

// Times are seconds of one day. A gift from 43200 to 50400 passes if its energy is positive, and
// an end of exactly 86400 is allowed. Begin must lie before End, so a gift can't run past
// midnight.
bool IsEnergyGift(const std::string& text) {
    constexpr int day = 24 * 60 * 60;
    const auto gift = ReadEnergyGift(text);
    return gift && gift->Begin >= 0 && gift->Begin < gift->End && gift->End <= day && gift->Energy > 0;
}

// The whole text must read as a list, and then each entry must name a monster that exists, with
// positive Hp. A growth of zero is fine.
bool IsRankedLife(const std::string& text) {
    std::vector<RankBornProperty> kinds;
    return Engine::ReadRecord(text, kinds) && std::ranges::all_of(kinds, [](const RankBornProperty& kind) {
        return ConfigService::TryGet<MonsterConfig>(kind.MonsterID) && kind.Hp > 0 && kind.HpAddValue >= 0;
    });
}

// A table that isn't loaded is skipped. The predicate gets the whole row, so a rule can compare
// two columns.
template <class Row, class IsRight>
void CheckRows(const TableReport& report, const char* column, const char* reason, IsRight isRight) {
    if (const ACategory<Row>* table = ConfigService::GetCategory<Row>())
        for (const Row* row : table->GetAll())
            if (!isRight(*row)) report({std::string(RowName<Row>()), row->Line, column, reason});
}

} // namespace

void CheckCells(const TableReport& report) {
    CheckRows<SignInConfig>(report, "EnergyRecover", "is no begin_end_energy within a day",
                            [](const SignInConfig& month) { return std::ranges::all_of(month.EnergyRecover, IsEnergyGift); });
    CheckRows<GradeLevelAwardConfig>(report, "TargetLevel", "needs a level for each AwardID",
                                     [](const auto& fund) { return fund.TargetLevel.size() == fund.AwardID.size(); });
    // Offers with an ADName need no price. Others need at least BuyCount prices: 2 prices for 3
    // purchases are reported, 4 are not.
    CheckRows<BuyEnergyConfig>(report, "Price", "needs a price for each of the day's purchases", [](const auto& offer) {
        return !offer.ADName.empty() || std::ssize(offer.Price) >= offer.BuyCount;
    });
    CheckRows<WarBaseConfig>(report, "PayGet", "is no 1_energy|2_percent",
                             [](const auto& pass) { return PassRules::ReadBonus(pass.PayGet).has_value(); });
    // The table mixes settings of many forms, so rows with another Id pass unread.
    CheckRows<Dictconfig>(report, "value", "is no list of monsters with their life", [](const Dictconfig& setting) {
        return setting.Id != RankBornProperty::Setting || IsRankedLife(setting.value);
    });
}

} // namespace Morvell
