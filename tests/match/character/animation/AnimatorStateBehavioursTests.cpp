/*
 * Runs each state behaviour on a small puppet whose controller is built in the test, and watches
 * what it does to playback, speed or parameters. A state is made with StateWith, put into a
 * controller and entered with FadeTo; the rig then advances time in steps of 0.02 seconds. Timing
 * matters throughout, since a behaviour has to act by the very update that enters or leaves its
 * state.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/animation/Puppet.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorStateBehaviours.h"

using namespace engine;

namespace {

// The state holds a factory rather than the behaviour, so each call makes a fresh copy of the
// configured one and settings changed later in the test have no effect.
template <class Behaviour> AnimatorState StateWith(Behaviour behaviour) {
    AnimatorState state = Puppet::State("state");
    state.Behaviours.push_back([behaviour] { return std::make_unique<Behaviour>(behaviour); });
    return state;
}

}  // namespace

TEST(StateLooping, ItsStatePlaysToAndFro) {
    TestRig rig;
    AnimatorState state = StateWith(StateLooping());
    state.Motions[0].SpeedParameter = AnimationUtils::LOOPING_DIRECTION_PARAMETR_HASH;
    ControllerAsset controller = Puppet::Controller({state});
    // The parameter starts at -1, yet the state must first play forwards, so the behaviour has to
    // set the direction itself on entry.
    controller.Parameters.push_back({AnimationUtils::LOOPING_DIRECTION_PARAMETR_HASH, -1});
    Puppet puppet(rig, std::move(controller));

    puppet.FadeTo("state", 0, 0.96f);
    rig.Steps(1);
    EXPECT_NEAR(puppet->Current().NormalizedTime, 0.98f, 1e-4f);
    // Each step is 0.02 of the state. It turns at 0.98 and 47 steps back lead to 0.04, where it
    // turns again: ten steps later it is at 0.24.
    rig.Steps(47);
    EXPECT_NEAR(puppet->Current().NormalizedTime, 0.04f, 1e-4f);
    rig.Steps(10);
    EXPECT_NEAR(puppet->Current().NormalizedTime, 0.24f, 1e-4f);
}

TEST(SpeedController, ItHoldsTheSpeedAndGivesEachAnimatorItsOwnBack) {
    TestRig rig;
    SpeedController slow;
    slow.StateDefaultSpeed = 0.5f;
    Puppet first(rig, Puppet::Controller({StateWith(slow)})), second(rig, Puppet::Controller({}));
    // Both animators run the same controller with different speeds of their own, so a speed
    // remembered per controller would give one of them the wrong value back.
    second->SetController(first->Controller());
    first->Speed = 1.3f;
    second->Speed = 2;

    first.FadeTo("state");
    second.FadeTo("state");
    rig.Steps(10);
    // Ten steps of 0.02 s at half speed make 0.1.
    EXPECT_NEAR(first->Current().NormalizedTime, 0.1f, 1e-5f);
    // A speed set from outside while the state plays is overwritten on the next step and must not
    // become the one that is given back.
    first->Speed = 7;
    rig.Steps(1);
    EXPECT_EQ(first->Speed, 0.5f);

    first.FadeTo("idle");
    second.FadeTo("idle");
    rig.Steps(1);
    EXPECT_EQ(first->Speed, 1.3f);
    EXPECT_EQ(second->Speed, 2);
}

TEST(StateMachineParameterSwitch, ItsParameterHoldsUntilTheStateHasFadedOut) {
    TestRig rig;
    StateMachineParameterSwitch flag;
    flag.parameterName = "go";
    flag.bOnEnter = true;
    Puppet puppet(rig, Puppet::Controller({StateWith(flag)}));

    puppet.FadeTo("state");
    rig.Steps(1);
    // The fade of 0.1 s takes five steps. The flag still holds after four of them and drops with
    // the fifth, not when the fade begins.
    puppet.FadeTo("idle", 0.1f);
    rig.Steps(4);
    EXPECT_TRUE(puppet->GetBool(Puppet::Go));
    rig.Steps(1);
    EXPECT_FALSE(puppet->GetBool(Puppet::Go));
}

TEST(RandomAnimationSelect, EveryVariantUpToTheLastIsShownFromTheFirstUpdate) {
    TestRig rig;
    RandomAnimationSelect chance;
    chance.IntParamName = "choice";
    chance.MaxId = 2;
    AnimatorState state = StateWith(chance);
    state.Selector = Puppet::Choice;
    // With the motion the state already has, these make variants 0, 1 and 2, and the head's yaw is
    // ten times the variant. A choice made too late would show the old pose after the first step.
    for (const float yaw : {10, 20}) state.Motions.push_back({.Clips = {Puppet::Clip(Puppet::Standing(yaw))}});
    Puppet puppet(rig, Puppet::Controller({state}));

    std::set<int> chosen;
    // MaxId is itself a possible choice. If the draws are even, 60 entries miss one of three
    // variants with a chance far below one in a billion.
    for (int entry = 0; entry < 60; ++entry) {
        puppet.FadeTo("state");
        rig.Steps(1);
        chosen.insert(puppet->GetInt(Puppet::Choice));
        EXPECT_NEAR(puppet.HeadYaw(), 10 * puppet->GetInt(Puppet::Choice), 0.01f);
    }
    EXPECT_EQ(chosen, (std::set{0, 1, 2}));
}

TEST(AnimationsInTurn, NobodySeesAVariantAgainBeforeAllOthersWhoeverPlaysIt) {
    TestRig rig;
    AnimationsInTurn turns;
    turns.IntParamName = "choice";
    // Unlike MaxId above, this is a number of variants: 3 means 0 to 2.
    turns.Count = 3;
    AnimatorState state = StateWith(turns);
    state.Selector = Puppet::Choice;
    for (const float yaw : {10, 20}) state.Motions.push_back({.Clips = {Puppet::Clip(Puppet::Standing(yaw))}});
    const auto controller = Puppet::Controller({state});
    Puppet first(rig, controller), second(rig, controller);

    for (int round = 0; round < 2; ++round) {
        std::set<int> shown;
        // One round is spread over both puppets, and the set has three members only if no variant
        // came twice. Turns counted separately for each animator would let the second repeat the
        // first's.
        for (Puppet* puppet : {&first, &second, &first}) {
            puppet->FadeTo("state");
            rig.Steps(1);
            shown.insert((*puppet)->GetInt(Puppet::Choice));
        }
        EXPECT_EQ(shown, (std::set{0, 1, 2}));
    }
}
