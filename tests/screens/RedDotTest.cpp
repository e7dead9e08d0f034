// Every red dot lights where the player sees it, goes out when he has done what it calls for, and leads him there from
// its tab. Nothing here refreshes a dot or a window.

#include "engine/ui/UiParts.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/hall/UIActivityController.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/activities/tasks/TaskService.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/records/ActivityFightRecords.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/HallRequests.h"
#include "game/screens/hints/HintServices.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/store/UIShopController.h"
#include "game/shop/wish/WishService.h"
#include "tests/player/Errands.h"
#include "tests/player/Shortcuts.h"
#include "tests/screens/WalkFixture.h"

#include <fmt/format.h>

namespace Morvell {

// Plays through the hints of the configuration table as a player would and compares the game's own
// hint status with the dot that is drawn. Each case is a Dot, a bundle of closures built by the
// group functions and run later, so the captured values must outlive the builder. The first test
// lights each case, looks for it in its place and on its tabs, then puts it out. The second takes
// hints with several reasons and checks each reason alone. The third only lets days pass. The
// cases share one player, so their order is part of the test.
class RedDotTest : public WalkTest {
protected:
    using Deed = std::function<void()>;
    // One way to light and put out one hint. A hint with several reasons has several of these,
    // with the same number and different deeds.
    struct Dot {
        int Hint;
        std::function<bool()> IsSeen; ///< goes where it is; none: it only lights its tab
        Deed Light;                   ///< none: a new player finds it lit
        Deed PutOut;
        // Set when the dot must be lit again on the morning after everything was put out, without
        // its Light being run.
        bool ComesDaily = false;
    };

    /// The functions are open, so that nothing depends on how far he has come. Not the workshop: it can always be
    /// joined, which keeps the hall's dot lit.
    RedDotTest() {
        constexpr int workshop = 21;
        for (const FunctionConfig* row : ConfigService::GetAll<FunctionConfig>()) {
            if (row->Id == workshop) continue;
            // The change goes into the shared configuration row itself, not into a copy. It is
            // made before the login, so the game starts with the functions already open.
            const_cast<FunctionConfig*>(row)->ConditionTypes.clear();
            const_cast<FunctionConfig*>(row)->PlayOpenEff = false;
        }
        LogIn();
        Me.BackToMain();
    }

    // The game's own answer, whether or not a dot is drawn. HasDot gives the other half, and
    // ExpectLit compares the two.
    static bool IsLit(int hint) { return HintServices::Instance().GetHintStatus(hint); }
    static const HintConfig& RowOf(int hint) { return *ConfigService::Get<HintConfig>(hint); }
    // Half a second of play is all the game gets to bring its dots up to date by itself.
    void Settle() { Player->Advance(0.5f); }

    // --- where dots are ---

    static bool HasDot(const Ref<UiObject>& object) {
        // A hidden part ends the search, so a dot inside a hidden parent counts as not seen even
        // if the dot itself is marked visible.
        if (!object || !object->IsVisible()) return false;
        if (const auto image = object.As<UiImage>()) return image->Url() == "ui://Style/hint";
        // The using declaration makes the member accessible through Parts, while the pointer taken
        // from it still belongs to UiComponent. It can therefore be called on any component,
        // without a cast to Parts.
        struct Parts : UiComponent { // most dots are decorations, which are not among the children
            using UiComponent::DrawOrder;
        };
        const auto whole = object.As<UiComponent>();
        return whole && std::ranges::any_of((whole.Get()->*&Parts::DrawOrder)(), HasDot);
    }
    /// A window that is open already is not opened again.
    std::function<bool()> On(const std::string& path, Deed goThere) {
        // Path and goThere are captured by value because the closure is run long after On has
        // returned. Calling it can move the player to another place as a side effect.
        return [=, this] {
            if (!Player->Find(path)) goThere();
            Settle();
            return HasDot(Player->Find(path));
        };
    }
    // Going to the tab is the whole way there, so this suits dots that lie directly on a tab's own
    // window.
    std::function<bool()> OnTab(Tab tab, const std::string& path) {
        return On(path, [=, this] { Me.GoTo(tab); });
    }
    std::function<bool()> InTown(const std::string& button) { return OnTab(Tab::Town, "Panel_Home/" + button); }
    // Bubbles are told apart only by where they stand: the one whose position equals that of the
    // building with this HintId is the one meant. The hint must therefore belong to a building,
    // since the search result is used directly. If no bubble stands there, the dot counts as not
    // seen.
    std::function<bool()> OverHouse(int hint) {
        return [=, this] {
            if (!IsOpen(UiEnum::Panel_Home)) Me.GoTo(Tab::Town);
            Settle();
            const auto& houses = ConfigService::GetAll<BuildingConfig>();
            const Vec2 foot = (*std::ranges::find(houses, hint, &BuildingConfig::HintId))->Position;
            const auto bubbles = Player->Find("Panel_Home/Hints").As<UiComponent>();
            for (int i = 0; i < bubbles->NumChildren(); ++i)
                if (bubbles->GetChildAt(i)->Position() == foot) return bubbles->GetChildAt(i)->IsVisible();
            return false;
        };
    }
    // The tab has to be opened first, because the jump is asked of the shop window that is already
    // open.
    void GoToShop(ShopModelType page) {
        Me.GoTo(Tab::Shop);
        Ui().GetOpeningWindow<UIShopController>(UiEnum::Panel_Shop)->JumpShopModel(page);
        Settle();
    }
    std::function<bool()> OnChest(const std::string& button) {
        return On("BoxGeneral/GListContent/" + button, [this] { GoToShop(ShopModelType::BoxGeneral); });
    }

    /// The tabs' hints, by Tab.
    static constexpr int TabHints[] = {1001, 1016, 1026, 1027, 1044};
    /// The chosen tab hides its dot.
    bool TabHasDot(int tab) {
        // Looking may therefore move the player. Asked about the town's tab while he is in the
        // town, it goes to the gear tab first; asked about any other chosen tab, it goes to the
        // town.
        const auto button = Player->Find(fmt::format("Panel_Main/List_Bottom/{}", tab)).As<UiButton>();
        if (button->IsSelected()) Me.GoTo(static_cast<Tab>(tab) == Tab::Town ? Tab::Gear : Tab::Town);
        Settle();
        return HasDot(button);
    }
    // Searches the whole tree below a hint and counts the hint itself as part of it, so 1027,
    // which is both a tab's hint and a case of its own, leads to itself. The tree must have no
    // cycles, or the recursion would not end.
    static bool LeadsTo(int hint, int child) {
        return hint == child || std::ranges::any_of(RowOf(hint).ChildHints, [=](int id) { return LeadsTo(id, child); });
    }
    // Leaves out dots that are lit but hang under no tab, as these cannot keep a tab's dot alive.
    static bool LightsATab(const Dot& dot) {
        return IsLit(dot.Hint) && std::ranges::any_of(TabHints, [&](int tab) { return LeadsTo(tab, dot.Hint); });
    }

    // --- what he does ---

    void Pay(const std::string& button) {
        // The button may lie in any open window. Waiting for the purchase to end before going back
        // keeps the next step from running into a payment that is still under way. Afterwards he
        // is on the main screen, so a deed that needs its window has to open it again.
        Me.Press(button);
        PressOk();
        Player->Until("the payment", [] { return !SDKHelper::IsInPur(); });
        Me.BackToMain();
    }
    /// As often as it takes; a few times at most.
    void PressWhileLit(int hint, const std::string& button) {
        // The comma makes Settle part of the loop body, so the status is read only after the game
        // has had time to react. The limit of 12 ends the loop when a dot never goes out, and the
        // caller's ExpectLit then reports it.
        for (int times = 0; times < 12 && IsLit(hint); ++times) Me.Press(button), Settle();
    }
    Deed InShop(int hint, ShopModelType page, const std::string& button) {
        return [=, this] { GoToShop(page), PressWhileLit(hint, button); };
    }
    // The deed is run with the window open, so its paths can start from there. The button is
    // pressed anew on each run, since the cases return to the main screen in between.
    Deed Behind(const std::string& townButton, Deed deed) {
        return [=, this] { Me.OpenFromTown(townButton), deed(); };
    }
    // Binds an errand, which takes the walker as its argument, to this test's player, so that it
    // fits where a Deed is expected.
    Deed Errand(void (*errand)(Walker&)) {
        return [=, this] { errand(Me); };
    }
    /// A battle of the hall that only the server sees.
    void ReportFight(ActivityType mode, double damage = 0) {
        // Start and end are sent as two requests in this order, without a battle being played. If
        // the mode costs energy, exactly that amount is given first, so that a shortage does not
        // stop the fight.
        const ActivityConfig& row = *ActivityServices::Instance().GetActivity(mode).Config;
        if (row.NeedSP > 0) Give({{GoodsId::Energy, row.NeedSP}});
        ServerHelper::EndActivity_Rank report;
        report.configId = row.Id, report.damage = damage;
        Ask([&](auto done) { ServerHelper::startChallengeDay(row, R"({"elementPets":[]})", false, done); });
        Ask([&](auto done) { ServerHelper::endChallengeDay(report, row, done, {}); });
    }
    void UseHallTries() {
        // A challenge that still wants its difficulty chosen gets the first selectable one before
        // the tries are counted.
        if (Account().NeedSelect_Challenge())
            Ask([](auto done) {
                ServerHelper::changeDifficult(*Account().CanSelectChallengeMeg.at(0).Challenge, done);
            });
        for (const ActivityDataBase* activity : ActivityServices::Instance().GetAllActivitys()) {
            // The loop below relies on each reported fight lowering HaveJoinCount; a mode that
            // kept its count would never let it end.
            const ActivityType mode = activity->Config->ActivityType;
            while (activity->ActivityCanUse() && activity->HaveJoinCount() > 0) ReportFight(mode);
        }
    }
    /// In the carnival's open window.
    void SpendTokens() {
        Me.Press("Panel_Carnival/Btn_Exchange");
        // The walk ends when hint 2004 goes out or when a pass over the list finds nothing more to
        // buy.
        for (int row = 0; row < Me.CountOf("Panel_Carnival/List_Exchange") && IsLit(2004); ++row) {
            Me.TryPress(fmt::format("Panel_Carnival/List_Exchange/{}/Brn_Get", row));
            // The pop-up only opens for goods he can take. After a purchase the row is set to -1,
            // which the loop's increment turns into 0, so the list is walked from the top again.
            if (Me.TryPress("Panel_CarnivalRechargePop/Btn_Max"))
                Me.Press("Panel_CarnivalRechargePop/Btn_Yes"), row = -1;
        }
    }
    void UseTurretTries() {
        // At most five rounds, so that a hint that never goes out ends in a failed expectation and
        // not in an endless loop.
        for (int times = 0; times < 5 && MiniGameService::Instance().HaveHint(); ++times) {
            Me.Enter(TownHouse{1004});
            Me.Press("Panel_MiniGame/Btn_Start");
            Player->UntilShown("Panel_ShootBall");
            Player->Advance(1);
            // The battle is ended by force, as only the used try matters. The settlement window
            // still has to be closed by hand, and the next round may start only once the battle
            // has been left.
            BattleServices::Instance().CurrentBattle->EndWith(GameStatus::Failure);
            Player->UntilShown("Panel_SettleShootBall"), Player->Advance(3);
            Player->Tap("Panel_SettleShootBall/Btn_Close");
            Player->Until("the town", [] { return !BattleServices::Instance().InBattle(); });
        }
    }

    // --- the dots ---

    std::vector<Dot> ShopDots() {
        using enum ShopModelType;
        // Returns a deed that sets how many keys he has; the key and the count are copied into it.
        const auto keys = [this](GoodsId key, int count) { return [=, this] { Own(key, count); }; };
        const auto chest = [this](int hint, const std::string& button, Deed light) {
            // The same button is looked at and pressed. A chest without a Light deed is taken to
            // come back daily: 1005 passes an empty deed and gets true, while 1004 passes keys and
            // gets false.
            return Dot{hint, OnChest(button), light, InShop(hint, BoxGeneral, "BoxGeneral/GListContent/" + button),
                       !light};
        };
        return {
            chest(1004, "0/Btn_Buy", keys(GoodsId::BoxKeyNormal, 1)),
            chest(1006, "1/Btn_Buy", keys(GoodsId::BoxKeyAdvanced, 1)),
            chest(1008, "2/Btn_Buy", keys(GoodsId::BoxKeyAdvanced, 10)),
            chest(1005, "0/Btn_AD", {}),
            chest(1007, "1/Btn_AD", {}),
            {1002, {}, {}, InShop(1002, DailyShop, "DailyShop/GListContent/0/Btn_AD"), true},
            {1003, {}, {}, InShop(1003, Resource_Gold, "Resource_Gold/GListContent/0"), true},
        };
    }

    std::vector<Dot> GearDots() {
        // Pieces and materials are numbered in a row, one for each slot: part 0 is piece 5019 with
        // material 2000, part 5 is piece 5024 with material 2005.
        constexpr int firstPiece = 5019, firstMaterial = 2000, parts = 6, rare = 4;
        const Deed improve = Errand(Errands::ImproveGear);
        const auto giveSuit = [this] {
            // Gold and materials are set to nothing, so that the new pieces are what lights the
            // dot and not an upgrade he could pay for.
            Own(GoodsId::Gold, 0);
            for (int part = 0; part < parts; ++part) Give({{firstPiece + part, 1, rare}}), Own(firstMaterial + part, 0);
        };
        std::vector<Dot> dots{{1018, {}, giveSuit, improve},
                              {1017, OnTab(Tab::Gear, "Panel_Equip/Btn_Advance"),
                               [this] {
                                   // Three copies of the same piece, as the dot on the advance
                                   // button calls for pieces to merge.
                                   Give({{firstPiece, 3, 0}});
                               },
                               improve}};
        for (int part = 0; part < parts; ++part) {
            const std::string slot = fmt::format("Panel_Equip/List_CurEquip/{}", part);
            // Hint and slot run side by side: part 0 is hint 1010 on slot 0, part 5 is hint 1015
            // on slot 5. Just one material of the slot's own kind is given, so that the other
            // slots stay dark.
            dots.push_back({1010 + part, OnTab(Tab::Gear, slot),
                            [=, this] { Own(GoodsId::Gold, 200), Own(firstMaterial + part, 1); },
                            [=, this] {
                                // The level-up button lies in the window that pressing the slot
                                // opens, so the slot comes first. What is left of the gold may
                                // allow further levels, hence the repeated presses.
                                Me.GoTo(Tab::Gear);
                                Me.Press(slot);
                                PressWhileLit(1010 + part, "Panel_EquipData/Btn_UpLevel");
                            }});
        }
        return dots;
    }

    std::vector<Dot> HouseDots() {
        constexpr int cat = 50001, catFood = 2020, icePet = 50004, stormPet = 50006;
        // The hint is used twice, to find the building and to ask for the status, so that the two
        // cannot differ.
        const auto house = [this](int hint, Deed light, Deed putOut, bool comesDaily = false) {
            return Dot{hint, OverHouse(hint), light, putOut, comesDaily};
        };
        const Deed pets = Errand(Errands::ImprovePets), farm = Errand(Errands::TendFarm);
        const Deed talents = Errand(Errands::LearnTalents);
        const Deed visitDog = [this] { Me.Enter(TownHouse::Kennel); };
        // Hints that appear more than once have a case for each reason, such as 1032 for gold and
        // for talent material. Their order counts: the first letter case reads what a new player
        // finds, and only then is another letter sent and given 31 seconds to arrive.
        return {
            {1031, On("Panel_OffLine/Btn_LineFastGet", visitDog), {}, Errand(Errands::CollectEarnings), true},
            house(
                1030, [this] { Sleep(Hour + 5); }, Errand(Errands::CollectEarnings), true),
            house(
                1032, [this] { Own(GoodsId::Gold, 300); }, talents),
            house(
                1032, [this] { ReachLevel(10), Own(GoodsId::TalentMat, 20); }, talents),
            house(1033, {}, Errand(Errands::ReadMail)),
            house(
                1033, [this] { Server.SendMail({.title = "News", .text = "None"}), Player->Advance(31); },
                Errand(Errands::ReadMail)),
            house(
                1036, [this] { OpenChapter(*Player, 6); }, [this] { UseTurretTries(); }, true),
            house(
                1034, [this] { Ask([](auto done) { ServerHelper::UnlockFarm(1, done); }); }, farm),
            house( // the plots are looked at after a chapter's battle
                1034, [this] { Sleep(8 * Hour), ReportLostChapter(); }, farm),
            house(
                1035,
                [this] {
                    // With the cat food at zero, the new pets are the reason for the dot and not
                    // food that could be spent on those he has.
                    Own(catFood, 0), Give({{cat, 1, 3}, {icePet, 1, 3}, {stormPet, 1, 3}});
                },
                pets),
            house(
                1035, [this] { Own(GoodsId::Gold, 250), Own(catFood, 2); }, pets),
            house(
                1035,
                [this] {
                    Give({{icePet, 3, 0}}), Me.Enter(TownHouse::Pets); // merges are looked for in the bag
                },
                pets),
        };
    }

    std::vector<Dot> OfferDots() {
        // Deed inWindow is run behind the same button that carries the dot, so the button's path
        // is given only once.
        const auto menu = [this](int hint, const std::string& button, Deed light, Deed inWindow, bool daily = false) {
            return Dot{hint, InTown(button), light, Behind(button, inWindow), daily};
        };
        // The tab gives the hint: tabs 0, 1 and 2 are hints 1041, 1042 and 1043. Only the first is
        // listed as daily.
        const auto pack = [this](int tab, bool comesDaily) {
            const std::string title = fmt::format("Panel_Gift/List_Title/{}", tab);
            const Deed open = [this] { Me.OpenFromTown("RightMenu/Btn_Gift"); };
            const Deed watch = [=, this] {
                open(), Me.Press(title);
                for (int times = 0; times < 12 && IsLit(1041 + tab); ++times) {
                    // The advert button is looked up again in each round, since watching may
                    // change the list. It is tapped at its middle, converted to screen
                    // coordinates: for a button of 100 by 40 that is the local point (50, 20).
                    const Ref<UiObject> advert = Player->Find("Panel_Gift/List_Goods/0/Btn_AD");
                    Player->TapAt(advert->LocalToRoot(advert->Size() / 2.f));
                    CloseReward(), Settle();
                }
            };
            return Dot{1041 + tab, On(title, open), {}, watch, comesDaily};
        };
        // Serves as a Light deed: buying the paid track is what makes its rewards claimable.
        const auto buy = [this](const std::string& townButton, const std::string& price) {
            return Behind(townButton, [=, this] { Pay(price); });
        };
        // The case for 1040 needs the three packs before it to be put out already. The morning
        // brings back only the first one, so clearing that pack is enough to put out the button
        // above them. The pop-up offer 2001 is not claimed at all; it is lit by a lost battle and
        // put out by letting three hours go by.
        return {
            pack(0, true),
            pack(1, false),
            pack(2, false),
            {1040, InTown("RightMenu/Btn_Gift"), [this] { SleepUntilMorning(); }, pack(0, true).PutOut, true},
            menu(2003, "RightMenu/Btn_OptionalGift", {},
                 [this] {
                     // Both slots of the gift are filled before its button is pressed, because the
                     // choice is part of the claim.
                     const std::string gift = "Panel_OptionalGift/ListContent/0";
                     ChooseInSlot(gift + "/ListContent/0", 0), ChooseInSlot(gift + "/ListContent/1", 0);
                     Me.Press(gift + "/Btn_AD");
                 }),
            menu(1025, "RightMenu/Btn_GrowthFund", buy("RightMenu/Btn_GrowthFund", "Btn_BuyLevelAward"),
                 [this] { PressWhileLit(1025, "Panel_GradeLevelAward/ListContent/0/Btn_PayPlanState"); }),
            menu(1024, "RightMenu/Btn_ChapterGift", buy("RightMenu/Btn_ChapterGift", "Btn_BuyChapterAward"),
                 [this] { ClaimRows("Panel_GradeChapterAward/ListContent"); }),
            menu(2101, "LeftMenu/Btn_MonthCard",
                 Behind("LeftMenu/Btn_MonthCard",
                        [this] {
                            // The same card button leads to the purchase while the card is not
                            // owned and takes the goods once it is, so PutOut presses it again.
                            Me.Press("Panel_MonthCards/ListContent/0/Btn_MonthCard"),
                                Pay("Panel_MonthCardsBuy/Btn_Buy");
                        }),
                 [this] { Me.Press("Panel_MonthCards/ListContent/0/Btn_MonthCard"); }),
            menu(1045, "LeftMenu/Btn_Recharge", {}, [this] { ClaimThanks(); }),
            menu(1023, "RightMenu/Btn_LevelGift", {}, [this] { ClaimPlans(); }),
            {2001, InTown("RightMenu/Btn_PopGift"),
             [this] { Sleep(3 * Hour), StartChapter(*Player, 1), EndBattle(GameStatus::Failure); },
             [this] { Sleep(3 * Hour); }},
        };
    }
    void ClaimThanks() {
        // Goes through each day of each tier and not only the lit ones. TryPress lets days that
        // have nothing to give pass without failing the test.
        for (int tier = 0; tier < Me.CountOf("Panel_Recharge/LIst_Title"); ++tier) {
            Me.Press(fmt::format("Panel_Recharge/LIst_Title/{}", tier));
            for (int day = 0; day < Me.CountOf("Panel_Recharge/List_Days"); ++day)
                Me.Press(fmt::format("Panel_Recharge/List_Days/{}", day)), Me.TryPress("Panel_Recharge/Btn_Get");
        }
    }
    void ClaimPlans() {
        for (int tab = 0; tab < Me.CountOf("Panel_PayPlan/ListBtn"); ++tab) {
            // The tabs share one list, so the tab must be chosen before the rows are counted and
            // claimed.
            Me.Press(fmt::format("Panel_PayPlan/ListBtn/{}", tab));
            ClaimRows("Panel_PayPlan/ListContent");
        }
    }
    /// Those of a paid track that have a dot of their own.
    void ClaimRows(const std::string& list) {
        Player->Advance(1);
        for (int index = 0; index < Me.CountOf(list); ++index) {
            const std::string row = fmt::format("{}/{}", list, index);
            // The row's dot decides whether it is claimed. Pressing the others could open a
            // purchase or do nothing.
            if (!HasDot(Player->Find(row + "/Btn_PayPlanState"))) continue;
            // Open choices among the awards are filled first, so that the claim is not held up by
            // an empty slot.
            ChooseAll(row + "/List_Awards");
            Me.Press(row + "/Btn_PayPlanState");
        }
    }
    /// Fills the slots among these things.
    void ChooseAll(const std::string& list) {
        // What a cell opens depends on what is in it. If it is a choice, the first offer is taken
        // and confirmed; if it shows the data of a piece of gear or a pet, that window is closed
        // so that it does not cover the next cell.
        for (int cell = 0; cell < Me.CountOf(list); ++cell) {
            Me.TryPress(fmt::format("{}/{}", list, cell));
            if (Me.TryPress("Panel_GiftAwardSelect/ListContent/0")) Me.Press("Panel_GiftAwardSelect/Btn_Common");
            Me.TryPress("Panel_EquipData/Btn_Close"), Me.TryPress("Panel_PetData/Btn_Close");
        }
    }

    std::vector<Dot> ClaimDots() {
        const Deed nextDay = [this] { SleepUntilMorning(); };
        // Hint 2100 comes twice, first for signing in and then for the energy four hours later, so
        // the second case needs the first to be done. The dots of 1027 and 1046 sit on the tabs
        // themselves and are therefore looked for with TabHasDot.
        return {
            {2100, InTown("LeftMenu/Btn_SignIn"), {}, Errand(Errands::SignIn), true},
            {2100, InTown("LeftMenu/Btn_SignIn"), [this] { Sleep(4 * Hour); },
             Errand(Errands::SignIn)}, // noon's energy
            {1021, InTown("LeftMenu/Btn_Activity"), {}, Errand(Errands::ClaimSevenDays)},
            {1020, InTown("LeftMenu/Btn_Task"), {}, Errand(Errands::ClaimTasks), true},
            {1027, [this] { return TabHasDot(static_cast<int>(Tab::Map)); }, [this] { OpenChapter(*Player, 2); },
             Errand(Errands::OpenChapterBoxes)},
            {2002, InTown("Btn_BattlePass"), {}, Errand(Errands::ClaimPass)},
            {1046, [this] { return TabHasDot(static_cast<int>(Tab::Hall)); }, {}, [this] { UseHallTries(); }, true},
        };
    }

    /// Those of an event's entrance are lit as long as it runs.
    std::vector<Dot> EventDots() {
        // Makes a deed of waiting for a day. With std::not_fn it waits for the event's end, which
        // is how the slot machine and the well are put out.
        const auto until = [this](std::function<bool()> isTheDay) { return [=, this] { SleepUntil(isTheDay); }; };
        const auto hasSlots = [] { return SlotMachineServices::Instance().IsSlotMachineOpen(); };
        const auto hasWell = [] { return WishService::Instance().CheckWishOpen(); };
        const Deed enterRoom = [this] {
            Me.GoTo(Tab::Hall);
            // The jump needs the hall's window open, hence the tab before it. A grade award may
            // pop up on entering and is closed if it does, so that the room's buttons can be
            // reached.
            Ui().GetOpeningWindow<UIActivityController>(UiEnum::Panel_Activity)->JumpActivity(ActivityType::Rank, true);
            Player->UntilShown("Panel_RankRoom"), Player->Advance(1);
            Me.TryPress("Panel_RankGradeAward/Btn_OK");
        };
        const Deed winSeason = [this] {
            Me.BackToMain(), SleepUntilMorning();
            // The huge damage is there to earn grades. It has to be reported before the week's
            // sleep, which carries him past the end of the season.
            ReportFight(ActivityType::Rank, 1e9);
            Sleep(7 * 24 * Hour);
        };
        const Deed takeGrade = [=, this] {
            enterRoom();
            Me.Press("Panel_RankRoom/Btn_RankGradAward");
            // Each grade is tried, as only those he has reached and not yet taken can be pressed.
            for (int grade = 0; grade < Me.CountOf("Panel_RankGrade/ListContent"); ++grade)
                Me.TryPress(fmt::format("Panel_RankGrade/ListContent/{}/Btn_RankGet", grade));
        };
        const Deed signIn = [this] {
            for (int day = 0; day < Me.CountOf("Panel_SpringSignIn/List_Item") && IsLit(3004); ++day) {
                const std::string row = fmt::format("Panel_SpringSignIn/List_Item/{}", day);
                // A first press either claims the day or leaves the button standing. If it is
                // still there, the day has slots to fill, and it is pressed a second time after
                // the choice.
                if (!Me.TryPress(row + "/Btn_Get") || !Player->Find(row + "/Btn_Get")) continue;
                ChooseAll(row + "/List_Award"), Me.TryPress(row + "/Btn_Get");
            }
        };
        // The tasks are claimed first because they pay tokens, which would light the dot again if
        // they came after the spending. The errand leaves the carnival's window open, which
        // SpendTokens needs.
        const Deed spendTokens = [this] { Errands::ClaimCarnival(Me), SpendTokens(); };
        return {
            {2004, InTown("LeftMenu/Btn_Carnival"), until([] { return CarnivalService::Instance().IsOpen(); }),
             spendTokens},
            {3004, InTown("LeftMenu/Btn_SpringSign"), until([] { return SpringFestivalServer::Instance().IsOpen(); }),
             Behind("LeftMenu/Btn_SpringSign", signIn)},
            {3002, InTown("LeftMenu/Btn_SlotMachine"), until(hasSlots), until(std::not_fn(hasSlots))},
            {1037, OverHouse(1037), until(hasWell), until(std::not_fn(hasWell))},
            {2000, On("Panel_RankRoom/Btn_RankGradAward", enterRoom), winSeason, takeGrade},
        };
    }

    /// One may count on what those before it have left.
    std::vector<Dot> AllDots() {
        std::vector<Dot> dots;
        // The claims come first, while the player is still new and many of their dots are lit
        // without a deed. The events come last because waiting for them takes days, and that would
        // light daily dots again before their turn.
        for (const auto& group : {ClaimDots(), ShopDots(), GearDots(), HouseDots(), OfferDots(), EventDots()})
            dots.insert(dots.end(), group.begin(), group.end());
        return dots;
    }

    void ExpectLit(const Dot& dot, bool isLit) {
        // Settling comes first because both checks are about what the game has done by itself.
        // IsSeen may move the player, and a case without it is judged by the status alone.
        Settle();
        EXPECT_TRUE(!dot.IsSeen || dot.IsSeen() == isLit) << (isLit ? "not seen" : "still seen");
        EXPECT_EQ(IsLit(dot.Hint), isLit);
    }
};

// Runs the cases in order on one player, then clears everything that still lights a tab, and at
// last looks at the next morning.
TEST_F(RedDotTest, EachOneLightsAndGoesOut) {
    const std::vector<Dot> dots = AllDots();
    for (const HintConfig* row : ConfigService::GetAll<HintConfig>()) {
        const bool isTab = std::ranges::count(TabHints, row->Id) > 0;
        // A hint added to the table without a case fails here, so the list of cases cannot fall
        // behind the configuration.
        EXPECT_TRUE(isTab || std::ranges::count(dots, row->Id, &Dot::Hint) > 0) << "no case for " << row->Id;
        EXPECT_LE(row->HintConditions.size(), 1u) << "each condition wants its own case: " << row->Id;
    }

    for (const Dot& dot : dots) {
        SCOPED_TRACE(dot.Hint);
        if (dot.Light) {
            if (dot.IsSeen) dot.IsSeen(); // he is looking at it when it lights
            dot.Light();
            // He goes back only if something covers the main screen. Otherwise the view he was
            // looking at stays open, and the next check shows that the dot appeared there without
            // the view being opened again.
            if (!FunctionServices::IsMainScreenIdle()) Me.BackToMain();
        }
        ExpectLit(dot, true);
        Me.BackToMain();
        // Each tab above the hint must show a dot, not just one of them, since a hint may hang
        // under several.
        for (int tab = 0; tab < std::ssize(TabHints); ++tab)
            EXPECT_TRUE(!LeadsTo(TabHints[tab], dot.Hint) || TabHasDot(tab)) << "tab " << tab;
        dot.PutOut();
        ExpectLit(dot, false);
        Me.BackToMain();
    }

    // With nothing left to do no tab has a dot, whichever event runs. One reward may light another dot.
    constexpr int mostRounds = 10, petsHint = 1035, goldForPets = 20'000;
    // The rounds are limited because claims could go on lighting one another; a tab that is still
    // lit after ten rounds fails below.
    for (int round = 0; round < mostRounds && std::ranges::any_of(dots, LightsATab); ++round)
        for (const Dot& dot : dots) {
            if (!LightsATab(dot)) continue;
            // Gold is taken away before each deed, so that rewards do not keep paying for upgrades
            // that light further dots. The pets are the exception, as they need gold for their dot
            // to be put out.
            Own(GoodsId::Gold, dot.Hint == petsHint ? goldForPets : 0);
            dot.PutOut();
            Me.BackToMain();
        }
    for (int tab = 0; tab < std::ssize(TabHints); ++tab) EXPECT_FALSE(TabHasDot(tab)) << "tab " << tab;

    SleepUntilMorning();
    for (const Dot& dot : dots) {
        SCOPED_TRACE(fmt::format("{} on the next day", dot.Hint));
        // The comma puts both calls under the condition. He starts from the main screen, so that
        // no window left open by the case before hides the dot.
        if (dot.ComesDaily) Me.BackToMain(), ExpectLit(dot, true);
    }
}

TEST_F(RedDotTest, EachReasonOfOneIsEnough) {
    // Takes the case through its whole life and, while it is lit, checks that the other reason is
    // absent. Without that check a dot lit by the wrong reason would pass unnoticed.
    const auto expectAlone = [this](const char* reason, const Dot& dot, const std::function<bool()>& hasOtherReason) {
        SCOPED_TRACE(reason);
        if (dot.Light) dot.Light();
        Me.BackToMain();
        EXPECT_FALSE(hasOtherReason());
        ExpectLit(dot, true);
        dot.PutOut();
        Me.BackToMain();
        ExpectLit(dot, false);
    };

    const auto task = [this](Deed light) {
        return Dot{1020, InTown("LeftMenu/Btn_Task"), light, Errand(Errands::ClaimTasks)};
    };
    const auto hasTask = [](TaskGroup group) { return [=] { return TaskService::Instance().CheckRedTip(group); }; };
    // The order matters: claiming the daily tasks here leaves none of them to disturb the story
    // task that follows.
    expectAlone("a daily task", task({}), hasTask(TaskGroup::Mian));
    expectAlone("a story task", task([this] { ReachLevel(3); }), hasTask(TaskGroup::Daily));

    BattlePassServices& pass = BattlePassServices::Instance();
    const auto isOpen = [&](BPAwardType line, int level) {
        return pass.CheckCanReceive(level, line) == BattlePassServices::Claimable;
    };
    // Claims through the service and not the window, and only the levels that are open. Going back
    // after each one clears away the reward before the next.
    const auto claim = [&](BPAwardType line, int from, int to) {
        for (int level = from; level <= to; ++level)
            if (isOpen(line, level)) Ask([&](auto done) { pass.GetBpReward(level, line, done); }), Me.BackToMain();
    };
    const auto onPass = [this](Deed light, Deed putOut) { return Dot{2002, InTown("Btn_BattlePass"), light, putOut}; };
    const int last = pass.LastShowCount;
    const auto reach = [&](int level) {
        // Starts below zero by the experience he already has and adds the cost of each level up to
        // the one before the target. At level 1 with 30 points, and costs of 100 and 120, level 3
        // needs -30 + 100 + 120 = 190.
        int missing = -pass.CurBPExp;
        for (int from = pass.CurBPLevel; from < level; ++from)
            missing += ConfigService::Get<WarLevelConfig>(from)->ExpCon;
        Give({{GoodsId::WarMakesExp, missing}}), ReportLostChapter();
    };
    // The free line has to be emptied before the pass is bought. Since he already stands at the
    // last level by then, buying opens the other line at once and can be its only reason.
    expectAlone("the free line", onPass([&] { reach(last); }, [&] { claim(BPAwardType::Common, 1, last); }),
                [&] { return pass.IsBuyBattlePass; });
    const auto buy = [&] {
        Me.OpenFromTown("Btn_BattlePass"), Me.Press("Panel_BattlePass/Btn_Buy"), Pay("Panel_BuyBattlePass/Btn_Buy");
    };
    expectAlone("the bought line", onPass(buy, [&] { claim(BPAwardType::High, 2, last); }),
                [&] { return pass.CanGetBankReward(); });
    // The bank begins one level beyond the last one shown, so it is reached only now, after both
    // lines have been claimed.
    expectAlone("the bank", onPass([&] { reach(last + 1); }, [&] { claim(BPAwardType::Bank, last + 1, last + 1); }),
                [&] { return isOpen(BPAwardType::High, last); });

    CarnivalService& carnival = CarnivalService::Instance();
    const auto atCarnival = [this](Deed light, Deed putOut) {
        return Dot{2004, InTown("LeftMenu/Btn_Carnival"), light, putOut};
    };
    constexpr int token = 1010;
    // On the first day the tasks are the reason, and he has no tokens yet to pay for goods. Both
    // are cleared at the end, so that the next case starts from nothing.
    expectAlone("the carnival's task",
                atCarnival([&] { SleepUntil([&] { return carnival.IsOpen(); }); },
                           [&] { Errands::ClaimCarnival(Me), SpendTokens(); }),
                [&] { return carnival.CheckCarnivalRechargeTip(); });
    // The new morning may bring new tasks, so they are claimed as part of lighting the dot. The
    // goods that 20 tokens can buy are then the only reason left.
    expectAlone("the carnival's goods",
                atCarnival([&] { Own(token, 20), SleepUntilMorning(), Errands::ClaimCarnival(Me); },
                           [&] { Me.OpenFromTown("LeftMenu/Btn_Carnival"), SpendTokens(); }),
                [&] { return carnival.CheckCarnivalTaskTip(); });
}

/// Events end over what he has not claimed.
TEST_F(RedDotTest, NoneIsLeftWithoutItsButtonWhileAMonthGoesBy) {
    // Only IsSeen is used of these cases; nothing is lit or put out on purpose, so what time
    // itself brings is what gets tested.
    const std::vector<Dot> dots = AllDots();
    OpenChapter(*Player, 2);
    for (int day = 1; day <= 30; ++day) {
        SleepUntilMorning();
        Me.GoTo(Tab::Town);
        for (const Dot& dot : dots) {
            // Only direct children of the town's hint are meant, as deeper ones lie inside
            // windows. Such a case must have an IsSeen, because it is called without a check, and
            // an empty function would throw.
            const bool isInTown = std::ranges::count(RowOf(TabHints[static_cast<int>(Tab::Town)]).ChildHints, dot.Hint);
            EXPECT_TRUE(!isInTown || !IsLit(dot.Hint) || dot.IsSeen()) << dot.Hint << " on day " << day;
        }
    }
}

} // namespace Morvell
