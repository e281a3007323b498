#pragma once

#include <optional>
#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "match/character/motion/MovementState.h"
#include "presentation/camera/closeup/BaseCameraMotion.h"

class Character;

/// Looks at a character or at the ball for a while, and may travel with it and zoom. It can first pose the two
/// characters for a celebration.
class FollowCameraMotion : public BaseCameraMotion {
public:
    enum class CameraFollowTargetType { None, BottomCharacter, TopCharacter, Ball };
    enum class FollowingType { None, MoveAndRotate, Rotate };

    /// What one character does in a celebration, and where from the court's centre. The pairs of genders are named
    /// from the bottom side to the top side.
    struct Pose {
        MovementState Animation = MovementState::None;
        glm::vec3 MaleToMale{0}, FemaleToFemale{0}, MaleToFemale{0}, FemaleToMale{0};
    };
    struct Poses {
        Pose Bottom, Top;
    };

    struct Settings {
        CameraTypes CameraType = CameraTypes::None;
        CameraFollowTargetType FollowTarget = CameraFollowTargetType::None;
        FollowingType Following = FollowingType::None;
        glm::vec3 FollowOffset{0};     // from the target; for Rotate, the camera's place in the world
        bool IsBeforeTheFace = false;  // the offset is counted from where a character looks, as for FaceView
        glm::vec3 LookAtOffset{0};
        float Duration = 0;
        bool OnlyInitFollowing = false;  // after the start only the zoom runs
        float ZoomSpeed = 0;             // metres a second, forwards
        float FollowSpeed = 100;         // shares of the remaining way a second
        std::optional<Poses> CharacterPoses;
        /// Unless it is None, the motion starts only while that side is in one of these states.
        PlayerCourtSides ConditionSide = PlayerCourtSides::None;
        std::vector<MovementState> ConditionMovement;
    };

    explicit FollowCameraMotion(Settings settings)
        : BaseCameraMotion(settings.CameraType), _settings(std::move(settings)) {}

    bool CanStartMotion() const override;
    void StartMotion(engine::Transform& camera) override;
    void UpdateMotion(engine::Transform& camera) override;
    bool IsMotionEnd(const engine::Transform&) const override { return _timeFromStart >= _settings.Duration; }
    void EndMotion() override;

private:
    static void ApplyCustomAnimationScenario(const Poses& poses);
    /// None for a ball that is gone.
    const engine::Transform* Followed() const;
    const Character& FollowedCharacter() const;
    glm::vec3 PlaceFor(glm::vec3 followed) const;
    void LookAt(engine::Transform& camera, glm::vec3 followed) const;

    Settings _settings;
    float _gaze = 0;  // slower than the head, so that the camera does not swing with it
};
