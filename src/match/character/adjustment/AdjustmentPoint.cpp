/*
 * Measures one candidate's run, swing and spare time, turns it into a failsafe shot on request,
 * and prints it. Distance and swing length are worked out anew at each call, so they follow
 * changes to the positions, swing or hand.
 */
#include "match/character/adjustment/AdjustmentPoint.h"

#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "match/character/animation/AnimationCustomTables.h"

namespace AutoAdjustment {

float AdjustmentPoint::Distance() const {
    return glm::distance(engine::Flat(CharacterPos), engine::Flat(CharacterStartPos));
}

float AdjustmentPoint::ShotDuration() const {
    return AnimationCustomTables::GetShotAnimationDuration(AdjustmentShotType, HandType);
}

bool AdjustmentPoint::IsNaNOrInfinity() const {
    return !engine::IsFinite(BallReturnPos) || !engine::IsFinite(CharacterPos);
}

bool AdjustmentPoint::IsHaveExtraTimeForLob() const {
    using enum AdjustmentShotTypes;
    // These two swings pass without a look at the time, so true does not mean that the point is
    // reachable.
    if (AdjustmentShotType == Topspin || AdjustmentShotType == Lob) return true;
    if (AdjustmentShotType == Smash) return false;
    // The spare time must cover what the lob takes beyond the planned swing, plus 0.4. With a lob
    // of 1.2 s and a swing of 0.9 s, that is 0.7 s.
    return ExtraTime >= AnimationCustomTables::GetShotAnimationDuration(Lob, HandType) - ShotDuration() + 0.4f;
}

void AdjustmentPoint::SetFailsaveShotState(glm::vec3 characterPos, LobResponceDisapointmentTypes type) {
    CharacterPos = characterPos;
    LobDisapointmentType = type;
    IsFailsaveShotPoint = true;
    // Passes the time test of IsReachable; the height and bounce flags stay as they were and still
    // decide the rest.
    TimeSpanType = AdjustmentTimeSpanTypes::Perfect;
    // The other types keep the swing that the point already had.
    if (type == LobResponceDisapointmentTypes::FailvaseOverhead) AdjustmentShotType = AdjustmentShotTypes::Overhead;
}

std::string AdjustmentPoint::ToString() const {
    return engine::Format(
        "Adjustment Point\nType: {0}\nTotal Time: {1}\nMove Time: {2}\nShot Time: {3}\nDesired Speed: {4}"
        "\nDistance: {5}\nTime Span: {6} ({7:0.000}s)\nCharacter Pos: {8}\nBall Return Pos: {9}\nShot Type: {10}"
        "\nShot Hand: {11}\nSpin Type: {12}\nShot Direction: {13}\nTime Buffer: {14}"
        "\nModifed Character Speed: {15}{16}",
        PointType, BallTimeToReachReturnPoint, MoveTime, ShotDuration(), DesiredSpeed, Distance(), TimeSpanType,
        ExtraTime, CharacterPos, BallReturnPos, AdjustmentShotType, HandType, SpinType, ShotDirection, TimeBuffer,
        ModifiedCharacterSpeed, IsSmashPoint ? "\nSmash Point" : "");
}

}  // namespace AutoAdjustment
