/*
 * Works out how fast and with how much spin a stroke may launch the ball. The striker's skills and
 * the kind of stroke give a desired speed, while the geometry of start, net and aim gives a needed
 * one; the larger becomes the limit. Spin limits come from skill alone, apart from strokes with
 * fixed values. The results are bounds for the aim solver, not the launch itself.
 */
#include "match/physics/flight/LaunchLimits.h"

#include "match/physics/flight/BallPhysicsParameters.h"
#include "match/physics/flight/PhysicConsts.h"

namespace flight {
namespace {

using engine::Clamp;
namespace SimMath = engine::SimMath;

// Rates in rad/s, reached when both the Spin skill and the strength are 1; a Spin of 0.6 at full
// strength allows a topspin of 300.
constexpr float TopSpinAtFullSkill = 500;
constexpr float UnderSpinAtFullSkill = 400;
constexpr float HighestLaunchSpeed = 200;

bool IsDifficult(ShotTypes type) {
    return type == ShotTypes::Difficult || type == ShotTypes::DifficultStretchVolley;
}

/// Backhands and volleys have only this share of the striker's power and spin.
float StrengthOf(const Stroke& stroke, const StrikerSkills& skills) {
    // `BackhandPower` is divided by 100, unlike `Power` and `Spin`, which are used directly as
    // factors: 80 leaves a backhand 0.8 of the strength.
    const float hand = stroke.HandType == ShotHandTypes::Backhand ? skills.BackhandPower / 100 : 1;
    switch (stroke.ShotType) {
        case ShotTypes::Volley: return hand * CalcVolleyShotTypePowerModification(skills, 1);
        case ShotTypes::QuickVolley: return hand * CalcVolleyShotTypePowerModification(skills, 0.9f);
        case ShotTypes::DifficultStretchVolley: return hand * CalcVolleyShotTypePowerModification(skills, 0.8f);
        default: return hand;
    }
}

float ServeSpeed(const Stroke& stroke, const StrikerSkills& skills) {
    // `ServePower` is on the scale of a speed. This makes it a share of the serve range, so at the
    // minimum serve speed the share is 0 and the stroke's power no longer matters.
    const float skill = (skills.ServePower - PhysicConsts::minServeShotStartSpeed) / PhysicConsts::serveShotSpeedRange;
    return PhysicConsts::calcServeShotSpeed(stroke.Power * skill);
}

float SmashSpeed(const Stroke& stroke, const StrikerSkills& skills) {
    const float power = stroke.Power * skills.SmashShare;
    return Clamp(PhysicConsts::minSmashShotStartSpeed + PhysicConsts::smashShotSpeedRange * power,
                 PhysicConsts::minSmashShotStartSpeed, PhysicConsts::maxSmashShotStartSpeed);
}

/// A difficult shot is capped by how far it turns the ball; any other borrows pace from the incoming ball.
float RallySpeed(const Stroke& stroke, float power, float skillBasedSpeed, const BallPhysicsParameters& tuning) {
    const float turn = stroke.ShotDirectionChangeAmount;
    float speed = tuning.MaxGeneralShotSkillBasedStartSpeed * power;
    if (IsDifficult(stroke.ShotType)) {
        // With the default curve the cap is 90 times the turn: 0.2 allows 18 m/s. A turn of 0.1
        // would allow 9, which the last clamp lifts to the minimum of 12.
        speed = Clamp(speed, 0, tuning.DifficultShotDirectionChangePowerReduceCurve.Evaluate(turn) * turn);
    } else {
        const engine::Curve& borrowed = stroke.IncomingShotType == ShotTypes::Serve
                                            ? tuning.ServeDirectionChangePowerReduceCurve
                                            : tuning.GeneralDirectionChangePowerReduceCurve;
        // With the default curves a turn of 0.25 keeps 0.075 of the incoming speed, so a ball
        // arriving at 30 m/s adds 2.25 m/s. The upper bound lies a little above the skill-based
        // speed, to leave room for this borrowed pace.
        speed = Clamp(speed + borrowed.Evaluate(turn) * stroke.IncomingBallSpeed, tuning.MinGeneralShotStartSpeed,
                      skillBasedSpeed + skillBasedSpeed * PhysicConsts::generalShotSpeedCapCoeff);
    }
    return Clamp(speed, tuning.MinGeneralShotStartSpeed, tuning.MaxGeneralShotStartSpeed);
}

/// Short shots go by ballistics, long ones by a rule of thumb that allows for the air.
float NeededSpeed(ShotTypes type, const glm::vec3& aim, const glm::vec3& from) {
    constexpr float RuleOfThumbFrom = 22;

    const glm::vec3 way = engine::Flat(aim - from);
    const float byRuleOfThumb = std::sqrt(glm::length(way) * 2.5f * Gravity);

    const glm::vec3 atNet = engine::Flat(from - way * from.z / way.z);
    const float toReachAim = RequiredForLengthAdv(glm::length(way), -from.y);
    const float toClearNet = RequiredForLengthAdv(glm::length(atNet), from.y - PhysicConsts::netHeight);
    // The square root in `RequiredForLengthAdv` gives NaN when its squared speed is negative. That
    // must not get into the blend below, so the rule of thumb stands alone.
    if (std::isnan(toReachAim) || std::isnan(toClearNet)) return byRuleOfThumb;

    // The rule of thumb gains weight with distance: half at 11 m, all of it from 22 m on.
    // Difficult shots get half of that weight, so ballistics keeps at least an equal say.
    const float weight = engine::Clamp01(glm::length(aim - from) / RuleOfThumbFrom) * (IsDifficult(type) ? 0.5f : 1);
    return engine::Lerp(engine::Max(toReachAim, toClearNet), byRuleOfThumb, weight);
}

}  // namespace

LaunchLimits CalcMaximumVelocityAndSpin(const Stroke& stroke, const StrikerSkills& skills,
                                        const BallPhysicsParameters& tuning, const glm::vec3& aim,
                                        const glm::vec3& from) {
    const ShotTypes type = stroke.ShotType;
    const float strength = StrengthOf(stroke, skills);

    LaunchLimits limits;
    // A lob skips this block and keeps the spin limits that `LaunchLimits` starts with.
    if (type != ShotTypes::Lob) {
        limits.topSpinMax = type == ShotTypes::Smash ? 0 : strength * (skills.Spin * TopSpinAtFullSkill);
        // A slice gets the full underspin whatever the striker's skill or strength; the other
        // strokes scale with both.
        limits.underSpinMax =
            type == ShotTypes::Slice ? UnderSpinAtFullSkill : strength * (skills.Spin * UnderSpinAtFullSkill);
    }

    if (type == ShotTypes::Serve || type == ShotTypes::Smash) {
        // Strength is not passed on here, so for serves and smashes it affects the spin only.
        limits.DesiredSpeed = type == ShotTypes::Serve ? ServeSpeed(stroke, skills) : SmashSpeed(stroke, skills);
        limits.SkillBasedSpeed = limits.DesiredSpeed;
    } else {
        limits.SkillBasedSpeed = skills.Power * tuning.MaxGeneralShotSkillBasedStartSpeed;
        // Strength lowers the power but not the skill-based speed, so a weak volley is slower
        // while its upper bound stays the same.
        limits.DesiredSpeed =
            RallySpeed(stroke, strength * skills.Power * stroke.Power, limits.SkillBasedSpeed, tuning);
    }

    limits.ClampedSpeed = NeededSpeed(type, aim, from);
    // A stroke that is too weak for its aim is still given the speed to get there: 20 desired and
    // 26 needed make a limit of 26.
    limits.vMax = Clamp(engine::Max(limits.DesiredSpeed, limits.ClampedSpeed), 0, HighestLaunchSpeed);
    return limits;
}

float RequiredForLengthAdv(float distance, float heightDifference) {
    constexpr float Margin = 1.2f;

    float angle = engine::Pi;
    if (std::abs(heightDifference) > 0.01) {
        // The angle is twice that of the launch needing the least speed, which lies halfway
        // between the line to the target and the vertical. A target 10 m away and 10 m up is 45
        // degrees from the vertical, which gives 135, a launch at 67.5.
        const float fromVertical = SimMath::Atan2(distance, heightDifference);
        angle = fromVertical > 0 ? engine::Pi - fromVertical : -fromVertical;
    }
    const auto [sine, cosine] = SimMath::SinCos(angle);
    const float squaredSpeed =
        Gravity * distance * distance / (sine * distance + (cosine + 1) * heightDifference * -0.5f);
    return std::sqrt(squaredSpeed) * Margin;
}

float CalcVolleyShotTypePowerModification(const StrikerSkills& skills, float reduction) {
    // The reduction lessens only the base share; what the volley skill adds counts in full for
    // every kind of volley.
    return PhysicConsts::minVolleyPowerModifier * reduction +
           skills.VolleySkill * PhysicConsts::volleyPowerModifierRange;
}

}  // namespace flight
