/*
 * Plays the states of the match controller on real character bodies and compares the movement with
 * the numbers that the rest of the game plans with. Runs, turns, stops, swings and serves are
 * started through StatePlayer, advanced step by step, and measured by root position, racket
 * position and events. AllPlannedSwings gathers the swings from the custom tables, and several
 * tests go through that list so that table and animation cannot drift apart. The remaining tests
 * look at how poses join: legs between two directions, changes of stance, fades and layer weights.
 * The last one makes sure that a rally allocates no memory.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "devtools/motion/StatePlayer.h"
#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/animation/LayerWeightBlender.h"
#include "match/character/animation/MotionData.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/Racket.h"
#include "support/AllocationCounter.h"
#include "support/TestRig.h"

using namespace AnimationUtils;
using namespace engine;
using enum MovementState;
namespace Tables = AnimationCustomTables;

namespace {

// Passes if the two points are at most the given metres apart, the limit included, and prints the
// distance otherwise.
MATCHER_P2(IsNear, place, metres, "") {
    *result_listener << "(" << arg.x << ", " << arg.y << ", " << arg.z << ") is " << glm::distance(arg, place)
                     << " off";
    return glm::distance(arg, place) <= metres;
}

/// A swing as the planner knows it.
struct PlannedSwing {
    MovementState State;
    float Direction;
    glm::vec3 Shift;
    float Contact;
};

// A swing with several directions gives one entry for each, and one without gives a single entry
// at direction 0. New values of AdjustmentShotTypes are picked up by themselves and must have
// table entries, since a lookup may throw.
std::vector<PlannedSwing> AllPlannedSwings() {
    std::vector<PlannedSwing> swings;
    for (const AdjustmentShotTypes type : EnumValues<AdjustmentShotTypes>()) {
        // A difficult swing plays the volleys, but is planned with the forehand's time on both sides.
        if (type == AdjustmentShotTypes::None || type == AdjustmentShotTypes::Difficult_Swing) continue;

        for (const ShotHandTypes hand : {ShotHandTypes::Forehand, ShotHandTypes::Backhand}) {
            const MovementState state = AutoAdjustmentUtils::GetShotMovementState(type, hand);
            const float contact = Tables::GetShotAnimationDuration(type, hand);
            std::vector<float> directions;
            if (type == AdjustmentShotTypes::AdjustmentTopspin) {
                // The adjusted topspin has no swing to the rear, where its table gives a zero
                // shift, so the list leaves out what lies between 0.25 and 0.75.
                directions = {0, 0.0625f, 0.125f, 0.25f, 0.75f, 0.875f, 0.95f};
            } else if (IsTwoStateShotMovement(state)) {
                directions = {0.5f};
            } else {
                // The list of directions stays empty here, so the loop below adds nothing more.
                swings.push_back({state, 0, Tables::GetShotAnimationShift(state), contact});
            }
            for (const float direction : directions) {
                const glm::vec3 shift =
                    Tables::GetAsjutmentShotAnimationShiftInDirectionInterpolated(direction, hand, type);
                swings.push_back({state, direction, shift, contact});
            }
        }
    }
    // This swing is added by its state, through the lookups that take a state instead of a type
    // and a hand.
    swings.push_back({CloseVolleyForwardsBackhand, 0, Tables::GetShotAnimationShift(CloseVolleyForwardsBackhand),
                      Tables::GetShotAnimationDuration(CloseVolleyForwardsBackhand)});
    return swings;
}

/// Negative if they are apart. Of a thigh only the lower half counts: the upper ones touch in any stance.
float DepthOfLegsInEachOther(const CharacterBody& body) {
    constexpr int Points = 12;
    auto legs = body.LegColliders();
    // The first two colliders belong to one leg and the last two to the other, each with the thigh
    // in front. Moving From to the middle cuts off the half next to the hip.
    for (auto* thigh : {&legs[0], &legs[2]}) thigh->From = Lerp(thigh->From, thigh->To, 0.5f);

    // The search starts at -1, so legs more than a metre apart also report -1.
    float depth = -1;
    for (const auto& left : std::span(legs).first(2)) {
        for (const auto& right : std::span(legs).last(2)) {
            const glm::vec3 along = right.To - right.From;
            // Thirteen points along one capsule are each compared with the nearest point of the
            // other. Radii of 0.06 and 0.05 at a distance of 0.08 overlap by 0.03.
            for (int i = 0; i <= Points; ++i) {
                const glm::vec3 point = Lerp(left.From, left.To, static_cast<float>(i) / Points);
                // Where the point falls along the other capsule, 0 being one end and 1 the other.
                // Outside of that the end itself is nearest, hence the clamp. A capsule without
                // length would divide by zero.
                const float share = glm::dot(point - right.From, along) / glm::dot(along, along);
                const glm::vec3 nearest = right.From + along * Clamp01(share);
                depth = std::max(depth, left.Radius + right.Radius - glm::distance(point, nearest));
            }
        }
    }
    return depth;
}

class MatchController : public testing::Test {
protected:
    /// Plays on to a moment that need not fall on a step.
    static void PlayFor(StatePlayer& who, float seconds) {
        // The small addition keeps a quotient such as 29.99999 from losing a whole step. For 0.45
        // s there are 22 steps, and the remaining 0.01 s is played as one shorter update.
        const int steps = FloorToInt(seconds / Clock::Step + 0.001f);
        for (int step = 0; step < steps; ++step) who.StepByHand();
        const float rest = seconds - static_cast<float>(steps) * Clock::Step;
        if (rest > 0.001f) who.Animator().Update(rest);
    }

    static glm::vec3 RacketAtContact(StatePlayer& who, const PlannedSwing& swing, glm::vec3 from = {}) {
        // Placing comes first, because the swing before has moved the root and the shift is
        // measured from the start.
        who.Place(from);
        who.Play(swing.State, {.Direction = swing.Direction});
        PlayFor(who, swing.Contact);
        return who.HeldRacket().RacketCenter();
    }

    // The order of these members matters: the player needs the rig, and the animator is taken from
    // the player.
    TestRig rig;
    StatePlayer& player = StatePlayer::Create();
    Animator& animator = player.Animator();
};

}  // namespace

TEST_F(MatchController, HasAStateForEveryMovementButNoneAndAllItsParameters) {
    for (const MovementState state : EnumValues<MovementState>()) {
        for (const bool isMale : {true, false}) {
            // Some states have different names for men and women, so both are looked up. None is
            // the one state that must be missing.
            EXPECT_EQ(animator.HasState(NameIdOf(MovementStateToStateName(state, isMale))), state != None)
                << EnumName(state);
        }
    }
    for (const NameId parameter :
         {SPEED_PARAMETR_HASH, DIRECTION_PARAMETR_HASH, READY_PARAMETR_HASH, DIRECTION_DISCRETE_PARAMETR_HASH,
          DIRECTION_DISAPOINTMENT_PARAMETR_HASH, ADJUSTMENT_SHOT_SELECTOR_PARAMETR_HASH,
          ADDITIONAL_ROOTMOTION_PARAMETR_HASH, SHOT_SPEED_PARAMETR_HASH, SPEED_CURVE_PARAMETR_HASH,
          SERVE_SHOT_SELECTOR_PARAMETRS_HASH, LOOPING_DIRECTION_PARAMETR_HASH, SLICE_SHOT_SELECTOR}) {
        // Parameters that are set as floats elsewhere, such as DIRECTION_DISCRETE_PARAMETR_HASH,
        // are written as integers too, so one loop covers them all.
        animator.SetInt(parameter, 3);
        EXPECT_EQ(animator.GetInt(parameter), 3) << parameter;
    }
}

TEST_F(MatchController, RunsCoverTheirWayInEveryDirection) {
    const struct {
        MovementState state;
        float forwards, sideways, backwards;
    } runs[] = {{CrossStep, 2, 2.1f, 1.7f},      {CrossStep2, 2.2f, 2.2f, 1.9f}, {Shuffle, 1.5f, 1.6f, 1.4f},
                {ShuffleWide, 2.5f, 2.6f, 2.2f}, {Adjust, 0.9f, 0.9f, 0.8f},     {Sprint, 4.8f, 4.7f, 4.2f},
                {Walk, 1.7f, 1.7f, 1.7f},        {Follow, 2.2f, 2.2f, 1.9f}};
    for (const auto& run : runs) {
        for (int sector = 0; sector < 8; ++sector) {
            SCOPED_TRACE(testing::Message() << EnumName(run.state) << " " << sector);
            const float direction = static_cast<float>(sector) / 8;
            const glm::vec3 way = TennisDirectionToNormalizedVector(direction, PlayerCourtSides::BottomPlayer);
            // Between the main directions the speed lies on an ellipse. CrossStep to the front
            // right has way components of 0.7071, so 1 / hypot(0.7071 / 2.1, 0.7071 / 2) gives
            // about 2.05 m/s.
            const float speed =
                1 / std::hypot(way.x / run.sideways, way.z / (way.z > 0 ? run.forwards : run.backwards));

            player.Place({});
            player.Play(run.state, {.Direction = direction});
            rig.Steps(150);
            // 150 steps are 3 seconds, and the tolerance is one percent of the way.
            EXPECT_THAT(player.Position(), IsNear(way * speed * 3.0f, speed * 0.03f));
        }
    }
}

TEST_F(MatchController, ARunThatFadesOutCarriesOnALittle) {
    player.Play(CrossStep);
    rig.Steps(20);
    const glm::vec3 start = player.Position();

    player.Play(Ready, {.FadeSeconds = 0.2f});
    rig.Steps(30);
    // The fade lasts ten steps, in each of which the full run would cover 0.04 m. Its weight falls
    // from 0.9 to 0 in tenths, and 0.04 * 4.5 is 0.18.
    EXPECT_THAT(player.Position() - start, IsNear(glm::vec3(0, 0, 0.18f), 0.001f));
}

TEST_F(MatchController, EverySwingPutsTheRacketWhereThePlannerExpectsIt) {
    StatePlayer& far = StatePlayer::Create(BodyTypes::Player, PlayerCourtSides::TopPlayer);
    for (const PlannedSwing& swing : AllPlannedSwings()) {
        SCOPED_TRACE(testing::Message() << EnumName(swing.State) << " " << swing.Direction);
        const glm::vec3 height{0, AnimatorControllers::Motions().StrokeOf(swing.State).value().Height, 0};
        const glm::vec3 baseline{0, 0, 12};
        // The tables hold one shift for both sides of the court. The player on the far side faces
        // the other way, so there the shift is subtracted, while the height is added on both.
        EXPECT_THAT(RacketAtContact(player, swing, -baseline), IsNear(-baseline + swing.Shift + height, 0.05f));
        EXPECT_THAT(RacketAtContact(far, swing, baseline), IsNear(baseline - swing.Shift + height, 0.05f));
    }
}

TEST_F(MatchController, AllBodiesMeetTheBallInTheSamePlace) {
    for (const BodyTypes type : EnumValues<BodyTypes>()) {
        StatePlayer& other = StatePlayer::Create(type);
        for (const PlannedSwing& swing : AllPlannedSwings()) {
            // The reference player repeats the swing for each comparison, so both rackets are
            // measured from the same start. A millimetre is allowed because the table shifts have
            // to hold for every body type.
            EXPECT_THAT(RacketAtContact(other, swing), IsNear(RacketAtContact(player, swing), 0.001f))
                << EnumName(type) << " " << EnumName(swing.State);
        }
    }
}

TEST_F(MatchController, EverySwingAnnouncesItsImpactTwoStepsEarlyAndEndsOnTime) {
    EventLog impacts{player.Body().ShotAnimationImpact_E}, ends{player.Body().EndHitAnimation_E};
    for (const PlannedSwing& swing : AllPlannedSwings()) {
        SCOPED_TRACE(EnumName(swing.State));
        impacts.Clear();
        ends.Clear();
        player.Place({});
        // The fade shows that a swing's events keep their time while the state before it is still
        // blending out.
        player.Play(swing.State, {.Direction = swing.Direction, .FadeSeconds = 0.2f});

        float impact = 0, end = 0;
        for (int step = 1; step <= 120; ++step) {
            // The time is written before the step and freezes once the event has come, so it names
            // the step that fired. An event that does not come leaves 2.4 s here and fails the
            // count below.
            if (impacts.Count() == 0) impact = static_cast<float>(step) * Clock::Step;
            if (ends.Count() == 0) end = static_cast<float>(step) * Clock::Step;
            rig.Steps(1);
        }
        EXPECT_EQ(impacts.Count(), 1);
        EXPECT_EQ(ends.Count(), 1);
        // The event comes at a step, the contact anywhere between two. A window from 0.041 to
        // 0.029 s ahead means the second step before the contact, as with the forehand that
        // announces itself in step 31, at 0.62 s.
        EXPECT_NEAR(impact, swing.Contact - 0.035f, 0.006f);
        EXPECT_NEAR(end, Tables::GetShotAnimationHitEndEventTime(swing.State), 0.031f);
    }
}

TEST_F(MatchController, AForehandThatIsReplacedSaysNothingMore) {
    std::vector<std::int64_t> steps;
    for (const char* event : {"OnShotAnimationImpact", "OnHitEnd"}) {
        // The events are bound on the animator by name, which records the exact step of each call
        // in one list.
        animator.BindEvent(event, [&] { steps.push_back(Time().Steps()); });
    }
    player.Play(TopspinForehandShot);
    rig.Steps(100);
    EXPECT_THAT(steps, testing::ElementsAre(31, 37));

    steps.clear();
    player.Play(TopspinForehandShot);
    rig.Steps(20);
    player.Play(TopspinBackhandShot, {.FadeSeconds = 0.4f});
    rig.Steps(100);
    // The forehand started at step 100 would have spoken at 131 and 137. Neither may appear: what
    // is left are the two events of the backhand, counted from its start at 120.
    EXPECT_THAT(steps, testing::ElementsAre(120 + 31, 120 + 38));
}

TEST_F(MatchController, TheSpeedControlledSwingsAgreeWithTheirConstants) {
    // The swings are read right after Play, before any step, so speed and length must hold from
    // the first moment.
    for (const MovementState swing :
         {TopspinForehandShot, TopspinBackhandShot, VolleyForehandShot, VolleyBackhandShot}) {
        player.Play(swing);
        EXPECT_FLOAT_EQ(animator.Current().Speed, Tables::ShotMovementStateSpeed(swing));
        EXPECT_FLOAT_EQ(animator.Current().Length, Tables::GetFullShotAnimationDuration(swing));
    }
}

TEST_F(MatchController, EveryServeStrikesAboveTheTossAtItsTime) {
    // The steps count from the start of the state to the hit. ServeHit begins after the toss and
    // therefore has no toss event of its own.
    const struct {
        MovementState state;
        int steps, tosses;
    } serves[] = {{ServeHit, 28, 0}, {ServeShot, 71, 1}, {ServeBallBounce, 166, 1}};
    int tosses = 0;
    animator.BindEvent("BallGoesUpServe", [&] { ++tosses; });
    EventLog hits{player.Body().ServeHitAnimation_E};

    for (const auto& serve : serves) {
        SCOPED_TRACE(EnumName(serve.state));
        tosses = 0;
        hits.Clear();
        player.Place({});
        player.Play(serve.state, {.FadeSeconds = 0.2f});
        // Stopping one step short shows that the hit comes neither earlier nor later than planned.
        rig.Steps(serve.steps - 1);
        EXPECT_EQ(hits.Count(), 0);
        rig.Steps(1);
        EXPECT_EQ(hits.Count(), 1);
        EXPECT_EQ(tosses, serve.tosses);
        // Here the event marks the contact itself, unlike the swings, which announce it ahead, so
        // the racket must be in place in this very step.
        EXPECT_THAT(player.HeldRacket().RacketCenter(), IsNear(glm::vec3(0.15f, 2.7f, 0.45f), 0.05f));
    }
}

TEST_F(MatchController, TurnsIntoASprintAndStopsFromItFollowTheirTables) {
    // Steps of a thirty-second of a turn also reach directions between the main ones, where both
    // the table and the blend tree have to interpolate alike.
    for (int sector = 0; sector < 32; ++sector) {
        const float direction = static_cast<float>(sector) / 32;
        SCOPED_TRACE(direction);

        player.Place({});
        player.Play(TurnSprint, {.Direction = direction});
        // Read before the first step: the length must already be that of the blend for this
        // direction.
        EXPECT_NEAR(animator.Current().Length, Tables::GetTurnSprintBlendTreeDurationInDirectionInterpolated(direction),
                    1e-5f);
        // 40 steps are 0.8 s, longer than the turn, so the whole way is measured.
        rig.Steps(40);
        EXPECT_THAT(player.Position(),
                    IsNear(Tables::GetTurnToSprintBlendTreeDistanceInDirectionInterpolated(direction), 0.001f));

        player.Place({});
        player.Play(StopFromSprint, {.Direction = direction});
        rig.Steps(40);
        // The table has a stop's whole way. Forwards and backwards, the sprint that fades out adds a tenth of it.
        const glm::vec3 stop =
            Tables::GetStopFromSprintRootmotionInDirection(direction, PlayerCourtSides::BottomPlayer);
        const bool isSideways = Tables::GetStopFromSprintTriggerDistance(direction) > 1;
        // Normalising keeps just the direction of the table's entry; the length, with what the
        // fading sprint adds, is written out here.
        EXPECT_THAT(player.Position(), IsNear(glm::normalize(stop) * (isSideways ? 1.5215f : 0.895f), 0.001f));
    }
}

TEST_F(MatchController, ATurnIsCompleteHoweverItIsFadedAndWhateverItsFirstDirectionWas) {
    player.Play(FreeTurnInMotion, {.Direction = 0.3f, .FadeSeconds = 0.4f});
    rig.Steps(1);
    // The direction changes after the first step, in the middle of the fade. The turn must end at
    // the new one, so nothing of 0.3 may remain.
    animator.SetFloat(DIRECTION_DISCRETE_PARAMETR_HASH, 0.75f);
    rig.Steps(29);
    player.Play(Ready, {.FadeSeconds = 0.4f});
    rig.Steps(30);

    // 0.75 of a turn is 270 degrees. Both fades overlap the turn, and rotation scaled by the
    // state's weight would fall short of it.
    EXPECT_NEAR(EulerAngles(player.Body().Transform().Rotation()).y, 270, 0.1f);
    EXPECT_THAT(Normalize(player.Position()), IsNear(Direction::Left, 0.001f));
}

TEST_F(MatchController, LegsPassEachOtherAlsoBetweenTwoDirections) {
    for (const MovementState state : {CrossStep, CrossStep2, Shuffle, ShuffleWide, Adjust, Sprint, Walk, TurnSprint,
                                      StopFromSprint, AdjustmenntTopspinForehand, AdjustmentTopspinBackhand}) {
        for (int sector = 0; sector < 8; ++sector) {
            if (IsTwoStateShotMovement(state) && sector >= 2 && sector < 6) continue;  // never planned

            player.Place({});
            // Half a sector on is the point midway between two main directions, where two
            // different leg movements are mixed in equal parts.
            player.Play(state, {.Direction = (static_cast<float>(sector) + 0.5f) / 8});
            float deepest = 0;
            // One full pass through the state is checked, since the legs may cross at any point of
            // it.
            while (animator.Current().NormalizedTime < 1) {
                rig.Steps(1);
                deepest = std::max(deepest, DepthOfLegsInEachOther(player.Body()));
            }
            // Up to 4 cm of overlap is accepted for blended legs.
            EXPECT_LT(deepest, 0.04f) << EnumName(state) << " after sector " << sector;
        }
    }
}

TEST_F(MatchController, ALostShotEndsInTheReadyStance) {
    player.Play(LoseShotForehand);
    // The controller itself leads on to Ready; the test asks for nothing. After 205 steps the shot
    // is at its end and Ready is fading in, and six steps later the fade is over.
    rig.Steps(205);
    EXPECT_EQ(player.LayerInfo().StateTimeNormalized_Current, 1);
    EXPECT_EQ(player.LayerInfo().NextStateName(), "Ready");
    rig.Steps(6);
    EXPECT_TRUE(player.LayerInfo().IsTransitionEnd);
    EXPECT_EQ(player.LayerInfo().CurrentStateName(), "Ready");
}

TEST_F(MatchController, ADisappointmentBackwardsLooksTheSameOnceTheRootIsTurned) {
    for (const int clip : {0, 1, 2, 3}) {
        SCOPED_TRACE(clip);
        player.Body().Transform().SetRotation({});
        // Disapointment picks its clip with the parameter that is also named for the serves, so it
        // has to be set before the state is played.
        animator.SetInt(SERVE_SHOT_SELECTOR_PARAMETRS_HASH, clip);
        player.Play(Disapointment, {.Direction = 0.5f});
        rig.Steps(16);
        const glm::vec3 racket = player.HeldRacket().RacketCenter();

        const float hipsYaw = EulerAngles(player.Body().BodyCenter().Rotation()).y;
        // Turning the root makes up for the change from direction 0.5 to 0. The yaw is read from
        // the hips first, because rotating the root would carry them along.
        player.Body().Transform().SetRotation(Euler(0, hipsYaw + 180, 0));
        animator.SetFloat(DIRECTION_DISAPOINTMENT_PARAMETR_HASH, 0);
        // The state is entered again without a fade, at the time it had reached after 16 steps. An
        // update of zero seconds then applies the pose without playing on, so both rackets are
        // compared at the same moment.
        animator.CrossFade(MovementStateToStateHash(Disapointment), 0, BASE_LAYER_ID, 16 * Clock::Step);
        animator.Update(0);
        EXPECT_THAT(player.HeldRacket().RacketCenter(), IsNear(racket, 0.02f));
    }
}

TEST_F(MatchController, ShouldersSinkAfterAMissedBallButNotAfterOneThatFliesOut) {
    // Gives the angle in degrees between the line from hips to neck and the vertical after 72
    // steps, or 1.44 s: 0 is upright.
    const auto leanAfter = [&](int clip) {
        animator.SetInt(SERVE_SHOT_SELECTOR_PARAMETRS_HASH, clip);
        player.Place({});
        player.Play(Disapointment);
        rig.Steps(72);
        const glm::vec3 trunk =
            animator.BoneTransform(Bone::Neck).Position() - animator.BoneTransform(Bone::Hips).Position();
        return Angle(trunk, Direction::Up);
    };
    const int lookAfterIt = 2, letItGo = 3;
    // The difference has to be at least 8 degrees, enough to be seen and not just any small
    // deviation.
    EXPECT_GT(leanAfter(lookAfterIt), leanAfter(letItGo) + 8);
}

TEST_F(MatchController, TheReadyStanceChangesWithoutAJump) {
    for (const float stance : {READY_SERVE_ID, READY_RECIVE_SHOT_A_ID, READY_RECIVE_SHOT_B_ID}) {
        // Just the parameter changes while the state plays on, so the smoothing has to come from
        // the controller.
        animator.SetFloat(READY_PARAMETR_HASH, stance);
        for (int step = 0; step < 15; ++step) {
            std::vector<glm::quat> before;
            for (std::size_t i = 0; i < BoneCount; ++i)
                before.push_back(animator.BoneTransform(Bone(i)).LocalRotation());
            rig.Steps(1);
            if (Time().Steps() == 1) continue;  // the first stance is taken at once
            for (std::size_t i = 0; i < BoneCount; ++i) {
                // Comparing local rotations keeps the movement of a parent from counting for its
                // children. 15 degrees in a step of 0.02 s is the limit for each bone.
                EXPECT_LE(Angle(before[i], animator.BoneTransform(Bone(i)).LocalRotation()), 15) << BoneName(Bone(i));
            }
        }
    }
}

TEST_F(MatchController, TheHeadLayerIsBlendedStepByStep) {
    LayerWeightBlender blender;
    // The weight is already 0, so asking for 0 must not start a blend, whatever the duration.
    blender.SetHeadLayerWeight(0, 0.1f, animator);
    EXPECT_FALSE(blender.IsNeedBlendForHeadLayer);

    blender.SetHeadLayerWeight(1, 0.08f, animator);
    blender.FixedUpdateCallback(animator);
    // One step of 0.02 s out of 0.08 s is a quarter of the way from 0 to 1.
    EXPECT_FLOAT_EQ(animator.LayerWeight(HEAD_LAYER_ID), 0.25f);

    // A duration of zero interrupts the unfinished blend; one callback then sets the weight and
    // ends it, without dividing by the duration.
    blender.SetHeadLayerWeight(0, 0, animator);
    blender.FixedUpdateCallback(animator);
    EXPECT_EQ(animator.LayerWeight(HEAD_LAYER_ID), 0);
    EXPECT_FALSE(blender.IsNeedBlendForHeadLayer);
}

TEST_F(MatchController, ARallyAllocatesNothing) {
    const auto playRally = [&] {
        for (const MovementState state : {Sprint, QuickVolleyForehand, Stop, AdjustmentSmash, TopspinBackhandShot}) {
            player.Play(state, {.Direction = 0.3f, .FadeSeconds = 0.2f, .BallHeight = 1.5f});
            rig.Steps(80);
        }
    };
    // The first rally may allocate, for example while containers grow to their size. Counting
    // starts after it, so the second must manage with what is already there.
    playRally();

    const AllocationCounter allocations;
    playRally();
    EXPECT_EQ(allocations.Count(), 0);
}
