// A new player reaches what FunctionConfig asks, step by step in one run of the game: each function opens then and not
// before, with its show, and its way in works.

#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/requests/TowerRequests.h"
#include "game/screens/home/HomeButtons.h"
#include "game/screens/home/UIHomeController.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/shop/wish/WishService.h"
#include "tests/player/Shortcuts.h"
#include "tests/screens/WalkFixture.h"

#include <fmt/format.h>

namespace Morvell {

// Takes one account through the conditions in the FunctionConfig rows and tries each function's
// way in by using it. Open turns a row's conditions into play through Reach, which levels up,
// opens chapters, climbs the tower or lets time pass. HasWayIn then finds the button, house, hall
// entry or special case that belongs to an id, and follows it to a window or a battle. Whatever
// starts a battle also ends it, so that the next function can be tried from the main window.
// Progress is never taken back, so the order of the rows matters.
class OpeningsTest : public WalkTest {
protected:
    static bool HasFunction(int id) { return FunctionServices::Instance().IsFunctionOpen(id); }

    void Reach(ConditionType type, int value) {
        switch (type) {
        case ConditionType::RoleLevel:
            return ReachLevel(value);
        case ConditionType::Chpater:
            // The condition names a chapter by the id of its row, while OpenChapter takes a number
            // one above the row's Index.
            return OpenChapter(*Player, ConfigService::Get<ChapterConfig>(value)->Index + 1);
        case ConditionType::PagodaIndex:
            return ClimbTo(value);
        case ConditionType::CarnivalID:
        case ConditionType::WishSwitch:
            // Nothing the player does brings these about, so time passes until the condition's own
            // check agrees.
            return SleepUntil([=] { return Condition(type, value).Check(); });
        default:
            FAIL() << "no way to reach a condition of the kind " << static_cast<int>(type);
        }
    }
    void ClimbTo(int highest) {
        for (const TrialTowerConfig* floor : ConfigService::GetAll<TrialTowerConfig>()) {
            // Relies on the floors being listed in ascending order; the first one above the goal
            // ends the climb.
            if (floor->Chapter > highest) break;
            // Each floor is given its own torch before it is started.
            Give({{GoodsId::Torch, 1}});
            PagodaServices::Instance().StartPagoda(floor->Chapter, floor->ChapterId.front(), {});
            Player->Until("the battle", [] { return BattleServices::Instance().InBattle(); });
            EndBattle(GameStatus::Success);
            // A won floor is followed by a choice of skills, which is answered and closed before
            // the next floor starts.
            Me.Press("Panel_PagodaSkillSelect/List_SelectSkills/0");
            Ui().CloseWindow(UiEnum::Panel_PagodaSkillSelect);
        }
    }

    void Open(const FunctionConfig& row) {
        // Types and arguments are parallel lists; at() throws if a condition has no argument,
        // instead of reading past the end.
        for (std::size_t i = 0; i < row.ConditionTypes.size(); ++i)
            Reach(static_cast<ConditionType>(row.ConditionTypes[i]), row.ConditionArgs.at(i));
        Me.GoTo(Tab::Map), Me.GoTo(Tab::Town); // the pop-ups that go first come with a change of tab
    }

    /// Whether the function's tab, button, house or entry of the hall leads anywhere now.
    bool HasWayIn(int id) {
        // The tables are asked first, the menus, then the houses, then the hall, and the first
        // match decides. The switch covers only ids found in none of them and throws for the rest,
        // so a new function without a known way in makes the test fail.
        Me.GoTo(Tab::Town);
        if (const std::string button = MenuButtonOf(id); !button.empty()) return OpensAWindow(button);
        for (const BuildingConfig* house : ConfigService::GetAll<BuildingConfig>())
            if (house->OpenFuncId == id) return Enters(*house);
        for (const ActivityConfig* activity : ConfigService::GetAll<ActivityConfig>())
            if (activity->FunctionId == id) return StartsABattle(activity->ActivityType);
        switch (id) {
        case Shop:
            return OpensAWindow("Panel_Main/List_Bottom/0");
        case Gear:
            return OpensAWindow("Panel_Main/List_Bottom/1");
        case Pass:
            return OpensAWindow("Panel_Home/Btn_BattlePass");
        case GearLevels:
            // Gear levels are reached through the gear tab, so they have no way in until Gear
            // itself is open.
            return HasFunction(Gear) && Shows(Tab::Gear, "List_Equipment/0", "Panel_EquipData/Btn_UpLevel");
        case Sweep:
            // The list holds the start button alone until sweeping is open, which adds a second
            // one.
            return Shows(Tab::Map, "Panel_Map/Btn_0", "Panel_Chapter") && Me.CountOf("Panel_Chapter/ListBtn") == 2;
        case TowerSweep:
            return CanSweepTower();
        case BattleSpeed:
            return CanChangeSpeed();
        default:
            throw Error("the function " + std::to_string(id) + " has no way in");
        }
    }
    std::string MenuButtonOf(int id) const {
        for (const auto& [menu, buttons] :
             {std::pair("LeftMenu", HomeButtons::LeftBtnInfos()), {"RightMenu", HomeButtons::RightBtnInfos()}})
            if (const auto button = std::ranges::find(buttons, id, &BtnInfo::FunctionId); button != buttons.end()) {
                const std::string list = fmt::format("Panel_Home/{}/List_Btns", menu);
                // Relies on the list showing its buttons in the order of the infos: the third info
                // is GetChildAt(2), whose name completes the path.
                return list + "/" + Player->Find(list).As<UiComponent>()->GetChildAt(button - buttons.begin())->Name();
            }
        return "";
    }
    static std::string StartOf(ActivityType mode) { return Walker::EntryOf(mode) + "/Btn_Start"; }
    bool StartsABattle(ActivityType mode) {
        Me.GoTo(Tab::Hall);
        if (!Player->Find(StartOf(mode))) return false;
        // Paid for in advance, so that a lack of energy or torches is not mistaken for a locked
        // mode.
        Own(GoodsId::Energy, 20), Own(GoodsId::Torch, 1);
        Me.Enter(mode);
        for (const std::string& button : ButtonsToBattle(mode)) Me.Press(button);
        Player->Until("the battle", [] { return BattleServices::Instance().InBattle(); });
        // The workshop has a settlement window and a way back of its own, which EndBattle is not
        // used for.
        if (mode == ActivityType::Create)
            LoseInWorkshop();
        else
            EndBattle(GameStatus::Failure);
        return true;
    }
    void LoseInWorkshop() {
        AutoPlayer(*Player, Temper::Careless, 1).UntilAim();
        BattleServices::Instance().CurrentBattle->EndWith(GameStatus::Failure);
        Player->UntilShown("Panel_EditorSettle/Btn_Close");
        Me.Press("Panel_EditorSettle/Btn_Close");
        Player->UntilShown("Panel_Create_Challenge/List_Rank");
        Me.Press("Panel_Create_Challenge/Btn_Back");
    }
    static std::vector<std::string> ButtonsToBattle(ActivityType mode) {
        switch (mode) {
        case ActivityType::Rank:
            return {"Panel_RankRoom/Btn_Start"};
        case ActivityType::Pagoda: {
            // Picks the last floor shown; with four rows that is index 3.
            const auto row = PagodaServices::Instance().GetViewShowPagodas().size() - 1;
            const std::string floor = fmt::format("Panel_Pagoda/List/{}", row);
            return {floor + "/List_Monsters/0", floor + "/Btn_Enter"};
        }
        case ActivityType::ElementArena:
            return {"Panel_ElementArena/Btn_Start", "Panel_ElementArenaPetConfig/List_Pet/0",
                    "Panel_ElementArenaPetConfig/Btn_Start"};
        case ActivityType::Create:
            return {"Panel_Create_Challenge/List_Rank/0", "Panel_Create_Challenge/Com_LevelInfo/Btn_Start",
                    "Panel_SelectBattlePet/List_Pet/0", "Panel_SelectBattlePet/Btn_Start"};
        default:
            return {};
        }
    }
    bool OpensAWindow(const std::string& button) {
        if (!Player->Find(button)) return false;
        std::vector<Ref<BaseUi>> before, after;
        // Only a window that was not open before the tap counts. Panel_Tips is left out, since a
        // button that merely shows a hint leads nowhere. A missing button gives false without a
        // tap.
        Ui().GetAllOpenedWindow(before);
        Player->Tap(button);
        Player->Advance(1.2f);
        Ui().GetAllOpenedWindow(after);
        return std::ranges::any_of(after, [&](const Ref<BaseUi>& window) {
            return window->UiEnum != UiEnum::Panel_Tips && std::ranges::count(before, window) == 0;
        });
    }
    bool Enters(const BuildingConfig& house) {
        const auto town = Ui().GetOpeningWindow<UIHomeController>(UiEnum::Panel_Home);
        // The house is scrolled into view first, as the tap needs it on the screen.
        StartRoutine(town, town->GuideScroll(house.FuncType));
        Player->Advance(0.6f);
        return OpensAWindow(fmt::format("Panel_Home/Buildings/{}/Area", house.Id));
    }
    bool Shows(Tab tab, const std::string& tapped, const std::string& shown) {
        Me.GoTo(tab);
        Me.Press(tapped);
        return bool(Player->Find(shown));
    }
    bool CanSweepTower() {
        // If floors have been passed, the tower is reset before the hall is opened, and Ask is
        // given the request's callback to wait for.
        if (PagodaServices::Instance().PassPagodaIndex > 0) Ask([](auto done) { ServerHelper::resetTower(done); });
        Me.GoTo(Tab::Hall);
        return Me.TryPress(StartOf(ActivityType::Pagoda)) && Player->Find("Panel_Pagoda/Btn_Sweep");
    }
    bool CanChangeSpeed() {
        StartChapter(*Player, 1);
        AutoPlayer(*Player, Temper::Careless, 1).UntilAim();
        // The button shows the speed as its text, so a tap that changes nothing leaves the text
        // equal. The battle is lost afterwards in both cases.
        const std::string button = "Panel_Battle/Btn_ChangeSpeed", before = Player->Text(button);
        Player->Tap(button);
        const bool isChanged = Player->Text(button) != before;
        EndBattle(GameStatus::Failure);
        return isChanged;
    }

    /// For what comes on certain days only.
    void WaitForItsDay(int id) {
        if (id == PopGift) return RaiseOffers(*Player), Me.GoTo(Tab::Map);
        // Asks the same status that the home buttons offer, and sleeps until it is on.
        if (std::ranges::count(OfEvents, id)) return SleepUntil([=] { return HomeButtons::GetFunctionBtnStatus(id); });
        for (const ActivityDataBase* activity : ActivityServices::Instance().GetAllActivitys())
            if (activity->Config->FunctionId == id) return SleepUntil([=] { return activity->IsInActivityTime(); });
        // These rewards have a level of their own besides the function's conditions, taken from
        // the first row of their table.
        if (id == ChapterTiers)
            ReachLevel(ConfigService::GetAll<GradeChapterAwardConfig>().front()->LockRoleLevel), Me.GoTo(Tab::Map);
        if (id == Well) SleepUntil([] { return WishService::Instance().CheckWishOpen(); });
    }

    // Ids of FunctionConfig rows. Names without a number follow the one before, so Gear is 3,
    // GearLevels 4, TowerSweep 23 and BattleSpeed 28; a name put in between would shift them.
    enum {
        Shop = 2,
        Gear,
        GearLevels,
        ChapterTiers = 9,
        PopGift = 20,
        Pass = 22,
        TowerSweep,
        Sweep = 27,
        BattleSpeed,
        Well = 35
    };
    /// These only begin a tutorial, allow red dots, or allow sharing, which needs a phone.
    static constexpr int WithoutWayIn[] = {1, 11, 29, 38};
    /// Their buttons follow an event. Only the holiday's asks for its function, too.
    static constexpr int OfEvents[] = {24, 25, 26, 43, 46, 47};
};

TEST_F(OpeningsTest, EachFunctionOpensWithItsShowAndHasItsWayIn) {
    LogIn();
    Me.BackToMain();
    std::set<std::string> shown;
    const RefTarget watcher;
    // Looks at every frame, because a show can come and go while Open is still busy with battles
    // and tabs.
    Engine->OnFrame.Add(&watcher, "shows", [&](float) {
        const std::string name = "Panel_FunctionOpen/Txt_Name";
        if (IsOpen(UiEnum::Panel_FunctionOpen) && Player->Find(name)) shown.insert(Player->Text(name));
    });
    const auto hasWayIn = [](const FunctionConfig* row) { return std::ranges::count(WithoutWayIn, row->Id) == 0; };

    std::vector<const FunctionConfig*> rows = ConfigService::GetAll<FunctionConfig>();
    // Rows without conditions that are open from the start have nothing to reach, so they are left
    // out.
    std::erase_if(rows, [](const FunctionConfig* row) { return row->ConditionTypes.empty() && HasFunction(row->Id); });
    for (const FunctionConfig* row : rows) {
        EXPECT_FALSE(HasFunction(row->Id)) << row->Id;
        // Checked before any progress. The event buttons are exempt, because an event may show
        // them while their function is still closed.
        EXPECT_FALSE(hasWayIn(row) && std::ranges::count(OfEvents, row->Id) == 0 && HasWayIn(row->Id)) << row->Id;
    }

    // Chapters first, then levels, then the tower; each from the lowest.
    std::ranges::stable_sort(rows, {}, [](const FunctionConfig* row) {
        // The highest argument stands for the whole row. If it is the id of a chapter, the second
        // part of the key is false, and false sorts before true: a row that asks for chapter 10012
        // comes before one that asks for level 8.
        const int most = std::ranges::max(row->ConditionArgs);
        const bool needsTower = std::ranges::count(row->ConditionTypes, static_cast<int>(ConditionType::PagodaIndex));
        return std::tuple(needsTower, !ConfigService::TryGet<ChapterConfig>(most), most);
    });
    for (const FunctionConfig* row : rows) {
        SCOPED_TRACE(row->Id);
        // An earlier row may have opened this one on the way, in which case only its show and its
        // way in are checked.
        if (!HasFunction(row->Id)) Open(*row);
        EXPECT_TRUE(HasFunction(row->Id));
        // The watcher has collected names as they appear on screen, so the row's name is
        // translated before it is looked up.
        EXPECT_TRUE(!row->PlayOpenEff || shown.contains(LanguageHelper::GetLanguage(row->Name)));
        if (!hasWayIn(row)) continue;
        WaitForItsDay(row->Id);
        EXPECT_TRUE(HasWayIn(row->Id));
    }
}

TEST_F(OpeningsTest, AnOfferThatBeginsAtMidnightNeedsNoNewLogin) {
    constexpr int operationGifts = -10;
    LogIn();
    // The plus turns each lambda into a plain function pointer, which gives both the one type that
    // the list needs.
    for (const auto runs : {+[] { return HomeButtons::GetFunctionBtnStatus(operationGifts); },
                            +[] { return RightActivity::Instance().SavingPot_HaveDouble(); }}) {
        // Waiting for the offer to be off first makes sure that the next line sees it begin, all
        // within one login.
        SleepUntil([=] { return !runs(); });
        SleepUntil(runs);
    }
}

TEST_F(OpeningsTest, WinningANewChapterTellsOnceADayOfTheThanksForPaying) {
    constexpr int thanks = 17;
    const auto tellsAfter = [&](int chapter) {
        StartChapter(*Player, chapter);
        EndBattle(GameStatus::Success);
        // Asked straight after the battle, while the window is still waiting its turn; it shows
        // only once the rewards are closed.
        const bool tells = Ui().HaveTargetWaitUI(WaitOpenUIType::NewPlayerGift);
        if (tells) {
            Me.CloseRewards();
            Player->UntilShown("Panel_Recharge/Btn_GoRecharge");
            SettledPicture("thanks");
            Player->Tap("Panel_Recharge/Btn_Close");
        }
        return tells;
    };
    LogIn();
    EXPECT_FALSE(tellsAfter(1)) << "it is still locked";
    Open(*ConfigService::Get<FunctionConfig>(thanks));
    EXPECT_FALSE(tellsAfter(1)) << "the chapter is an old one";
    // The highest unlocked chapter is the first that counts as new, and each victory moves on by
    // one: if it is 7, then 7 tells, 8 stays silent on the same day, and 9 tells the next morning.
    const int chapter = Account().UnlockMaxChapterIndex;
    EXPECT_TRUE(tellsAfter(chapter));
    EXPECT_FALSE(tellsAfter(chapter + 1)) << "once a day is enough";
    SleepUntilMorning();
    EXPECT_TRUE(tellsAfter(chapter + 2));
}

TEST_F(OpeningsTest, ANewLevelInABattleOpensNothingOverIt) {
    LogIn();
    StartChapter(*Player, 1);
    Account().SetRoleLevel(Account().PlayerLevel + 1, false);
    // The same waiting entry leads to Panel_Recharge after a victory in the test above; here the
    // battle still runs, so it must stay closed.
    Ui().SetCheckPanel(false, WaitOpenUIType::NewPlayerGift); // both come with the reply to a victory
    Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_Recharge"));
}

} // namespace Morvell
