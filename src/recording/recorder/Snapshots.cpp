/*
 * Turns the live match into the data of a recording: a full frame, a smaller key point, and the
 * header. The two functions for a step read the referee and the ball through Grid and the
 * characters from their arguments, and measure each place from the court's centre. FillGameFrame
 * also looks at the frame before it to mark which command points are new. FillHeader overwrites
 * the leading score of the frames already taken, so it belongs after the last frame has been
 * filled.
 */
#include "recording/recorder/Snapshots.h"

#include "core/session/Grid.h"
#include "core/types/Global.h"
#include "data/catalogue/CoachInfo.h"
#include "data/catalogue/LocationInfo.h"
#include "data/profile/PlayerData.h"
#include "devtools/settings/DevelopmentMenuSettings.h"
#include "engine/base/DateTime.h"
#include "engine/math/Math.h"
#include "engine/platform/Device.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/format/Record.h"
#include "recording/frames/KeyPoint.h"

namespace {

constexpr std::int32_t AndroidPlatformCode = 11, LinuxPlatformCode = 13;

// ActionReplayController.cpp adds the centre back with InWorld, so the two must stay exact
// opposites: with the centre at (10, 0, 5), a place at (12, 1, 5) is stored as (2, 1, 0).
glm::vec3 OnCourt(glm::vec3 position) {
    return position - AutoAdjustmentUtils::CourtCenter();
}

glm::vec3 PlaceOf(const Character& character) {
    return OnCourt(character.RootTransform().Position());
}

// Without a ball the result is zero, the same as for a ball at the court's centre; a key point
// also stores None as the ball's state then.
glm::vec3 PlaceOfBall() {
    const Ball* ball = Grid::BM->BallComponent();
    return ball ? OnCourt(ball->Position()) : glm::vec3(0);
}

// `place` picks which position of the same ShotPoint is stored, so one executed shot can fill both
// the planned and the actual entry. The action is reset first, so a missing shot leaves nothing of
// an earlier one behind.
void FillShot(ShotPositionedAction& action, const ShotPoint* shot, glm::vec3 ShotPoint::*place) {
    action = {};
    if (!shot) return;

    action.SetPosition(OnCourt(shot->*place));
    action.ShotType = shot->ShotType;
    action.Power = shot->Power;
    action.Precision = shot->Precision;
    action.ShotTiming = shot->ShotPointTiming;
}

void FillMove(MovePositionedAction& action, const std::optional<MovePoint>& move) {
    action = {};
    if (!move) return;

    action.SetPosition(OnCourt(move->Position));
    action.IsFastMotion = move->IsFastMotion;
}

// Hit points are compared by position alone. The actual hit point is not compared for itself but
// takes the flag of the planned one, so both entries of one executed shot are new in the same
// frame.
void FlagChanges(ActionPointsFrame& points, const ActionPointsFrame& previous) {
    points.NextHitPoint.CheckForNew(previous.NextHitPoint.Positon);
    points.ExecutedPlannedHitPoint.CheckForNew(previous.ExecutedPlannedHitPoint.Positon);
    points.ExecutedActualHitPoint.IsNew = points.ExecutedPlannedHitPoint.IsNew;
    points.NextMovePoint.CheckForNew(previous.NextMovePoint);
    points.ExecutedMovePoint.CheckForNew(previous.ExecutedMovePoint);
}

/// A run that is steered with a stick has no target of its own. The agent learns where it is heading, and where it
/// ends.
void FillSteeredMove(MovePositionedAction& move, const MovePositionedAction* previous, const Character& character) {
    const auto leadTo = [&](glm::vec3 position) {
        move.SetPosition(OnCourt(position));
        move.IsNew = true;
    };

    AnimatedMovementSystem& movement = *character.AnimatedMovementSystem;
    // The order of the tests matters: std::exchange clears the end flag only when the previous
    // frame had an executed move; otherwise the flag stays set for a later frame.
    if (previous && previous->IsExist && std::exchange(movement.IsContinuesMotionEndedOnCurrentFrame, false)) {
        leadTo(character.RootTransform().Position());
    }
    // Comes second, so if one run has ended and another is already being steered in the same
    // frame, the commander's position replaces the place where the character stands.
    if (move.IsExist && movement.IsContinuesMotionInExecution())
        leadTo(character.InputCommmander->AgentLearnMovePosition());
}

void FillPlayer(PlayerFrame& frame, const PlayerFrame* previous, const Character& character) {
    CharacterGameBehaviour& behaviour = *character.GameBehaviour();
    const CharacterMotion& motion = *character.Motion();

    frame.Position = PlaceOf(character);
    frame.Orientation = motion.GetOrientation();
    frame.Stamina = behaviour.StaminaController().StaminaPercents();
    frame.GameState = behaviour.GameState();
    frame.PowerShotState = behaviour.PowerShotController().State();

    ActionPointsFrame& points = frame.ActionPoints;
    FillShot(points.NextHitPoint, behaviour.NextShotPoint().get(), &ShotPoint::PlannedPosition);
    FillShot(points.ExecutedPlannedHitPoint, behaviour.ExecutedShotPoint().get(), &ShotPoint::PlannedPosition);
    FillShot(points.ExecutedActualHitPoint, behaviour.ExecutedShotPoint().get(), &ShotPoint::ActualPosition);
    FillMove(points.NextMovePoint, motion.NextMovePoint);
    FillMove(points.ExecutedMovePoint, motion.ExecutedMovePoint);

    if (previous) FlagChanges(points, previous->ActionPoints);
    // Comes after the comparison, because it replaces the position and sets IsNew by itself,
    // whatever the comparison found.
    FillSteeredMove(points.ExecutedMovePoint, previous ? &previous->ActionPoints.ExecutedMovePoint : nullptr,
                    character);
}

void FillJudge(JudgeFrame& frame, const Judge& judge) {
    frame.MatchType = judge.CurrentAndLastMatchType();
    frame.BallGroundTouchCount = judge.BallGroundTouchCount();
    frame.ServeSide = judge.ServeSide();
    frame.LastHitSide = judge.LastShotFromSide();
    frame.Score.Copy(judge.Score());
    frame.IsServing = judge.IsServing();
    frame.IsSecondServeNow = judge.IsSecondServeNow();
}

}  // namespace

void Snapshots::FillGameFrame(GameFrame& frame, const GameFrame* previous, std::int32_t frameNumber,
                              const Character& bottom, const Character& top) {
    frame.Score.Copy(Grid::JDG->Score());
    // Computed from the frame number and not added up, so rounding errors do not gather: frame 150
    // at a step of 0.02 gives 3.
    frame.Time = engine::Clock::Step * static_cast<float>(frameNumber);
    FillPlayer(frame.BottomPlayer, previous ? &previous->BottomPlayer : nullptr, bottom);
    FillPlayer(frame.TopPlayer, previous ? &previous->TopPlayer : nullptr, top);
    frame.Ball = {PlaceOfBall(), Grid::JDG->IsBallOutOfBounds()};
    FillJudge(frame.Judge, *Grid::JDG);
}

KeyPoint* Snapshots::GetKeyPoint(std::int32_t frameNumber, const Character& bottom, const Character& top) {
    const Ball* ball = Grid::BM->BallComponent();

    KeyPoint* point = KeyPoint::Get();
    point->FrameNumber = frameNumber;
    point->BottomPlayerPosition = PlaceOf(bottom);
    point->TopPlayerPosition = PlaceOf(top);
    point->BottomCharatcerRotation = bottom.Motion()->EulerAngles();
    point->TopCharacterRotation = top.Motion()->EulerAngles();
    point->BallPosition = PlaceOfBall();
    point->BallDisplayState = ball ? ball->BallTrailAndStateType : Ball::BallDisplayType::None;
    return point;
}

void Snapshots::FillHeader(Record& record) {
    const Judge& judge = *Grid::JDG;
    const MatchInfo& match = *judge.CurrentOrPreviousMatch();

    record.GameVersion = std::to_string(Global::VERSION);
    record.Date = engine::DateTime::Now().ToString();
    record.Platform = engine::Device::Current().HasTouch() ? AndroidPlatformCode : LinuxPlatformCode;
    record.MatchType = match.Type;
    record.CoachId = match.SelectedCoach ? std::optional(match.SelectedCoach->Id) : std::nullopt;
    record.DevelopmentMenuSettings = DevelopmentMenuSettings::Capture().ToString();
    // Must be set before the loop at the end of the function, which copies it into every frame.
    record.Score = judge.Score();
    record.Statistics = judge.MatchStatistics();
    // A player without data is stored with an empty id.
    record.BottomPlayerId = match.PlayerData ? match.PlayerData->ID : "";
    record.TopPlayerId = match.OpponentData ? match.OpponentData->ID : "";
    record.PlayedClubParams = {.ClubType = match.Location()->Type};
    if (const engine::Camera* camera = engine::Camera::Main()) record.ScreenAspectRatio = camera->Aspect();

    // The referee may have no characters while the match data is still there; then the names,
    // parameters and skills keep whatever the record held.
    if (judge.BottomPlayer && judge.TopPlayer) {
        const PlayerData &bottom = *judge.BottomPlayer->PlayerData(), &top = *judge.TopPlayer->PlayerData();
        record.BottomPlayerName = bottom.Name;
        record.BottomPlayerCharacterParams = bottom.PlayerCharacterParams;
        record.BottomPlayerSkills = bottom.FinalSkills;
        record.TopPlayerName = top.Name;
        record.TopPlayerCharacterParams = top.PlayerCharacterParams;
        record.TopPlayerSkills = top.FinalSkills;
    }

    // In the file a frame begins with the last score; that of its own step stands in its referee's part.
    for (GameFrame& frame : record.Frames) frame.Score.Copy(record.Score);
}
