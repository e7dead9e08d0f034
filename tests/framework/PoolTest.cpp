// The pools of objects and of tasks, on a clock that is turned by hand.

#include "tests/framework/FrameworkFixture.h"

namespace Morvell::Framework {

namespace {
/// Writes its name when it is released.
struct Thing : ObjectBase {
    // The string is kept by address and written to at release, so it has to outlive the pool that
    // holds the thing.
    static std::unique_ptr<Thing> Create(std::string name, std::string& released, bool locked = false,
                                         int priority = 0) {
        auto thing = ReferencePool::Acquire<Thing>();
        thing->Initialize(std::move(name), std::make_shared<int>(), locked, priority);
        thing->Released = &released;
        return thing;
    }
    void Release(bool) override { *Released += Name(); }
    std::string* Released = nullptr;
};

struct Chore : TaskBase {};

// An agent whose answer to Start comes from the test. The rest is empty because no chore here is
// left running with it.
struct Worker : ITaskAgent<Chore> {
    explicit Worker(std::function<StartTaskStatus(Chore&)> onStart) : OnStart(std::move(onStart)) {}
    Chore* Task() const override { return nullptr; }
    void Initialize() override {}
    void Update(float, float) override {}
    void Shutdown() override {}
    void Reset() override {}
    StartTaskStatus Start(Chore& chore) override { return OnStart(chore); }
    std::function<StartTaskStatus(Chore&)> OnStart;
};

void AddChore(TaskPool<Chore>& pool, int id, int priority = 0) {
    auto chore = ReferencePool::Acquire<Chore>();
    chore->Initialize(id, priority);
    pool.AddTask(std::move(chore));
}
} // namespace

using PoolTest = FrameworkTest;

TEST_F(PoolTest, ReleasesByAgeCapacityAndPriority) {
    Start(ResourceMode::Package, Folder);
    ObjectPoolService& service = ObjectPoolService::Instance();
    // When the work runs, H and a are 5 old, b is 4, c is 3 and d is 1. H is held, a is locked and
    // b has priority 5. At capacity 3 two of the five must go: c and d share the lowest priority,
    // and c is older. An expiry of 2.5 catches b and c. After 6.5 more, c is 9.5 old and d is 7.5,
    // so an expiry of 9 spares d.
    const std::tuple<const char*, std::function<void(ObjectPoolBase&)>, const char*> cases[] = {
        {"nothing", [&](auto&) { Player->Advance(100); }, ""},
        {"lowest priority, then oldest", [](auto& pool) { pool.SetCapacity(3); }, "cd"},
        {"never the held or locked", [](auto& pool) { pool.SetCapacity(0); }, "cdb"},
        {"expired, whatever the count", [](auto& pool) { pool.SetExpireTime(2.5f), pool.Release(-5); }, "cb"},
        {"the expired from the last", [](auto& pool) { pool.SetExpireTime(0); }, "dcb"},
        {"by itself", [&](auto& pool) { pool.SetExpireTime(9), pool.AutoReleaseInterval = 6, Player->Advance(6.5f); },
         "cb"},
        {"a use makes it young", [](auto& pool) { pool.Unspawn(*pool.Spawn("c")), pool.Release(1); }, "d"},
        {"at the end all", [](auto& pool) { pool.Shutdown(); }, "Habcd"},
    };
    for (const auto& [what, work, expected] : cases) {
        std::string released;
        const IObjectPool<Thing> pool = service.CreateSingleSpawnObjectPool<Thing>();
        pool.Register(Thing::Create("H", released), true);
        for (const char* name : {"a", "b", "c", "d"}) {
            pool.Register(Thing::Create(name, released, *name == 'a', *name == 'b' ? 5 : 0), false);
            Player->Advance(*name == 'c' ? 2 : 1);
        }
        work(*pool);
        EXPECT_EQ(released, expected) << what;
        // The pool goes at the end of each round, while released still exists, and makes room for
        // the next one of the same name.
        EXPECT_TRUE(service.DestroyObjectPool<Thing>());
    }
}

TEST_F(PoolTest, ARecordHasOneHolderOrMany) {
    Start(ResourceMode::Package, Folder);
    ObjectPoolService& service = ObjectPoolService::Instance();
    std::string released;
    const auto single = service.CreateSingleSpawnObjectPool<Thing>({"single"});
    const auto multi = service.CreateMultiSpawnObjectPool<Thing>({.Name = "multi", .Capacity = 0});
    EXPECT_TRUE(ThrownBy([&] { service.CreateMultiSpawnObjectPool<Thing>({"single"}); }).starts_with("Already exist"));
    const Ref<Thing> own = single.Register(Thing::Create("a", released), true);
    EXPECT_FALSE(single.Spawn("a"));
    single->Unspawn(*own);
    EXPECT_EQ(ThrownBy([&] { single->Unspawn(*own); }), "Object 'a' spawn count is less than 0.");
    EXPECT_EQ(own, single.Spawn("a"));

    // Registering counts as the first holder and Spawn as the second. With capacity 0 the record
    // goes with the second Unspawn and not before.
    const Ref<Thing> shared = multi.Register(Thing::Create("b", released), true);
    EXPECT_EQ(shared, multi.Spawn("b"));
    multi->Unspawn(*shared);
    EXPECT_EQ(released, "");
    multi->Unspawn(*shared);
    EXPECT_EQ(released, "b");
    EXPECT_FALSE(shared);
}

TEST(TaskPoolTest, StartsByPriorityAndWithinItsBudget) {
    TaskPool<Chore> pool;
    std::vector<int> started;
    pool.AddAgent(std::make_unique<Worker>([&](Chore& chore) {
        started.push_back(chore.SerialId);
        // Chore 2 is put off on the very first start. The same pass goes on with 3, 4 and 1, and
        // the next pass takes 2 again.
        return chore.SerialId == 2 && started.size() == 1 ? StartTaskStatus::HasToWait : StartTaskStatus::Done;
    }));
    int id = 0;
    for (const int priority : {1, 5, 5, 3}) AddChore(pool, ++id, priority);
    pool.Update(0, 0);
    pool.Update(0, 0);
    EXPECT_EQ(started, (std::vector{2, 3, 4, 1, 2}));

    for (id = 101; id <= 300; ++id) AddChore(pool, id);
    pool.Update(0, 0);
    // 101 to 199 makes 99 starts in one pass; 101 chores are still waiting.
    EXPECT_EQ(started.back(), 199);
    pool.RemoveTask(200); // where the pass has stopped
    started.clear();
    pool.Update(0, 0);
    EXPECT_EQ(started.front(), 201);
}

TEST(TaskPoolTest, ATaskMayBeRemovedWhileItStarts) {
    TaskPool<Chore> pool;
    pool.AddAgent(std::make_unique<Worker>([&](Chore& chore) {
        // Removes the chore that is just starting too, yet the reference must hold until Start
        // returns. Chore 2 is dropped before it has started.
        pool.RemoveAllTasks();
        EXPECT_EQ(chore.SerialId, 1) << "it is still whole";
        return StartTaskStatus::CanResume;
    }));
    for (const int id : {1, 2}) AddChore(pool, id);
    pool.Update(0, 0);
    EXPECT_TRUE(pool.GetAllTaskInfos().empty());
    // CanResume would leave the agent busy with the chore; as the chore has been removed, the
    // agent is free again.
    EXPECT_EQ(pool.FreeAgentCount(), 1);
}

} // namespace Morvell::Framework
