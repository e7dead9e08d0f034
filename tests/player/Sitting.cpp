/*
 * Plays one sitting by running a fixed table of errands from top to bottom, each through
 * RunErrand. The order matters: errands further down spend what those above them have brought in.
 * The errands share the walker and its diary, and a failure in one is written down there without
 * stopping the rest.
 */
#include "tests/player/Sitting.h"

#include "engine/base/Time.h"
#include "game/app/root/GameController.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/player/Errands.h"

namespace Morvell {

namespace {
void RunErrand(Walker& me, const std::string& name, void (*errand)(Walker&)) {
    try {
        // The game's clock shows whether the errand did anything. One that returned at once has
        // left him where he was, so the way back is saved.
        const double before = Time::Now();
        errand(me);
        // Inside the try, so that a failed way back is noted like a failed errand.
        if (Time::Now() > before) me.BackToMain();
    } catch (const Error& error) {
        me.Diary.Troubles.push_back(name + ": " + error.what());
        // Goes home through the controller and not by pressing buttons, since after a failure any
        // window may be open. The wait keeps the next errand from starting under the loading
        // screen.
        GameController::BackMain(MainMenuType::Home);
        me.Hand.UntilGone("Panel_Loading");
    }
}

using namespace Errands;

/// In the order in which he does them.
constexpr std::pair<const char*, void (*)(Walker&)> AllErrands[] = {
    {"arrival", [](Walker& me) { me.BackToMain(); }},
    // What brings energy, and what he does while he has it
    {"sign-in", SignIn},
    {"mail", ReadMail},
    {"earnings", CollectEarnings},
    {"farm", TendFarm},
    {"friends", MeetFriends},
    {"hall", PlayHallBattles},
    {"tower", ClimbTower},
    {"tower sweeps", SweepTower},
    {"ranked", PlayRanked},
    {"arena", PlayArena},
    {"arena sweeps", SweepArena},
    {"daily goods", TakeDailyGoods},
    {"chapters", PushOn},
    {"sweeps", Sweep},
    {"turret", PlayTurret},
    {"workshop", VisitWorkshop},
    {"book", ReadMonsterBook},
    {"likes", LikeTheBest},
    // What he has earned
    {"tasks", ClaimTasks},
    {"seven days", ClaimSevenDays},
    {"carnival", ClaimCarnival},
    {"pass", ClaimPass},
    {"free gifts", TakeFreeGifts},
    {"holiday", ClaimHoliday},
    {"jigsaw", PlaceJigsawPieces},
    {"well", MakeWishes},
    {"slot machine", PlaySlotMachine},
    // What he makes of it
    {"medals", SpendMedals},
    {"crests", SpendCrests},
    {"lanterns", SpendLanterns},
    {"eggs", HatchEggs},
    {"trade-in", TradeInPets},
    {"chests", OpenChests},
    {"gear", ImproveGear},
    {"recycling", Recycle},
    {"talents", LearnTalents},
    {"pets", ImprovePets},
    {"souls", ImproveSouls},
    {"skin", WearBestSkin},
};
} // namespace

void PlaySitting(Walker& me) {
    for (const auto& [name, errand] : AllErrands) RunErrand(me, name, errand);
}

} // namespace Morvell
