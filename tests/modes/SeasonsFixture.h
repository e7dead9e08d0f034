/*
 * Carries an advanced player from the hall into the ranked room or the arena, and from there into
 * a battle that waits for his aim. A test may first move the date with ComeBackAfter, then enters
 * a window and starts from it, in that order, since each step taps what the one before has opened.
 * The round and damage helpers work on the running battle.
 */
#pragma once
// An advanced player in the ranked room and in the element arena.

#include "game/activities/hall/UIActivityController.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {

class SeasonsTest : public BattleTest {
protected:
    static constexpr std::int64_t Week = 7 * 24 * 3600;

    void ComeBackAfter(std::int64_t seconds) {
        EndGame();
        // StartTime moves between the two games, so the new one begins at the later date.
        StartTime += seconds;
        StartGame();
        LogInAdvanced(*Player);
    }

    void EnterFromHall(ActivityType mode, const std::string& window) {
        UIServices::Instance().CloseAllWindow();
        UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
        Player->UntilShown("Panel_Activity");
        Player->Advance(0.5f);
        UIServices::Instance().GetWindow<UIActivityController>(UiEnum::Panel_Activity)->JumpActivity(mode, true);
        Player->UntilShown(window);
        Player->Advance(1);
    }
    void EnterRoom() { EnterFromHall(ActivityType::Rank, "Panel_RankRoom"); }
    /// The rules are not shown again today.
    void EnterArena() {
        EnterFromHall(ActivityType::ElementArena, "Panel_ElementArena");
        if (!Player->Find("Panel_DialogTips")) return;
        Picture("arena-rules");
        Player->Tap("Panel_DialogTips/Btn_Select");
        Player->Tap("Panel_DialogTips/Btn_Close");
        Player->UntilGone("Panel_DialogTips");
    }

    void StartRanked() {
        Player->Tap("Panel_RankRoom/Btn_Start");
        UntilBattle();
    }
    /// With the first pet on offer, unless he has one from his last battle.
    void StartArena() {
        Player->Tap("Panel_ElementArena/Btn_Start");
        Player->UntilShown("Panel_ElementArenaPetConfig");
        if (!Player->Find("Panel_ElementArenaPetConfig/List_PetSolt/0/Btn_Equip"))
            Player->Tap("Panel_ElementArenaPetConfig/List_Pet/0");
        Picture("arena-line-up");
        Player->Tap("Panel_ElementArenaPetConfig/Btn_Start");
        UntilBattle();
    }
    void UntilBattle() {
        Player->Until("the battle", [] { return BattleServices::Instance().InBattle(); });
        // InBattle alone is not enough, as tests may shoot at once.
        UntilAim();
    }

    static void SetRound(int round) {
        // Battle and BattleServices each give a round count and tests read both, so the two are
        // set together.
        Battle().RollCount = round;
        BattleServices::Instance().SetRollCount(round);
    }
    static std::int64_t Damage() {
        // The fraction is cut off, so tests compare whole numbers.
        return static_cast<std::int64_t>(static_cast<double>(BattleServices::Instance().OnBattleData.HarmValue_ToBoss));
    }
};

} // namespace Morvell
