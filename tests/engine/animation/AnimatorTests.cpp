#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/animation/Puppet.h"
#include "engine/math/Math.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

AnimatorState Looking(std::string_view name, float headYaw, glm::vec2 way = {}) {
    return Puppet::State(name, Puppet::Clip(Puppet::Standing(headYaw), 1, way));
}

AnimatorState WithEvents(std::string_view name, std::vector<ClipEvent> events, bool loop = false) {
    AnimatorState state = Puppet::State(name);
    state.Motions[0].Events = std::move(events);
    state.Motions[0].Loop = loop;
    return state;
}

/// Notes the steps in which a clip event comes.
class EventSteps : public std::vector<std::int64_t> {
public:
    EventSteps(const Puppet& puppet, std::string_view event) {
        puppet->BindEvent(event, [this] { push_back(Time().Steps()); });
    }
};

class Witness : public StateBehaviour {
public:
    Witness(std::string name, std::vector<std::string>& calls) : _name(std::move(name)), _calls(calls) {}

    void OnStateEnter(Animator&, const StateInfo&, int) override { _calls.push_back("enter " + _name); }
    void OnStateUpdate(Animator&, const StateInfo&, int) override { _calls.push_back("update " + _name); }
    void OnStateExit(Animator&, const StateInfo&, int) override { _calls.push_back("exit " + _name); }

private:
    std::string _name;
    std::vector<std::string>& _calls;
};

AnimatorState Witnessed(const std::string& name, std::vector<std::string>& calls) {
    AnimatorState state = Puppet::State(name);
    state.Behaviours.push_back([name, &calls] { return std::make_unique<Witness>(name, calls); });
    return state;
}

}  // namespace

TEST(Animator, AFadeShowsAtOnceAndRunsWithTheNextUpdates) {
    TestRig rig;
    Puppet puppet(rig, Puppet::Controller({Looking("right", 20)}));

    puppet.FadeTo("right", 0.2f);
    EXPECT_TRUE(puppet.IsIn("idle"));
    EXPECT_EQ(puppet->Next().Name, NameIdOf("right"));
    EXPECT_EQ(puppet->Fade(), 0);

    rig.Steps(5);
    EXPECT_NEAR(puppet->Fade(), 0.5f, 1e-5f);
    EXPECT_NEAR(puppet.HeadYaw(), 10, 0.01f);

    rig.Steps(5);
    EXPECT_FALSE(puppet->InTransition());
    EXPECT_TRUE(puppet.IsIn("right"));
    EXPECT_NEAR(puppet->Current().NormalizedTime, 0.2f, 1e-5f);
}

TEST(Animator, AFadeThatHasNotRunIsReplacedAndOneThatHasIsFrozen) {
    TestRig rig;
    Puppet puppet(rig, Puppet::Controller({Looking("right", 20, {0, 5}), Looking("left", -20)}));

    puppet.FadeTo("left", 0.2f);
    puppet.FadeTo("right", 0.2f);
    rig.Steps(5);
    EXPECT_NEAR(puppet.HeadYaw(), 10, 0.01f);

    const glm::vec3 place = puppet.Root().Position();
    puppet.FadeTo("left", 0.2f);
    rig.Steps(5);
    EXPECT_NEAR(puppet.HeadYaw(), -5, 0.01f);
    EXPECT_EQ(puppet.Root().Position(), place);
}

TEST(Animator, APoseThatIsReadLateIsStillThatOfItsUpdate) {
    TestRig rig;
    Puppet puppet(rig, Puppet::Controller({Looking("right", 20), Looking("left", -20)}));
    puppet.FadeTo("right", 0);
    rig.Steps(1);

    puppet.FadeTo("left", 0);
    EXPECT_NEAR(puppet.HeadYaw(), 20, 0.01f);
    rig.Steps(1);
    EXPECT_NEAR(puppet.HeadYaw(), -20, 0.01f);
}

TEST(Animator, TheOffsetIsInSecondsAndTheLengthKnowsNoSpeed) {
    TestRig rig;
    AnimatorState quick = Puppet::State("quick", Puppet::Clip(Puppet::Standing(), 2));
    quick.Speed = 1.5f;
    Puppet puppet(rig, Puppet::Controller({quick}));

    puppet->SetFloat(Puppet::Pace, 2);
    puppet.FadeTo("quick", 0, 0.4f);
    EXPECT_FLOAT_EQ(puppet->Current().NormalizedTime, 0.3f);

    rig.Steps(50);
    EXPECT_NEAR(puppet->Current().NormalizedTime, 1.8f, 1e-5f);
    EXPECT_EQ(puppet->Current().Length, 2);
    EXPECT_EQ(puppet->Current().Multiplier, 2);
}

TEST(Animator, UnknownNamesChangeNothing) {
    TestRig rig;
    Puppet puppet(rig, Puppet::Controller({}));

    puppet.FadeTo("None", 0.2f);
    puppet->SetFloat(NameIdOf("unheard of"), 3);
    EXPECT_FALSE(puppet->InTransition());
    EXPECT_EQ(puppet->GetFloat(NameIdOf("unheard of")), 0);
}

TEST(Animator, ClipsAreMixedAllAroundAndKeepTheirDirectionOnceTheyFadeOut) {
    TestRig rig;
    AnimatorState around = Looking("around", 0, {0, 1});
    AnimationClip behind = Puppet::Clip(Puppet::Standing(40), 3, {2, 0});
    behind.Direction = 0.5f;
    around.Motions[0].Clips.push_back(behind);
    around.Motions[0].Steering = Puppet::Direction;
    Puppet puppet(rig, Puppet::Controller({around}));
    puppet.FadeTo("around");

    for (const float direction : {0.25f, 0.75f, -0.25f, 1.25f}) {
        SCOPED_TRACE(direction);
        puppet->SetFloat(Puppet::Direction, direction);
        rig.Steps(1);
        EXPECT_NEAR(puppet.HeadYaw(), 20, 0.01f);
        EXPECT_FLOAT_EQ(puppet->Current().Length, 2);
        EXPECT_NEAR(glm::distance(puppet->Velocity(), glm::vec3(0.5f, 0, 0.25f)), 0, 1e-4f);
    }

    puppet.FadeTo("idle", 0.2f);
    puppet->SetFloat(Puppet::Direction, 0.5f);
    rig.Steps(5);
    EXPECT_NEAR(puppet.HeadYaw(), 10, 0.1f);
}

TEST(Animator, AStateThatIsLeftBeforeItsFirstUpdateTakesTheDirectionOfThatUpdate) {
    TestRig rig;
    AnimatorState around = Looking("around", 0, {0, 1});
    AnimationClip behind = Puppet::Clip(Puppet::Standing(40), 3, {2, 0});
    behind.Direction = 0.5f;
    around.Motions[0].Clips.push_back(behind);
    around.Motions[0].Steering = Puppet::Direction;
    Puppet puppet(rig, Puppet::Controller({around}));

    puppet.FadeTo("around");
    puppet.FadeTo("idle", 0.2f);
    puppet->SetFloat(Puppet::Direction, 0.5f);
    rig.Steps(1);
    puppet->SetFloat(Puppet::Direction, 0);
    rig.Steps(4);
    EXPECT_NEAR(puppet.HeadYaw(), 20, 0.1f);
}

TEST(Animator, ASelectorChoosesAtEntryAndFadesLater) {
    TestRig rig;
    AnimatorState either = WithEvents("either", {{"end", 0.5f}});
    either.Selector = Puppet::Choice;
    either.Motions.push_back({.Clips = {Puppet::Clip(Puppet::Standing(20))}, .Events = {{"end", 0.5f}}});
    Puppet puppet(rig, Puppet::Controller({either}));
    EventSteps ends(puppet, "end");

    puppet.FadeTo("either");
    puppet->SetInt(Puppet::Choice, 1);
    rig.Steps(1);
    EXPECT_NEAR(puppet.HeadYaw(), 20, 0.01f);

    rig.Steps(20);
    puppet->SetInt(Puppet::Choice, 0);
    rig.Steps(3);
    EXPECT_NEAR(puppet.HeadYaw(), 12, 0.05f);
    rig.Steps(20);
    EXPECT_NEAR(puppet.HeadYaw(), 0, 0.01f);
    EXPECT_THAT(ends, ElementsAre(25));
}

TEST(Animator, EventsComeOncePerRoundFromTheStateThatFadesInAndNeverFromTheOneThatFadesOut) {
    TestRig rig;
    Puppet puppet(rig, Puppet::Controller({WithEvents("round", {{"start", 0}, {"beat", 0.1f}}, /*loop*/ true)}));
    EventSteps starts(puppet, "start"), beats(puppet, "beat"), secondReceiver(puppet, "beat");

    puppet.FadeTo("round", 0.2f);
    puppet->Update(0);
    EXPECT_THAT(starts, IsEmpty());

    rig.Steps(103);
    puppet.FadeTo("idle", 0.2f);
    rig.Steps(20);
    EXPECT_THAT(starts, ElementsAre(1, 50, 100));
    EXPECT_THAT(beats, ElementsAre(5, 55));
    EXPECT_EQ(secondReceiver, beats);
}

TEST(Animator, AReceiverThatPlacesTheBodyHasTheLastWordAndMayChangeEverything) {
    TestRig rig;
    AnimatorState run = Looking("run", 0, {0, 5});
    run.Motions[0].Events = {{"place", 0.1f}, {"swap", 0.1f}};
    Puppet puppet(rig, Puppet::Controller({run}));
    puppet->BindEvent("place", [&] {
        puppet.Root().SetPosition({7, 0, 7});
        puppet->SetController(std::make_shared<ControllerAsset>(Puppet::Controller({Looking("left", -20)})));
        puppet.FadeTo("left");
        puppet->Update(0);
    });
    EventSteps swaps(puppet, "swap");

    puppet.FadeTo("run");
    rig.Steps(5);
    EXPECT_EQ(puppet.Root().Position(), glm::vec3(7, 0, 7));
    EXPECT_NEAR(puppet.HeadYaw(), -20, 0.01f);
    EXPECT_THAT(swaps, ElementsAre(5));
}

TEST(Animator, AStateWithoutTheCurveDoesNotPullItsParameter) {
    TestRig rig;
    AnimatorState weak = Puppet::State("weak"), strong = Puppet::State("strong");
    weak.Motions[0].Curves = {{Puppet::Strength, Curve::Constant(0.2f)}};
    strong.Motions[0].Curves = {{Puppet::Strength, Curve::Constant(3)}};
    Puppet puppet(rig, Puppet::Controller({weak, strong}));

    const struct {
        const char* state;
        float halfway;
    } fades[] = {{"weak", 0.2f}, {"strong", 1.6f}, {"idle", 3}};
    for (const auto& fade : fades) {
        puppet.FadeTo(fade.state, 0.2f);
        rig.Steps(5);
        EXPECT_NEAR(puppet->GetFloat(Puppet::Strength), fade.halfway, 1e-4f) << fade.state;
        rig.Steps(5);
    }
    EXPECT_EQ(puppet->GetFloat(Puppet::Strength), 1);
}

TEST(Animator, BehavioursHearOfFadesAndCutsInOrder) {
    TestRig rig;
    std::vector<std::string> calls;
    Puppet puppet(rig, Puppet::Controller({Witnessed("a", calls), Witnessed("b", calls)}));
    puppet.FadeTo("a");
    rig.Steps(1);
    calls.clear();

    puppet.FadeTo("b", 0.04f);
    rig.Steps(2);
    EXPECT_THAT(calls, ElementsAre("enter b", "update a", "update b", "update a", "update b", "exit a"));

    calls.clear();
    puppet.FadeTo("a");
    puppet->Update(0);
    EXPECT_THAT(calls, ElementsAre("exit b", "enter a"));
}

TEST(Animator, AutomaticTransitionsWaitForTheirTimeAndTheirTrigger) {
    TestRig rig;
    AnimatorState first = Puppet::State("first"), second = Puppet::State("second");
    first.Transitions = {{.Target = NameIdOf("second"), .FadeSeconds = 0.2f, .AtNormalizedTime = 0.5f}};
    second.Transitions = {{.Target = NameIdOf("idle"), .Trigger = Puppet::Go}};
    Puppet puppet(rig, Puppet::Controller({first, second}));

    puppet.FadeTo("first");
    puppet->SetTrigger(Puppet::Go);
    rig.Steps(24);
    EXPECT_FALSE(puppet->InTransition());
    rig.Steps(1);
    EXPECT_TRUE(puppet->InTransition());
    EXPECT_TRUE(puppet->GetBool(Puppet::Go));

    rig.Steps(10);
    EXPECT_TRUE(puppet.IsIn("idle"));
    EXPECT_FALSE(puppet->GetBool(Puppet::Go));
}

TEST(Animator, ALayerCoversOnlyItsBones) {
    TestRig rig;
    ControllerAsset controller = Puppet::Controller({});
    Pose twisted = Puppet::Standing(20);
    twisted[Bone::Neck] = Euler(0, 70, 0);
    controller.Layers = {{twisted, {Bone::Head}, 1}};
    Puppet puppet(rig, std::move(controller));
    EXPECT_NEAR(puppet.HeadYaw(), 20, 0.01f);

    puppet->SetLayerWeight(1, 0.5f);
    rig.Steps(1);
    EXPECT_NEAR(puppet.HeadYaw(), 10, 0.01f);

    puppet->Rebind();
    EXPECT_EQ(puppet->LayerWeight(1), 1);
}

TEST(Animator, AnimatorsAreUpdatedByTheirOrderAndThenByAge) {
    TestRig rig;
    std::vector<int> updated;
    std::vector<Puppet> puppets;
    Connections listening;
    for (const int order : {0, -1, 0, -2, 0}) {
        const int number = static_cast<int>(puppets.size());
        puppets.emplace_back(rig, Puppet::Controller({}))->UpdateOrder = order;
        listening += puppets.back()->OnRootMotion.Connect([&, number] { updated.push_back(number); });
    }
    puppets[4]->SetEnabled(false);

    rig.Steps(1);
    EXPECT_THAT(updated, ElementsAre(3, 1, 0, 2));
}

TEST(Animator, PlaybackShowsTheRecordedUpdatesByTime) {
    TestRig rig;
    Puppet puppet(rig, Puppet::Controller({Looking("right", 20, {0, 5})}));
    puppet->StartRecording();
    puppet.FadeTo("right", 0.2f);
    rig.Steps(5);
    const glm::vec3 placeInFifthUpdate = puppet.Root().Position();
    rig.Steps(20);
    puppet->StopRecording();

    puppet->StartPlayback();
    puppet->SetPlaybackTime(4 * Clock::Step);
    puppet->Update(Clock::Step);
    EXPECT_NEAR(glm::distance(puppet.Root().Position(), placeInFifthUpdate), 0, 1e-5f);
    EXPECT_NEAR(puppet.HeadYaw(), 10, 0.01f);
}
