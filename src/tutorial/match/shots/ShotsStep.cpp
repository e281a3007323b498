#include "tutorial/match/shots/ShotsStep.h"

#include "ai/wall/WallAI.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/GamepadTexts.h"
#include "match/input/gestures/Court.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreaHighlightController.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/TutorialLine.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/assistant/HintText.h"
#include "tutorial/match/SwipeMoment.h"
#include "tutorial/windows/ShotCircleMessageWindow.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/SwipeTimingView.h"

namespace Tutorial::Match {
namespace {

constexpr glm::vec3 TargetAreaSize{3, 0, 4};

/// How near the moment to strike must be for the game to pause. Pushing a stick takes longer, so for a gamepad the
/// moment is judged as if it were this many seconds nearer.
constexpr float HandNearness = 0.95f, GamepadNearness = 0.85f;
constexpr float GamepadHeadStart = 0.15f;

constexpr float MissHintFade = 0.25f;

/// Places the text below the hand, in canvas units.
constexpr glm::vec2 GamepadHintOffset{0, -24}, GamepadHintPivot{0.5f, 1};

constexpr glm::vec3 Mirrored(glm::vec3 point) {
    return {-point.x, point.y, point.z};
}

CourtAreaHighlightController& TargetHighlight() {
    return *Grid::ENV->CourtAreas().AreaHighlightController;
}

const engine::LayoutClass<ShotsStep> shotsStepClass{"ShotsStep"};

}  // namespace

// clang-format off
const ShotsStep::TargetInfo ShotsStep::Targets[] = {
    // target            end of the swipe    the coach's return
    {{-2.7f, 0, 10.34f}, {-2.7f, 0, 12.34f}, { 1.5f, 0, -6}},
    {{ 2.7f, 0, 10.34f}, { 2.7f, 0, 12.34f}, {-1.5f, 0, -6}},
    {{-2.7f, 0, 10.34f}, {-2.7f, 0, 12.34f}, { 1.5f, 0, -6}},
    {{ 2.7f, 0,  6.34f}, { 4.1f, 0,  6.34f}, {-1.5f, 0, -6}},
    {{-2.7f, 0,  6.34f}, {-4.1f, 0,  6.34f}, { 1.5f, 0, -6}}};
// clang-format on

bool ShotsStep::IsTargetPracticeChallenge() {
    return TutorialType() == ::TutorialType::TargetPractice;
}

bool ShotsStep::IsCompleted() const {
    return _objective->State() == MatchObjectives::ObjectiveState::Completed;
}

void ShotsStep::OnActivated() {
    using Self = ShotsStep;
    LessonStep::OnActivated();
    DoOpenStep();
    _hitCount = _pointIndex = 0;
    _isMirrorTargetPos = _lostPoint = _isLobShotExplained = _isCommonShotExplained = false;

    _objective = std::make_shared<MatchObjectives::ShotToTargetAreaObjective>(
        IsTargetPracticeChallenge() ? ShotsInChallenge : ShotsToLearn, *Grid::ENV->CourtAreas().ModifiableArea);
    Grid::JDG->AddObjective(_objective);
    WhileArmed += _objective->Updated.Connect(this, &Self::OnObjectiveUpdate);
    WhileArmed += Judge::ObjectiveCompletedEvent.Connect(this, &Self::OnObjectiveCompleted);
    WhileArmed += Judge::NewServe_E.Connect(this, &Self::OnNewServe);
    WhileArmed += Judge::Goal_E.Connect(this, &Self::OnGoalScored);
    WhileArmed += CharacterAutoAjustment::AutoAdjustment_E.Connect(this, &Self::OnCharacterAutoAdjustment);
    WhileArmed += CharacterGameBehaviour::SetHitPoint_E.Connect(this, &Self::OnHitPointSet);
    WhileArmed += CharacterGameBehaviour::HitBall_E.Connect(this, &Self::OnHitBall);
    WhileArmed += CharacterGameBehaviour::BallMissed.Connect(this, &Self::OnBallMissed);
    WhileArmed += BallMotion::BallOnGround_E.Connect([this] { TryDisplayShotCircleMessageWindow(); });
    WhileArmed += Court::CourtTouching.Connect(this, &Self::FilterTouch);

    auto* screen = Screens::MatchScreen::Current();
    AutobugAssertation::IsNotNull(screen, "A lesson needs the match screen");
    _swipeTimingView = &screen->SwipeTimingDisplayer();
    _swipeTimingView->IsDisplayTimingOnHit = false;

    WallAI& coach = CoachWall();
    coach.TargetShotPointType = IsTargetPracticeChallenge() ? WallAI::TargetShotPointsType::CustomPoint
                                                            : WallAI::TargetShotPointsType::MiddlePoints;
    coach.CustomShotPoint = CurrentTarget().OpponentTargetPoint;
    coach.IsAutoServeEnabled = true;
    coach.Serve();
}

void ShotsStep::OnDeactivated() {
    LessonStep::OnDeactivated();
    if (_swipeTimingView) _swipeTimingView->IsDisplayTimingOnHit = true;
    HideHand();
    HideBottomHint();
    TargetHighlight().StopHighlightning();
}

// The targets

ShotsStep::TargetInfo ShotsStep::CurrentTarget() const {
    const TargetInfo& target = Targets[_pointIndex];
    if (!_isMirrorTargetPos) return target;
    return {Mirrored(target.TargetPoint), Mirrored(target.SwipeEnd), Mirrored(target.OpponentTargetPoint)};
}

Area& ShotsStep::CalcTargetArea() const {
    Area& area = *_objective->TargetArea;
    area.ModifyArea(CurrentTarget().TargetPoint, Area::AreaBoxPointType::Center, TargetAreaSize);
    return area;
}

/// Mirrors the target if necessary, so that the coach's ball crosses the court, and the player's return too.
void ShotsStep::OnNewServe() {
    const CourtAreas& court = Grid::ENV->CourtAreas();
    const bool isFromRight = Grid::JDG->IsServeFromRight();
    Player().SetPosition(
        (isFromRight ? court.BottomRightServeStartPoint : court.BottomLeftServeStartPoint)->Position());
    TargetHighlight().StopHighlightning();
    if (isFromRight == (CurrentTarget().OpponentTargetPoint.x < 0)) _isMirrorTargetPos = !_isMirrorTargetPos;
}

void ShotsStep::OnCharacterAutoAdjustment(const AutoAdjustmentEventArgs& plan) {
    if (!IsBottom(plan.CourtSide) || IsCompleted()) return;

    TargetHighlight().HiglightBoxArea(CalcTargetArea());
    const bool isFirstBall = _hitCount == 1;
    if (isFirstBall || MatchTutorialType() != Variant::Swipe) DisplayPointer();
}

// The moment to strike

void ShotsStep::OnLessonStep() {
    if (_explanation) return;

    const bool isPad = MatchTutorialType() == Variant::Gamepad;
    const Ball* ball = _lostPoint || IsCompleted() ? nullptr : SwipeMoment::AwaitedBall();
    const float nearness = ball ? SwipeMoment::Nearness(*ball, /*extraLead*/ 0, isPad ? GamepadHeadStart : 0) : 0;
    SetSpeed(SwipeMoment::SpeedAt(nearness));
    if (nearness < (isPad ? GamepadNearness : HandNearness)) return;

    AwaitShot();
    if (_hitCount > 1) DisplayPointer();
    HideBottomHint();
}

void ShotsStep::DisplayPointer() const {
    Demonstrate([this] {
        if (const Ball* ball = Grid::BM->BallComponent()) ShowStroke(*ball);
    });
}

void ShotsStep::ShowStroke(const Ball& ball) const {
    TutorialPointer& hand = *TutorialPointer::Instance;
    const TargetInfo target = CurrentTarget();
    const auto showText = [&](std::string_view touch, std::string_view keyboard) {
        hand.SetAssistantHintText(LocalizationManager::TextTouchKeyboard(touch, keyboard), /*displayPointer*/ true,
                                  /*reversePosition*/ true, /*forceUsePointerPosition*/ false);
    };
    switch (MatchTutorialType()) {
        case Variant::Swipe:
            hand.SwipeToShot(ball.BallReturnPosition, target.SwipeEnd, /*isOnePointer*/ true);
            TutorialLine::Instance->DrawLine(ball.BallReturnPosition, target.SwipeEnd);
            showText("tutorial.hint.swipeshot.miss.noalert", "tutorial.hint.swipeshot.miss.noalert.keyboard");
            break;
        case Variant::Tap:
            hand.PointToWorldPosition(target.TargetPoint, TutorialPointerAnimation::FastTap);
            showText("tutorial.hint.shot.miss.noalert", "tutorial.hint.shot.miss.noalert.keyboard");
            break;
        case Variant::Gamepad:
            hand.PointToWorldPosition(target.TargetPoint, TutorialPointerAnimation::FastTap);
            hand.SetHintText(GamepadTexts::Format("tutorial.match.setshotpoints.1.gamepad", {{GamepadControls::Aim}}),
                             GamepadHintOffset, GamepadHintPivot, /*displayPointer*/ false);
            break;
    }
}

void ShotsStep::OnHitPointSet(const SetHitPointEventArgs& aim) {
    if (!IsBottom(aim.ShotSourceCourtSide) || aim.IsExecuted || !aim.Position) return;

    PlayOn();
    HideHand();
    if (_explanation && _explanation->IsOpened()) {
        Log::WriteWarning(LogCategory::Tutorial, "ShotCircleMessageWindow is opened when set hit point");
        _explanation->Close();
    }
}

void ShotsStep::OnBallMissed(const Ball& ball) {
    if (!ball.HitInfo || !IsTop(ball.HitInfo->ShotFromCourtSide)) return;

    _lostPoint = true;
    PlayOn();
}

void ShotsStep::OnGoalScored() {
    _lostPoint = true;
    PlayOn();
}

// Strikes

void ShotsStep::OnHitBall(const HitBallEventArgs& hit) {
    if (_explanation && _explanation->IsOpened()) {
        Grid::BugReporter->SendAutoReport("ShotCircleMessageWindow is opened when hit ball");
        _explanation->Close();
    }
    _lostPoint = false;
    ++_hitCount;
    if (IsBottom(hit.ShotFromSide)) return OnPlayerHit(hit);

    HideBottomHint();
    TryDisplayShotCircleMessageWindow();
}

void ShotsStep::OnPlayerHit(const HitBallEventArgs& hit) {
    const bool isNewLob = hit.ShotType == ShotTypes::Lob && !IsTargetPracticeChallenge();
    if (isNewLob && !std::exchange(_isLobShotExplained, true))
        Explain(HintText::LobByUser(), ShotCircleGizmoTypes::Lob);
    if (!_objective->TargetArea->IsContainsInAreaBox(hit.TargetPos, /*margin*/ 0)) {
        ShowBottomHint(MissText(), /*keepWhenHit*/ true, /*hideOnInput*/ true, MissHintFade);
    } else if (IsCompleted()) {
        Player().GameBehaviour()->ShotCircle().StopDelayedVisibilitySet();
    }
}

std::string ShotsStep::MissText() {
    if (MatchTutorialType() == Variant::Tap)
        return LocalizationManager::TextTouchKeyboard("tutorial.hint.shot.miss", "tutorial.hint.shot.miss.keyboard");
    return GamepadTexts::Text("tutorial.hint.swipeshot.miss", "tutorial.hint.swipeshot.miss.keyboard",
                              "tutorial.hint.shot.gamepad.miss", GamepadKey::RightStick);
}

void ShotsStep::OnObjectiveUpdate(const MatchObjectives::ObjectiveEventArgs& update) {
    if (update.IsObjectiveTryFailed) TargetHighlight().SetCustomColor(engine::Color::Red);
    if (!update.IsValueUpdate) return;

    _pointIndex = (_pointIndex + 1) % ShotsInChallenge;
    TargetHighlight().SetCustomColor(engine::Color::Green);
    if (IsTargetPracticeChallenge()) {
        CoachWall().CustomShotPoint = CurrentTarget().OpponentTargetPoint;
        CoachWall().SelectAndSetBallReturnPoint();
    }
    Utilities::AnalyticsHelper::TutorialStep("SwipeShots", _objective->Value());
}

void ShotsStep::FilterTouch(CourtTouchingEventArgs& touch) const {
    if (touch.Cancel) return;

    if (MatchTutorialType() != Variant::Swipe) {
        touch.Cancel = touch.Gesture != GestureType::Click;
        return;
    }
    const bool isFarHalf = touch.WorldPosition.z > Grid::ENV->CourtAreas().CourtCenterPoint->Position().z;
    if (touch.Gesture == GestureType::Swipe || !isFarHalf) return;

    touch.Cancel = true;
    ShowBottomHint(LocalizationManager::Text("tutorial.hint.tapinputblock"), /*keepWhenHit*/ true,
                   /*hideOnInput*/ true);
}

// The end

void ShotsStep::OnObjectiveCompleted(const MatchObjectives::ObjectiveEventArgs& completed) {
    if (completed.Objective != _objective.get()) return;

    if (MatchTutorialType() == Variant::Tap) Coach().AutoAjustment->IsCancelAdjustmentUntilNewServe = true;
    ShowCompleted(*_objective);
    if (!IsTargetPracticeChallenge() || _exit.IsRunning()) return;

    Player().GameBehaviour()->ShotCircle().Hide();
    _exit = Start(ExitChallenge());
}

void ShotsStep::Explain(const std::string& text, ShotCircleGizmoTypes circle) {
    using Window = UI::Tutorial::ShotCircleMessageWindow;
    StepPauseIfNeeded();
    auto& window = Window::Show(
        text, circle, /*dontDisplayAgainToggle*/ false, [this](bool) { OnShotCircleMessageWindowClosed(); }, StepName(),
        Window::ShotCircleAnimationType::Middle);
    _explanation = &window;
    SpeakThrough(window);
}

void ShotsStep::TryDisplayShotCircleMessageWindow() {
    if (!IsCompleted() || IsTargetPracticeChallenge() || std::exchange(_isCommonShotExplained, true)) return;

    Explain(LocalizationManager::Text("tutorial.step18.main"), ShotCircleGizmoTypes::Common);
}

void ShotsStep::OnShotCircleMessageWindowClosed() {
    _explanation = nullptr;
    if (!IsActivated()) return;  // the lesson has ended, and so has closed the window

    StepResumeIfNeeded();
    Player().GameBehaviour()->ShotCircle().Hide();
    if (IsCompleted()) ProceedToNextStep();
}

void ShotsStep::ProceedToNextStep() {
    DeactivateStep();
    if (AreSwipesTaught()) {
        OpenLesson(TutorialStepId::MatchSwipeTimingIntro);
    } else {
        StartLesson(TutorialStepId::MatchLob);
    }
}

engine::Routine ShotsStep::ExitChallenge() {
    const UI::FullScreenBlocker blocker("Tutorial Exit");
    co_await engine::RealSeconds{1};
    co_await engine::Seconds{0.25};

    CoachWall().TargetShotPointType = WallAI::TargetShotPointsType::SidePoints;
    Grid::JDG->CompleteTutorialMatch();
}

}  // namespace Tutorial::Match
