#pragma once

#include <optional>
#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "engine/math/Random.h"
#include "engine/scene/Clock.h"
#include "match/character/motion/MovementState.h"
#include "presentation/camera/closeup/BaseCameraMotion.h"

class Character;
namespace engine {
class Animator;
}

/// Looks at a character or at the ball for a while, and may travel with it and zoom. It can first pose the two
/// characters for a celebration.
class FollowCameraMotion : public BaseCameraMotion {
public:
    enum class CameraFollowTargetType { None, BottomCharacter, TopCharacter, Ball, PointWinner };
    enum class FollowingType { None, MoveAndRotate, Rotate };

    /// What one character does in a celebration, and where from the court's centre. The pairs of genders are named
    /// from the bottom side to the top side.
    struct Pose {
        MovementState Animation = MovementState::None;
        glm::vec3 MaleToMale{0}, FemaleToFemale{0}, MaleToFemale{0}, FemaleToMale{0};
        float Start = 0;  // seconds of the animation that are over when the shot begins; less than 1
        float Turn = 0;   // degrees clockwise from facing the net
    };
    struct Poses {
        Pose Bottom, Top;
        bool LeavesRightHandFree = true;  // for a handshake
    };

    /// What the followed character does where he stands, depending on who leads.
    struct Emotion {
        MovementState OfLeader, OfOther;
        float Start = 0;
        float Turn = 0;
    };

    struct Settings {
        CameraTypes CameraType = CameraTypes::None;
        CameraFollowTargetType FollowTarget = CameraFollowTargetType::None;
        FollowingType Following = FollowingType::None;
        glm::vec3 FollowOffset{0};  // from the target; for Rotate, the camera's place in the world
        /// They take turns with FollowOffset, so that no two shots running look alike. One from where hardly any
        /// spectators are seen is left out if there is a better one.
        std::vector<glm::vec3> OtherOffsets;
        /// The offset is told from where the character goes or looks as the shot begins, and again whenever he has
        /// turned his face away. There are no stands behind the near end, so whoever stands in that half is drawn with
        /// his back to the net, and has the others behind him.
        bool IsFromAhead = false;
        glm::vec3 LookAtOffset{0};
        float LookAside = 0;  // metres to the right of that point, so that the target is left of the middle
        float Duration = 0;
        std::optional<float> QuietDuration;  // of somebody who neither rejoices nor sighs; none: the same
        bool OnlyInitFollowing = false;      // after the start only the zoom runs
        float ZoomSpeed = 0;                 // metres a second, forwards
        float FollowSpeed = 100;             // shares of the remaining way a second
        float Pace = 1;                      // at which the game runs meanwhile
        std::optional<Poses> CharacterPoses;
        std::optional<Emotion> HerosEmotion;
        /// Unless it is None, the motion starts only while that side is in one of these states.
        PlayerCourtSides ConditionSide = PlayerCourtSides::None;
        std::vector<MovementState> ConditionMovement;
    };

    explicit FollowCameraMotion(Settings settings)
        : BaseCameraMotion(settings.CameraType), _settings(std::move(settings)) {}

    bool CanStartMotion() const override;
    std::optional<bool> HasRecordingPosed() const override;
    void StartMotion(engine::Transform& camera) override;
    void UpdateMotion(engine::Transform& camera) override;
    bool IsMotionEnd(const engine::Transform&) const override;
    void EndMotion() override;

private:
    static void ApplyCustomAnimationScenario(const Poses& poses);
    void ShowEmotion(const Emotion& emotion) const;
    PlayerCourtSides HeroSide() const;
    const Character* Hero() const;
    float TurnToNearEnd() const;
    glm::vec3 ShownAhead(const Character& character) const;
    void ShowTurned();
    /// What the camera looks at; none for a ball that is gone.
    const engine::Transform* Followed() const;
    glm::vec3 FollowOffset() const;
    glm::vec3 OffsetFrom(glm::vec3 followed) const;
    void ChooseOffset(glm::vec3 followed);
    void GoTo(engine::Transform& camera, glm::vec3 followed);
    bool HasLostFace(const engine::Transform& camera) const;
    void LookAt(engine::Transform& camera, glm::vec3 followed) const;
    glm::quat RotationTo(glm::vec3 followed, glm::vec3 camera) const;

    Settings _settings;
    std::size_t _turn = engine::Random::Cosmetic.Range(0, 12);  // of the offsets: each club begins anew
    glm::vec3 _offset{0};
    float _turnedBy = 0;  // degrees clockwise by which the character is shown turned, of which the match knows nothing
    engine::Ref<engine::Animator> _turned;
    float _lastCut = 0;  // in the time of the shot
    engine::Clock::Factor _slowMotion;
};
