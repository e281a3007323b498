#pragma once

#include <array>

#include "core/types/ShotTypes.h"
#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/Component.h"
#include "match/character/adjustment/AdjustmentShotTypes.h"

namespace engine {
class Gizmos;
}

/// The geometry of a planned return, to try out: four markers for the ball's way, the return and the character can be
/// moved. It shows where the character would have to stand for a forehand and for a backhand.
class AutoAdjustmetTest : public engine::Component {
public:
    engine::Ref<engine::SceneObject> BallStartPoint, BallEndPoint, CharacterPoint, BallReturnPoint;
    AdjustmentShotTypes AdjustmentShotType = AdjustmentShotTypes::AdjustmentTopspin;
    float LinearBallSpeed = 7, CharacterSpeed = 4;  // metres per second

    /// These put the return point at the place on the ball's line that is nearest to the character. After the second,
    /// the character also goes the shortest way to that line, and may then stand wrong for the return.
    void SetProjectionReturnPoint() { PutReturnPoint(/*isMinimumMotion*/ false); }
    void SetMinimumMotionReturnPoint() { PutReturnPoint(/*isMinimumMotion*/ true); }

    glm::vec3 StandPoint(ShotHandTypes hand) const;
    float GetCharacterMoveDistance(ShotHandTypes hand) const;
    float GetCharacterMoveTime(ShotHandTypes hand) const { return GetCharacterMoveDistance(hand) / CharacterSpeed; }
    /// How far the racket would miss the ball.
    float GetTrajectoryErrorDistance(ShotHandTypes hand) const;
    float GetTrajectoryErrorTime(ShotHandTypes hand) const {
        return GetTrajectoryErrorDistance(hand) / LinearBallSpeed;
    }

protected:
    void OnEnable() override;

private:
    void OnFrame() override;
    void PutReturnPoint(bool isMinimumMotion);
    glm::vec3 ProjectOntoTrajectory(glm::vec3 point) const;
    glm::vec3 ShotShift(ShotHandTypes hand) const;
    void Draw(engine::Gizmos& gizmos) const;

    bool _isMinimumMotionReturnPoint = false;
};

class AutoAdjustmentPanel : public engine::OverlayPanel {
public:
    explicit AutoAdjustmentPanel(AutoAdjustmetTest& test);

    engine::overlay::Dropdown Shot;
    engine::overlay::Button Projection{"Return point beside the character"};
    engine::overlay::Button MinimumMotion{"The same, and only the shortest way"};
    engine::overlay::Slider BallSpeed{"Ball (m/s)", 1, 40, 7}, CharacterSpeed{"Character (m/s)", 1, 9, 4};
    engine::overlay::Label Forehand{"Forehand"}, Backhand{"Backhand"};

protected:
    void Refresh() override;

private:
    AutoAdjustmetTest& _test;
};
