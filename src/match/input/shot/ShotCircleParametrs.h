#pragma once

#include "core/util/Range.h"
#include "engine/math/Curve.h"

/// The tuning of the shot circle, of the aim's margins to the lines and of the serve game. Radii are metres.
///
/// A range spans the players from one whose precision only matches his power to one who is all precision.
struct ShotCircleParametrs {
    /// The tuning in force.
    static const ShotCircleParametrs& Default();

    // The serve's circle, for the worst and for the best moment of the serve game.
    Range ServeShotCircleStartRadius{1.0f, 2.2f};
    Range ServeShotCircleMinRadius{0.35f, 0.9f};

    // Where a circle opens and where it stops shrinking. Those of the lob go by the lob skill.
    Range ShotCircleStartRadius{0.7f, 2.0f};
    Range ShotCircleMinRadius{0.25f, 0.9f};
    Range LobShotCircleStartRadius{0.8f, 2.2f};
    Range LobShotCircleEndRadius{0.4f, 1.1f};
    float MaxShotCircleRadius = 3;

    // Metres per second, felt at half: a circle shrinks in every second step.
    Range PlayerMovingShotCircleShrinkSpeed{0.4f, 0.9f};
    Range PlayerSprintingShotCircleShrinkSpeed{0.2f, 0.5f};
    Range PlayerReadyShotCircleShrinkSpeed{0.8f, 1.6f};

    /// What the power skills take from the precision skills, over the power: as straight lines they take all of it.
    engine::Curve PowerPrecisionCurve;
    engine::Curve ServePowerPrecisionCurve;

    /// The radius factor of an exhausted player, and how much of it applies at a share of stamina.
    float StaminaToRadiusCoeff = 1.5f;
    engine::Curve StaminaToRadiusCurve = engine::Curve::Linear({{0, 1}, {0.5f, 0.2f}, {1, 0}});

    // Radius factors by shot type.
    float DifficultShotCircleIncreaseCoeff = 1.5f;
    float VolleyShotCircleIncreaseCoeff = 1.1f;
    float QuickVolleyShotCircleIncreaseCoeff = 1.25f;
    float DifficultStretchVolleyShotCircleIncreaseCoeff = 1.5f;
    float SliceShotCircleIncreaseCoeff = 0.9f;

    // Radius factors by timing.
    float PerfectTimingShotCircleCoeff = 0.5f;
    float GoodTimingShotCircleCoeff = 0.8f;
    float LateTimingShotCircleCoeff = 1.25f;
    float EarlyTimingShotCircleCoeff = 1.2f;
    float PerfectLobTimingShotCircleCoeff = 0.6f;
    float GoodLobTimingShotCircleCoeff = 0.85f;
    float LateLobTimingShotCircleCoeff = 1.2f;
    float EarlyLobTimingShotCircleCoeff = 1.15f;

    // How far from the lines a swipe is aimed, in radii.
    float PerfectSwipePlacingPrecisionCoeff = 1.1f;
    float GoodSwipePlacingPrecisionCoeff = 1.2f;
    float EarlyPlacingPrecisionCoeff = 0.8f;
    float LatePlacingPrecisionCoeff = 0.7f;
    float StaminaToPlacingPrecisionCoeff = 0.3f;
    float PowerPrecisionToPlacingPrecisionCoeff = 0.2f;
    float ServePowerPrecisionToPlacingCoeff = 0.2f;
    float ServeMiniGameToPlacingPrecisionCoeff = 0.3f;
    float LobSkillToPlacingPrecisionCoeff = 0.2f;
    float LobSkillToPlacingPrecisionCoeffScale = 1;
    float SwipeShotCircleCornerRoundCoeff = 1;

    /// The serve game's value over the seconds of the toss. The second and the third key bound the perfect moment.
    engine::Curve ServeMiniGameToRadiusAnimationCurve =
        engine::Curve::Linear({{0.75f, 0.083f}, {1.06f, 1}, {1.28f, 1}, {1.4f, 0.35f}});
};

inline const ShotCircleParametrs& ShotCircleParametrs::Default() {
    static const ShotCircleParametrs parametrs;
    return parametrs;
}
