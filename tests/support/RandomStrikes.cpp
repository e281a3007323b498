#include "support/RandomStrikes.h"

BallPhysicsParameters RandomStrikes::Tuning() {
    return {.GeneralDirectionChangePowerReduceCurve = engine::Curve::Linear({{0, 0.25f}, {0.5f, 0}}),
            .ServeDirectionChangePowerReduceCurve = engine::Curve::Linear({{0, 0.15f}, {0.5f, 0}}),
            .DifficultShotDirectionChangePowerReduceCurve = engine::Curve::Constant(90),
            .MinGeneralShotStartSpeed = 12,
            .MaxGeneralShotSkillBasedStartSpeed = 34,
            .MaxGeneralShotStartSpeed = 38};
}

flight::AimRequest RandomStrikes::Next() {
    using enum ShotTypes;
    static constexpr ShotTypes Types[] = {TopSpin, TopSpin, TopSpin, Slice,       Serve,     Lob,
                                          Smash,   Volley,  None,    QuickVolley, Difficult, DifficultStretchVolley};
    // Only braces and separate statements keep the draws in the same order under every compiler.
    const auto between = [this](float min, float max) { return _random.Range(min, max); };

    const ShotTypes type = Types[_random.Range(0, static_cast<std::int32_t>(std::size(Types)))];
    const bool isOverhead = type == Serve || type == Smash;
    const float forward = _random.Value() < 0.5f ? 1 : -1;
    const glm::vec3 start{between(-7, 7), isOverhead ? between(2.2f, 3) : between(0.1f, 2),
                          -forward * between(0.05f, _farthest)};
    const glm::vec3 target{between(-5.5f, 5.5f), 0, forward * between(0, 13.5f)};
    const glm::vec3 netPoint = type == Lob ? glm::vec3(0, between(2.5f, 8), (start.z + target.z) / 2)
                                           : glm::vec3(0, _random.Value() < 0.8f ? 1.04f : between(0.2f, 1.8f), 0);

    const flight::Stroke stroke{.ShotType = type,
                                .HandType = _random.Value() < 0.5f ? ShotHandTypes::Forehand : ShotHandTypes::Backhand,
                                .Power = between(0.3f, 1.25f),
                                .IncomingShotType = TopSpin,
                                .IncomingBallSpeed = between(5, 30),
                                .ShotDirectionChangeAmount = between(0, 0.4f)};
    const flight::StrikerSkills skills{.Power = between(0.3f, 1),
                                       .Spin = between(0.2f, 1),
                                       .VolleySkill = between(0.2f, 1),
                                       .SmashShare = between(0, 1),
                                       .BackhandPower = between(80, 95),
                                       .ServePower = between(30, 60)};
    return {start, netPoint, target, type == Slice,
            flight::CalcMaximumVelocityAndSpin(stroke, skills, _tuning, target, start)};
}
