// The shop on the server: the chances of its boxes, and what it refuses.

#include "game/config/ShopRules.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/records/ShopRecords.h"
#include "server/requests/BoxDraws.h"
#include "tests/server/Paying.h"

#include <cmath>
#include <set>

namespace Morvell::Server {
namespace {

// Gives each test one logged-in buyer with 100,000 more gems, so that a refusal points to a rule
// of the shop and not to an empty purse.
class Shop : public ServerTest {
protected:
    Shop() : Game(Start()) {
        Game.Login("buyer");
        const Engine::Json gems{{"configId", Gem}, {"count", 100'000}, {"qualityId", -1}};
        EXPECT_EQ(Game.AskWith("test/addItem", {{"items", Engine::Json::array({gems})}}).Code, 0);
        // The box tests call DrawFromBox in this process, so a fixed seed makes their draws the
        // same on each run. Without it a bound on chance could fail now and then.
        Engine::Random::Seed(7);
    }
    // Folds each refusal into false, whatever its code. The defaults ask for one piece, paid with
    // a resource and without an order.
    bool Buys(int good, BuyShopType how = BuyShopType::UseResource, int count = 1, const std::string& order = "") {
        const ServerHelper::BuyShop_SendData data{
            .buyType = static_cast<int>(how), .shopItemId = good, .shopCount = count, .buyToken = order};
        return Game.Ask("buyShop", data).Code == 0;
    }
    Client Game;
};

/// A box as its window shows it.
struct ShownBox {
    // Reads each shown text as a group number, an underscore and a percentage: "12_3.5" gives
    // group 12, because stoi stops at the underscore, and 3.5 per cent. The position of the text
    // becomes the line that stands for all members of that group.
    template <class Box, class Group>
    ShownBox(const Box& box, std::vector<std::string> Group::*members, int smallGroup, int bigGroup) : Row(box) {
        for (const std::string& text : box.QualityShowValue) {
            const int group = std::stoi(text), line = static_cast<int>(PerCents.size());
            PerCents.push_back(std::stod(text.substr(text.find('_') + 1)));
            for (const std::string& member : RowOf<Group>(group).*members) LineOfMember[member] = line;
            if (group == smallGroup) Small = line;
            if (group == bigGroup) Big = line;
        }
    }
    // The two kinds of box keep their groups in different tables and members, so the pointer to
    // member tells the constructor which list to read.
    static ShownBox Of(const ShopItemConfig& good) {
        if (ShopRules::BoxTypeOf(good.ShopModelType) == ShopBoxType::PetBox) {
            const auto& egg = RowOf<ShopPetBoxConfig>(good.ShopBoxID);
            return {egg, &ShopPetGroupConfig::PetGroup, egg.GuaranteesPetGroup, egg.BigGuaranteesPetGroup};
        }
        const auto& box = RowOf<ShopBoxConfig>(good.ShopBoxID);
        return {box, &ShopEquipGroupConfig::EquiptGroup, box.GuaranteesEquipGroup, box.BigGuaranteesEquipGroup};
    }
    // Builds the same "id_quality" key that the groups list. A thing that no shown group contains
    // makes at() throw, which fails the test.
    int LineOf(const Amount& thing) const {
        return LineOfMember.at(std::to_string(thing.Id) + "_" + std::to_string(thing.Quality));
    }

    // Only refers to the row, which must outlive this object.
    const BoxRow& Row;
    std::vector<double> PerCents;
    std::map<std::string, int> LineOfMember;
    // Stays -1 if no shown line is the guaranteed group. Each draw then counts as good enough, so
    // the matching counter in the test goes back to 0 every time.
    int Small = -1, Big = -1;
};

TEST_F(Shop, BoxesDrawWithTheChancesTheyShowAndNoGuaranteeIsLate) {
    std::set<int> seen;
    for (const ShopItemConfig* good : ConfigService::GetAll<ShopItemConfig>()) {
        // Several goods may sell from one box, so a box is tested with the first good that names
        // it. A ShopBoxID of 0 means that the good has no box.
        if (good->ShopBoxID == 0 || !seen.insert(good->ShopBoxID).second) continue;
        SCOPED_TRACE(good->Id);
        const ShownBox box = ShownBox::Of(*good);
        // More draws make the bound below tighter in proportion: a chance of 1 per cent may miss
        // by about 40 of 100 in 10,000 draws, but by about 126 of 1,000 in 100,000.
        const int draws = good->Id == 1025 ? 100'000 : 10'000;
        std::vector<int> counts(box.PerCents.size());
        int free = 0, sinceSmall = 0, sinceBig = 0;
        BoxLuck luck;
        for (int i = 0; i < draws; ++i) {
            const int line = box.LineOf(DrawFromBox(*good, luck, {}));
            // Both counters include the present draw and must both advance. With Guarantees at 10,
            // the draw after nine misses is due.
            const bool isSmallDue = ++sinceSmall == box.Row.Guarantees, isBigDue = ++sinceBig == box.Row.BigGuarantees;
            // Lines are compared by position, so a later line has to be the better one. If both
            // guarantees fall due together, the big one decides.
            ASSERT_GE(line, isBigDue ? box.Big : isSmallDue ? box.Small : 0);
            // Draws forced by a guarantee would shift the shares, so only the others are measured
            // against the shown chances.
            if (!isSmallDue && !isBigDue) ++free, ++counts[line];
            if (line >= box.Small) sinceSmall = 0;
            if (line >= box.Big) sinceBig = 0;
            ASSERT_EQ(luck.SinceSmall, sinceSmall);
        }
        for (std::size_t line = 0; line < counts.size(); ++line) {
            const double chance = box.PerCents[line] / 100;
            // Allows four standard deviations of a binomial count. With 10,000 free draws and 5
            // per cent, 500 are expected and about 87 more or fewer pass.
            EXPECT_NEAR(counts[line], free * chance, 4 * std::sqrt(free * chance * (1 - chance))) << line;
        }
    }
    // The sum is reached only if some good sells each box and no id occurs in both tables, since
    // the set would hold such an id once.
    EXPECT_EQ(seen.size(), ConfigService::GetAll<ShopBoxConfig>().size() +
                               ConfigService::GetAll<ShopPetBoxConfig>().size()) << "no two boxes share their counters";
}

TEST_F(Shop, AWishedPetHatchesMoreOftenThanItsEquals) {
    std::map<int, int> pets;
    BoxLuck luck;
    for (int i = 0; i < 10'000; ++i) ++pets[DrawFromBox(RowOf<ShopItemConfig>(1701), luck, {50010}).Id];
    EXPECT_GT(pets[50010], 2 * pets[50003]);
}

TEST_F(Shop, RefusesWhatIsNotOnSaleInThisWay) {
    using enum BuyShopType;
    EXPECT_FALSE(Buys(1301)) << "gems without money";
    EXPECT_FALSE(Buys(1301, IsAD));
    EXPECT_FALSE(Buys(1301, IsPay, 1, UnpaidOrder(Game, 10001)));
    EXPECT_FALSE(Buys(1306, IsPay, 1, PaidOrder(Game, 10001))) << "another product";
    EXPECT_FALSE(Buys(1101, IsPay, 1, PaidOrder(Game, 10021))) << "its chapter is not passed";
    EXPECT_FALSE(Buys(1601)) << "eggs are locked";
    EXPECT_FALSE(Buys(1024, IsAD, 10));
    EXPECT_FALSE(Buys(1801, UseResource, 10));
    for (const int count : {-1, 0, 2, 11}) EXPECT_FALSE(Buys(1024, UseResource, count));
    EXPECT_FALSE(Buys(Game.Me.shopInfo.dailyshop.at(0).configId)) << "what an advert gives is not free";
    int sold = 0;
    // Asks for each listed good twice in a row. A good on offer adds one with its first sale and
    // nothing with its repeat.
    for (const int forGems : RowOf<ShopDailyShopConfig>(1).diamondShopItems) sold += Buys(forGems) + Buys(forGems);
    EXPECT_EQ(sold, 2) << "today's goods, once each";
    EXPECT_TRUE(Buys(1001, IsPay, 1, PaidOrder(Game, 10010)));
    // Brings an order from a second PaidOrder call, so the refusal does not rest on the first
    // order being used again.
    EXPECT_FALSE(Buys(1001, IsPay, 1, PaidOrder(Game, 10010)));
    EXPECT_NE(Game.AskWith("wishPet", {{"configId", 50001}}).Code, 0);
    EXPECT_NE(Game.AskWith("saveWishEquip", {{"wishEquipIds", {5001, 5007}}}).Code, 0) << "two staffs";
}

TEST_F(Shop, LimitsHoldUntilTheNextDay) {
    for (int day = 0; day < 2; ++day, Pass(86400)) {
        for (int i = 0; i < 3; ++i) {
            EXPECT_EQ(Buys(1024, BuyShopType::IsAD), i < 2);
            // Buys 10, 10 and 1, which is 21 of the 30 allowed in a day. The ten asked for
            // afterwards are more than the nine that remain, and the next day begins with the full
            // number again.
            EXPECT_TRUE(Buys(1201, BuyShopType::UseResource, i < 2 ? 10 : 1));
        }
        EXPECT_FALSE(Buys(1201, BuyShopType::UseResource, 10)) << "nine are left";
    }
}

} // namespace
} // namespace Morvell::Server
