#pragma once
// A new player who gets about by touch, and short ways to what he owns and to his battles' results.

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/screens/functions/FunctionServices.h"
#include "tests/net/GameFixture.h"
#include "tests/player/Walker.h"

namespace Morvell {

class WalkTest : public GameTest {
protected:
    static PlayerDataServices& Account() { return PlayerDataServices::Instance(); }
    static UIServices& Ui() { return UIServices::Instance(); }
    static bool IsOpen(UiEnum window) { return Ui().IsWindowOpen(window); }

    /// Sends a request and waits for its answer, which `send` hands to its argument.
    template <class Send> void Ask(Send send) {
        const auto isAnswered = std::make_shared<bool>(false);
        send([isAnswered](const auto&...) { *isAnswered = true; });
        Player->Until("the answer", [&] { return *isAnswered; });
    }
    void Give(const std::vector<ItemData>& things) {
        Ask([&](auto done) { ServerHelper::TestAddItem(things, done); });
    }
    /// Gives or takes until he has so many.
    template <class Id> void Own(Id thing, int count) {
        const int id = static_cast<int>(thing), more = count - Account().GetItemNum(id);
        if (more > 0) Give({{id, more, -1}});
        if (more < 0) Ask([&](auto done) { ServerHelper::consumeResources(id, -more, done); });
    }
    /// He learns of it with the result of a lost battle.
    void ReachLevel(int level) {
        int missing = -Account().GetItemNum(GoodsId::EXP);
        for (int from = Account().PlayerLevel; from < level; ++from)
            missing += ConfigService::Get<PlayerExpConfig>(from)->NeedExp;
        if (missing <= 0) return;
        Give({{GoodsId::EXP, missing}});
        ReportLostChapter();
    }
    /// A battle that only the server sees.
    void ReportLostChapter() {
        PayForChapter(*Player, 1);
        RestoreGameService::Instance().InBattle.SetValue(true);
        Ask([](auto done) { ServerHelper::endFight({}, done); });
    }

    /// The one that runs; he picks nothing up.
    void EndBattle(GameStatus result) {
        AutoPlayer fighter(*Player, Temper::Careless, 1);
        fighter.UntilAim();
        BattleServices::Instance().CurrentBattle->EndWith(result);
        fighter.PlayToTheEnd();
        fighter.LeaveResult();
    }

    /// While the game runs.
    void Sleep(std::int64_t seconds) {
        Time::PassPaused(static_cast<float>(seconds));
        Player->Advance(0.1f);
        Player->Until("the day", [] {
            return TimeHelper::NextRefreshTime() > TimeHelper::ClientNowSeconds() &&
                   !NetworkServices::Instance().ContainsSigle("acrossDay");
        });
    }
    void SleepUntilMorning() { Sleep(TimeHelper::NextRefreshTime() + 8 * Hour - TimeHelper::ClientNowSeconds()); }
    void SleepUntil(const std::function<bool()>& isTheDay) {
        constexpr int longestRound = 28;
        for (int days = 0; !isTheDay(); ++days) {
            if (days > longestRound) throw Error("the day does not come");
            SleepUntilMorning();
        }
    }

    static constexpr int Hour = 3600;
    Diary Notes;
    Walker Me{*Player, Temper::Careful, 1, Notes}; ///< of the first game
};

} // namespace Morvell
