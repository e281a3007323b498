#include "match/character/motion/LostBallChase.h"

#include "core/session/Grid.h"
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMotion.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"

namespace {

/// A reaction stretches the racket out so long after it has begun: just too late for the ball.
constexpr float SecondsToStretch = 0.4f;

/// Whoever would come nearer to the ball than that, in metres, pulls up sooner: nobody shall think it was in reach.
constexpr float NearestMiss = 1.7f;

// While the reaction plays, the body still runs out.
constexpr float SecondsOfRunningOut = 1.15f, WayOfRunningOut = 2;

/// What a bounce leaves of the ball's speed along the court, roughly.
constexpr float SpeedAfterBounce = 0.65f;

struct Passing {
    float Seconds = 0;   // from now
    float Distance = 0;  // metres
};

/// When and how near the ball comes to somebody who pulls up now, until it is too low before its second bounce. Both
/// are seen from above.
Passing PassingOf(const Ball& ball, glm::vec3 runner, glm::vec3 heading) {
    constexpr float Step = 0.05f, SecondsTooLow = 0.2f;

    glm::vec3 place = engine::Flat(ball.Position());
    glm::vec3 velocity = engine::Flat(ball.GeometricInfo.velocity) * ball.Parametrs->SyntheticBallSpeedModifier;
    Passing nearest{0, glm::distance(place, runner)};
    float seconds = 0;
    const auto flyTo = [&](glm::vec3 bounce, float secondsLeftOut) {
        const float arrival = seconds + glm::distance(place, engine::Flat(bounce)) / glm::length(velocity);
        const float end = engine::Min(arrival - secondsLeftOut, LostBallChase::LongestRun);
        for (; seconds < end; seconds += Step, place += velocity * Step) {
            const float rest = 1 - engine::Min(seconds / SecondsOfRunningOut, 1);
            const float distance = glm::distance(place, runner + heading * (WayOfRunningOut * (1 - rest * rest)));
            if (distance < nearest.Distance) nearest = {seconds, distance};
        }
    };
    if (ball.BallBounceCount == 0) {
        flyTo(ball.FistBouncePosition, 0);
        velocity *= SpeedAfterBounce;
    }
    flyTo(ball.SecondBouncePosition, SecondsTooLow);
    return nearest;
}

}  // namespace

bool LostBallChase::IsToTheEnd(const Character& runner) {
    return Grid::JDG->BottomPlayer->IsPlayedByHand() && !runner.IsPlayedByHand();
}

bool LostBallChase::IsToTheEnd(const Character& runner, const AutoAdjustment::AdjustmentParametrs* plan) {
    return plan && !plan->IsMissingBall && IsToTheEnd(runner);
}

bool LostBallChase::IsOver(const Character& runner, const AnimatedMotion& run) {
    const Ball* ball = Grid::BM->BallComponent();
    if (!ball || !ball->HitInfo || ball->BallBounceCount > 1) return true;
    if (!Grid::ENV->CourtAreas().IsPositionInGameArea(ball->Position())) return true;

    const glm::vec3 position = runner.RootTransform().Position();
    const bool isAfterBounce =
        run.Plan()->AdjustmentPoint->LobDisapointmentType == LobResponceDisapointmentTypes::RunToAfterbounce;
    if (isAfterBounce) {
        return ball->BallBounceCount > 0 && glm::distance(engine::Flat(ball->Position()), position) < NearestMiss;
    }
    const Passing passing = PassingOf(*ball, position, engine::Normalize(run.MotionParametrs.TargetPos - position));
    return passing.Seconds < SecondsToStretch || passing.Distance < NearestMiss;
}
