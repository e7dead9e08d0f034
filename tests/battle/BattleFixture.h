#pragma once
// A battle in the running game.
//
//     StartBattle();                           // chapter 1; the player may aim
//     ClearBoard();
//     Monster* slime = Place(100, {5, 7}, 50); // a row of MonsterConfig, a point, health
//     Shoot(0);                                // straight up
//     UntilFlow(FlowType::PickUp);
//
// A pooled monster comes back as another: hold a Ref<Monster> to ask later whether it is gone.

#include "tests/net/GameFixture.h"
#include "tests/player/AutoPlayer.h"

namespace Morvell {

class BattleBase;

class BattleTest : public GameTest {
protected:
    /// Logs in unless that is done, has the server open the chapter, starts it and waits until the player may aim.
    void StartBattle(int chapterIndex = 1);
    /// From the activity hall, for who has everything open: until it is paid for.
    void StartMode(ActivityType mode);
    /// Gives up, as from the pause window, and waits for the main screen.
    void LeaveBattle();
    /// Ends the program as a player does, starts it again, logs in and accepts to go on.
    void RestartAndResume();

    void EndGame() {
        _bot.reset();
        GameTest::EndGame();
    }

    static BattleBase& Battle();
    static Hero& MyHero();
    /// Takes all monsters and pick-ups away.
    static void ClearBoard();
    /// Stands there when this returns. Without `hp` it has what the level gives it.
    Monster* Place(int monsterId, GridPoint pos, double hp = 0);

    /// By touch; the angle is in degrees from straight up to the right.
    void Shoot(float degrees) { Bot().Shoot(degrees); }
    /// Answers the windows on the way; false when the battle has ended instead.
    bool UntilAim() { return Bot().UntilAim(); }
    /// Throws, naming the state that the battle is in, when it does not come.
    void UntilFlow(FlowType flow, float limit = 60);
    /// A careless one, who keeps no memory but his dice.
    AutoPlayer& Bot();

    /// With PICTURES=<folder> in the environment: saves <name>.png, or `frames` of them, numbered, `seconds` apart.
    void Picture(const std::string& name);
    void Strip(const std::string& name, int frames, float seconds);

private:
    std::optional<AutoPlayer> _bot;
};

} // namespace Morvell
