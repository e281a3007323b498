#pragma once

#include <string_view>

#include "engine/animation/Animator.h"
#include "engine/animation/ControllerAsset.h"
#include "support/TestRig.h"

/// A stick figure with an animator that follows its root motion, and what it takes to make up clips for it.
class Puppet {
public:
    static constexpr engine::NameId Direction = engine::NameIdOf("direction");
    static constexpr engine::NameId Pace = engine::NameIdOf("pace");
    static constexpr engine::NameId Choice = engine::NameIdOf("choice");
    static constexpr engine::NameId Strength = engine::NameIdOf("strength");  // written by curves; else 1
    static constexpr engine::NameId Go = engine::NameIdOf("go");

    /// Standing on both feet, knees and right elbow bent, the head turned by so many degrees.
    static engine::Pose Standing(float headYaw = 0);

    /// A one-shot that holds one pose and carries the root evenly along a way.
    static engine::AnimationClip Clip(const engine::Pose& pose, float length = 1, glm::vec2 way = {});
    static engine::AnimatorState State(std::string_view name, engine::AnimationClip clip = Clip(Standing()));

    /// It has the parameters above and the loop "idle", in which it starts.
    static engine::ControllerAsset Controller(std::vector<engine::AnimatorState> states);

    Puppet(engine::TestRig& rig, engine::ControllerAsset controller);

    engine::Animator* operator->() const { return &_animator; }
    engine::Transform& Root() const { return _animator.Transform(); }

    void FadeTo(std::string_view state, float seconds = 0, float offsetSeconds = 0) const;
    bool IsIn(std::string_view state) const { return _animator.Current().Name == engine::NameIdOf(state); }

    /// Degrees; the tests tell poses apart by it.
    float HeadYaw() const;
    float ShownHeadYaw() const;

private:
    engine::Animator& _animator;
    engine::Connection _rootMotion;
};
