#include "match/character/motion/AnimatedMotionPart.h"

#include "match/character/animation/AnimationCustomTables.h"

const StateInfo_DirectionalSpeed* AnimatedMotionPart::MovementStateInfo() const {
    return IsOneShot ? nullptr : AnimationCustomTables::GetStateInfoSpeedForMovementState(MovementState);
}
