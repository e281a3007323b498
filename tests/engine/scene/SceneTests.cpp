#include <gtest/gtest.h>

#include "engine/scene/Probe.h"
#include "support/AllocationCounter.h"
#include "support/TestRig.h"

using namespace engine;

namespace {

class SceneTest : public testing::Test {
protected:
    Trace trace;
    TestRig rig;

    /// window > page > row, inactive, with a probe on each.
    SceneObject& MakeWindow(Probe::Actions onWindow = {}, Probe::Actions onRow = {}) {
        SceneObject& window = rig.Create("window");
        window.SetActive(false);
        SceneObject& page = rig.Create("page", &window);
        Probe::On(window, trace, std::move(onWindow));
        Probe::On(page, trace);
        Probe::On(rig.Create("row", &page), trace, std::move(onRow));
        return window;
    }
};

}  // namespace

TEST_F(SceneTest, AFrameRunsItsPhasesInOrder) {
    Probe::On(rig.Create("p"), trace);
    Connections all;
    const std::pair<Phase, std::string> phases[] = {
        {Phase::Input, "input"},       {Phase::Session, "session"},   {Phase::FixedRoutines, "fixed"},
        {Phase::Actions, "actions"},   {Phase::Recorder, "recorder"}, {Phase::Animators, "animators"},
        {Phase::FrameAnimators, "ui"}, {Phase::Layout, "layout"},     {Phase::Picture, "picture"}};
    for (const auto& phase : phases) all += Engine::At(phase.first).Connect([&] { trace.push_back(phase.second); });

    rig.Steps(1);
    EXPECT_EQ(trace, (Trace{"p.Create", "p.Enable", "input", "session", "fixed", "actions", "p.Start", "p.Step",
                            "recorder", "animators", "p.Frame", "ui", "p.Late", "layout", "picture"}));
}

TEST_F(SceneTest, OpeningCreatesEverythingBeforeAnythingIsEnabled) {
    SceneObject& window = MakeWindow();
    window.FindBelow("page")->Get<Probe>()->SetEnabled(false);
    EXPECT_EQ(trace, Trace{});

    window.SetActive(true);
    EXPECT_EQ(trace, (Trace{"window.Create", "page.Create", "row.Create", "window.Enable", "row.Enable"}));
}

TEST_F(SceneTest, HidingMakesTheWholeSubtreeInactiveBeforeTheFirstHook) {
    bool sawRowActive = true;
    SceneObject& window = MakeWindow(
        {{"Disable", [&](Probe& self) { sawRowActive = self.Object().FindBelow("row")->IsActiveInHierarchy(); }}});
    window.SetActive(true);
    window.SetActive(false);
    EXPECT_FALSE(sawRowActive);
}

TEST_F(SceneTest, WhoLosesItsTurnGetsNeitherHookOfThePair) {
    MakeWindow({{"Enable", [](Probe& self) { self.Object().SetActive(false); }}}).SetActive(true);
    EXPECT_EQ(trace, (Trace{"window.Create", "page.Create", "row.Create", "window.Enable", "window.Disable"}));
}

TEST_F(SceneTest, HooksStayPairedWhenOneDestroysItsWindowWhileThatCloses) {
    SceneObject& window = MakeWindow({{"Disable", [](Probe& self) { Destroy(self.Object()); }}});
    window.SetActive(true);
    window.SetActive(false);
    EXPECT_EQ(Take(trace, "Disable"), (Trace{"window.Disable", "page.Disable", "row.Disable"}));
}

TEST_F(SceneTest, CallsGoByOrderThenRankThenActivation) {
    Probe::On(rig.Create("top"), trace, {}, 200).Object().SetRank(1);
    Probe::On(rig.Create("late"), trace, {}, 500);
    Probe::On(rig.Create("bottom"), trace, {}, 200);
    Probe::On(rig.Create("later"), trace, {}, 500);
    Probe::On(rig.Create("early"), trace, {}, 100);

    rig.Steps(1);
    EXPECT_EQ(Take(trace, "Step"), (Trace{"early.Step", "bottom.Step", "top.Step", "late.Step", "later.Step"}));
}

TEST_F(SceneTest, CallListsAreLive) {
    std::vector<Probe*> sleepers;
    for (const int order : {100, 200, 300}) {
        sleepers.push_back(&Probe::On(rig.Create(std::to_string(order)), trace, {}, order));
        sleepers.back()->SetEnabled(false);
    }
    Probe& victim = Probe::On(rig.Create("victim"), trace, {}, 400);
    const auto wakeAll = [&](Probe&) {
        for (Probe* sleeper : sleepers) sleeper->SetEnabled(true);
        victim.SetEnabled(false);
    };
    Probe::On(rig.Create("waker"), trace, {{"Step", wakeAll}}, 200);

    rig.Steps(1);
    EXPECT_EQ(Take(trace, "Step"), (Trace{"waker.Step", "300.Step"}));
    rig.Steps(1);
    EXPECT_EQ(Take(trace, "Step"), (Trace{"100.Step", "waker.Step", "200.Step", "300.Step"}));
}

TEST_F(SceneTest, ADestroyedObjectIsGoneAtOnceAndReadableUntilTheFrameEnds) {
    for (int i = 0; i < 10'000; ++i) {
        SceneObject& window = MakeWindow();
        window.SetActive(true);
        SceneObject* row = window.FindBelow("row");
        const Ref<Probe> reference = row->Get<Probe>();
        if (i % 2) Destroy(*row);
        Destroy(window);

        ASSERT_FALSE(reference);
        ASSERT_EQ(Scenes::Find<Probe>(), nullptr);
        ASSERT_EQ(Scenes::FindByName("row"), nullptr);
        ASSERT_EQ(row->Parent()->Name, "page");
        ASSERT_EQ(Take(trace, "Disable").size(), 3u);

        rig.Frames(1);
        ASSERT_EQ(Take(trace).size(), 3u);  // OnDestroy, and nothing else
        if (i == 0) {
            EXPECT_THROW(reference->Hear(), DeadReference);
        }
    }
}

TEST_F(SceneTest, WhoDestroysItselfAtCreationHearsNothingMore) {
    const auto stayAlone = [](Probe& self) {
        if (Scenes::Find<Probe>() != &self) Destroy(self.Object());
    };
    for (const char* name : {"first", "second"}) Probe::On(rig.Create(name), trace, {{"Create", stayAlone}});
    rig.Frames(1);
    EXPECT_EQ(trace, (Trace{"first.Create", "first.Enable", "second.Create", "first.Start", "first.Step", "first.Frame",
                            "first.Late"}));
}

TEST_F(SceneTest, AnObjectThatWasNeverActiveEndsWithoutAHook) {
    Destroy(MakeWindow(), 0.1);
    rig.Frames(4);
    EXPECT_NE(Scenes::Active().Objects().begin(), Scenes::Active().Objects().end());
    rig.Frames(1);
    EXPECT_EQ(Scenes::Active().Objects().begin(), Scenes::Active().Objects().end());
    EXPECT_EQ(trace, Trace{});
}

TEST_F(SceneTest, SiblingsAreCountedWithoutTheDying) {
    SceneObject& list = rig.Create("list");
    SceneObject &a = list.CreateChild("a"), &b = list.CreateChild("b"), &c = list.CreateChild("c");
    Destroy(a);
    EXPECT_EQ(c.SiblingIndex(), 1);

    b.SetSiblingIndex(99);
    EXPECT_EQ(list.Child(0), &c);
    EXPECT_EQ(list.Child(1), &b);
    EXPECT_EQ(list.ChildCount(), 2);
    EXPECT_THROW(list.SetParent(&b), Exception);
}

TEST_F(SceneTest, ATemplateIsCompleteBeforeItsFirstHook) {
    bool foundChild = false;
    const auto recipe = [&](SceneObject& object) {
        Probe::On(object, trace, {{"Create", [&](Probe& self) { foundChild = self.Object().FindChild("child"); }}});
        object.CreateChild("child");
    };
    EXPECT_TRUE(Instantiate<Probe>(recipe).IsActiveAndEnabled());
    EXPECT_TRUE(foundChild);
}

TEST_F(SceneTest, AReplacingLoadEndsTheOldSceneFirstAndSparesWhatMustStay) {
    for (const std::string name : {"Start", "Old", "New"}) {
        Scenes::Register(
            name, [this, name](Scene& scene) { Probe::On(scene.Create(name), trace); }, name == "Start");
    }
    Scenes::LoadNow("Start");
    Scenes::LoadNow("Old");
    Scenes::KeepAcrossLoads(rig.Create("survivor"));

    const auto load = Scenes::Load("New");
    load->AllowActivation = false;
    rig.Frames(2);
    EXPECT_EQ(load->Progress(), 0.9f);

    load->AllowActivation = true;
    rig.Frames(1);
    EXPECT_TRUE(load->IsCompleted());
    EXPECT_EQ(Trace(trace.end() - 4, trace.end()), (Trace{"Old.Disable", "Old.Destroy", "New.Create", "New.Enable"}));
    EXPECT_NE(Scenes::FindByName("Start"), nullptr);
    EXPECT_NE(Scenes::FindByName("survivor"), nullptr);
}

TEST_F(SceneTest, ALoadWhoseBuilderFailsEndsAndSaysSo) {
    Scenes::Register("Broken", [](Scene&) { throw Exception("no such model"); });
    const auto load = Scenes::Load("Broken");
    rig.Frames(2);
    EXPECT_TRUE(load->IsCompleted());
    EXPECT_TRUE(load->HasFailed());
    EXPECT_EQ(Scenes::Loaded("Broken"), nullptr);
}

TEST_F(SceneTest, ALoadThatANewSceneBeginsWaitsForTheNextFrame) {
    int builds = 0;
    Scenes::Register("Again", [&](Scene&) {
        if (++builds < 10) Scenes::Load("Again");
    });
    Scenes::Load("Again");
    rig.Frames(3);
    EXPECT_EQ(builds, 3);
}

TEST_F(SceneTest, ObjectsAreCountedWhetherActiveOrNotUntilTheyAreDestroyed) {
    SceneObject& window = MakeWindow();
    Scenes::KeepAcrossLoads(rig.Create("survivor"));
    EXPECT_EQ(Scenes::ObjectCount(), 4u);
    Destroy(*window.FindChild("page"));
    EXPECT_EQ(Scenes::ObjectCount(), 2u);
}

TEST(Engine, QuittingTellsEverybodyThenDisablesThenDestroys) {
    Trace trace;
    {
        TestRig rig;
        Probe::On(rig.Create("a"), trace);
        Scenes::KeepAcrossLoads(Probe::On(rig.Create("b"), trace).Object());
        trace.clear();
    }
    EXPECT_EQ(trace, (Trace{"b.Quit", "a.Quit", "b.Disable", "a.Disable", "b.Destroy", "a.Destroy"}));
}

TEST(Engine, AllocatesNothingOnceWarm) {
    struct Walker : Component {
        static Routine Wait() {
            for (;;) co_await NextStep{};
        }
        void OnEnable() override {
            WhileEnabled += Stepped_E.Connect([this] { Transform().SetPosition({1, 2, 3}); });
            Start(Wait());
        }
        void OnStep() override { Stepped_E.Raise(); }
        Event<> Stepped_E;
    };
    TestRig rig;
    for (int i = 0; i < 300; ++i) rig.Create("walker").Add<Walker>();
    rig.Steps(2);

    const AllocationCounter allocations;
    rig.Steps(100);
    EXPECT_EQ(allocations.Count(), 0);
}
