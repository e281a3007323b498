/*
 * Works out where a character must stand so that its racket meets the ball at a chosen point of
 * the ball's straight line, then draws and prints the outcome. StandPoint is the core: the run and
 * the miss are distances measured from its result. Nothing is cached, so a moved marker or slider
 * shows at the next drawing or refresh. The mode stored by PutReturnPoint decides whether meeting
 * the ball or the shortest run comes first.
 */
#include "devtools/measure/AutoAdjustmetTest.h"

#include "core/util/Geometry.h"
#include "devtools/match/CourtGizmos.h"
#include "devtools/menu/EnumOptions.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/SceneObject.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/animation/AnimationCustomTables.h"

using engine::Color;

namespace {

constexpr std::array Hands{ShotHandTypes::Forehand, ShotHandTypes::Backhand};
constexpr float StandPointRadius = 0.1f;

glm::vec3 PlaceOf(const engine::Ref<engine::SceneObject>& marker) {
    return marker->Transform().Position();
}

}  // namespace

void AutoAdjustmetTest::OnEnable() {
    WhileEnabled += engine::Gizmos::Draw_E.Connect(this, &AutoAdjustmetTest::Draw);
}

// Pulls the marker back onto the ball's line in each frame, so the return stays on the ball's way
// however the marker or the two ends are moved.
void AutoAdjustmetTest::OnFrame() {
    BallReturnPoint->Transform().SetPosition(ProjectOntoTrajectory(PlaceOf(BallReturnPoint)));
}

void AutoAdjustmetTest::PutReturnPoint(bool isMinimumMotion) {
    _isMinimumMotionReturnPoint = isMinimumMotion;
    BallReturnPoint->Transform().SetPosition(ProjectOntoTrajectory(PlaceOf(CharacterPoint)));
}

/// If both ends are at the same place there is no line, and the result is that place.
glm::vec3 AutoAdjustmetTest::ProjectOntoTrajectory(glm::vec3 point) const {
    const glm::vec3 start = PlaceOf(BallStartPoint), end = PlaceOf(BallEndPoint);
    return start == end ? start : Geometry::getPerpendicular(start, end, point);
}

/// The way from the character to the racket at the contact.
glm::vec3 AutoAdjustmetTest::ShotShift(ShotHandTypes hand) const {
    return AnimationCustomTables::GetShotAnimationShift(
        AutoAdjustmentUtils::GetShotMovementState(AdjustmentShotType, hand));
}

// Without minimum motion the miss is zero apart from rounding, as GetTrajectoryErrorDistance adds
// the same shift again. With it, the place moves onto the line through the character at right
// angles to the ball's. Ball along z at x = 0, character (2, 0, 0), return (0, 0, 0), shift (-0.8,
// 0, 0.5): place (0.8, 0, -0.5) becomes (0.8, 0, 0), a run of 1.2 m, and the racket at (0, 0, 0.5)
// misses by 0.5 m.
glm::vec3 AutoAdjustmetTest::StandPoint(ShotHandTypes hand) const {
    const glm::vec3 place = PlaceOf(BallReturnPoint) - ShotShift(hand);
    if (!_isMinimumMotionReturnPoint) return place;

    const glm::vec3 character = PlaceOf(CharacterPoint), nearest = ProjectOntoTrajectory(character);
    // A character already on the ball's line gives no second point for a direction, so it stays
    // where it is.
    return nearest == character ? character : Geometry::getPerpendicular(nearest, character, place);
}

float AutoAdjustmetTest::GetCharacterMoveDistance(ShotHandTypes hand) const {
    return glm::distance(PlaceOf(CharacterPoint), StandPoint(hand));
}

float AutoAdjustmetTest::GetTrajectoryErrorDistance(ShotHandTypes hand) const {
    return glm::distance(PlaceOf(BallReturnPoint), StandPoint(hand) + ShotShift(hand));
}

void AutoAdjustmetTest::Draw(engine::Gizmos& gizmos) const {
    const glm::vec3 start = PlaceOf(BallStartPoint), end = PlaceOf(BallEndPoint), character = PlaceOf(CharacterPoint);
    gizmos.Line(start, end, Color::Yellow);
    DrawShotCorridor(gizmos, start, end);
    for (const ShotHandTypes hand : Hands) {
        const glm::vec3 stand = StandPoint(hand);
        // In this mode the cyan line ends where the racket would be, so its gap to the return
        // point shows the miss.
        if (_isMinimumMotionReturnPoint) {
            gizmos.Line(stand, stand + ShotShift(hand), Color::Cyan);
        } else {
            gizmos.Line(PlaceOf(BallReturnPoint), stand, Color::Cyan);
        }
        gizmos.Line(character, stand, Color::Red);
        gizmos.Sphere(stand, StandPointRadius, Color::Red);
    }
    gizmos.Line(character, PlaceOf(BallReturnPoint), Color::White);
}

AutoAdjustmentPanel::AutoAdjustmentPanel(AutoAdjustmetTest& test)
    : OverlayPanel("Return", {&Shot, &Projection, &MinimumMotion, &BallSpeed, &CharacterSpeed, &Forehand, &Backhand}),
      Shot("Swing", OptionsOf<AdjustmentShotTypes>(), static_cast<int>(test.AdjustmentShotType)),
      _test(test) {
    // The starting index is the enum's value, but a choice is looked up by position; the two agree
    // as long as the values count up from 0.
    WhileAlive += Shot.Changed_E.Connect(
        [this](int shot) { _test.AdjustmentShotType = engine::EnumValues<AdjustmentShotTypes>().at(shot); });
    WhenClicked(Projection, [this] { _test.SetProjectionReturnPoint(); });
    WhenClicked(MinimumMotion, [this] { _test.SetMinimumMotionReturnPoint(); });
    Bind(BallSpeed, _test.LinearBallSpeed);
    Bind(CharacterSpeed, _test.CharacterSpeed);
}

void AutoAdjustmentPanel::Refresh() {
    for (const auto& [hand, label] :
         {std::pair(ShotHandTypes::Forehand, &Forehand), std::pair(ShotHandTypes::Backhand, &Backhand)}) {
        label->Text = engine::Format("run {0:0.00} m, {1:0.00} s\nmisses by {2:0.00} m, {3:0.00} s",
                                     _test.GetCharacterMoveDistance(hand), _test.GetCharacterMoveTime(hand),
                                     _test.GetTrajectoryErrorDistance(hand), _test.GetTrajectoryErrorTime(hand));
    }
}
