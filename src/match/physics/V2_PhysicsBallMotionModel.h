#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Routine.h"
#include "match/physics/HitInfo.h"
#include "match/physics/V2_PhysicsBallMotionModelStrikeParams.h"
#include "match/physics/flight/BallPhysicsParameters.h"
#include "match/physics/flight/PhysicConsts.h"

class Ball;
namespace Data {
struct PlayerSkills;
}

/// Turns strikes into flights: the thin layer that gives the arithmetic of `flight/` what it needs of the match, the
/// striker's skills, the opponent and the court. There is one, `Grid::BM->V2_PhysicsBallMotion`.
///
/// Whatever asks for the net point of a lob draws once from the gameplay generator, a trial strike too.
class V2_PhysicsBallMotionModel : public BallCollisionEvents {
public:
    using StrikeParams = ::V2_PhysicsBallMotionModelStrikeParams;
    using SurfaceType = ::SurfaceType;
    using PhysicConsts = flight::PhysicConsts;

    /// The tuning in force; the ball manager sets it when it is created.
    static inline ::BallPhysicsParameters BallPhysicsParameters;

    /// Aims the strike, and writes its net point and its three speeds into `hit`.
    StrikeParams CalculateStrikeParams(HitInfo& hit, bool isClubViewShot = false);

    /// By how many m/s the stroke is too weak for `plannedTarget`; none when it is strong enough.
    /// It too writes the net point and the speeds into `hit`.
    static std::optional<float> IsShotNeedSpeedModification(HitInfo& hit, const Data::PlayerSkills& skills,
                                                            glm::vec3 plannedTarget);

    /// The virtual net point, (0, height, z): above the net, or for a lob its top, halfway to the target.
    static glm::vec3 CalcShotTargetMiddleTrajectoryPosition(const HitInfo& hit, const Data::PlayerSkills& skills);
    /// What chance adds to the net point of a difficult shot or a quick volley; more, the farther from the net.
    static float CalcNetHeightModification(const HitInfo& hit);
    /// The height of the lob that troubles the opponent most, scattered by what the striker lacks in skill.
    static float CalcSuggestedLobHeight(const HitInfo& hit, const Data::PlayerSkills& skills);

    /// Moves the ball along its flight: once inside the start call, then at the end of every later step.
    static engine::StepRoutine StrikeCoroutine(engine::Ref<Ball> ball, std::shared_ptr<StrikeParams> record);

    /// For the developer panels; empty before the first strike.
    std::string GetLastHitInfo() const;

private:
    struct LastStrike {
        HitInfo Hit;
        flight::LaunchLimits Limits;
        glm::vec3 GuessedVelocity;
        float Spin;
        float HitSpeed;
    };

    std::optional<LastStrike> _lastStrike;
};
