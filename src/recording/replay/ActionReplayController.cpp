/*
 * Plays a recording back through the live match. ActionPlayback stores the step number, which the
 * lookups of recorded actions share, and picks one of two ways: a Full recording is simulated
 * again from its serves and commands, moment by moment, while any other has its key points and
 * serves shown once a step. Each serve sets the random generator and the referee to recorded
 * values. When a point is scored, CheckPoint compares it with what the next recorded serve holds
 * and announces the result.
 */
#include "recording/replay/ActionReplayController.h"

#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "devtools/replay/ScreenTouchDisplayer.h"
#include "engine/base/ArgumentException.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/adjustment/CharacterAutoServe.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/input/CharacterCommander.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "recording/format/Record.h"
#include "recording/format/RecordUtils.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/recorder/CommandMarks.h"
#include "recording/recorder/GameRecorder.h"

namespace {

// The centre is looked up at replay time, so recorded places fit wherever the court stands now.
glm::vec3 InWorld(glm::vec3 onCourt) {
    return AutoAdjustmentUtils::CourtCenter() + onCourt;
}

[[noreturn]] void ThrowUnsupported(ActionsType type) {
    throw engine::ArgumentException("ActionType", engine::Format("Unsupported Judge Action Type: {0}", type));
}

/// With the flags of the live order: the recording holds the place as it was commanded, before any correction.
void OrderRecordedMove(CharacterMotion& motion, const TennisAction& move) {
    using enum CommandMarks::MoveKind;
    const CommandMarks::MoveKind kind = CommandMarks::KindOfMove(move);
    // The run that is already under way only gets a new target; the recorded speed flag is not
    // used here.
    if (kind == NewTarget) {
        motion.UpdateCurrentMotionPosition(InWorld(move.Position));
        return;
    }
    motion.SetMovePoint({.Target = InWorld(move.Position),
                         .CycleState = kind == Plain ? CycleStates::None : CycleStates::Recover,
                         .IsFastMotion = move.IsFastMotion,
                         .IsContinuesMotion = kind == Steered});
}

void OrderRecordedShot(CharacterGameBehaviour& behaviour, const TennisAction& shot) {
    // An amendment only moves the shot that is already planned, so its type, power, precision and
    // timing in the recording are ignored.
    if (CommandMarks::IsAmendment(shot)) {
        behaviour.UpdateNextShotPoint(InWorld(shot.Position));
        return;
    }
    auto point =
        std::make_shared<ShotPoint>(InWorld(shot.Position), shot.ShotType, shot.Power, shot.ShotCircleModifier);
    point->Precision = shot.Precision;
    point->ShotPointTiming = shot.ShotTiming;
    behaviour.SetNextHitPoint(std::move(point));
}

// One action type stands for both halves of a toss: unmarked it starts the toss, marked as an
// amendment it ends it.
void OrderRecordedToss(CharacterGameBehaviour& server, const TennisAction& toss) {
    if (CommandMarks::IsAmendment(toss)) {
        server.OnServeTossEnd();
    } else {
        server.OnServeTossStart();
    }
}

void ShowRecordedBall(Ball& ball, const KeyPoint& point) {
    // Read before SetActive changes it: Snap is meant only for a ball that was hidden until now
    // and has no shown place to move on from.
    const bool wasShown = ball.Object().IsActive();
    const bool isShown = !HasFlag(point.BallDisplayState, Ball::BallDisplayType::None);
    ball.Object().SetActive(isShown);
    if (!isShown) return;

    ball.Transform().SetPosition(InWorld(point.BallPosition));
    if (!wasShown) ball.Transform().Snap();
    ball.SetTrailType(point.BallDisplayState);
}

}  // namespace

ActionReplayController::ActionReplayController(const Record& record, Character& bottomCharacter,
                                               Character& topCharacter)
    : _playingRecord(record), _bottomCharacter(&bottomCharacter), _topCharacter(&topCharacter) {
    // A simulated match has to start from the recorded places, since the recorded commands are
    // carried out from where the characters stand. Other recordings get their places from the key
    // points.
    if (record.FormatMode == RecordFormatMode::Full && !record.Frames.empty()) {
        const GameFrame& first = record.Frames.front();
        bottomCharacter.Motion()->StopAndSetPosition(InWorld(first.BottomPlayer.Position), /*isUpdateAnimation*/ true);
        topCharacter.Motion()->StopAndSetPosition(InWorld(first.TopPlayer.Position), /*isUpdateAnimation*/ true);
    }
    for (Character* character : {&bottomCharacter, &topCharacter}) {
        if (CharacterCommander* commander = character->Commander()) commander->SetEnabled(false);
        character->AutoServe()->SetEnabled(false);
    }

    _subscriptions += Judge::Goal_E.Connect(this, &ActionReplayController::CheckPoint);
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect([this] { _assistantHintPointer.Show(false); });
}

ActionReplayController::~ActionReplayController() {
    for (const engine::Ref<Character>& character : {_bottomCharacter, _topCharacter}) {
        if (character) character->AutoServe()->SetEnabled(true);
    }
}

void ActionReplayController::ActionPlayback(std::int32_t frameNumber, StepMoment moment, bool useKeyPoints) {
    if (frameNumber < 0) throw engine::Exception("Incorrect Frame Number");

    _currentFrameNumber = frameNumber;
    if (_playingRecord.FormatMode == RecordFormatMode::Full) {
        SimulateStep(moment, useKeyPoints);
    } else if (moment == StepMoment::Middle) {
        // Other recordings are shown in a single moment; at the rest of the moments only the step
        // number is taken over.
        ShowStep(useKeyPoints);
    }
}

void ActionReplayController::ShowStep(bool useKeyPoints) {
    const KeyPoint* point = useKeyPoints ? FindKeyPoint() : nullptr;
    if (point) ShowKeyPoint(*point);

    const auto serves = RecordUtils::ActionsOfFrame(_playingRecord.JudgeTennisActions, _currentFrameNumber);
    if (serves.empty()) return;

    const bool isStruck = point && !HasFlag(point->BallDisplayState, Ball::BallDisplayType::None);
    // An unshifted serve starts with the ball in the hand. A shifted one does so only if there is
    // no key point or it shows no ball. The first serve of the step decides for all of them.
    ApplyServes(/*isBallInHand*/ !serves.front()->IsActionShiftedForLastBallAnimationReplay || !isStruck);
    _bottomCharacter->RootTransform().Snap();
    _topCharacter->RootTransform().Snap();
}

void ActionReplayController::SimulateStep(StepMoment moment, bool useKeyPoints) {
    using RecordUtils::ActionsOfFrame;

    // A match begins between two steps; every later serve is begun by one of the referee's routines.
    if (moment == (_currentFrameNumber == 0 ? StepMoment::BeforeStep : StepMoment::Routines)) {
        ApplyServes(/*isBallInHand*/ false);
    }
    if (const KeyPoint* point = useKeyPoints && moment == StepMoment::Middle ? FindKeyPoint() : nullptr) {
        // Placed before this moment's commands, so that a run ordered now starts from the recorded
        // place.
        PlaceCharacters(*point);
    }
    ApplyCommands(moment);
    if (moment != StepMoment::AfterComponents) return;

    // Not earlier: in the step of a strike the key point has the ball on its way back, out of the racket's reach.
    const auto points = ActionsOfFrame(_playingRecord.KeyPoints, _currentFrameNumber);
    // Takes the last key point of the step, where FindKeyPoint takes the first, and does not log
    // when there is none.
    if (Ball* ball = Grid::BM->BallComponent(); ball && useKeyPoints && !points.empty()) {
        ball->Transform().SetPosition(InWorld(points.back()->BallPosition));
    }
    for (const auto& hint : ActionsOfFrame(_playingRecord.AssistantActions, _currentFrameNumber)) {
        DisplayAssistantHint(hint);
    }
    for (const auto& touch : ActionsOfFrame(_playingRecord.TouchActions, _currentFrameNumber)) DisplayTouchInput(touch);
}

// Key points

const KeyPoint* ActionReplayController::FindKeyPoint() const {
    const auto points = RecordUtils::ActionsOfFrame(_playingRecord.KeyPoints, _currentFrameNumber);
    if (!points.empty()) return points.front();

    Log::Write("Keypoint Is NULL");
    return nullptr;
}

void ActionReplayController::PlaceCharacters(const KeyPoint& point) const {
    _bottomCharacter->RootTransform().SetPosition(InWorld(point.BottomPlayerPosition));
    _topCharacter->RootTransform().SetPosition(InWorld(point.TopPlayerPosition));
}

void ActionReplayController::ShowKeyPoint(const KeyPoint& point) const {
    PlaceCharacters(point);
    _bottomCharacter->RootTransform().SetRotation(engine::Euler(point.BottomCharatcerRotation));
    _topCharacter->RootTransform().SetRotation(engine::Euler(point.TopCharacterRotation));

    if (Ball* ball = Grid::BM->BallComponent()) ShowRecordedBall(*ball, point);
    if (HasFlag(point.BallDisplayState, Ball::BallDisplayType::ServeEnd)) Grid::BM->DestoryCurrentFakeBall();
}

// Serves and commands

void ActionReplayController::ApplyServes(bool isBallInHand) const {
    for (const auto* serve : RecordUtils::ActionsOfFrame(_playingRecord.JudgeTennisActions, _currentFrameNumber)) {
        ApplyJudgeAction(*serve, isBallInHand);
    }
}

void ActionReplayController::ApplyJudgeAction(const JudgeTennisAction& serve, bool isBallInHand) const {
    if (serve.ActionType != ActionsType::NewServe) ThrowUnsupported(serve.ActionType);

    // The generator is rebuilt from the recorded seed and iteration, ahead of NewServeMatch, so
    // that whatever the serve and the rally draw from it follows the recorded sequence.
    Grid::GameplayRandomGenerator = std::make_shared<RandomGenerator>(serve.Seed, serve.RandomGeneratorItteration);
    Grid::JDG->MatchStatistics()->LastGoalReason = serve.GoalReason;  // nobody gets his breath back after a fault
    Grid::JDG->NewServeMatch(serve.BeforeNewServeJudgeState, serve.BeforeNewServeCharactersState);

    Grid::BM->DestoryCurrentFakeBall();
    // The old ball in the hand is destroyed before a new one is made. The server is looked up only
    // now, because ServeSide must answer for the state that was handed to NewServeMatch.
    if (isBallInHand) Grid::JDG->GetCharacter(Grid::JDG->ServeSide())->GameBehaviour()->TryCreateFakeBallInHand();
    _bottomCharacter->Body()->ResetClothSimulation(/*fadeIn*/ false);
    _topCharacter->Body()->ResetClothSimulation(/*fadeIn*/ false);
    if (Ball* ball = Grid::BM->BallComponent()) ball->SetTrailType(Ball::BallDisplayType::TrailReset);
}

void ActionReplayController::ApplyCommands(StepMoment moment) const {
    // DoNothing entries are marks: each names the moment of the commands after it, up to the next
    // mark, and commands before the first mark belong to Middle. With the entries move, mark
    // Handover, shot, mark AfterStrikes, toss, the call for Middle applies the move, the one for
    // Handover the shot and the one for AfterStrikes the toss. The whole step is scanned again on
    // each call, so a second call for the same moment would repeat its commands.
    StepMoment given = StepMoment::Middle;
    for (const TennisAction& command : RecordUtils::ActionsOfFrame(_playingRecord.TennisActions, _currentFrameNumber)) {
        if (command.ActionType == ActionsType::DoNothing) {
            given = CommandMarks::MomentOf(command);
        } else if (given == moment) {
            ApplyCharacterAction(command);
        }
    }
}

void ActionReplayController::ApplyCharacterAction(const TennisAction& command) const {
    const Character& character = *(command.IsBottomPlayer ? _bottomCharacter : _topCharacter);
    CharacterGameBehaviour& behaviour = *character.GameBehaviour();

    switch (command.ActionType) {
        case ActionsType::SetMovePoint: OrderRecordedMove(*character.Motion(), command); break;
        case ActionsType::SetHitPoint: OrderRecordedShot(behaviour, command); break;
        case ActionsType::ServeToss: OrderRecordedToss(behaviour, command); break;
        case ActionsType::ActivatePowerShot: behaviour.PowerShotController().ForceActivatePowerShot(); break;
        case ActionsType::SetServeHitPoint:
            behaviour.ServeHit(command.Precision, command.Power, InWorld(command.Position), command.ShotTiming,
                               ShotInputType::Auto);
            break;
        case ActionsType::CameraSwitch: {
            // A camera command carries its view in ShotType.
            const auto view = static_cast<CameraTypes>(command.ShotType);
            const auto& cameras = Grid::ENV->CameraController;
            // A worker, whom nobody watches, plays in the club's view. From there one does not see the match.
            if (cameras && view != CameraTypes::ClubCamera) cameras->SetCamera(view, CameraUsingType::None);
            break;
        }
        default: ThrowUnsupported(command.ActionType);
    }
}

std::span<const TennisAction> ActionReplayController::GetNextTennisActionsForFrame(
    std::span<const TennisAction> actions, std::int32_t frameNumber, int lastExecuted) {
    // An index of -1 starts at the first action, and one at or past the last leaves an empty list.
    // The search stops at the first other step: for steps 4, 4, 5 and lastExecuted 0, step 4 gives
    // the second action, while step 5 gives none, because an action of step 4 comes first.
    const auto rest = actions.subspan(std::min<std::size_t>(lastExecuted + 1, actions.size()));
    return {rest.begin(),
            std::ranges::find_if(rest, [&](const auto& next) { return next.FrameNumber != frameNumber; })};
}

// What the player was shown and touched

void ActionReplayController::DisplayAssistantHint(const AssistantHintAction& hint) {
    const bool isBlocker = hint.SuggestionType == SuggestionDisplayType::Blocker;
    _assistantHintPointer.ShowAt(hint.Suggestion.Position, isBlocker ? engine::Color::Black : engine::Color::Red);
}

void ActionReplayController::DisplayTouchInput(const TouchAction& touch) const {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return;

    const glm::vec2 viewport = AdjustScreenPositionToCurrentAspectRatio(touch.ViewportPosition, camera->Aspect(),
                                                                        _playingRecord.ScreenAspectRatio);
    ScreenTouchDisplayer::DisplayIndicator(viewport * glm::vec2(camera->PixelSize()), touch.PointerId,
                                           touch.IsSwipeAffectedGame);
}

glm::vec2 ActionReplayController::AdjustScreenPositionToCurrentAspectRatio(glm::vec2 viewport, float currentAspectRatio,
                                                                           float recordedAspectRatio) {
    // Works from the distance to the middle: x = 0.75 recorded at an aspect of 1.5 lies 0.375
    // heights to the right, which at an aspect of 2 is (2 + 0.5 * 1.5) / 4 = 0.6875. On a narrower
    // screen the result can leave the range of 0 to 1: x = 1 taken from 2 to 1.6 gives 1.125.
    return {(currentAspectRatio + (2 * viewport.x - 1) * recordedAspectRatio) / (2 * currentAspectRatio), viewport.y};
}

// The check

void ActionReplayController::CheckPoint(const GoalEventArgs& goal) const {
    // The outcome of a point is stored with the serve that follows it. After the last recorded
    // serve there is nothing to compare, so that point counts as recorded.
    const auto later = RecordUtils::ActionsAfter(_playingRecord.JudgeTennisActions, _currentFrameNumber);
    const JudgeTennisAction* next = later.empty() ? nullptr : later.front();

    // The recorder counts a step as it did when it recorded: after the referee's turn and before the ball's flight.
    const bool isAsRecorded = !next || (next->BeforeNewServeJudgeState.Score.Equals(*goal.Score) &&
                                        (next->GoalFrame == Grid::GMR->CurrentFrameNumber() || next->GoalFrame == 0));
    // The same score is not enough: a point recorded at step 812 and scored now at 813 fails. Only
    // a GoalFrame of 0 leaves the step unchecked.
    if (isAsRecorded) {
        ServeChecked_E.Raise(nullptr);
        return;
    }

    // Composed before SwitchToServe moves the match on, while the score and the ball still belong
    // to the failed point. Listeners get a pointer to this local string, so they must copy what
    // they want to keep.
    const std::string description = DescribeFailure(goal, *next);
    Grid::BugReporter->SendAutoReport(BackendLog::userLogin().starts_with("rt") ? "Replay fail rt" : "Replay fail",
                                      description);
    ServeChecked_E.Raise(&description);
    Grid::GMR->SwitchToServe(/*isNext*/ true);
}

std::string ActionReplayController::DescribeFailure(const GoalEventArgs& goal,
                                                    const JudgeTennisAction& nextServe) const {
    const Ball* ball = Grid::BM->BallComponent();
    // Expected Frame is the step of the next serve, not the GoalFrame that CheckPoint compares.
    return engine::Format(
        "Replay fail Account: {0} Seed: {1} {2} vs {3} Score: {4} Current Frame: {5} Expected Frame: {6} "
        "Link To Record: {7}\nHit Info:\n{8}",
        BackendLog::userLogin(), goal.MatchInfo->RngSeed, _bottomCharacter->PlayerData()->Name,
        _topCharacter->PlayerData()->Name, goal.Score->ToString(), _currentFrameNumber, nextServe.FrameNumber,
        Grid::JDG->LinkToRecording(), ball ? ball->GetLog() : "");
}
