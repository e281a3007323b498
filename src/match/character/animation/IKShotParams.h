#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "core/util/Range.h"
#include "engine/animation/Bone.h"
#include "engine/math/Curve.h"
#include "match/character/motion/MovementState.h"

/// How one swing is bent towards balls above, or below, the height that its clip was made for.
struct IKShotParams {
    /// For balls above the range's minimum; else for those below its maximum.
    bool IsUpperShotBlend = false;
    MovementState ShotMovement = MovementState::None;

    // Euler degrees that are added at the full amount.
    glm::vec3 RightHandRotation;
    glm::vec3 RightLowerArmRotation;
    glm::vec3 RightUpperArmRotation;
    glm::vec3 RightShoulderRotation;
    glm::vec3 ChestRotation;
    glm::vec3 SpineRotation;

    /// The amount, 0 to 1, over the swing's normalised time.
    engine::Curve IKAmountCurve;

    /// The heights of the ball over which the amount grows to 1 (upper) or shrinks from 1 (lower).
    Range ShotHeightRange;

    /// Throws for any bone but the six.
    glm::vec3 GetRotationAmountForBone(engine::Bone bone) const;

    /// The game's sets, from assets/animation/shot_ik.json. Recordings store places in this list: append, never
    /// reorder.
    static const std::vector<IKShotParams>& All();
};
