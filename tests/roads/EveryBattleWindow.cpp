// The part of EveryWindowTest's road that leads through the battles of all modes.

#include "game/activities/hall/ActivityServices.h"
#include "game/activities/hall/UIActivityController.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/root/WindowViews.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/config/rows/RankRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/pets/souls/WarSoulServices.h"
#include "game/screens/hub/UIMainController.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/UiKitHelper.h"
#include "tests/player/Shortcuts.h"
#include "tests/roads/EveryWindowFixture.h"

#include <ranges>

namespace Morvell {

namespace {
// Call this while a battle is under way, for CurrentBattle is dereferenced.
BattleBase& RunningBattle() { return *BattleServices::Instance().CurrentBattle; }

// Opens a window directly, without the event in the battle that would bring it up, and without an
// animation that the look would have to wait for.
void OpenOverBoard(UiEnum window, Values values = {}) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Battle, false, WindowAnimationType::None,
                                      std::move(values));
}

/// On a board without others.
void BringMonster(int id, GridPoint place) {
    MonsterServices& monsters = MonsterServices::Instance();
    // Goes through a copy, because ForceRecycle may take units out of CurCellObjects and upset a
    // loop over the list itself.
    for (CellBase* unit : std::vector(monsters.CurCellObjects)) unit->ForceRecycle();
    // The order carries the battle's own level and round, so the newcomer fits the fight that is
    // going on.
    const MonsterData order(id, place, LevelService::Instance().Level, RunningBattle().RollCount);
    CreateMonsterAgent::Default().OnCreateMonster(monsters.CreatMonster(order, true), 1, 1);
}

// The comparison with areBosses sorts the rows: true keeps the bosses, false keeps the rest. The
// member pointer picks the column, so one loop serves names and descriptions.
std::vector<int> TextsOfMonsters(bool areBosses, int MonsterConfig::*text) {
    std::vector<int> ids;
    for (const MonsterConfig* row : ConfigService::GetAll<MonsterConfig>())
        if ((row->MonsterType == static_cast<int>(MonsterType::Boss)) == areBosses) ids.push_back(row->*text);
    return ids;
}

std::vector<int> TextsOfSkills(int SkillConfig::*text) {
    std::vector<int> ids;
    for (const SkillConfig* row : ConfigService::GetAll<SkillConfig>()) ids.push_back(row->*text);
    return ids;
}

std::string EntryInHall(ActivityType type) {
    const auto listed = ActivityServices::Instance().GetAllActivitys();
    const auto found = std::ranges::find(listed, &ActivityServices::Instance().GetActivity(type));
    // The place in the list is the number of the cell. A type that is not listed gives the number
    // after the last cell.
    return "Panel_Activity/List_Activity/" + std::to_string(found - listed.begin());
}
} // namespace

void EveryWindowTest::ShowHall() {
    Player->UntilGone("Panel_Loading");
    for (int i = 0; i < 2; ++i) { // and what those open when they leave
        // Cleared before the closing, so that queued windows do not come up in place of the closed
        // ones.
        UIServices::Instance().ClearWaitUI();
        UIServices::Instance().CloseAllWindow();
        LetRest(0.4f);
    }
    UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
    Player->UntilShown("Panel_Activity");
    LetRest(0.5f);
}

void EveryWindowTest::StartFromHall(ActivityType type) {
    ShowHall();
    UIServices::Instance().GetWindow<UIActivityController>(UiEnum::Panel_Activity)->JumpActivity(type, false);
    Look("Panel_Activity-at" + std::to_string(static_cast<int>(type)));
    if (type == ActivityType::Challenge) {
        Player->Tap(EntryInHall(type) + "/Com_Card0");
        Look("Panel_Activity-challenge");
    }
    Player->Tap(EntryInHall(type) + "/Btn_Start");
}

AutoPlayer EveryWindowTest::UntilFirstAim() {
    // The steps lean on one another: RunningBattle needs a battle, the skill window is looked for
    // when loading is over, and the hero must be invincible before time goes on to the first aim.
    Player->Until("the battle", [] { return BattleServices::Instance().InBattle(); });
    Player->UntilGone("Panel_Loading");
    const std::string mode = std::to_string(static_cast<int>(RunningBattle().BattleType));
    if (Player->Find("Panel_SelectSkill")) Look("Panel_SelectSkill-mode" + mode, 1.2f);
    HeroServices::Instance().MyHero()->Propertity().ForceIsInvincible = true; // however weak he is
    AutoPlayer player(*Player, Temper::Careless, 1);
    player.UntilAim();
    return player;
}

// Pauses by a direct call and goes on by the button, so the battle runs again for the steps that
// follow.
void EveryWindowTest::SeePause(const std::string& mode) {
    Look("Panel_Battle-" + mode, 4);
    GameController::GamePause();
    Look("Panel_Pause-" + mode);
    Player->Tap("Panel_Pause/Btn_Continue");
}

void EveryWindowTest::SeeResult(UiEnum window, const std::string& state, GameStatus status) {
    const std::string name(NameOf(window));
    // Ends the battle with the wanted status instead of playing it out, so wins and losses do not
    // hang on luck.
    RunningBattle().EndWith(status);
    Player->UntilShown(name);
    Look(name + "-" + state, 5);
}

void EveryWindowTest::SeeChapterBattle() {
    constexpr int slime = 100, newcomer = 110, boss = 201, bossIsComing = 302162;
    UIServices& windows = UIServices::Instance();
    StartChapter(*Player, 1);
    AutoPlayer player = UntilFirstAim();
    Hero& hero = *HeroServices::Instance().MyHero();
    BringMonster(slime, {7, 9});
    // So much life that the slime outlasts the shots; otherwise it could fall before the combo has
    // passed five.
    MonsterServices::Instance().CurMonsters.at(0)->ResetHp(1e6);
    LetRest(1);
    player.Shoot(5);
    Player->Until("a combo", [&] { return hero.ComboCount > 5; });
    Look("Panel_Battle-combo", 0.3f);
    player.UntilAim();
    // A banner still up from before has to go first, or the loop below could take it for the
    // newcomer's.
    Player->UntilGone("Panel_MonsterComeStage");

    for (const bool isBoss : {false, true}) {
        const std::string banner = isBoss ? "Panel_BossComeStage" : "Panel_MonsterComeStage";
        isBoss ? BringMonster(boss, {6, 12}) : BringMonster(newcomer, {1, 13});
        // Waits for the description and not just for the banner, for both texts are read in place
        // next.
        Player->UntilShown(banner + "/Txt_Desc");
        Look(banner);
        // ReadInPlace gets the names of the whole group, not just of the monster shown: for the
        // boss those of bosses, for the newcomer those of the others.
        ReadInPlace(banner + "/Txt_Name", TextsOfMonsters(isBoss, &MonsterConfig::NameID));
        ReadInPlace(banner + "/Txt_Desc", TextsOfMonsters(isBoss, &MonsterConfig::MonsterDesc));
        Player->UntilGone(banner);
    }
    // These three close by themselves, so the loop waits for that instead of closing them. The
    // number beside each is the delay of its look, from 0.5 to 2.6.
    for (const auto& [window, after] : {std::pair(UiEnum::Panel_BossComeFuture, 0.8f),
                                        std::pair(UiEnum::Panel_BattleHint, 0.5f),
                                        std::pair(UiEnum::Panel_TurnplateAward, 2.6f)}) {
        OpenOverBoard(window, {bossIsComing});
        Look(std::string(NameOf(window)), after);
        Player->UntilGone(std::string(NameOf(window)));
    }
    LetRest(1.5f); // the wheel's prize lands

    windows.OpenSelectSkill(SelectSkillType::Skill_9);
    for (const char* entry : {"0", "4"}) Player->Tap(std::string("Loader_Content/List_Skill/") + entry);
    Look("Panel_SelectSkill-nine");
    Player->Tap("Loader_Content/List_Skill/1");
    windows.OpenSelectSkill(SelectSkillType::Skill_3);
    LetRest(1.2f);
    Player->Tap("Btn_SelectSkill_0");
    Look("Panel_SelectSkill-cards");
    ReadInPlace("Btn_SelectSkill_0/TextName", TextsOfSkills(&SkillConfig::Name));
    ReadInPlace("Btn_SelectSkill_0/TextDescribe", TextsOfSkills(&SkillConfig::Describe));
    Player->Tap("Btn_SelectSkill_0/Btn_DoSelect");
    LetRest(2);
    Player->Tap("Panel_Battle/Btn_Pause");
    Player->Tap("Panel_Pause/List_Skill/1");
    Look("Panel_Pause-skill");
    Player->Tap("Panel_Pause/Btn_Home");
    Look("Panel_Pause-leave");
    // Declines to leave, because the rest of this road needs the same battle.
    Player->Tap("Panel_PopWindow/Btn_NO");
    Player->Tap("Panel_Pause/Btn_Continue");

    // A changed copy, since the row itself belongs to the configuration that later battles read.
    ChapterConfig withConditions = *RunningBattle().ChapterConfig;
    withConditions.ShowBuffId = {1, 2, 3};
    // Both the level service and the battle hold a pointer to the row, and both are turned to the
    // copy, whichever of them a window asks.
    const ChapterConfig* chapter = std::exchange(LevelService::Instance().ChapterConfig, &withConditions);
    RunningBattle().ChapterConfig = &withConditions;
    windows.OpenSelectSkill(SelectSkillType::Skill_3_Buff);
    Look("Panel_SelectSkill-conditions", 1.2f);
    windows.CloseWindow(UiEnum::Panel_SelectSkill);
    SeePause("conditions");
    // Must happen before the function ends: the copy is a local, and both pointers would outlive
    // it.
    RunningBattle().ChapterConfig = LevelService::Instance().ChapterConfig = chapter;

    if (!WarSoulServices::Instance().InBattleWarSoulData.empty()) {
        WarSoulServices::Instance().ShowWarSoulSkillPanle(0);
        Look("Panel_WarSoulSkill");
        windows.CloseWindow(UiEnum::Panel_WarSoulSkill);
    }
    for (int i = 0; i < 3; ++i) DropService::Instance().DropSomething(MonsterType::Boss, {0, 0, 0}, 0, 0);
    Look("Panel_Battle-boss", 2);
    // Opened by hand, for the invincible hero would not bring it up by falling.
    OpenOverBoard(UiEnum::Panel_Revive);
    Look("Panel_Revive", 0.5f);
    windows.CloseWindow(UiEnum::Panel_Revive);

    // The empty player loses and the other wins, so the two kinds of run show both endings. The
    // victory is entered before SeeResult ends the battle.
    if (!GetParam().IsEmpty) LevelService::Instance().ChapterVictory();
    SeeResult(UiEnum::Panel_Settle, "chapter", GetParam().IsEmpty ? GameStatus::Failure : GameStatus::Success);
    // Set before the close button is tapped, because the same window then goes on to the savings
    // pot.
    RightActivity::Instance().SavingPot = ConfigService::GetAll<SavingPotConfig>().front();
    RightActivity::Instance().SavingPotValue = 100;
    Player->Tap("Panel_Settle/Btn_Close");
    Player->UntilShown("Panel_Settle/Com_Gem");
    Look("Panel_Settle-pot", 3);
    player.LeaveResult();
}

void EveryWindowTest::SeeHallBattles() {
    using enum GameStatus;
    // Reel and challenge are lost and the cavern is won, so the hall's result window is seen both
    // ways.
    for (const auto& [type, mode, status] : {std::tuple(ActivityType::Reel, "reel", Failure),
                                             std::tuple(ActivityType::Cavern, "cavern", Success),
                                             std::tuple(ActivityType::Challenge, "challenge", Failure)}) {
        StartFromHall(type);
        if (type == ActivityType::Challenge) PressOk();
        AutoPlayer player = UntilFirstAim();
        SeePause(mode);
        SeeResult(UiEnum::Panel_Settle, mode, status);
        player.LeaveResult();
    }
}

void EveryWindowTest::SeeTower() {
    PagodaServices& tower = PagodaServices::Instance();
    for (const GameStatus status : {GameStatus::Success, GameStatus::Failure}) {
        const bool isWon = status == GameStatus::Success;
        // He is still in the tower after the win, so the second fight starts from there, not from
        // the hall.
        if (isWon) StartFromHall(ActivityType::Pagoda);
        Player->UntilShown("Panel_Pagoda");
        const auto floors = std::ssize(tower.GetViewShowPagodas());
        // The list runs from the top floor down. With 10 floors and PassPagodaIndex 0 the next one
        // is cell 9; with 1 it is cell 8.
        const std::string floor = "Panel_Pagoda/List/" + std::to_string(floors - 1 - tower.PassPagodaIndex);
        Player->Tap(floor + "/List_Monsters/0");
        Look(isWon ? "Panel_Pagoda-first" : "Panel_Pagoda-second");
        Player->Tap(floor + "/Btn_Enter");
        AutoPlayer player = UntilFirstAim();
        if (!isWon) SeePause("tower");
        SeeResult(UiEnum::Panel_SettlePagoda, isWon ? "won" : "lost", status);
        player.LeaveResult();
        if (!isWon) break;
        // Rests before each check, so that a reward following another is caught too; the loop ends
        // when a rest brings neither window.
        for (LetRest(1); Player->Find("Panel_Receive") || Player->Find("Panel_GradeUp"); LetRest(1))
            Player->TapAt({375, 1300});
        Player->Tap("Panel_PagodaSkillSelect/List_SelectSkills/0");
        Player->Tap("Panel_PagodaSkillSelect/List_SelectSkills/0/Btn_Select");
        Player->UntilGone("Panel_PagodaSkillSelect");
        Player->Tap("Panel_Pagoda/Btn_SkillGroup");
        Look("Panel_PagodaSkillGroup-one");
        Player->Tap("Panel_PagodaSkillGroup/Btn_Close");
    }
    Player->UntilGone("Panel_Loading");
    constexpr int swept = 2;
    // The result of a sweep needs no battle; it is opened with made-up gains.
    UIServices::Instance().OpenSettle_Pagoda(swept, {{GoodsId::TrialMedal, 210}, {GoodsId::Gold, 12'000}});
    Look("Panel_SettlePagoda-swept", 5);
}

void EveryWindowTest::SeeSeasonBattles() {
    for (const ActivityType type : {ActivityType::Rank, ActivityType::ElementArena}) {
        const bool isArena = type == ActivityType::ElementArena;
        const UiEnum room = isArena ? UiEnum::Panel_ElementArena : UiEnum::Panel_RankRoom;
        const std::string name(NameOf(room)), mode = isArena ? "arena" : "ranked";
        StartFromHall(type);
        Player->UntilShown(name);
        Look(name + "-entered", 1);
        UIServices::Instance().CloseWindow(UiEnum::Panel_DialogTips); // the season's rules
        Player->Tap(name + "/Btn_Start");
        if (isArena) {
            Player->UntilShown("Panel_ElementArenaPetConfig");
            // An empty player has no pet to choose, yet still starts.
            if (!GetParam().IsEmpty) Player->Tap("Panel_ElementArenaPetConfig/List_Pet/0");
            Look("Panel_ElementArenaPetConfig-chosen");
            Player->Tap("Panel_ElementArenaPetConfig/Btn_Start");
        }
        AutoPlayer player = UntilFirstAim();
        player.PlayRound();
        SeePause(mode);
        if (!isArena) { // all that the top of the screen can hold
            auto& souls = WarSoulServices::Instance().InBattleWarSoulData;
            // His own souls are set aside, to be put back after the look; up to three rows from
            // the configuration stand in.
            const auto own = std::exchange(souls, {});
            for (const WarSpiritConfig* row : ConfigService::GetAll<WarSpiritConfig>() | std::views::take(3))
                souls.push_back({.Config = row});
            // The list was changed directly, so the event has to tell the view to show it anew.
            EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill);
            constexpr int bearSeason = 3, curse = 88888;
            if (Morvell::Player().NowSeasonConfig->Id == bearSeason)
                EventServices::Broadcast(CustomEventType::ChangeFeebleSign, 3);
            Monster* boss = MonsterServices::Instance().CurBossLst.at(0);
            boss->MyBuffState().AddBuff(curse, HeroServices::Instance().MyHero());
            // The damage is added by hand, and the event after it makes the display take the new
            // sum.
            BattleServices::Instance().OnBattleData.HarmValue_ToBoss += 1'234'567;
            EventServices::Broadcast(CustomEventType::MonsterOnHurt, boss, 1.0);
            Look("Panel_Battle-crowded", 1.5f);
            souls = own;
            EventServices::Broadcast(CustomEventType::RefreshWarSoulSkill);
        }
        SeeResult(UiEnum::Panel_SettleRank, mode, GameStatus::Failure);
        player.LeaveResult();
        Player->UntilShown(name);
        Player->UntilGone("Panel_Loading");
        UIServices::Instance().CloseWindow(UiEnum::Panel_DialogTips);
        LetRest(1);
        LookThrough(room, "-after");
    }
}

void EveryWindowTest::SeeTurret() {
    ShowHall();
    UIServices::Instance().OpenWindow(UiEnum::Panel_MiniGame, UiLayer::Low, UiPackageEnum::MiniGame);
    Player->Tap("Panel_MiniGame/Btn_Start");
    Player->UntilShown("Panel_ShootBall");
    Look("Panel_ShootBall-begun", 2);
    GameController::GamePause();
    Look("Panel_Pause-turret");
    Player->Tap("Panel_Pause/Btn_Continue");
    SeeResult(UiEnum::Panel_SettleShootBall, "lost", GameStatus::Failure);
    UIServices::Instance().CloseWindow(UiEnum::Panel_SettleShootBall);
    // A battle ends once, so the won result is opened directly after the lost one is closed.
    UIServices::Instance().OpenSettle_ShootBall(true, {{GoodsId::Gold, 12'000}});
    Look("Panel_SettleShootBall-won", 3);
    GameController::BackMain(MainMenuType::Home);
    Player->Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
}

void EveryWindowTest::SeeWorkshop() {
    const auto tap = [this](const std::string& part) { Player->Tap("Panel_Create_Challenge/" + part); };
    // Serves both starts, from the ranking and from the editor, since each asks for a pet first.
    const auto startWithPets = [this] {
        Player->UntilShown("Panel_SelectBattlePet");
        if (!GetParam().IsEmpty) Player->Tap("Panel_SelectBattlePet/List_Pet/0");
        Look("Panel_SelectBattlePet-chosen");
        Player->Tap("Panel_SelectBattlePet/Btn_Start");
        return UntilFirstAim();
    };
    StartFromHall(ActivityType::Create);
    tap("List_Rank/3");
    Look("Panel_Create_Challenge-level", 2);
    tap("Com_LevelInfo/Btn_Start");
    startWithPets();
    SeePause("workshop");
    SeeResult(UiEnum::Panel_EditorSettle, "lost", GameStatus::Failure);
    Player->Tap("Panel_EditorSettle/Btn_Close");
    Player->UntilShown("Panel_Create_Challenge/List_Rank");

    tap("Btn_Editor");
    Player->UntilShown("Panel_CreateLevel");
    // Ten wide letters test the room for a long name.
    Player->Type("Panel_CreateLevel/Text_Find", "WWWWWWWWWW");
    Player->Tap("Panel_CreateLevel/Btn_Confirm");
    Player->UntilGone("Panel_CreateLevel");
    LookThrough(UiEnum::Panel_Create_Challenge, "-editor");
    tap("List_Page/0");
    tap("List_Monster/0");
    // The piece is dragged from the world's origin to cell (3, 11). Both ends are worked out from
    // positions in the world, so the drag fits other screen heights too.
    Player->Drag(UiKitHelper::ToScreenPos(Vec3(0)), UiKitHelper::ToScreenPos(MapServices::Instance().GetPos({3, 11})));
    Look("Panel_Create_Challenge-piece");
    tap("Com_Board/Btn_OK");
    tap("Btn_SetLevel");
    Look("Panel_Create_Challenge-levels");
    tap("Btn_SaveLevel");
    tap("Btn_Save");
    // Read after saving, so that the list has at least one level to show.
    tap("Btn_ReadLevel");
    Player->UntilShown("Panel_ReadLevel");
    LetRest(3);
    LookThrough(UiEnum::Panel_ReadLevel, "-one");
    Player->Tap("Panel_ReadLevel/Btn_Close");
    tap("Btn_Challenge");
    startWithPets();
    SeeResult(UiEnum::Panel_EditorSelfWin, "lost", GameStatus::Failure);
}

/// A new player's, on the same device.
void EveryWindowTest::SeeFirstLesson() {
    // Remembered to check that the new game starts in the same language, as it would on one
    // device.
    const Language language = LanguageHelper::SystemLanguage();
    EndGame();
    StartGame(750, GetParam().Height);
    ASSERT_EQ(LanguageHelper::SystemLanguage(), language);
    PressStart("newcomer");
    Player->UntilShown("Panel_Operat/Mask", 30);
    // Looks before the tap, because the tap moves the lesson on to its next step.
    for (const char* step : {"Panel_Operat-monster", "Panel_Operat-hero"}) Look(step), Player->Tap("Panel_Operat/Mask");
    Look("Panel_Operat-aim");
    GameController::BackMain(MainMenuType::Home);
    Player->Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
    // The newcomer has unlocked little, so this shows the hall's closed entries.
    ShowHall();
    LookThrough(UiEnum::Panel_Activity, "-locked");
}

} // namespace Morvell
