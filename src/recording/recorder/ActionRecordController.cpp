/*
 * Turns the events of a running match into the lists of a recording. Record adds the positions of
 * each step, and in Full mode the touches; between these calls, event handlers append commands,
 * serves and goals under the current TotalFrameCount. Commands pass through AddCommand, which
 * first notes at which moment of the step they came, so that their order within the step is kept.
 * A new serve also raises a flag, on which AfterFrameRecordUpdate later tries to cut old serves
 * from the start of the recording.
 */
#include "recording/recorder/ActionRecordController.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/RandomGenerator.h"
#include "devtools/replay/ScreenTouchDisplayer.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/input/CharacterCommander.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "recording/format/Record.h"
#include "recording/format/RecordUtils.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/recorder/CommandMarks.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/recorder/Snapshots.h"
#include "tutorial/assistant/AdaptiveTutorialController.h"

ActionRecordController::ActionRecordController(::Record& record, const StepMoments& moments, Character* bottomCharacter,
                                               Character* topCharacter)
    : _currentRecord(record), _moments(moments), _bottomCharacter(bottomCharacter), _topCharacter(topCharacter) {
    using Self = ActionRecordController;
    // Checked before the first Connect, so that a failed construction leaves no handler behind.
    // The handlers hold this object, and their connections must not outlive it.
    if (!bottomCharacter || !topCharacter) throw engine::Exception("Null Characters Pass To Action Replay Controller");

    _subscriptions += Judge::NewServe_E.Connect(this, &Self::OnNewServe, MatchListenerOrder::Recorder);
    _subscriptions += Judge::Goal_E.Connect(this, &Self::OnGoal);
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &Self::OnHitBall);
    // In other modes the recording gets positions, serves and goals, but no commands, touches or
    // hints.
    if (record.FormatMode == RecordFormatMode::Full) ListenToCommands();
}

void ActionRecordController::ListenToCommands() {
    using Self = ActionRecordController;

    const auto& cameras = Grid::ENV->CameraController;
    // The event below reports changes alone, so the camera in use at the start has to be recorded
    // by hand.
    AddCameraSwitchAction(cameras ? cameras->CurrentCameraType() : CameraTypes::DefaultCourtUpCamera);
    _subscriptions += CameraController::CameraChangedEvent.Connect([this, cameras](const auto& view) {
        // A close-up takes views of its own. A replay plays close-ups too, and must not be left with a lens of this
        // one.
        if (cameras && !cameras->CloseUpController().IsCameraCloseUpInProgress())
            AddCameraSwitchAction(view.CameraType);
    });

    _subscriptions += CharacterCommander::SetMovePointCommand_E.Connect(this, &Self::OnMoveCommand);
    _subscriptions += CharacterGameBehaviour::SetHitPoint_E.Connect(this, &Self::OnSetHitPoint);
    _subscriptions += CharacterMotion::MotionRetargeted_E.Connect(this, &Self::OnMotionRetargeted);
    _subscriptions += CharacterGameBehaviour::AimMoved_E.Connect(this, &Self::OnAimMoved);
    _subscriptions += CharacterGameBehaviour::ServeToss_E.Connect(this, &Self::OnServeToss);
    _subscriptions += PowerShotController::PowerShotState_E.Connect([this](const auto& charge) {
        // Other states of the charge are passed over.
        if (charge.State == PowerShotStates::Activated) AddCommand(ActionsType::ActivatePowerShot, charge.CourtSide);
    });
    _subscriptions += Tutorial::AdaptiveTutorialController::AssistantHintDisplay_E.Connect([this](const auto& hint) {
        // Activation of a blocker comes first. A suggestion of type Blocker that is shown without
        // being activated is therefore recorded as Hint, and one of type None stays None.
        const SuggestionDisplayType type = hint.IsBlockerActivation ? SuggestionDisplayType::Blocker
                                           : hint.SuggestionAction.IsHintOrBlockerSuggestion()
                                               ? SuggestionDisplayType::Hint
                                               : SuggestionDisplayType::None;
        _currentRecord.AssistantActions.emplace_back(_currentRecord.TotalFrameCount(), ActionsType::AssistantHint,
                                                     hint.SuggestionAction.TennisAction, hint.HintState, type);
    });
}

// Every step

void ActionRecordController::Record(std::int32_t frameNumber) {
    AddKeyPoint(frameNumber);
    if (_currentRecord.FormatMode == RecordFormatMode::Full) AddCurrentTouchActions(frameNumber);
}

void ActionRecordController::AfterFrameRecordUpdate() {
    // Reads the flag and clears it in one go, so a serve leads to one attempt, even if the
    // conditions below rule out a cut. OnNewServe leaves the cut to this method, as the list it
    // has just extended may be shortened here.
    if (!std::exchange(_isNeedToCheckRecordForRangeCut, false)) return;

    if (_currentRecord.FormatMode == RecordFormatMode::Full && !Grid::JDG->IsTiebreakOnlyMacth()) {
        Grid::GMR->TryRemoveServesFromStartToGameOrTieBreakStart(_currentRecord);
    }
}

void ActionRecordController::AddKeyPoint(std::int32_t frameNumber) {
    // A step without both characters gets no key point, while a move or shot command adds an extra
    // one. The index in KeyPoints is thus not a frame number.
    if (!_bottomCharacter || !_topCharacter) return;

    _currentRecord.KeyPoints.push_back(Snapshots::GetKeyPoint(frameNumber, *_bottomCharacter, *_topCharacter));
}

void ActionRecordController::AddCurrentTouchActions(std::int32_t frameNumber) {
    const engine::Camera* camera = engine::Input::Pointers().empty() ? nullptr : engine::Camera::Main();
    if (!camera) return;

    // As soon as one finger is present, the loop takes fingers alone: with two fingers and a
    // mouse, the mouse is skipped. Without fingers, the mouse is recorded while its button 0 is
    // held.
    const bool isTouched = std::ranges::any_of(engine::Input::Pointers(), &engine::Pointer::IsFinger);
    for (const engine::Pointer& pointer : engine::Input::Pointers()) {
        if (pointer.IsFinger() != isTouched || pointer.Button() != 0 || !pointer.State.IsHeld()) continue;

        // Finger ids start at FirstFingerId; subtracting it makes the first finger 0.
        const int id = isTouched ? pointer.Id - engine::Pointer::FirstFingerId : 0;
        const glm::vec3 place(camera->ScreenToViewport(pointer.Screen), 0);
        ScreenTouchDisplayer::DisplayIndicator(pointer.Screen, id, IsSwipeAffectingGame());
        _currentRecord.TouchActions.emplace_back(frameNumber, ActionsType::Touch, place, id, IsSwipeAffectingGame());
    }
}

bool ActionRecordController::IsSwipeAffectingGame() const {
    const Ball* ball = Grid::BM->BallComponent();
    // False without a ball, and also before the ball has any hit to its name.
    return ball && ball->HitInfo && !IsBottom(ball->HitInfo->ShotFromCourtSide);
}

// Commands

TennisAction& ActionRecordController::Append(ActionsType type, PlayerCourtSides side) {
    // The reference points into the list. Callers have to fill in the command before they append
    // another, which may move the elements.
    TennisAction& command = _currentRecord.TennisActions.emplace_back();
    command.ActionType = type;
    command.FrameNumber = _currentRecord.TotalFrameCount();
    command.IsBottomPlayer = IsBottom(side);
    return command;
}

// Commands carry no moment of their own; a DoNothing entry before them tells it. A step starts out
// as Middle, and the last such entry holds until the next. For commands at Middle, then two at
// another moment, the list becomes: command, mark, command, command. A return to Middle within the
// same step needs a further mark.
void ActionRecordController::NoteMoment() {
    StepMoment noted = StepMoment::Middle;
    for (const auto& action :
         RecordUtils::ActionsOfFrame(_currentRecord.TennisActions, _currentRecord.TotalFrameCount())) {
        if (action.ActionType == ActionsType::DoNothing) noted = CommandMarks::MomentOf(action);
    }
    if (noted != _moments.Current()) {
        // Uses Append and not AddCommand, which would call NoteMoment again.
        CommandMarks::Mark(Append(ActionsType::DoNothing, PlayerCourtSides::None), _moments.Current());
    }
}

TennisAction& ActionRecordController::AddCommand(ActionsType type, PlayerCourtSides side) {
    // The mark has to stand before its command, and appending it afterwards could also invalidate
    // the reference that is returned.
    NoteMoment();
    return Append(type, side);
}

TennisAction& ActionRecordController::AddCommandAt(ActionsType type, PlayerCourtSides side, glm::vec3 position) {
    TennisAction& command = AddCommand(type, side);
    // Stored relative to the centre of the court: with the centre at (10, 0, 5), the place (12, 0,
    // 1) becomes (2, 0, -4).
    command.Position = position - AutoAdjustmentUtils::CourtCenter();
    return command;
}

void ActionRecordController::OnMoveCommand(const SetMovePointCommandEventArgs& move) {
    using enum CommandMarks::MoveKind;

    TennisAction& command = AddCommandAt(ActionsType::SetMovePoint, move.CourtSide, move.Position);
    command.IsFastMotion = move.IsFastMotion;
    // Moves from other sources than a human remain unmarked.
    if (move.CommandSource == CommanderTypes::Human)
        CommandMarks::Mark(command, move.IsContinuesMotion ? Steered : ByHand);
    // Keeps where everybody stood when the command came, which the key point of the step alone may
    // not show.
    AddKeyPoint(command.FrameNumber);
}

void ActionRecordController::OnMotionRetargeted(PlayerCourtSides side, glm::vec3 target) {
    // The mark tells this entry from a move that was commanded; both have the type SetMovePoint.
    CommandMarks::Mark(AddCommandAt(ActionsType::SetMovePoint, side, target), CommandMarks::MoveKind::NewTarget);
}

void ActionRecordController::OnSetHitPoint(const SetHitPointEventArgs& shot) {
    // A shot without a place, or one already executed, is not a new command.
    if (!shot.Position || shot.IsExecuted) return;

    const ActionsType type =
        shot.ShotType == ShotTypes::Serve ? ActionsType::SetServeHitPoint : ActionsType::SetHitPoint;
    TennisAction& command = AddCommandAt(type, shot.ShotSourceCourtSide, *shot.Position);

    // The commander's own choice: what the return plan has made of it, a later plan takes back.
    command.ShotType = shot.ShotPoint->CommanderInputShotType;
    // Power, precision and modifier come from the event, but type and timing from its shot point.
    command.Power = shot.Power;
    command.Precision = shot.Precision;
    command.ShotCircleModifier = shot.ShotCircleModifier;
    command.ShotTiming = shot.ShotPoint->ShotPointTiming;
    AddKeyPoint(command.FrameNumber);
}

void ActionRecordController::OnAimMoved(PlayerCourtSides side, glm::vec3 target) {
    // Shot type and power stay at their defaults here, so without the mark this would look like a
    // new shot of type None.
    CommandMarks::MarkAsAmendment(AddCommandAt(ActionsType::SetHitPoint, side, target));
}

void ActionRecordController::OnServeToss(const ServeTossEventArgs& toss) {
    TennisAction& command = AddCommand(ActionsType::ServeToss, toss.CourtSide);
    // The start of a toss is recorded plain; a later event of the same toss is marked as a change
    // to it.
    if (!toss.IsTossStart) CommandMarks::MarkAsAmendment(command);
}

void ActionRecordController::AddCameraSwitchAction(CameraTypes type) {
    // Goes through Append, so a camera switch brings no moment mark with it.
    Append(ActionsType::CameraSwitch, PlayerCourtSides::BottomPlayer).ShotType = static_cast<ShotTypes>(type);
}

// The course of the match

void ActionRecordController::OnHitBall(const HitBallEventArgs& hit) {
    // The state below belongs to the newest key point, so there must be one.
    if (!hit.IsServeHit || _currentRecord.KeyPoints.empty()) return;

    Ball::BallDisplayType& state = _currentRecord.KeyPoints.back()->BallDisplayState;
    // Combined by OR, to keep the display flags that the key point already has.
    state = state | Ball::BallDisplayType::ServeEnd;
}

/// Before the other listeners: a replay that begins at this serve repeats their draws.
void ActionRecordController::OnNewServe(const NewServeEventArgs& serve) {
    // Seed and iteration fix the place in the sequence: with seed 7 and iteration 120, the next
    // draw is the one that follows 120 draws from seed 7. Had another listener drawn first, its
    // numbers would already be counted and a replay would miss them.
    const RandomGenerator& generator = *Grid::GameplayRandomGenerator;
    // Goal reason and frame describe the rally before. If a goal falls in step 340 and the next
    // serve in 400, the old record gets ServeFinalGoalFrame 340, and the new one FrameNumber 400
    // and GoalFrame 340.
    _currentRecord.JudgeTennisActions.push_back(&JudgeTennisAction::Get()->Init(
        *serve.BeforeNewServeJudgeState, *serve.BeforeNewServeCharactersState, _currentRecord.TotalFrameCount(),
        generator.Seed(), generator.Iteration(), serve.GoalReason, _lastGoalFrame));
    _isNeedToCheckRecordForRangeCut = true;
}

void ActionRecordController::OnGoal(const GoalEventArgs& goal) {
    // Kept before the check below, so that the next serve learns of this goal even when no serve
    // is on record.
    _lastGoalFrame = _currentRecord.TotalFrameCount();
    if (_currentRecord.JudgeTennisActions.empty()) return;

    // The last record is the serve whose rally has just ended, as the next one is added by a later
    // OnNewServe.
    JudgeTennisAction& serve = *_currentRecord.JudgeTennisActions.back();
    serve.ServeFinalGoalFrame = _lastGoalFrame;
    serve.ServeFinalScore = goal.Score->GetAsFullScore();
    // Without statistics the field is emptied, so none can remain from earlier use.
    serve.Statistics = goal.ServeStatistics ? std::optional(*goal.ServeStatistics) : std::nullopt;
}
