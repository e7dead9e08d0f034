/*
 * Checks signals and the weak references their owners rely on. A handler is stored under its owner
 * together with a method or a name, and adding the same key again replaces the earlier handler.
 * Handlers run in the order of their adding, and the list may change, or the signal itself be
 * destroyed, during a call.
 */
#include "engine/base/Log.h"
#include "engine/base/Signal.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {
struct Listener : RefTarget {
    int Calls = 0, Last = 0;
    void OnValue(int value) { ++Calls, Last = value; }
    void OnAnything() { ++Calls; }
};
} // namespace

TEST(Signal, KeepsOneHandlerForAKey) {
    Signal<int> signal;
    Listener listener;
    signal.Add<&Listener::OnValue>(&listener);
    signal.Add<&Listener::OnValue>(&listener);
    signal.Add<&Listener::OnAnything>(&listener);
    signal.Add(&listener, "name", [&](int) { listener.Calls += 10; });
    signal.Add(&listener, "name", [&](int) { listener.Calls += 100; });
    signal(7);
    // OnValue gives 1, OnAnything 1 and the second "name" handler 100. Had the duplicates been
    // kept, it would be 113.
    EXPECT_EQ(listener.Calls, 102);
    EXPECT_EQ(listener.Last, 7);
    signal.Remove<&Listener::OnAnything>(&listener);
    signal.Set(&listener, [&](int) { listener.Calls = 1; });
    signal(8);
    EXPECT_EQ(listener.Calls, 1);
}

TEST(Signal, HandlersMayChangeItWhileItRuns) {
    auto signal = std::make_unique<Signal<>>();
    std::string order;
    // A plain int will do as an owner here: its address serves as the key.
    int owner = 0;
    signal->Add(&owner, "first", [&] {
        order += "a";
        signal->Remove(&owner, "second");
        // A handler added during a run waits for the next one, so the first Emit gives "ac"
        // without an "l".
        signal->Add(&owner, "late", [&] { order += "l"; });
    });
    signal->Add(&owner, "second", [&] { order += "b"; });
    signal->Add(&owner, "third", [&] { order += "c"; });
    signal->Emit();
    EXPECT_EQ(order, "ac");
    signal->Add(&owner, "last", [&] {
        order += "!";
        signal.reset(); // the rest still runs safely
    });
    signal->Emit();
    // The second run adds "acl!". "late" is replaced under its key while the signal runs, but it
    // was already in the list and so is called this time.
    EXPECT_EQ(order, "acacl!");
}

TEST(Signal, DropsDeadOwnersAndSurvivesErrors) {
    LogCapture log;
    Signal<int> signal;
    auto gone = std::make_unique<Listener>();
    Listener stays;
    signal.Add<&Listener::OnValue>(gone.get());
    signal.Add(&stays, "throws", [](int) { throw Error("broken handler"); });
    // Added after the throwing handler, so it gets its value only if the error does not end the
    // run.
    signal.Add<&Listener::OnValue>(&stays);
    gone.reset();
    signal(3);
    EXPECT_EQ(stays.Last, 3);
    EXPECT_TRUE(log.Contains("broken handler"));
    EXPECT_TRUE(log.Contains("tests/base/SignalTest.cpp"));
}

TEST(Ref, KnowsWhenItsObjectIsGone) {
    auto target = std::make_unique<Listener>();
    const Ref<Listener> ref = target.get();
    const Ref<RefTarget> base = ref;
    EXPECT_EQ(ref->Calls, 0);
    EXPECT_EQ(base.As<Listener>(), ref);
    target.reset();
    EXPECT_FALSE(ref);
    EXPECT_FALSE(base);
    // Using a reference to a dead object throws instead of touching freed memory.
    EXPECT_THROW(ref->OnAnything(), Error);
}
