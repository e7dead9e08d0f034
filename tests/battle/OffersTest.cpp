// The skills that are offered, and the cards by which they are taken.

#include "engine/ui/UiComponent.h"
#include "game/app/framework/EventServices.h"
#include "game/app/root/BattleRoads.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/config/rows/SkillRows.h"
#include "game/net/requests/PlayerRequests.h"
#include "tests/battle/BattleFixture.h"

#include <set>

namespace Morvell {

// Checks how a battle offers skills: what a draw may contain, how cards are taken with one tap or
// two, what a refresh costs and what a restart keeps. EarnChoices books the skill boxes and plays
// a round until the flow reaches the choice; Cards then waits for touchable cards and reads their
// names, so the two are called in that order. What was taken is read from SelectedSkill in the
// shared skill service.
class OffersTest : public BattleTest {
protected:
    static BattleSkillServices& Skills() { return BattleSkillServices::Instance(); }
    static int Gems() { return Morvell::Player().GetItemNum(GoodsId::Gem); }
    static std::string Card(int index) { return "Panel_SelectSkill/Btn_SelectSkill_" + std::to_string(index); }

    /// Plays a round in which this many skill boxes were collected.
    void EarnChoices(int count) {
        for (int i = 0; i < count; ++i) BattleServices::Instance().AddBattleSkill(LevelService::Instance().CurLevelID);
        ClearBoard();
        Shoot(0);
        UntilFlow(FlowType::ChioseSkill);
    }
    /// Their names, once they stand.
    std::vector<std::string> Cards() {
        Player->Until("the cards", [&] { return Player->Find(Card(0)) && Player->Find(Card(0))->IsTouchable(); });
        std::vector<std::string> names;
        // The first index without a card ends the loop, so the length of the result is the size of
        // the offer.
        for (int i = 0; Player->Find(Card(i)); ++i) names.push_back(Player->Text(Card(i) + "/TextName"));
        return names;
    }
    void GiveGems(int count) {
        // The goal is worked out before the request, because the gems arrive later with the
        // server's answer.
        const int wanted = Gems() + count;
        ServerHelper::TestAddItem({{GoodsId::Gem, count}});
        Player->Until("the gems", [&] { return Gems() == wanted; });
    }
};

TEST_F(OffersTest, NoSkillComesTwiceOrBeyondItsLimitAndAnEmptyOfferEnds) {
    StartBattle();
    std::map<const SkillConfig*, int> takes;
    SkillOffer before;
    for (int choice = 0; choice < 300; ++choice) {
        const SkillOffer offer = Skills().GetCurSkills(3, 0, before, true, false, true);
        EXPECT_EQ(std::set(offer.begin(), offer.end()).size(), offer.size());
        for (BattleSkillData* skill : offer) {
            EXPECT_EQ(std::ranges::count(before, skill), 0);
            // An OcNum of 0 means no limit. The count is the one before this take, so it must be
            // strictly smaller: with a limit of 1, a skill taken once may not be offered again.
            if (skill->Config->OcNum > 0) {
                EXPECT_LT(takes[skill->Config], skill->Config->OcNum) << skill->Config->Id;
            }
        }
        // Stored even when empty: the next draw then excludes nothing, and skills held back only
        // by the previous offer can return.
        before = offer;
        if (offer.empty()) continue;
        Skills().SelectSkill(offer.front(), &MyHero(), false, false, false);
        ++takes[offer.front()->Config];
    }
    EXPECT_GT(takes.size(), 10u);
    // The request for 1000 collects whatever can still be offered after the 300 draws; excluding
    // all of it must leave an empty offer.
    const SkillOffer all = Skills().GetCurSkills(1000, 0, {}, true, false, true);
    EXPECT_FALSE(all.empty()) << "a chapter has skills without a limit";
    EXPECT_TRUE(Skills().GetCurSkills(3, 0, all, true, false, true).empty());

    // With this group list the earned choice has no cards, and the flow must return to aiming
    // without a tap.
    Skills().InitChapterSkillGroup({-1});
    EarnChoices(1);
    UntilFlow(FlowType::PlayerReadyAttack);
}

TEST_F(OffersTest, TwoChoicesByAskingFirstAndByOneTap) {
    StartBattle();
    EarnChoices(2);
    const std::vector<std::string> first = Cards();
    ASSERT_EQ(first.size(), 3u);
    Player->Tap(Card(0));
    Player->Tap(Card(2));
    // The second tap moved the choice to card 2, so card 0 has lost its confirming button, and
    // nothing is taken until that button is pressed.
    EXPECT_FALSE(Player->Find(Card(0) + "/Btn_DoSelect"));
    EXPECT_TRUE(Skills().SelectedSkill.empty());
    Player->Tap(Card(2) + "/Btn_DoSelect");
    EXPECT_EQ(Skills().SelectedSkill.size(), 1u);
    for (const std::string& name : Cards()) EXPECT_EQ(std::ranges::count(first, name), 0);
    // From here a single tap takes a card: the next one raises the count from 1 to 2 without a
    // confirming button.
    Player->Tap("Panel_SelectSkill/Btn_SelectDown");
    Player->Tap(Card(1));
    EXPECT_EQ(Skills().SelectedSkill.size(), 2u);
    EXPECT_FALSE(Player->Find("Panel_SelectSkill"));

    UntilAim();
    // With this buff on the hero the next offer has two cards instead of three. The one-tap
    // setting must still hold in it.
    MyHero().MyBuffState().AddBuff(91030, &MyHero());
    EarnChoices(1);
    EXPECT_EQ(Cards().size(), 2u);
    Picture("two-cards");
    Player->Tap(Card(1));
    EXPECT_EQ(Skills().SelectedSkill.size(), 3u);
}

TEST_F(OffersTest, ADoubleClickThatClosesAWindowShootsNothing) {
    struct : RefTarget {
        int Count = 0;
        void Note(bool isShot) { Count += isShot; }
    } shots;
    EventServices::AddListener<&decltype(shots)::Note>(CustomEventType::BattleShotTouchEnd, &shots);
    StartBattle();
    BattleRoads::GamePause();
    // The first click closes the pause window, so the second meets the board beneath it and must
    // not count as a shot.
    Player->TapTwice("Panel_Pause/Btn_Continue");
    Player->Advance(1);
    EXPECT_EQ(shots.Count, 0);
    EXPECT_EQ(Battle().CurrentFlow, FlowType::PlayerReadyAttack);
}

TEST_F(OffersTest, NewCardsArePaidOnceAndComeAgainAfterARestart) {
    StartBattle();
    // He is left without gems, so the refresh below cannot be paid and the cards must stay.
    if (Gems() > 0) ServerHelper::consumeResources(static_cast<int>(GoodsId::Gem), Gems());
    EarnChoices(1);
    const std::vector<std::string> first = Cards();
    Player->Tap("Panel_SelectSkill/Btn_Reset");
    Player->Advance(0.2f);
    EXPECT_EQ(Cards(), first) << "without gems";

    GiveGems(100);
    // The delayed answer opens a gap between click and payment, in which the second click and the
    // touch check take place.
    Server.Disturb({.Request = "consumeResources", .Seconds = 0.2});
    const Ref<UiObject> refresh = Player->Find("Panel_SelectSkill/Btn_Reset");
    refresh->Click(), refresh->Click();
    EXPECT_FALSE(Player->Find(Card(0))->IsTouchable()) << "a card taken now would waste the gems";
    Player->Until("the payment", [] { return Gems() < 100; });
    // Another click while the new cards are coming must not be charged either: one payment leaves
    // 100 - 20 = 80 gems, two would leave 60.
    refresh->Click();
    const std::vector<std::string> second = Cards();
    EXPECT_EQ(Gems(), 80);
    for (const std::string& name : second) EXPECT_EQ(std::ranges::count(first, name), 0);

    RestartAndResume();
    EXPECT_EQ(Gems(), 80);
    // The choice was still open at the restart, so the round is earned anew; it must bring the
    // paid cards, not another draw.
    EarnChoices(1);
    EXPECT_EQ(Cards(), second);
}

TEST_F(OffersTest, ThreeOfNineAreTakenTogether) {
    StartBattle();
    UIServices::Instance().OpenSelectSkill(SelectSkillType::Skill_9);
    // Entry 0 is tapped twice and so dropped again; 4 and 8 remain, which gives 2 of 3. The third
    // pick below completes the set and takes all three without a confirming button.
    for (const char* entry : {"0", "4", "0", "8"}) Player->Tap(std::string("Loader_Content/List_Skill/") + entry);
    EXPECT_EQ(Player->Text("Panel_SelectSkill/Text_Title"), "Chosen: 2/3");
    EXPECT_TRUE(Skills().SelectedSkill.empty());
    Player->Tap("Loader_Content/List_Skill/1");
    EXPECT_EQ(Skills().SelectedSkill.size(), 3u);
    EXPECT_FALSE(Player->Find("Panel_SelectSkill"));
}

} // namespace Morvell
