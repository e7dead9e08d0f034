// Which music is heard where.

#include "engine/sound/Mixer.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "tests/battle/BattleFixture.h"

#include <algorithm>

namespace Morvell {
namespace {

// Plays battles through the fixture and checks which long clip begins at each change of screen,
// and whether the mix is silent. The mixer's two recording callbacks feed the class: sounds go to
// Note, which keeps the names of long clips, and mixed blocks set IsSilent. A test acts and then
// calls Heard, which empties the list, so an expectation covers just the clips since the previous
// question. After a restart of the game Listen is called again before the login.
class MusicTest : public BattleTest {
protected:
    MusicTest() { Listen(); }
    // The recording callbacks capture `this`, so the mixer is closed while the members they write
    // to still exist.
    ~MusicTest() override { Mixer::Close(); }

    void Listen() {
        Mixer::Record({.OnSound = [this](const AudioClip& clip) { Note(clip); },
                       .OnMix = [this](const float* samples, std::size_t frames) {
                           // Two channels are interleaved, hence frames * 2 samples; one nonzero
                           // sample is enough to make the block audible.
                           IsSilent = std::all_of(samples, samples + frames * 2, [](float s) { return s == 0; });
                       }});
    }
    /// What has begun since the last question.
    std::vector<std::string> Heard() { return std::exchange(_heard, {}); }
    using Tunes = std::vector<std::string>;

    bool IsSilent = true;   ///< in this frame
    bool WasSilent = false; ///< nothing else was heard when the last music began

private:
    void Note(const AudioClip& clip) {
        constexpr float tune = 10; // seconds
        // Shorter clips leave before the flag is touched, so an effect or a fanfare changes
        // neither the list nor WasSilent.
        if (clip.Length() < tune) return;
        // The answer to the pausing call tells whether something was playing. If so, WasSilent is
        // false and the next call lifts the pause; otherwise the pause is repeated.
        WasSilent = !AudioServices::Instance().PauseBGMAudioSource(true);
        AudioServices::Instance().PauseBGMAudioSource(WasSilent);
        _heard.push_back(clip.Name());
    }
    std::vector<std::string> _heard;
};

TEST_F(MusicTest, ABossBringsHisOwnAndTheResultEndsIt) {
    constexpr int slimeKing = 117;
    LogIn();
    EXPECT_EQ(Heard(), Tunes{"dusk-lanterns"});
    StartBattle();
    EXPECT_EQ(Heard(), Tunes{"rolling-magic"});
    ClearBoard();
    Place(slimeKing, {5, 7}, 1e9);
    EXPECT_EQ(Heard(), Tunes{"great-shadow"});
    Shoot(0);
    ASSERT_TRUE(UntilAim());
    EXPECT_EQ(Heard(), Tunes{}) << "he is still there";

    EndGame();
    StartGame();
    Listen();
    LogIn();
    PressOk();
    ASSERT_TRUE(UntilAim());
    // Only the last entry counts here, because the login may begin a tune of its own before the
    // battle is resumed.
    EXPECT_EQ(Heard().back(), "great-shadow") << "after a restart, too";
    ClearBoard();
    Shoot(0);
    ASSERT_TRUE(UntilAim());
    EXPECT_EQ(Heard(), Tunes{"rolling-magic"}) << "he is gone, and the battle goes on";

    Battle().GameStatus = GameStatus::Success;
    LevelService::Instance().ChapterVictory();
    Battle().ChangeState(FlowType::GameOver);
    Bot().LeaveResult();
    EXPECT_EQ(Heard(), Tunes{"open-map"});
    EXPECT_TRUE(WasSilent) << "the battle's music does not come back after the fanfare";
}

TEST_F(MusicTest, WhoeverLeavesABossHearsTheTown) {
    constexpr int slimeKing = 117;
    const auto giveUp = [this] {
        Player->Tap("Panel_Battle/Btn_Pause");
        Player->Tap("Panel_Pause/Btn_Home");
        PressOk();
    };
    // Both ways out must lead to the same tune: the buttons of the pause panel, and the direct
    // call that skips them.
    for (const std::function<void()>& leave : {std::function<void()>(giveUp), {GameController::BackToLogin}}) {
        StartBattle();
        ClearBoard();
        Place(slimeKing, {5, 7}, 1e9);
        ASSERT_EQ(Heard().back(), "great-shadow");
        leave();
        Player->Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
        Player->Advance(1);
        EXPECT_EQ(Heard(), Tunes{"dusk-lanterns"});
        EXPECT_FALSE(WasSilent);
    }
}

TEST_F(MusicTest, SwitchedOnAgainInAPauseItIsTheBattles) {
    LogIn();
    Player->Advance(1);
    EXPECT_FALSE(IsSilent);
    AudioServices::Instance().ChangeBGMute();
    Player->Advance(1);
    EXPECT_TRUE(IsSilent);
    StartBattle();
    Player->Tap("Panel_Battle/Btn_Pause");
    Player->Advance(3);
    EXPECT_TRUE(IsSilent);
    Player->Tap("Panel_Pause/Btn_Sound");
    Player->Advance(3);
    EXPECT_FALSE(IsSilent);
    EXPECT_EQ(Heard().back(), "rolling-magic");
}

} // namespace
} // namespace Morvell
