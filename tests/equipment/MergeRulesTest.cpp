// The rules of merging, asked of the game and of the server alike.

#include "game/config/EquipRules.h"
#include "game/net/Request.h"
#include "game/net/records/EquipRecords.h"
#include "tests/equipment/GearFixture.h"

namespace Morvell {
namespace {

// Asks for merges of equipment twice, once through the game's own check and once as a request to
// the server, and requires one verdict from both. After the answer the tests log in again and
// count pieces, stones and quality, so the result is read from what the server kept. Requests that
// break a rule on ownership, counts or state go out directly through IsAllowed, without a window.
// The last test compares the rows of the help window with the quality rules that the equipment
// itself looks up.
class MergeRulesTest : public GearTest {
protected:
    /// Whether the server does it; the game takes nothing from the answer.
    template <class Record> bool IsAllowed(const std::string& request, const Record& record) {
        // Empty means that no answer has come yet, which false could not tell from a refusal. Both
        // callbacks write to this local by reference, so the method has to wait for one of them
        // before it returns.
        std::optional<bool> isDone;
        ServerHelper::Request<ServerHelper::Empty_RecvData>(
            request, record, [&](auto&) { isDone = true; }, [&](auto&&...) { isDone = false; });
        Player->Until(request, [&] { return isDone.has_value(); });
        return *isDone;
    }
    // IsAllowed leaves the game's state as it was, so the pieces and stones have to be loaded anew
    // before a check can see the effect of a request.
    void LogInAgain() {
        GameController::BackToLogin();
        LogIn();
    }
};

TEST_F(MergeRulesTest, GameAndServerAgree) {
    struct Kind {
        int Id, Quality;
        bool IsWorn = false;
    };
    // Most refused rows sit close to an accepted one, so each pins down a single rule. At quality
    // 0 two copies of the same staff and quality are taken, at quality 3 one other staff of the
    // same grade is enough, and at quality 2 one stone can fill the place of the second copy.
    const struct {
        const char* What;
        Kind Target;
        std::vector<Kind> Materials;
        std::vector<ServerHelper::Item2> Stones;
        bool IsAllowed;
    } cases[] = {
        {"two copies", {ForestStaff, 0}, {{ForestStaff, 0}, {ForestStaff, 0}}, {}, true},
        {"into a worn piece", {ForestStaff, 1, true}, {{ForestStaff, 1}, {ForestStaff, 1}}, {}, true},
        {"one copy too few", {ForestStaff, 0}, {{ForestStaff, 0}}, {}, false},
        {"another staff", {ForestStaff, 0}, {{ForestStaff, 0}, {EmberStaff, 0}}, {}, false},
        {"a better copy", {ForestStaff, 0}, {{ForestStaff, 0}, {ForestStaff, 1}}, {}, false},
        {"a worn copy", {ForestStaff, 0}, {{ForestStaff, 0}, {ForestStaff, 0, true}}, {}, false},
        {"any staff", {ForestStaff, 3}, {{EmberStaff, 3}}, {}, true},
        {"another part", {ForestStaff, 3}, {{PlainRing, 3}}, {}, false},
        {"another grade", {ForestStaff, 3}, {{DawnStaff, 3}}, {}, false},
        {"a copy without its +1", {ForestStaff, 4}, {{ForestStaff, 3}}, {}, true},
        {"a copy and a stone", {ForestStaff, 2}, {{ForestStaff, 2}}, {{Stone, 1}}, true},
        {"stones alone", {DawnStaff, 6}, {}, {{DivineStone, 2}}, true},
        {"the wrong stone", {ForestStaff, 2}, {{ForestStaff, 2}}, {{FineStone, 1}}, false},
        {"the highest quality", {ForestStaff, 11}, {}, {}, false},
    };
    ExpectError("compoundEquip");
    for (const auto& one : cases) {
        SCOPED_TRACE(one.What);
        // The row's text is also the account's name, so it must be unique: gifts left over from
        // one row would otherwise count in another.
        LogIn(one.What);
        const auto give = [&](const Kind& kind) {
            const EquipPtr piece = GivePiece(kind.Id, kind.Quality);
            if (kind.IsWorn) Wear(piece);
            return piece->Identify();
        };
        ServerHelper::CompoundEqup_SendData merge{.compoundEquip = give(one.Target), .needitems = one.Stones};
        for (const Kind& kind : one.Materials) merge.consumeEquipIds.push_back(give(kind));
        // Exactly the stones of the row are given, which is why an accepted merge must leave 0 of
        // them and a refused one the full count.
        for (const auto& stones : one.Stones) Give({{stones.configId, stones.count, -1}});
        const std::size_t pieces = Gear().AllEquips.size();

        // The game judges the target by all that the account holds, while the server gets an exact
        // list of materials. The two can agree only if the account owns nothing beyond the row's
        // gifts that would complete the merge.
        Gear().ReflushAllCanAdvanceEquipments();
        EXPECT_EQ(Gear().CanAdvanceEquipments.contains(merge.compoundEquip), one.IsAllowed);
        EXPECT_EQ(IsAllowed("compoundEquip", merge), one.IsAllowed);
        LogInAgain();
        // The target survives under its own id and only the materials go. With "two copies" three
        // pieces become one, and the bool added below raises quality 0 to 1.
        EXPECT_EQ(Gear().AllEquips.size(), pieces - (one.IsAllowed ? one.Materials.size() : 0));
        EXPECT_EQ(Gear().NeedEquip(merge.compoundEquip)->QualityIndex(), one.Target.Quality + one.IsAllowed);
        for (const auto& stones : one.Stones) EXPECT_EQ(Have(stones.configId), one.IsAllowed ? 0 : stones.count);
        GameController::BackToLogin();
    }
}

TEST_F(MergeRulesTest, WhatNoWindowWouldSendIsRefusedAndCostsNothing) {
    LogIn("other");
    Give({{ForestStaff, 9, 2}});
    const std::int64_t foreign = Gear().AllEquips.back()->Identify();
    GameController::BackToLogin();
    LogIn("me");
    Give({{Stone, 1, -1}});
    const auto give = [&] { return GivePiece(ForestStaff, 2)->Identify(); };
    // One copy and one Stone would be a valid merge for this target, as the table above shows, so
    // each message below is refused for its own flaw and not for want of materials.
    const std::int64_t target = give(), a = give(), b = give(), c = give();
    const int gold = Have(Gold);

    ExpectError("Equip");
    using Merge = ServerHelper::CompoundEqup_SendData;
    // In order: one copy named twice, the target as its own material, a foreign copy, a foreign
    // target, a copy too many, and a foreign copy beside a good stone. Then 3 copies and -1
    // stones, which add up to the right 2, and one Stone listed twice, where each entry alone is
    // covered by the single Stone held.
    for (const Merge& merge :
         {Merge{{}, target, {a, a}}, Merge{{}, target, {a, target}}, Merge{{}, target, {a, foreign}},
          Merge{{}, foreign, {a, b}}, Merge{{}, target, {a, b, c}}, Merge{{}, target, {foreign}, {{Stone, 1}}},
          Merge{{}, target, {a, b, c}, {{Stone, -1}}}, Merge{{}, target, {}, {{Stone, 1}, {Stone, 1}}}})
        EXPECT_FALSE(IsAllowed("compoundEquip", merge)) << WriteRecord(merge);
    for (const char* request : {"wearEquip", "gradeEquip", "oneKeyGradeEquip", "resetEquip", "decomposeEquip"})
        EXPECT_FALSE(IsAllowed(request, ServerHelper::OneEquip_SendData{{}, foreign})) << request;
    // These pieces are the player's own, so the refusal rests on their state: the target is as it
    // was given, neither upgraded nor worn.
    for (const char* request : {"resetEquip", "decomposeEquip"})
        EXPECT_FALSE(IsAllowed(request, ServerHelper::OneEquip_SendData{{}, target})) << request;
    EXPECT_FALSE(IsAllowed("removeEquip", ServerHelper::RemoveEquip_SendData{{}, target}));
    LogInAgain();
    EXPECT_EQ(std::tuple(Gear().AllEquips.size(), Have(Stone), Have(Gold)), std::tuple(4u, 1, gold));

    Give({{Gold, 100'000, -1}, {StaffPlan, 1000, -1}});
    // The piece is looked up by id because the login above has loaded the equipment anew.
    const EquipPtr piece = Gear().NeedEquip(target);
    Await([&](auto done) { Gear().FastUpGrade(piece, done); });
    EXPECT_EQ(piece->Level(), EquipServices::GetEquipmentMaxLevel(*piece));
    EXPECT_FALSE(EquipServices::CanUpGrade(*piece));
    EXPECT_FALSE(IsAllowed("gradeEquip", ServerHelper::OneEquip_SendData{{}, target}));
}

TEST_F(MergeRulesTest, TheHelpWindowShowsTheRulesThatHold) {
    // Each row shown stands for a whole grade, so it is compared with every piece of that grade.
    // One piece with a rule of its own is enough to fail, and the message names the row and the
    // piece.
    for (const auto* shown : ConfigService::GetAll<EquipComposeRuleConfig>())
        for (const EquipConfig* kind : EquipServices::GetallEquip_Grade(static_cast<EquipGrade>(shown->Grade))) {
            const EquipQualityConfig& rule = *Equip(*kind, shown->Quality).QualityConfig;
            EXPECT_EQ(std::tuple(shown->ComposeEquipType, shown->ComposeEquipQuality, shown->ComposeEquipNum),
                      std::tuple(rule.ComposeType, rule.ComposeUseQuality, rule.ComposeNum))
                << shown->Id << " " << kind->Id;
        }
}

} // namespace
} // namespace Morvell
