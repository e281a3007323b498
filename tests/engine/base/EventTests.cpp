#include <gtest/gtest.h>

#include "engine/scene/Probe.h"
#include "support/TestRig.h"

using namespace engine;

TEST(Event, ListenersRunByOrderNumberThenBySubscriptionAndMayAnswer) {
    Event<std::string&> event;
    Connections all;
    all += event.Connect([](std::string& text) { text += "b"; });
    all += event.Connect([](std::string& text) { text += "d"; }, 1);
    all += event.Connect([](std::string& text) { text += "c"; });
    all += event.Connect([](std::string& text) { text += "a"; }, -1);

    std::string text;
    event.Raise(text);
    EXPECT_EQ(text, "abcd");
}

TEST(Event, ARaiseSkipsWhoCameOrWentMeanwhile) {
    Trace trace;
    TestRig rig;
    Event<> event;
    Probe& doomed = Probe::On(rig.Create("doomed"), trace);
    Connection added, removed;
    const auto first = event.Connect([&] {
        if (!added.IsConnected()) added = event.Connect([&] { trace.push_back("added.Hear"); });
        removed.Disconnect();
        Destroy(doomed);
    });
    removed = event.Connect([&] { trace.push_back("removed.Hear"); });
    const auto kept = event.Connect(&doomed, &Probe::Hear);

    event.Raise();
    EXPECT_EQ(Take(trace, "Hear"), Trace{});
    event.Raise();
    EXPECT_EQ(Take(trace, "Hear"), Trace{"added.Hear"});
}

TEST(Event, AFailingListenerKeepsNobodyFromHearing) {
    Event<> event;
    const auto failing = event.Connect([] { throw Exception("first"); });
    EventLog heard{event};

    EXPECT_NO_THROW(event.Raise());
    EXPECT_THROW(event.RaiseStrict(), Exception);
    EXPECT_EQ(heard.Count(), 2);
}

TEST(Event, SubscriptionsLastWhileEnabledOrWhileAlive) {
    Trace trace;
    TestRig rig;
    Event<> event;
    Probe& probe = Probe::On(rig.Create("p"), trace);
    probe.WhileEnabled += event.Connect([&] { trace.push_back("enabled.Hear"); });
    probe.WhileAlive += event.Connect([&] { trace.push_back("alive.Hear"); });

    probe.Object().SetActive(false);
    event.Raise();
    EXPECT_EQ(Take(trace, "Hear"), Trace{"alive.Hear"});
    Destroy(probe.Object());
    event.Raise();
    EXPECT_EQ(Take(trace, "Hear"), Trace{});
}

TEST(Event, WhoSwitchesItselfOffAndThenSubscribesHearsNothing) {
    Trace trace;
    Event<> event;
    TestRig rig;
    const auto listen = [&] { return event.Connect([&] { trace.push_back("late.Hear"); }); };
    const auto disable = [&](Probe& self) {
        self.SetEnabled(false);
        self.WhileEnabled += listen();
    };
    const auto destroy = [&](Probe& self) {
        Destroy(self.Object());
        self.WhileAlive += listen();
    };

    for (const Probe::Actions& actions : {Probe::Actions{{"Enable", disable}}, Probe::Actions{{"Enable", destroy}},
                                          Probe::Actions{{"Create", destroy}}}) {
        Probe& probe = Probe::On(rig.Create("p"), trace, actions);
        event.Raise();
        EXPECT_EQ(Take(trace, "Hear"), Trace{}) << actions.begin()->first;
        Destroy(probe.Object());
    }
}

TEST(Event, SubscribeCountsAListenerOnce) {
    Trace trace;
    TestRig rig;
    Event<int> event;
    Probe& a = Probe::On(rig.Create("a"), trace);
    Probe& b = Probe::On(rig.Create("b"), trace);
    for (Probe* probe : {&a, &a, &b, &b}) Subscribe(event, probe, &Probe::Hear, true);
    Subscribe(event, &b, &Probe::Hear, false);

    event.Raise(1);
    EXPECT_EQ(Take(trace, "Hear"), Trace{"a.Hear"});
}

TEST(Event, TheNextTestInheritsNoListener) {
    static Event<> event;
    EventLog heard{event};
    const TestRig rig;
    event.Raise();
    EXPECT_EQ(heard.Count(), 0);
}
