#include "presentation/camera/closeup/HighlightCamera.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/platform/Screen.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "recording/format/Record.h"
#include "recording/format/RecordUtils.h"
#include "recording/frames/AnimationFrame.h"
#include "recording/frames/AnimationTransition.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/recorder/GameRecorder.h"

namespace {

using Follow = FollowCameraMotion;

constexpr CameraTypes WideLens = CameraTypes::DefaultCourtUpCamera;
constexpr std::size_t StrokesShown = 3;
constexpr float SlowPace = 0.3f;

constexpr float StrokeDistance = 3.8f, FarthestAside = 5.4f;  // metres

// In steps of the recording.
constexpr std::int32_t BeforeFirstStroke = 25;
constexpr std::int32_t SlowBeforeStroke = 25, SlowAfterStroke = 12;
constexpr std::int32_t CutAfterError = 12, CutAfterPoint = 25;
constexpr std::int32_t ShortestShot = 20;

std::vector<std::int32_t> StrokesIn(const Record& record, RecordRange range) {
    std::vector<std::int32_t> strokes;
    for (std::int32_t frame = range.StartFrame; frame <= range.EndFrame; ++frame) {
        const auto sounds = static_cast<int>(record.GameAnimationFrames[frame]->MatchSoundTypes);
        if (sounds & static_cast<int>(MatchSoundTypes::BallHit)) strokes.push_back(frame);
    }
    return strokes;
}

/// A serve's ball comes into play only in the step after the stroke.
PlayerCourtSides StrikerAt(const Record& record, std::int32_t stroke) {
    const KeyPoint& point = *RecordUtils::GetNearestGameplayAction(record.KeyPoints, stroke + 1);
    return point.BallPosition.z < 0 ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer;
}

bool IsOverhead(const Record& record, std::int32_t stroke, PlayerCourtSides striker) {
    const AnimationFrame& frame = *record.GameAnimationFrames[stroke];
    const MovementState state =
        (IsBottom(striker) ? frame.BottomCharacterAnimationState : frame.TopCharacterAnimationState).MovementState;
    return AnimationUtils::IsServeMovement(state) || AnimationUtils::IsSmashShotMovement(state);
}

void Place(const Character& character, glm::vec3 position, const GameAnimatorState& pose) {
    AnimationTransition transition;
    transition.Init(AnimationUtils::MovementStateToStateHash(pose.MovementState), /*duration*/ 0,
                    pose.StateNormalizedTime, /*isUpdateAfter*/ false, character.CourtSide());
    character.AnimatedMovementSystem->CrossfadeToAnimationState(transition);
    character.RootTransform().SetPosition(position);
    character.RootTransform().Snap();
}

void SkipTo(const Record& record, std::int32_t frame) {
    const KeyPoint& point = *RecordUtils::GetNearestGameplayAction(record.KeyPoints, frame);
    const AnimationFrame& poses = *record.GameAnimationFrames[frame];
    const glm::vec3 center = Grid::JDG->MatchCourt()->CourtCenterPoint->Position();
    Place(*Grid::JDG->BottomPlayer, center + point.BottomPlayerPosition, poses.BottomCharacterAnimationState);
    Place(*Grid::JDG->TopPlayer, center + point.TopPlayerPosition, poses.TopCharacterAnimationState);
    Grid::BM->DestoryCurrentFakeBall();
    Grid::GMR->AdjustCurrentFrameNumber(frame);
}

/// Offsets are told for the near side.
Follow::Settings Following(PlayerCourtSides side, CameraTypes lens, glm::vec3 camera, glm::vec3 lookAt) {
    const float ahead = IsBottom(side) ? 1 : -1;
    const glm::vec3 turned{ahead, 1, ahead};
    return {.CameraType = lens,
            .FollowTarget = IsBottom(side) ? Follow::CameraFollowTargetType::BottomCharacter
                                           : Follow::CameraFollowTargetType::TopCharacter,
            .Following = Follow::FollowingType::MoveAndRotate,
            .FollowOffset = camera * turned,
            .LookAtOffset = lookAt * turned,
            .FollowSpeed = 14};
}

/// Along the court, with the ball and the other player in sight. In a narrow picture the camera keeps more distance.
Follow Behind(PlayerCourtSides side, glm::vec3 camera) {
    const float aspect = engine::Max(engine::Screen::Aspect(), CameraController::LeastAspect);
    const float width = engine::Min(aspect * 9 / 16, 1);
    camera *= glm::vec3(width, 1, 1 / width);
    return Follow(Following(side, WideLens, camera, {0, 0.9f, 9}));
}

/// With room for the racket, from the backswing to its end, and for the feet. Whoever has been driven out of the court
/// is seen from its middle.
Follow BesideStroke(const Record& record, std::int32_t stroke, PlayerCourtSides side) {
    const KeyPoint& point = *RecordUtils::GetNearestGameplayAction(record.KeyPoints, stroke);
    const float aside = IsBottom(side) ? point.BottomPlayerPosition.x : -point.TopPlayerPosition.x;
    const float distance = aside > FarthestAside ? -StrokeDistance : StrokeDistance;
    return Follow(Following(side, WideLens, {distance, 0.8f, 1.3f}, {0, 1.05f, -0.15f}));
}

/// From the other side, where the arm does not hide the face, and with room for the racket.
Follow BesideServe(PlayerCourtSides side) {
    return Follow(Following(side, WideLens, {-4.4f, 0.9f, 2.5f}, {0, 1.5f, 0.1f}));
}

/// The whole figure: rackets hang down to the feet, or go up.
Follow FaceOf(PlayerCourtSides side) {
    Follow::Settings settings = Following(side, CameraTypes::SideCamera, {}, {0, 1.1f, 0});
    settings.FollowOffset = {-0.9f, 1.2f, 4.8f};
    settings.LookAside = -0.3f;
    settings.IsFromAhead = true;
    return Follow(std::move(settings));
}

}  // namespace

void HighlightCamera::OnEnable() {
    WhileEnabled += Judge::NewServe_E.Connect([this] {
        Stop();
        _isServeDue = Grid::GMR->IsAnimationPlaybackAndPlaying();
    });
    WhileEnabled += Judge::MatchEnd_E.Connect([this] { Stop(); });
}

void HighlightCamera::Stop() {
    if (!_shots.empty()) _shots.front().Motion.EndMotion();
    _shots.clear();
    _slowMotion.Release();
    _isServeDue = false;
}

void HighlightCamera::OnLateFrame() {
    if (!Grid::GMR || !Grid::GMR->IsAnimationPlaybackAndPlaying()) return Stop();

    const CameraController& cameras = *Grid::ENV->CameraController;
    if (cameras.CloseUpController().IsCameraCloseUpInProgress() || cameras.IsReplayCameraChosen()) return Stop();
    if (Grid::GMR->IsPause()) return;
    if (std::exchange(_isServeDue, false)) Start(*Grid::GMR->PlayingRecord());
    if (_shots.empty()) return;

    const std::int32_t frame = Grid::GMR->CurrentFrameNumber();
    const bool isSlow = frame >= _slowFrom && frame < _slowUntil;
    if (isSlow && !_slowMotion) {
        _slowMotion = engine::Time().Slow("Highlight");
        _slowMotion.Set(SlowPace);
    }
    if (!isSlow) _slowMotion.Release();

    if (frame >= _shots.front().End && _shots.size() > 1) {
        _shots.erase(_shots.begin());
        _shots.front().Motion.TrySetSpecificCamera();
        _shots.front().Motion.StartMotion(Transform());
    }
    _shots.front().Motion.UpdateMotion(Transform());
}

void HighlightCamera::Start(const Record& record) {
    const std::int32_t now = Grid::GMR->CurrentFrameNumber();
    const auto& serves = record.JudgeTennisActions;
    const auto& serve = RecordUtils::GetNearestGameplayAction(serves, now);
    const RecordRange point = record.GetServeRangeUntilGoal(&serve - serves.data(), /*framesAfterGoal*/ 0);
    const std::vector<std::int32_t> strokes = StrokesIn(record, point);
    if (strokes.empty()) return;

    const PlayerCourtSides scorer = serve->PointWinner();
    const PlayerCourtSides winner = scorer == PlayerCourtSides::None ? StrikerAt(record, strokes.back()) : scorer;
    const bool endsWithError = strokes.size() > 1 && StrikerAt(record, strokes.back()) != winner;
    const std::int32_t decisive = strokes[strokes.size() - 1 - endsWithError];
    const std::int32_t first = strokes[strokes.size() - std::min(strokes.size(), StrokesShown)] - BeforeFirstStroke;
    if (first > now) SkipTo(record, first);

    _slowFrom = decisive - SlowBeforeStroke;
    _slowUntil = decisive + SlowAfterStroke;
    const PlayerCourtSides striker = StrikerAt(record, decisive);
    _shots.push_back({Behind(PlayerCourtSides::BottomPlayer, {1.5f, 1.2f, -5}), _slowFrom});
    _shots.push_back(
        {IsOverhead(record, decisive, striker) ? BesideServe(striker) : BesideStroke(record, decisive, striker),
         _slowUntil});
    // Whoever could not answer is shown from near: from the other end of the court it would be a dot.
    const PlayerCourtSides beaten = Invert(striker);
    if (endsWithError && strokes.back() - _slowUntil > ShortestShot) {
        _shots.push_back({BesideStroke(record, strokes.back(), beaten), strokes.back() + CutAfterError});
    }
    _shots.push_back({Behind(endsWithError ? striker : beaten, {-1.15f, 1.1f, -3.7f}), point.EndFrame + CutAfterPoint});
    _shots.push_back({FaceOf(winner), record.TotalFrameCount()});
    _shots.front().Motion.TrySetSpecificCamera();
    _shots.front().Motion.StartMotion(Transform());
}
