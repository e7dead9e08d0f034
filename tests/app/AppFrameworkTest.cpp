// Timers, events, the step registry, state machines and services, also when callbacks turn everything upside down.

#include "game/app/framework/EventServices.h"
#include "game/app/framework/Fsm.h"
#include "game/app/framework/GameModule.h"
#include "game/app/framework/TimerService.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/scene/SceneWorld.h"
#include "tests/Allocations.h"

#include <gtest/gtest.h>

using namespace Morvell;

namespace {
// TearDown destroys the singletons, so Timers, taken when the next test object is built, is a new
// service. Listeners are kept apart from them and need their own clearing.
class AppFramework : public testing::Test {
protected:
    void TearDown() override {
        SingletonOwner::ResetAll();
        EventServices::Clear();
    }
    RefTarget Owner;
    TimerService& Timers = TimerService::Instance();
    void Step(int count) {
        // Steps rises before the update, so a callback sees the number of the step it runs in,
        // counted from 1.
        for (int i = 0; i < count; ++i) ++Steps, Timers.Update();
    }
    int Steps = 0;
    std::vector<int> Calls;
};
using Ints = std::vector<int>;
} // namespace

TEST_F(AppFramework, ClocksCountInSteps) {
    bool hasEnded = false;
    // Returning false keeps the clock running.
    const auto note = [this] { Calls.push_back(Steps); return false; };
    const auto down = Timers.Decrease(&Owner, 3, [&] { hasEnded = true; Calls.push_back(-Steps); }, 1, note);
    Step(150);
    EXPECT_FALSE(hasEnded);
    Step(10);
    // A second is 50 steps, and a clock fires once its time is passed, hence 51 and not 50. In
    // step 151 the last interval comes before the completion.
    EXPECT_EQ(Calls, (Ints{51, 101, 151, -151}));
    EXPECT_TRUE(down->isTerminate);

    Calls.clear(), Steps = 0;
    const auto up = Timers.Increase(&Owner, 0, 1, note);
    // The pause does not count: 30 steps before and 21 after it make 51, seen at step 30 + 500 +
    // 21.
    Step(30), up->Pause(), Step(500), up->Resume(), Step(21);
    EXPECT_EQ(Calls, Ints{551});
    up->isTerminate = true;
    Step(100);
    EXPECT_EQ(Calls.size(), 1u);
}

TEST_F(AppFramework, ClockCallbacksMayCreateAndEndClocks) {
    std::shared_ptr<Clock> victim;
    auto passing = std::make_unique<RefTarget>();
    // Changes the list of clocks while the service walks it: one clock is ended, another loses its
    // owner, and 50 are added. What remains is this 1, the 2 of the failing clock and 50 times 3,
    // as an exception must not stop the clocks after it.
    Timers.Decrease(&Owner, 0, [&] {
        Calls.push_back(1);
        victim->isTerminate = true;
        passing.reset();
        for (int i = 0; i < 50; ++i) Timers.Decrease(&Owner, 0, [&] { Calls.push_back(3); }); // still in this step
    });
    victim = Timers.Decrease(&Owner, 0, [&] { Calls.push_back(-1); });
    Timers.Decrease(passing.get(), 0, [&] { Calls.push_back(-2); });
    Timers.Decrease(&Owner, 0, [&] { Calls.push_back(2); throw Error("a callback fails"); });
    Step(1);
    ASSERT_EQ(Calls.size(), 52u);
    EXPECT_EQ((Ints{Calls[0], Calls[1], Calls[2]}), (Ints{1, 2, 3}));
    Step(5);
    EXPECT_EQ(Calls.size(), 52u) << "a completion that failed must not come again";
}

TEST_F(AppFramework, ACountDownThatItsIntervalHasEndedDoesNotComplete) {
    constexpr float length = 0.51f; // the first interval and the end fall into the same step
    auto passing = std::make_unique<RefTarget>();
    std::shared_ptr<Clock> ended;
    const auto complete = [this] { Calls.push_back(-1); };
    // isTerminate, set inside the callback, has to hold back the completion even though false is
    // returned.
    const auto end = [&] { Calls.push_back(1), ended->isTerminate = true; return false; };
    ended = Timers.Decrease(&Owner, length, complete, length, end);
    Timers.Decrease(passing.get(), length, complete, length, [&] { Calls.push_back(2), passing.reset(); return false; });
    // Returning true ends a clock early, here at 0.51 of 1.02 seconds, so its completion is left
    // out.
    Timers.Decrease(&Owner, 2 * length, complete, length, [&] { Calls.push_back(3); return true; });
    Step(60);
    EXPECT_EQ(Calls, (Ints{1, 2, 3}));
    Timers.Decrease(&Owner, length, complete, length, [&] { Calls.push_back(4); return true; });
    Step(30);
    EXPECT_EQ(Calls.back(), -1) << "its time was up in any case";
}

TEST_F(AppFramework, ClearingTimersLeavesTheTickOfTheSecond) {
    int seconds = 0;
    Timers.OneSecondIncrease.Add(&Owner, "count", [&] { ++seconds; });
    // An interval of 0 would fire step after step, so a single call shows that ClearData ended the
    // clock from inside its own callback.
    const auto clock = Timers.Increase(&Owner, 0, 0, [&] { Timers.ClearData(); Calls.push_back(0); return false; });
    Step(101);
    EXPECT_EQ(Calls.size(), 1u);
    EXPECT_TRUE(clock->isTerminate);
    // The seconds fall into steps 51 and 101.
    EXPECT_EQ(seconds, 2);
}

TEST_F(AppFramework, EventsReachHandlersOfTheirArguments) {
    struct Listener : RefTarget {
        int Sum = 0;
        void OnCount(int count) { Sum += count; }
        void OnChange() { Sum = -1; }
    };
    auto first = std::make_unique<Listener>();
    Listener second;
    EventServices::AddListener<&Listener::OnCount>(CustomEventType::RefreshHitCount, first.get());
    EventServices::AddListener<&Listener::OnCount>(CustomEventType::RefreshHitCount, &second);
    EventServices::Broadcast(CustomEventType::RefreshHitCount, 5);
    EventServices::Broadcast(CustomEventType::RefreshHitCount, 5ll); // another type reaches nobody
    // While an event has handlers of one signature, a handler of another is an error. After they
    // are gone the event accepts a new signature, as below.
    EXPECT_THROW(EventServices::AddListener<&Listener::OnChange>(CustomEventType::RefreshHitCount, &second), Error);
    first.reset();
    EventServices::Broadcast(CustomEventType::RefreshHitCount, 2);
    // 5 + 2: neither the 5ll nor the destroyed first listener leaves a trace.
    EXPECT_EQ(second.Sum, 7);
    EventServices::RemoveListener<&Listener::OnCount>(CustomEventType::RefreshHitCount, &second);
    EventServices::AddListener<&Listener::OnChange>(CustomEventType::RefreshHitCount, &second);
    EventServices::Broadcast(CustomEventType::RefreshHitCount);
    EXPECT_EQ(second.Sum, -1);
}

TEST_F(AppFramework, IdleWorkAllocatesNothing) {
    struct Listener : RefTarget {
        int Count = 0;
        void OnHit(int) { ++Count; }
    };
    std::vector<std::unique_ptr<Listener>> listeners;
    for (int i = 0; i < 50; ++i) {
        listeners.push_back(std::make_unique<Listener>());
        EventServices::AddListener<&Listener::OnHit>(CustomEventType::RefreshHitCount, listeners.back().get());
    }
    int ticks = 0;
    // The interval is shorter than a step, yet a clock ticks once a step: 1000 clocks in 1 + 10
    // steps make 11,000.
    for (int i = 0; i < 1000; ++i) Timers.Increase(&Owner, 0, 0.01f, [&] { ++ticks; return false; });
    // The first step may still allocate, so counting starts after it.
    Step(1);
    if (!CountAllocations()) GTEST_SKIP();
    Step(10);
    EventServices::Broadcast(CustomEventType::RefreshHitCount, 1);
    // Copied before the checks, which may allocate themselves.
    const int made = Allocations;
    EXPECT_EQ(made, 0);
    EXPECT_EQ(ticks, 11'000);
    EXPECT_EQ(listeners[49]->Count, 1);
}

TEST_F(AppFramework, TheStepRegistryFollowsItsMembers) {
    GameModule* module = SceneObject::Create("GameModule")->Add<GameModule>().Get();
    struct Member : IUpdate, IUpdateTime {
        std::function<void()> OnStep;
        int Steps = 0, Seconds = 0;
        void DoUpdate() override { ++Steps; if (OnStep) OnStep(); }
        void UpdateTime() override { ++Seconds; }
    };
    Member stays;
    auto leaves = std::make_unique<Member>(), late = std::make_unique<Member>();
    IUpdate* leaving = leaves.get();
    // Changes the registry from inside a step. The casts pick the overload, since Member has both
    // interfaces.
    leaves->OnStep = [&] { module->RemoveIUpdate(leaving); module->AddIUpdate(static_cast<IUpdate*>(late.get())); };
    module->AddIUpdate(leaving);
    module->AddIUpdate(static_cast<IUpdate*>(&stays));
    // A second registration must not double the calls.
    module->AddIUpdate(static_cast<IUpdate*>(&stays));
    module->AddIUpdate(static_cast<IUpdateTime*>(&stays));
    module->Step(0.3f);
    // A removed member stays known until a later step, while a new one already runs in this step.
    EXPECT_TRUE(module->OnUse(leaving));
    EXPECT_EQ(late->Steps, 1);
    late->OnStep = [&] { late.reset(); }; // destroyed inside its own call
    for (int i = 2; i <= 10; ++i) module->Step(0.3f);
    EXPECT_EQ(leaves->Steps, 1);
    EXPECT_FALSE(module->OnUse(leaving));
    EXPECT_EQ(stays.Steps, 10);
    // 10 steps of 0.3 are 3 seconds, and UpdateTime runs once a second, not once a step.
    EXPECT_EQ(stays.Seconds, 3);
    EXPECT_EQ(module->GameTime(), 3);
    IUpdate* returning = &stays; // as a window that closes and opens again at once
    // Adding it again before the next step must cancel the removal and bring one more call,
    // neither none nor two.
    module->RemoveIUpdate(returning);
    module->AddIUpdate(returning);
    module->Step(0.3f);
    EXPECT_EQ(stays.Steps, 11);
    // The module lives in the scene, which TearDown does not clear.
    SceneWorld::Clear();
}

namespace {
// The states append a word for each call they note, so the text shows the order of calls.
struct Battle {
    std::string Story;
};
struct Aim;
struct Shoot : FsmState<Battle> {
    void OnEnter(Fsm<Battle>& fsm) override { fsm.Owner().Story += "shoot "; }
    void OnUpdate(Fsm<Battle>& fsm, float, float) override {
        // OnLeave and OnDestroy run inside this call, yet the state and its machine must last
        // until OnUpdate returns. The name main is free again at once, and ChangeState on the
        // ended machine does nothing.
        FsmService::Instance().DestroyFsm(&fsm); // the battle ends itself
        fsm.Owner().Story += "over ";
        FsmService::Instance().CreateFsm<Battle>("main", &fsm.Owner(), MakeStates<Battle, Shoot>());
        fsm.ChangeState(typeid(Shoot));
    }
    void OnLeave(Fsm<Battle>& fsm, bool isShutdown) override { fsm.Owner().Story += isShutdown ? "end " : "leave "; }
    void OnDestroy(Fsm<Battle>& fsm) override { fsm.Owner().Story += "gone "; }
};
struct Aim : FsmState<Battle> {
    void OnUpdate(Fsm<Battle>& fsm, float, float) override { fsm.ChangeState<Shoot>(); }
    void OnLeave(Fsm<Battle>& fsm, bool) override { fsm.Owner().Story += "aimed "; }
};
} // namespace

TEST_F(AppFramework, AStateMachineMayEndItselfInItsOwnUpdate) {
    Battle battle;
    FsmService& service = FsmService::Instance();
    const Ref<Fsm<Battle>> fsm = service.CreateFsm<Battle>("main", &battle, MakeStates<Battle, Aim, Shoot>());
    EXPECT_THROW(service.CreateFsm<Battle>("main", &battle, MakeStates<Battle, Aim>()), Error);
    EXPECT_THROW(fsm->ChangeState<Shoot>(), Error) << "not started";
    fsm->SetData("round", 3);
    EXPECT_EQ(*fsm->GetData<int>("round"), 3);
    fsm->Start<Aim>();
    fsm->Pause(true);
    service.Update();
    EXPECT_EQ(battle.Story, "");
    fsm->Pause(false);
    // One update runs one state: Aim changes to Shoot, whose own update waits for the next call.
    service.Update();
    EXPECT_EQ(battle.Story, "aimed shoot ");
    service.Update();
    EXPECT_FALSE(fsm);
    EXPECT_EQ(battle.Story, "aimed shoot end gone over ");
    EXPECT_EQ(service.Count(), 1) << "the next battle has its machine";
    service.Update();
    // The new machine still refers to battle, a local, so it has to go before the test returns and
    // not in TearDown.
    service.ShutDown();
    EXPECT_EQ(service.Count(), 0);
}

TEST_F(AppFramework, AReplacedServiceLivesToTheEndOfTheFrame) {
    struct Account : Singleton<Account> {
        int Gold = 0;
    };
    Account::Instance().Gold = 5;
    // A Ref turns empty when its target is destroyed, which makes the moment of freeing visible.
    const Ref<Account> old = &Account::Instance();
    // Instance gives the new object from here on, while code that holds the old one can still
    // finish its frame with it.
    Account::ReCreateInstance();
    EXPECT_EQ(Account::Instance().Gold, 0);
    EXPECT_EQ(old->Gold, 5);
    SingletonOwner::FreeReplaced();
    EXPECT_FALSE(old);
}
