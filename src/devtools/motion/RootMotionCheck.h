#pragma once

#include <glm/vec3.hpp>

#include "engine/base/Event.h"

class CharacterBody;

/// Tells how far a body has moved over the ground by anything but its animation and the extra speed that goes with it.
class RootMotionCheck {
public:
    /// It begins where the body stands now. The body must outlive it.
    explicit RootMotionCheck(CharacterBody& body);
    RootMotionCheck(const RootMotionCheck&) = delete;

    /// Since the last call.
    glm::vec3 TakeUnexplainedWay();
    glm::vec3 Position() const;

private:
    void OnRootMotion();

    CharacterBody& _body;
    glm::vec3 _expectedPosition;
    engine::Connection _rootMotion;
};
