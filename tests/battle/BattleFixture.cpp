/*
 * Drives battles in the running game for the tests that derive from BattleTest. Control goes two
 * ways: Player taps controls by their path and lets frames pass, while the game's singleton
 * services are read or changed directly. A battle has to be started or resumed before the board,
 * the hero or the flow is asked for. StartBattle and RestartAndResume return once the player may
 * aim, whereas StartMode waits just for the battle flag. Shots and waits for the aim share one
 * lazily made bot, which has to be dropped before the Player it was built on.
 */
#include "tests/battle/BattleFixture.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/activities/hall/UIActivityController.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

void BattleTest::StartBattle(int chapterIndex) {
    // The qualifier is needed: plain Player is the fixture's own member here and hides the game's
    // function of that name.
    if (!Morvell::Player().IsLoggedIn()) LogIn();
    StartChapter(*Player, chapterIndex);
    UntilAim();
}

void BattleTest::StartMode(ActivityType mode) {
    UIServices::Instance().ClearWaitUI();
    UIServices::Instance().CloseAllWindow();
    UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
    Player->UntilShown("Panel_Activity");
    Player->Advance(1);
    UIServices::Instance().GetWindow<UIActivityController>(UiEnum::Panel_Activity)->JumpActivity(mode, false);
    Player->Advance(1);
    const auto listed = ActivityServices::Instance().GetAllActivitys();
    // Found by address, so GetActivity must refer to the same object that the list points to. The
    // index names the card: third in the list gives List_Activity/2.
    const auto entry = std::ranges::find(listed, &ActivityServices::Instance().GetActivity(mode));
    const std::string card = "Panel_Activity/List_Activity/" + std::to_string(entry - listed.begin());
    if (mode == ActivityType::Challenge) Player->Tap(card + "/Com_Card0");
    Player->Tap(card + "/Btn_Start");
    if (mode == ActivityType::Challenge) PressOk();
    if (mode == ActivityType::Pagoda) {
        PagodaServices& tower = PagodaServices::Instance();
        Player->UntilShown("Panel_Pagoda");
        const auto floors = std::ssize(tower.GetViewShowPagodas());
        // Rows count down as the passed index goes up: with 10 floors and PassPagodaIndex 3 the
        // row is 10 - 1 - 3 = 6.
        const std::string floor = "Panel_Pagoda/List/" + std::to_string(floors - 1 - tower.PassPagodaIndex);
        Player->Tap(floor + "/List_Monsters/0");
        Player->Tap(floor + "/Btn_Enter");
    }
    if (mode == ActivityType::Rank || mode == ActivityType::ElementArena) {
        const std::string room = mode == ActivityType::Rank ? "Panel_RankRoom" : "Panel_ElementArena";
        Player->UntilShown(room);
        Player->Advance(1);
        UIServices::Instance().CloseWindow(UiEnum::Panel_DialogTips); // the season's rules
        Player->Tap(room + "/Btn_Start");
    }
    if (mode == ActivityType::ElementArena) {
        Player->Tap("Panel_ElementArenaPetConfig/List_Pet/0");
        Player->Tap("Panel_ElementArenaPetConfig/Btn_Start");
    }
    Player->Until("the start", [] { return RestoreGameService::Instance().InBattle.Value(); });
}

void BattleTest::LeaveBattle() {
    GameController::BackMain(MainMenuType::Home);
    Player->Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
    Player->UntilGone("Panel_Loading");
}

void BattleTest::RestartAndResume() {
    // This is BattleTest's own EndGame, which resets the bot first. UntilAim below then builds a
    // new one on the Player of the new run.
    EndGame();
    StartGame();
    LogIn();
    PressOk();
    UntilAim();
}

BattleBase& BattleTest::Battle() {
    BattleBase* battle = BattleServices::Instance().CurrentBattle;
    if (!battle) throw Error("no battle is running");
    return *battle;
}

Hero& BattleTest::MyHero() { return *HeroServices::Instance().MyHero(); }

void BattleTest::ClearBoard() {
    // Goes over a copy, because recycling a unit can change CurCellObjects during the loop.
    // Obstacles are kept in a list of their own and stay.
    for (CellBase* unit : std::vector(MonsterServices::Instance().CurCellObjects)) unit->ForceRecycle();
}

Monster* BattleTest::Place(int monsterId, GridPoint pos, double hp) {
    const MonsterData order(monsterId, pos, LevelService::Instance().Level, Battle().RollCount);
    const Ref<Monster> monster = MonsterServices::Instance().CreatMonster(order, true);
    CreateMonsterAgent::Default().OnCreateMonster(&*monster, 1, 1);
    Player->Until("the monster's birth", [&] { return monster->State != BattleState::Born; });
    if (hp > 0) monster->ResetHp(hp), monster->RefreshHp(true);
    return monster.Get();
}

void BattleTest::UntilFlow(FlowType flow, float limit) {
    // The limit is game time at 60 frames a second, so 60 allows 3600 steps. The flow is compared
    // before the first step: if it is already there, no time passes.
    for (int frames = static_cast<int>(limit * 60); Battle().CurrentFlow != flow; Player->Advance(1 / 60.f))
        if (--frames < 0) throw Error(fmt::format("state {} did not come: the battle is in {}", int(flow), NameOfBattleState()));
}

AutoPlayer& BattleTest::Bot() {
    if (!_bot) _bot.emplace(*Player, Temper::Careless, 1);
    return *_bot;
}

void BattleTest::Picture(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES")) Player->SavePicture(Path(folder) / (name + ".png"));
}

void BattleTest::Strip(const std::string& name, int frames, float seconds) {
    for (int frame = 0; frame < frames; ++frame) {
        // The first picture is taken before any time passes. The frames advance even when no
        // pictures are wanted, so a test runs through the same time either way.
        Picture(fmt::format("{}-{:02}", name, frame));
        Player->Advance(seconds);
    }
}

} // namespace Morvell
