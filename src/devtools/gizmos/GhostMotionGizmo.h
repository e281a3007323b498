#pragma once

#include <glm/glm.hpp>
#include <memory>

#include "core/types/PlayerCourtSides.h"
#include "engine/scene/Component.h"

class Character;
struct MoveParams;

/// A pale figure that runs as a move was planned, beside the character that really runs.
class GhostMotionGizmo {
public:
    enum class State { Idle, Follow, Move };

    explicit GhostMotionGizmo(Character& character);
    GhostMotionGizmo(const GhostMotionGizmo&) = delete;
    ~GhostMotionGizmo();

    /// Begins where the character is. If the move leaves no time, the figure runs at `maxSpeed`.
    void Move(const MoveParams& order, float maxSpeed);
    /// Called in every physics step. The figure is hidden while the developers' views are.
    void Update();
    void Follow() { _state = State::Follow; }
    void SetPosition(glm::vec3 position);
    glm::vec3 Position() const;
    State CurrentState() const { return _state; }

private:
    glm::vec3 CharacterPosition() const;

    engine::Ref<Character> _character;
    engine::Ref<engine::SceneObject> _gizmo;
    State _state = State::Idle;
    glm::vec3 _velocity{0};
    float _distanceToTarget = 0;
};

/// Gives both characters a ghost while it is enabled.
class GhostMotions : public engine::Component {
protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnStep() override;
    GhostMotionGizmo* GhostOf(PlayerCourtSides side);

    std::unique_ptr<GhostMotionGizmo> _bottom, _top;
};
