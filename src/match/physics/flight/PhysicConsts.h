#pragma once

#include "core/types/ServeSpeeds.h"
#include "engine/math/Math.h"

/// The ball's flight as pure arithmetic: no scene, no registry, no referee, no allocation.
///
/// Metres and flight seconds; y is up and the net stands in the plane z = 0. Recordings are replayed by flying every
/// ball again, so each constant, the order of each operation and even the type of each literal (0.01 compares in
/// double, 0.01f in float) belong to the recording format.
namespace flight {

struct PhysicConsts {
    static constexpr glm::vec3 gravity{0, -9.81f, 0};
    static constexpr float courtLength = 11.89f;  ///< from the net to a baseline
    static constexpr float courtWidth = 8.23f;
    static constexpr float netHeight = 0.94f;

    /// How far above the net a serve, and any other shot, is aimed. The difficulty tuning may change the second.
    static constexpr float serveNetHeightCorrection = 0.1f;
    static constexpr float DefaultNetHeightCorrection = 0.1f;
    static inline float netHeightCorrection = DefaultNetHeightCorrection;

    static constexpr float netClosest = 1.5f;  ///< no shot is aimed nearer to the net
    static constexpr float netClosestLob = netClosest * 1.5f;
    static constexpr float maxTargetErr = 0.01f;  ///< the solver is content with landing this near
    static constexpr float maxMiddleLine = 7.5f;

    static constexpr float minServeShotStartSpeed = ServeSpeeds::Slowest;
    static constexpr float maxServeShotStartSpeed = ServeSpeeds::Fastest;
    static constexpr float serveShotSpeedRange = maxServeShotStartSpeed - minServeShotStartSpeed;
    static constexpr float minSmashShotStartSpeed = 18;
    static constexpr float maxSmashShotStartSpeed = 32;
    static constexpr float smashShotSpeedRange = maxSmashShotStartSpeed - minSmashShotStartSpeed;
    /// The share by which an ordinary shot may exceed the speed of the striker's skill.
    static constexpr float generalShotSpeedCapCoeff = 0.4f;
    static constexpr float minVolleyPowerModifier = 0.4f;
    static constexpr float maxVolleyPowerModifier = 0.8f;
    static constexpr float volleyPowerModifierRange = maxVolleyPowerModifier - minVolleyPowerModifier;

    /// A developer's switch: also the flat shots at the speed limit get spin.
    static inline bool IsAllwaysUSeSpin = false;

    static constexpr float calcServeShotSpeed(float power) {
        return engine::Clamp(minServeShotStartSpeed + serveShotSpeedRange * power, minServeShotStartSpeed,
                             maxServeShotStartSpeed);
    }
};

/// The strength of gravity, m/s².
inline constexpr float Gravity = -PhysicConsts::gravity.y;

}  // namespace flight
