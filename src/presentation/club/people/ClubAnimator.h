#pragma once

#include "core/types/ClubViewAnimations.h"
#include "engine/animation/StateInfo.h"

namespace engine {
class Animator;
class ControllerAsset;
class Json;
}  // namespace engine

/// The animator controller of everybody in the club, AnimatorControllers::Club, and the parameters that drive it.
///
/// Each of the ClubViewAnimations is a row of clips in assets/animation/club.json, and the name of its first state.
/// The animator goes there from wherever it is when "ClubId" changes or one of the two triggers is fired.
namespace ClubAnimator {

inline constexpr engine::NameId ClubId = engine::NameIdOf("ClubId");
/// Where the animation starts: a share of an idle loop, seconds of anything else.
inline constexpr engine::NameId Offset = engine::NameIdOf("Offset");
inline constexpr engine::NameId Transition = engine::NameIdOf("Transition");
inline constexpr engine::NameId CrossFadeTransition = engine::NameIdOf("CrossFadeTransition");
/// The right hand holds a racket; the left one a ball.
inline constexpr engine::NameId ClosedHand = engine::NameIdOf("ClosedHand");
inline constexpr engine::NameId CloseLeftHand = engine::NameIdOf("CloseLeftHand");
/// A talker turns to his left.
inline constexpr engine::NameId PartnerOnLeft = engine::NameIdOf("PartnerOnLeft");
/// True while somebody gets up and turns to the camera, which nothing should cut short.
inline constexpr engine::NameId WaitForEndAnimation = engine::NameIdOf("bWaitForEndAnimation");

/// Sets "ClubId" and fires a trigger.
void Play(engine::Animator& animator, ClubViewAnimations animation, engine::NameId trigger = Transition);

/// So that two who do the same do not move as one.
float RandomOffset();

/// A row of `animations` may name any state of `clips` or `match`; it throws for one that neither has.
engine::ControllerAsset Build(const engine::Json& animations, const engine::ControllerAsset& clips,
                              const engine::ControllerAsset& match);

}  // namespace ClubAnimator

namespace ClubViewAcivityUtils {

constexpr bool IsBehchSittingAnimation(ClubViewAnimations animation) {
    return animation == ClubViewAnimations::BenchResting || animation == ClubViewAnimations::Sitting;
}

}  // namespace ClubViewAcivityUtils
