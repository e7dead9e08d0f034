#include "tests/player/Sitting.h"

#include "game/app/root/GameController.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/player/Errands.h"

namespace Morvell {

namespace {
void RunErrand(Walker& me, const std::string& name, void (*errand)(Walker&)) {
    try {
        errand(me);
        me.BackToMain();
    } catch (const Error& error) {
        me.Diary.Troubles.push_back(name + ": " + error.what());
        GameController::BackMain(MainMenuType::Home);
        me.Hand.UntilGone("Panel_Loading");
    }
}

void ClaimAndGrow(Walker& me) {
    RunErrand(me, "tasks", Errands::ClaimTasks);
    RunErrand(me, "seven days", Errands::ClaimSevenDays);
    RunErrand(me, "carnival", Errands::ClaimCarnival);
    RunErrand(me, "pass", Errands::ClaimPass);
    RunErrand(me, "eggs", Errands::HatchEggs);
    RunErrand(me, "chests", Errands::OpenChests);
    RunErrand(me, "gear", Errands::ImproveGear);
    RunErrand(me, "talents", Errands::LearnTalents);
    RunErrand(me, "pets", Errands::ImprovePets);
    RunErrand(me, "shrine", Errands::RaiseShrine);
}
} // namespace

void PlaySitting(Walker& me, bool isDaysFirst) {
    RunErrand(me, "arrival", [](Walker&) {});
    RunErrand(me, "sign-in", Errands::SignIn);
    RunErrand(me, "mail", Errands::ReadMail);
    RunErrand(me, "earnings", Errands::CollectEarnings);
    RunErrand(me, "farm", Errands::TendFarm);
    if (isDaysFirst) {
        RunErrand(me, "hall", Errands::PlayHallBattles);
        RunErrand(me, "tower", Errands::ClimbTower);
        RunErrand(me, "seasons", Errands::PlaySeasons);
    }
    RunErrand(me, "chapters", Errands::PushOn);
    RunErrand(me, "sweeps", Errands::Sweep);
    ClaimAndGrow(me);
}

} // namespace Morvell
