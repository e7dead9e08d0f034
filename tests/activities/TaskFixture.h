#pragma once
// What the tests of tasks and of the events around them share. They begin on the fifth day of a carnival.

#include "game/activities/tasks/TaskService.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/ui/UIServices.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

class TaskTest : public GameTest {
protected:
    static TaskService& Tasks() { return TaskService::Instance(); }
    static TaskData& Task(int id) { return *Tasks().GetTaskData(id); }
    static int Held(auto id) { return PlayerDataServices::Instance().GetItemNum(id); }

    template <class Send> void Await(Send send) {
        const auto isAnswered = std::make_shared<bool>(false);
        send([isAnswered](const auto&...) { *isAnswered = true; });
        Player->Until("the answer", [&] { return *isAnswered; });
    }
    /// Until all that was sent before is answered.
    void Settle() {
        Player->Advance(0.1f);
        Await([](auto done) { ServerHelper::TestAddItem({}, done); });
    }
    void LogInAgain() {
        GameController::BackToLogin();
        LogIn();
        UIServices::Instance().ClearWaitUI();
    }
    void PassDays(int days) {
        const std::int64_t midnight = TimeHelper::NextRefreshTime();
        const std::int64_t seconds = midnight - TimeHelper::ClientNowSeconds() + (days - 1) * TimeHelper::OneDayMax;
        Time::PassPaused(static_cast<float>(seconds + 1));
        Player->Until("the new day", [&] { return TimeHelper::NextRefreshTime() > midnight; });
    }
    /// By its button in the town.
    void OpenFromTown(const std::string& button, const std::string& window) {
        Player->Advance(1);
        Player->Find(button)->Click();
        Player->UntilShown(window);
        Player->Advance(0.5f);
    }
};

} // namespace Morvell
