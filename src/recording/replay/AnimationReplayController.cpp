#include "recording/replay/AnimationReplayController.h"

#include <tuple>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/animation/MotionData.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/sound/SoundController.h"
#include "recording/format/Record.h"
#include "recording/format/RecordUtils.h"
#include "recording/frames/AnimationFrame.h"
#include "recording/frames/AnimationTransition.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/recorder/GameRecorder.h"
#include "ui/screens/match/ScoreTextUIController.h"

namespace {

constexpr float SpeedSeconds = 0.3f;
constexpr std::size_t SpeedSteps = 15;
constexpr std::int32_t LongestSwingSteps = 100;

/// Metres along the court. In slow motion it would be seen that a ball turns back a part of a step's flight too early.
constexpr float FarthestReach = 0.3f;

void ApplyPose(const Character& character, const GameAnimatorState& state,
               const CharacterIKController::CharacterIKState& bend) {
    AnimationUtils::ApplyFullAnimationState(character.AnimatedMovementSystem->Animator(), state);
    character.AnimatedMovementSystem->CharacterIK().ApplyCharacterIKState(bend);
}

/// Where everybody is when that side's swing meets the ball, or none if it misses. A step later the ball is on its way
/// back.
const KeyPoint* FindContact(const Record& record, std::int32_t swingStart, PlayerCourtSides side) {
    const std::int32_t end = std::min(swingStart + LongestSwingSteps, record.TotalFrameCount());
    for (std::int32_t frame = swingStart; frame < end; ++frame) {
        const auto sounds = static_cast<int>(record.GameAnimationFrames[frame]->MatchSoundTypes);
        if (!(sounds & static_cast<int>(MatchSoundTypes::BallHit))) continue;

        for (const KeyPoint* point : RecordUtils::ActionsOfFrame(record.KeyPoints, frame)) {
            const bool isServe = HasFlag(point->BallDisplayState, Ball::BallDisplayType::ServeEnd);
            if (!isServe && IsBottom(side) == (point->BallPosition.z < 0)) return point;
        }
    }
    return nullptr;
}

}  // namespace

AnimationReplayController::AnimationReplayController(const Record& record, Character& bottomCharacter,
                                                     Character& topCharacter)
    : _playingRecord(record), _bottomCharacter(&bottomCharacter), _topCharacter(&topCharacter) {
    SetSimulating(false);
    Grid::BM->SetBallInstance();
    _newServe = Judge::NewServe_E.Connect(this, &AnimationReplayController::OnNewServe);
}

AnimationReplayController::~AnimationReplayController() {
    SetSimulating(true);
}

void AnimationReplayController::SetSimulating(bool isSimulating) const {
    if (Grid::BM) Grid::BM->SetEnabled(isSimulating);
    for (const engine::Ref<Character>& character : {_bottomCharacter, _topCharacter}) {
        if (!character) continue;

        character->AnimatedMovementSystem->SetEnabled(isSimulating);
        character->GameBehaviour()->SetEnabled(isSimulating);
    }
}

void AnimationReplayController::OnNewServe() {
    _bottomTrack.Positions.clear();
    _topTrack.Positions.clear();
    if (ScoreTextUIController::Instance) ScoreTextUIController::Instance->HideBottomHint();
}

void AnimationReplayController::AnimationPlayback(std::int32_t frameNumber) {
    ApplyFrame(*_playingRecord.GameAnimationFrames.at(frameNumber));
    for (const auto* transition : RecordUtils::ActionsOfFrame(_playingRecord.AnimationTransitions, frameNumber)) {
        ApplyTransition(*transition);
    }
    AnnounceScore(frameNumber);
    _bottomTrack.Add(_bottomCharacter->RootTransform().Position());
    _topTrack.Add(_topCharacter->RootTransform().Position());
}

void AnimationReplayController::ApplyFrame(const AnimationFrame& frame) const {
    ApplyPose(*_bottomCharacter, frame.BottomCharacterAnimationState, frame.BottomCharacterIKState);
    ApplyPose(*_topCharacter, frame.TopCharacterAnimationState, frame.TopCharacterIKState);
    if (frame.MatchSoundTypes == MatchSoundTypes::None || !Grid::SND) return;

    const Ball* ball = Grid::BM->BallComponent();
    Grid::SND->PlayMatchSound(static_cast<SoundController::MatchSoundType>(frame.MatchSoundTypes),
                              ball ? std::optional(ball->Position()) : std::nullopt);
}

void AnimationReplayController::ApplyTransition(const AnimationTransition& transition) const {
    if (transition.CourtSide == PlayerCourtSides::None) {
        const auto closeUp = static_cast<CameraCloseUpType>(transition.StateNameHash);
        const auto& cameras = Grid::ENV->CameraController;
        if (cameras && closeUp == CameraCloseUpType::Congratulation)
            cameras->CloseUpController().TryPlayCameraMotionSequence(closeUp);
        return;
    }

    // Another version of the game may have had other states.
    AnimatedMovementSystem& movement =
        *(IsBottom(transition.CourtSide) ? _bottomCharacter : _topCharacter)->AnimatedMovementSystem;
    if (!movement.Animator().HasState(transition.StateNameHash)) return;

    movement.CrossfadeToAnimationState(transition);
    BendSwing(transition);
}

/// The match bends a swing when it begins, by the plan for the return. Here the recording tells where the ball will be.
void AnimationReplayController::BendSwing(const AnimationTransition& start) const {
    const KeyPoint* contact = FindContact(_playingRecord, start.FrameNumber, start.CourtSide);
    if (!contact) return;

    const bool isBottom = IsBottom(start.CourtSide);
    const AnimationFrame& frame = *_playingRecord.GameAnimationFrames[contact->FrameNumber];
    const auto [character, place, pose] =
        isBottom ? std::tie(_bottomCharacter, contact->BottomPlayerPosition, frame.BottomCharacterAnimationState)
                 : std::tie(_topCharacter, contact->TopPlayerPosition, frame.TopCharacterAnimationState);
    const std::optional<MotionData::Stroke> stroke = AnimatorControllers::Motions().StrokeOf(pose.MovementState);
    if (!stroke || AnimationUtils::MovementStateToStateHash(pose.MovementState) != start.StateNameHash) return;

    const glm::vec3 way = (contact->BallPosition - place) * (isBottom ? 1.0f : -1.0f);
    glm::vec2 beside = glm::vec2(way.x, way.z) - stroke->Reach;
    beside.y = engine::Clamp(beside.y, -FarthestReach, FarthestReach);
    const auto steps = static_cast<float>(contact->FrameNumber - start.FrameNumber + 1);
    character->AnimatedMovementSystem->CharacterIK().BendForTheEye(pose.MovementState, contact->BallPosition.y, beside,
                                                                   steps * engine::Clock::Step);
}

void AnimationReplayController::AnnounceScore(std::int32_t frameNumber) const {
    for (const JudgeTennisAction* serve : _playingRecord.JudgeTennisActions) {
        // A rally that never ended has a 0 there.
        if (frameNumber == 0 || serve->ServeFinalGoalFrame != frameNumber) continue;

        AnimationReplayScoreUpdate_E.Raise(
            {serve->PointWinner(), &serve->ServeFinalScore, serve == _playingRecord.JudgeTennisActions.back()});
    }
}

std::size_t AnimationReplayController::GetCurrentServeId(bool& isLastBall) const {
    const auto& serves = _playingRecord.JudgeTennisActions;
    isLastBall = false;
    if (serves.empty()) return 0;

    const auto& serve = RecordUtils::GetNearestGameplayAction(serves, Grid::GMR->CurrentFrameNumber());
    isLastBall = serve == serves.back() && serve->IsActionShiftedForLastBallAnimationReplay;
    return &serve - serves.data();
}

void AnimationReplayController::Track::Add(glm::vec3 position) {
    if (Positions.size() == SpeedSteps) Positions.pop_back();
    Positions.insert(Positions.begin(), position);
}

float AnimationReplayController::Track::AverageSpeed() const {
    float way = 0;
    for (std::size_t i = 1; i < Positions.size(); ++i) way += glm::distance(Positions[i - 1], Positions[i]);
    return way / SpeedSeconds;
}
