/*
 * Compares what shops, gifts, pots and sign-in months give with what the same money or gems would
 * buy, and reports rows that promise too much or cost too little. Goods are turned into gems by
 * one GemPrices and money by GemsFor, which reads the gem packs of the shop; a badge is held
 * against the ratio of the two. The checks don't depend on each other's order, but they need their
 * tables loaded, which CheckOffers tests before it builds the checker.
 */
#include "game/config/CheckOffers.h"

#include "game/config/CheckTables.h"
#include "game/config/Enums.h"
#include "game/config/GemPrices.h"
#include "game/config/PassRules.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaPrizeRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/GiftRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/LotteryRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/config/rows/PayPlanRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/config/rows/TowerRows.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace Morvell {
namespace {

constexpr int GemId = static_cast<int>(GoodsId::Gem);
constexpr double Cent = 0.01;

class OfferChecker {
public:
    explicit OfferChecker(const TableReport& report) : _report(report) {}

    void Check() {
        CheckGemPacks();
        CheckPots();
        CheckKeys();
        CheckBadges();
        for (const auto* step : ConfigService::GetAll<PayPlanConfig>()) CheckPaidStep(*step);
        for (const auto* step : ConfigService::GetAll<RechargeLoginConfig>()) CheckPaidStep(*step);
        for (const auto* month : ConfigService::GetAll<SignInConfig>()) CheckLateDays(*month);
    }

private:
    template <class Row> void Require(bool isRight, const Row& row, const char* column, std::string reason) const {
        if (!isRight) _report({std::string(RowName<Row>()), row.Line, column, std::move(reason)});
    }

    // --- gems for money ---

    static std::vector<const ShopItemConfig*> GemPacks() {
        // Packs without a price are left out here, so the callers can read Price[0] without a test
        // of their own.
        return ConfigService::Get<ShopItemConfig>([](const ShopItemConfig& good) {
            return good.ShopModelType == ShopModelType::Resource_Diamond && !good.Price.empty();
        });
    }

    /// The most gems that so much money buys in packs of one size.
    double GemsFor(double dollars) const {
        // Only whole packs count. If a pack costs 4.99 and holds 500 gems, 14.99 buys floor(14.995
        // / 4.99) = 3 of them, so 1500 gems. The half cent keeps an exact multiple such as 9.98
        // from falling to one pack through rounding. Without packs the result is 0.
        double most = 0;
        for (const ShopItemConfig* pack : GemPacks())
            most = std::max(most, std::floor((dollars + Cent / 2) / pack->Price[0]) * _prices.OfAwards(pack->AwardID));
        return most;
    }

    void CheckGemPacks() const {
        // GemsFor counts this pack as well, so the limit is at least its own gems. The check fails
        // only when packs of another size bring more for the same money.
        for (const ShopItemConfig* pack : GemPacks())
            Require(_prices.OfAwards(pack->AwardID) >= GemsFor(pack->Price[0]), *pack, "AwardID",
                    "several smaller packs bring more gems");
    }

    /// So a pot is never worth less than it costs, and one that holds twice its gems is worth twice as much.
    void CheckPots() const {
        for (const auto* pot : ConfigService::GetAll<SavingPotConfig>())
            Require(pot->MinValue >= GemsFor(pot->Price), *pot, "MinValue", "the shop sells more gems at this price");
    }

    // --- keys ---

    /// What `count` draws cost in gems where this key opens them; the dearest place counts.
    static int DrawsOf(int key, int count) {
        // A box counts only if it takes this key first and gems otherwise, and if a single or a
        // tenfold draw uses exactly `count` keys. When nothing fits, the result is 0 and sets no
        // lower limit for the price.
        int gems = 0;
        const auto look = [&](const auto& box) {
            if (box.PriorityExpendID != key || box.ExpendID != GemId) return;
            if (box.PriorityExpendNumber == count) gems = std::max(gems, box.ExpendNumber);
            if (box.PriorityExpendNumberTen == count) gems = std::max(gems, box.ExpendNumTen);
        };
        for (const auto* box : ConfigService::GetAll<ShopItemConfig>()) look(*box);
        for (const auto* box : ConfigService::GetAll<ShopWarBoxConfig>()) look(*box);
        return gems;
    }

    void CheckKeys() const {
        // Only the first thing of the first award is taken as the keys. If ten keys open a tenfold
        // draw that costs 2700 gems, the good must cost 2700 or more.
        for (const auto* good : ConfigService::GetAll<ShopItemConfig>()) {
            if (good->ShopModelType != ShopModelType::Keys || good->AwardID.empty()) continue;
            const auto* award = ConfigService::TryGet<AwardConfig>(good->AwardID[0]);
            if (!award || award->GetItems.empty()) continue;
            const ThingText keys = ReadThing(award->GetItems[0]);
            Require(good->ExpendNumber >= DrawsOf(keys.Id, keys.Count), *good, "ExpendNumber",
                    "the keys cost less than what they open");
        }
    }

    // --- badges ---

    static int PercentOf(int text) {
        // The badge is written as text, so atoi reads the digits in front and stops at the first
        // other sign: 300% gives 300. A text that is missing or begins with no number gives 0.
        const auto* row = ConfigService::TryGet<LanguageConfig>(text);
        return row ? std::atoi(row->English.c_str()) : 0;
    }

    // A product that is not there costs 0, which CheckBadge takes as a price it can't judge.
    static double PriceOfProduct(int payId) {
        const auto* product = ConfigService::TryGet<ShopId>(payId);
        return product ? product->GPPrice : 0;
    }

    /// Whatever the buyer chooses, he gets as much.
    double LeastOf(const std::vector<std::string>& options) const {
        // The search starts from the first option and not from 0, or the least would come out as 0
        // for any list. An empty list adds nothing to the pack.
        double least = options.empty() ? 0 : _prices.Of(ReadThing(options[0]));
        for (const std::string& option : options) least = std::min(least, _prices.Of(ReadThing(option)));
        return least;
    }
    double LeastOf(const std::vector<int>& awards) const {
        double least = awards.empty() ? 0 : _prices.OfAward(awards[0]);
        for (const int award : awards) least = std::min(least, _prices.OfAward(award));
        return least;
    }

    template <class Row>
    void CheckBadge(const Row& row, const char* column, int percent, double dollars, double gems) const {
        // Goods worth 1500 gems at a price that buys 500 make 300 percent, so a badge of 300
        // passes and one of 350 is reported. Without a price in dollars there is nothing to
        // compare with, and the badge's own value is used so that the check passes.
        const double truth = dollars > 0 ? 100 * gems / GemsFor(dollars) : percent;
        Require(percent <= truth, row, column, fmt::format("promises {}%, but it is worth {:.0f}%", percent, truth));
    }

    // Serves the three gift tables that share these column names and have their price in ShopId,
    // found through PayID.
    template <class Row> void CheckPackOfProduct(const Row& row) const {
        CheckBadge(row, "Discount", PercentOf(row.Discount), PriceOfProduct(row.PayID),
                   _prices.Of(row.Award) + LeastOf(row.Award_Op));
    }

    void CheckBadges() const {
        // Discount is a multiple in this table and in GiftConfig, so 3 becomes 300 percent. The
        // other tables point to a text.
        for (const auto* row : ConfigService::GetAll<PopGiftConfig>())
            CheckBadge(*row, "Discount", row->Discount * 100, row->Price,
                       _prices.OfAward(row->AwardId) + LeastOf(row->Award_Op));
        for (const auto* row : ConfigService::GetAll<GiftConfig>())
            CheckBadge(*row, "Discount", row->Discount * 100, row->Price, _prices.OfAward(row->AwardID));
        for (const auto* row : ConfigService::GetAll<OptionalGiftConfig>())
            CheckBadge(*row, "Discount", PercentOf(row->Discount), row->Price,
                       _prices.OfAward(row->AwardID) + LeastOf(row->Award_Op1) + LeastOf(row->Award_Op2) +
                           LeastOf(row->Award_Op3));
        for (const auto* row : ConfigService::GetAll<OperateGiftConfig>()) CheckPackOfProduct(*row);
        for (const auto* row : ConfigService::GetAll<WishGiftConfig>()) CheckPackOfProduct(*row);
        for (const auto* row : ConfigService::GetAll<ElementGiftConfig>()) CheckPackOfProduct(*row);
        for (const auto* row : ConfigService::GetAll<ShopItemConfig>())
            if (row->DiscountShow != 0 && row->Price.size() > 1) CheckReducedGood(*row);
        CheckPass();
    }

    /// Its usual price, which is crossed out, says the same as its badge.
    void CheckReducedGood(const ShopItemConfig& good) const {
        const int percent = PercentOf(good.DiscountShow);
        CheckBadge(good, "DiscountShow", percent, good.Price[0], _prices.OfAwards(good.AwardID));
        // For 4.99 and a badge of 300 the limit is (4.99 + 0.01) * 3 = 15, so a usual price of
        // 14.99 passes and 15.99 is reported. Both currencies need a second price here.
        for (const auto* prices : {&good.Price, &good.Price_CN})
            Require(prices->size() > 1 && (*prices)[1] < ((*prices)[0] + Cent) * percent / 100, good, "Price",
                    "the usual price is higher than the badge says");
    }

    // The pass is worth the sum of AwardId over all its levels; CommonAward is not counted.
    // Without its row or a price nothing is checked.
    void CheckPass() const {
        const auto* pass = ConfigService::TryGet<WarBaseConfig>(PassRules::BaseRow);
        if (!pass || pass->Price.empty()) return;
        double gems = 0;
        for (const auto* level : ConfigService::GetAll<WarLevelConfig>())
            gems += _prices.OfAwards(level->AwardId);
        CheckBadge(*pass, "Price", PercentOf(PassRules::WorthText), pass->Price[0], gems);
    }

    // --- what else is promised ---

    /// Prices are a cent below whole dollars: who buys for $4.99 and $9.99 would miss a step of $14.99 by a cent. So
    /// steps stand at multiples of the smallest price or a little below, and in yuan no higher.
    template <class Step> void CheckPaidStep(const Step& step) const {
        const auto packs = GemPacks();
        if (packs.empty() || packs[0]->Price_CN.empty()) return;
        // The unit is the first pack that GemPacks returns. With 4.99, a step of 14.99 rounds to 3
        // units and may stand no higher than about 14.97, so it is reported, because three of the
        // smallest purchases would miss it. The same count of units then limits the price in yuan.
        const double times = std::round(step.Price / packs[0]->Price[0]);
        Require(step.Price < times * packs[0]->Price[0] + Cent / 2, step, "Price", "some purchases miss it by cents");
        Require(step.Price_CN <= times * packs[0]->Price_CN[0], step, "Price_CN", "is harder to reach than in dollars");
    }

    void CheckLateDays(const SignInConfig& month) const {
        // Days without an award or a fee are skipped. Only things of the same id as the fee are
        // compared: a day that costs 30 gems to make up for may not give 50 gems, but it may give
        // something else. The message counts days from 1.
        for (std::size_t day = 0; day < month.AwardIDs.size(); ++day) {
            const auto* award = ConfigService::TryGet<AwardConfig>(month.AwardIDs[day]);
            if (!award || day >= month.RepairExpends.size()) continue;
            const ThingText fee = ReadPrice(month.RepairExpends[day], '_');
            for (const std::string& thing : award->GetItems)
                Require(ReadThing(thing).Id != fee.Id || ReadThing(thing).Count <= fee.Count, month, "RepairExpends",
                        fmt::format("day {} gives more than signing in late costs", day + 1));
        }
    }

    const TableReport& _report;
    const GemPrices _prices;
};

} // namespace

void CheckOffers(const TableReport& report) {
    if (HasTables<AwardConfig, BuyEnergyConfig, CarnivalShopConfig, ElementGiftConfig, ElementShopConfig, EquipConfig,
                  GiftConfig, OperateGiftConfig, OptionalGiftConfig, PayPlanConfig, PopGiftConfig,
                  RechargeLoginConfig, SavingPotConfig, ShopItemConfig, ShopWarBoxConfig, SignInConfig, TrialShopConfig,
                  WarLevelConfig, WishConfig, WishGiftConfig>())
        OfferChecker(report).Check();
}

} // namespace Morvell
