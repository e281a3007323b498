#pragma once

#include <glm/vec3.hpp>

#include "engine/base/Event.h"

class CharacterBody;

/// Measures how far a body has moved over the ground other than by its animation and the extra speed that is added to
/// it.
class RootMotionCheck {
public:
    /// Begins to measure where the body stands now. The body must live longer than this.
    explicit RootMotionCheck(CharacterBody& body);
    RootMotionCheck(const RootMotionCheck&) = delete;

    /// What has been measured since the last call.
    glm::vec3 TakeUnexplainedWay();
    glm::vec3 Position() const;

private:
    void OnRootMotion();

    CharacterBody& _body;
    glm::vec3 _expectedPosition;
    engine::Connection _rootMotion;
};
