#pragma once

#include <memory>

namespace engine {
class ControllerAsset;
class PoseLibrary;
}  // namespace engine

class MotionData;

/// The characters' animation assets (assets/animation). Each is read at its first use and then shared for the rest of
/// the run; a missing or broken file throws.
namespace AnimatorControllers {

/// Has a state for every movement state but None.
const std::shared_ptr<const engine::ControllerAsset>& Match();

/// For bodies outside a match: ClubAnimator tells how it is driven. Left alone, they wait.
const std::shared_ptr<const engine::ControllerAsset>& Club();

const MotionData& Motions();
const engine::PoseLibrary& Poses();

}  // namespace AnimatorControllers
