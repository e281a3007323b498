#include "tutorial/assistant/AdaptiveTutorialController.h"

#include "ai/assistant/AssistantAI.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/SystemUtility.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/input/gestures/Court.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/LessonPlayers.h"
#include "tutorial/TutorialBasicStep.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/assistant/HintText.h"
#include "ui/framework/masks/GrayscalePostEffect.h"
#include "ui/screens/match/ScoreTextUIController.h"

namespace Tutorial {

namespace {

// Metres from the player's feet.
constexpr glm::vec3 ServeTapOffset{0, 0, 6}, ServeSwipeOffset{0, 2, 0};
constexpr glm::vec3 TossOffset{1, 2, 0}, TossSwipe{0, 0, 6};

/// How far inside the baseline a tap on the player's own half tosses the ball.
constexpr float TossTapDistance = 2;

/// Whether hints are shown: the player wants them, and plays in person, not through the agent.
bool IsAdvised() {
    return Grid::JDG->IsAssistantEnabled() && AdaptiveTutorialController::IsAssistantActive() &&
           Player().CommanderType() == CommanderTypes::Human;
}

bool IsLob(const SuggestedTennisAction& suggestion) {
    return suggestion.ShotType() == ShotTypes::Lob;
}

void Count(std::int32_t Data::HintsData::*followedHints) {
    Data::HintsData& hints = Grid::PLC->Hints();
    if (hints.*followedHints >= HintText::HintsToLearn) return;

    ++(hints.*followedHints);
    hints.IsDirty = true;
}

void Say(const HintText& text) {
    if (text.Text.empty()) return;
    TutorialPointer::Instance->SetAssistantHintText(text.Text, text.HasPointerMark, /*reversePosition*/ false,
                                                    /*forceUsePointerPosition*/ false);
}

void SayByKey(const std::string& key) {
    Say({.Text = LocalizationManager::TextTouchKeyboard(key, key + ".keyboard")});
}

const engine::LayoutClass<AdaptiveTutorialController> adaptiveTutorialControllerClass{"AdaptiveTutorialController"};

}  // namespace

// The switches

bool AdaptiveTutorialController::IsAssistantActive() {
    return Grid::PLC && Grid::PLC->PlayerData && Grid::PLC->Hints().Settings.IsAssistantEnabled;
}

void AdaptiveTutorialController::SetAssistantActive(bool isActive) {
    if (std::exchange(Grid::PLC->Hints().Settings.IsAssistantEnabled, isActive) == isActive) return;

    Grid::PLC->SaveChangedHints();
    if (!Instance || !Instance->IsEnabled()) return;

    if (!isActive) {
        Instance->RemoveHint();
    } else if (IsAdvised()) {
        Instance->SetSuggestionNow();
    }
}

bool AdaptiveTutorialController::IsSwipeMode() {
    return TutorialBasicStep::MatchTutorialType() == MatchTutorialType::Swipe;
}

bool AdaptiveTutorialController::ShouldShowPointerOnRecovery() {
    return Utilities::SystemUtility::DeviceType() == engine::DeviceKind::Handheld;
}

void AdaptiveTutorialController::OnCreate() {
    using Self = AdaptiveTutorialController;

    Instance = this;
    SetEnabled(false);
    const auto onMatchStart = [this](const MatchStartEventArgs& start) {
        SetEnabled(start.Matchtype == MatchTypes::Training);
        _hintState = HintState::None;
        _lastServeHintPosition.reset();
    };
    WhileAlive += Judge::MatchStart_E.Connect(onMatchStart);
    WhileAlive += Judge::MatchRestartedEvent.Connect(onMatchStart);
    WhileAlive += Judge::Goal_E.Connect([this] {
        _isRecoveryExecuted = _needRecoveryPoint = false;
        RemoveHint();
    });
    WhileAlive += Judge::MatchEnd_E.Connect([this] {
        SetEnabled(false);
        _lastServeHintPosition.reset();
        RemoveHint();
    });

    WhileAlive += AssistantAI::AssistantSuggection_E.Connect([this](const auto& suggestion) {
        if (IsBottom(suggestion.CharacterCourtSide) && IsAdvised()) OnSuggestion(suggestion.SuggestedAction);
    });
    WhileAlive += CharacterAutoAjustment::AutoAdjustment_E.Connect(this, &Self::OnAutoAdjustment);
    WhileAlive += ServeGame::MiniGameUpdate_E.Connect([this](const ServeGame::MiniGameUpdateEventArgs& serve) {
        OnServeMiniGame(serve.Status == ServeMiniGameStatus::None);
    });
    WhileAlive += CharacterGameBehaviour::SetHitPoint_E.Connect(this, &Self::OnHitPointSet);
    WhileAlive += CharacterGameBehaviour::HitBall_E.Connect([this](const HitBallEventArgs& hit) {
        if (IsBottom(hit.ShotFromSide)) _isRecoveryExecuted = false;
    });
    WhileAlive += CharacterGameBehaviour::BallMissed.Connect([this](const Ball& ball) {
        if (ball.HitInfo && IsBottom(ball.HitInfo->ShotFromCourtSide)) RemoveHint();
    });
    WhileAlive += CharacterMotion::CharacterMoveTo_E.Connect([this](const auto& move) {
        if (IsBottom(move.PlayerCourtSide) && move.MoveParams.Type == CycleStates::Recover) OnRecoveryStarted();
    });
    WhileAlive += CharacterCommander::SetMovePointCommand_E.Connect([this](const auto& move) {
        if (IsBottom(move.CourtSide)) _needRecoveryPoint = false;
    });
    WhileAlive += Court::CourtTouching.Connect(this, &Self::OnCourtTouching);
    WhileAlive += Character::CommanderSet_E.Connect(this, &Self::OnCommanderSet);
    _lessons.Listen(WhileAlive);
}

void AdaptiveTutorialController::OnStep() {
    if (Court::Instance && Court::Instance->GetCurrentUnusedSwipe()) return;

    _lessons.CheckMissedShotPoint();
    _lessons.CheckMissedRecovery();
}

// Showing a hint

void AdaptiveTutorialController::RemoveHint() {
    _delayTossHint.Stop();
    _hintState = HintState::None;
    TutorialPointer::Instance->Hide();
}

void AdaptiveTutorialController::SetSuggectionHint(glm::vec3 position, HintState hintState, bool doubleTap,
                                                   const SuggestedTennisAction* suggestion) {
    if (suggestion) AssistantHintDisplay_E.Raise({*suggestion, hintState, /*IsBlockerActivation*/ false});
    _hintState = hintState;

    // A way to the net is shown as a tap, because a swipe would ask the player for a stroke.
    const bool isMove = suggestion && suggestion->ActionType() == ActionsType::SetMovePoint;
    TutorialPointer::Instance->ShowForDevice([=, this] {
        if (IsSwipeMode() && !isMove) {
            SetSuggestionHintSwipe(position, hintState, doubleTap);
        } else {
            SetSuggectionHintTap(position, hintState, doubleTap);
        }
    });
}

void AdaptiveTutorialController::SetSuggectionHintTap(glm::vec3 position, HintState hintState, bool doubleTap) {
    if (hintState == HintState::Recovery && !IsAcceptedRecoveryPoint(position)) return;

    const glm::vec3 target =
        hintState == HintState::Serve ? Player().RootTransform().Position() + ServeTapOffset : position;
    TutorialPointer::Instance->PointToWorldPosition(
        target, doubleTap ? TutorialPointerAnimation::DoubleTap : TutorialPointerAnimation::FastTap);
    Say(HintText::ForTap(hintState, doubleTap));
}

void AdaptiveTutorialController::SetSuggestionHintSwipe(glm::vec3 position, HintState hintState, bool doubleTap) {
    _delayTossHint.Stop();
    if (hintState == HintState::Serve) {
        _delayTossHint =
            Start(DelayHint(Player().RootTransform().Position() + TossOffset, "tutorial.hint.swipetotoss"));
        return;
    }
    if (hintState != HintState::ShotPoint) return;

    const Ball* ball = Grid::BM->BallComponent();
    AutobugAssertation::IsNotNull(ball, "ball != null");
    TutorialPointer& hand = *TutorialPointer::Instance;
    if (!doubleTap) {
        const TimingState timing = Player().InputCommmander->CalcSwipeTiming(ball->TimeToReturnHit);
        if (timing != TimingState::Perfect && ball->TimeToReturnHit >= LastMomentOfSwipe) return;

        hand.SwipeToShot(ball->BallReturnPosition, position, /*isOnePointer*/ true);
        SayByKey("tutorial.hint.swipeshot");
    } else if (JoystickInputController::IsMultitouchSupported()) {
        hand.SwipeToShot(ball->BallReturnPosition, position, /*isOnePointer*/ false);
        Say({LocalizationManager::Text("tutorial.hint.swipelobshot")});
    } else {
        hand.PointToWorldPosition(position, TutorialPointerAnimation::DoubleTap);
        SayByKey("tutorial.hint.doubletap.short");
    }
}

/// Shows how to toss the ball when the announcement of the serve has disappeared.
engine::Routine AdaptiveTutorialController::DelayHint(glm::vec3 tossPosition, std::string textKey) {
    co_await engine::Until(
        [] { return !ScoreTextUIController::Instance || !ScoreTextUIController::Instance->IsAnimated(); });

    TutorialPointer::Instance->SwipeToShot(tossPosition, tossPosition + TossSwipe, /*isOnePointer*/ true);
    SayByKey(textKey);
}

bool AdaptiveTutorialController::IsAcceptedRecoveryPoint(glm::vec3 position) {
    const glm::vec3 root = Player().RootTransform().Position();
    const auto onScreen = [](glm::vec3 point) {
        return TutorialPointer::Instance->WorldTo2D(point, /*isRestricted*/ false);
    };

    glm::vec2 least = onScreen(root), greatest = least;
    for (const glm::vec3& corner : {glm::vec3(-0.7f, -0.5f, 0), {-0.7f, 2, 0}, {0.7f, 2, 0}, {0.7f, -0.5f, 0}}) {
        least = glm::min(least, onScreen(root + corner));
        greatest = glm::max(greatest, onScreen(root + corner));
    }
    const glm::vec2 point = onScreen(position);
    return glm::any(glm::lessThan(point, least)) || glm::any(glm::greaterThan(point, greatest));
}

// What to suggest

void AdaptiveTutorialController::SetSuggestionNow() {
    const AssistantAI& assistant = *Player().AssistantAI();
    const auto& shot = assistant.SuggestedShotAction;
    if (Grid::BM->BallComponent()) {
        if (!TrySuggestShot() && assistant.SuggestedMoveAction) TrySuggestMove(*assistant.SuggestedMoveAction);
    } else if (shot && shot->IsServeHitPoint() && Grid::PLC->Hints().TrainingServeHintsCount < HintText::HintsToLearn) {
        SuggestServe(*shot);
    }
}

/// Shows a stroke for a ball that comes to the player, if they have not aimed one yet. Returns whether it does.
bool AdaptiveTutorialController::TrySuggestShot() {
    const Ball* ball = Grid::BM->BallComponent();
    const auto& shot = Player().AssistantAI()->SuggestedShotAction;
    const bool isComing = ball && ball->AdjustmentParameters && IsTop(ball->HitInfo->ShotFromCourtSide) &&
                          ball->AdjustmentParameters->IsAutoAdjustmentSuccessful();
    if (!isComing || Player().GameBehaviour()->HasExecutedOrNextHitPoint()) return false;
    if (!shot || !shot->IsHintOrBlockerSuggestion()) return false;

    SetSuggectionHint(shot->Position(), HintState::ShotPoint, IsLob(*shot), &*shot);
    return true;
}

/// Shows a way back or to the net while the opponent is about to return the ball.
void AdaptiveTutorialController::TrySuggestMove(const SuggestedTennisAction& move) {
    const auto plan = Coach().AnimatedMovementSystem->GetExecutedOrDelayedAdjustmentParametrs();
    const bool isReturned = plan && plan->IsAutoAdjustmentSuccessful() && !plan->IsMissingBall;
    if (!isReturned || !_needRecoveryPoint || Player().Motion()->NextMovePoint) return;

    if (!move.IsHintOrBlockerSuggestion()) return;
    SetSuggectionHint(move.Position(), HintState::Recovery, false, &move);
}

void AdaptiveTutorialController::SuggestServe(const SuggestedTennisAction& serve) {
    _lastServeHintPosition = serve.Position();
    SetSuggectionHint(serve.Position(), HintState::Serve, false, &serve);
}

void AdaptiveTutorialController::OnSuggestion(const SuggestedTennisAction& suggestion) {
    if (suggestion.ActionType() == ActionsType::SetMovePoint) {
        TrySuggestMove(suggestion);
    } else if (suggestion.IsServeHitPoint()) {
        SuggestServe(suggestion);
    }
}

void AdaptiveTutorialController::OnAutoAdjustment(const AutoAdjustmentEventArgs& adjustment) {
    if (IsTop(adjustment.CourtSide)) {
        _needRecoveryPoint = !_isRecoveryExecuted && adjustment.AdjustmentParametrs->IsAutoAdjustmentSuccessful();
        return;
    }
    if (_hintState == HintState::Recovery) RemoveHint();
    if (IsAdvised()) TrySuggestShot();
}

// The serve

void AdaptiveTutorialController::OnServeMiniGame(bool isPrepared) {
    const FakeBall* ball = Grid::BM->CurrentFakeBall();
    if (!ball || !IsAdvised()) return;

    if (isPrepared && _lastServeHintPosition) {
        SetSuggectionHint(*_lastServeHintPosition, HintState::Serve, false, nullptr);
        return;
    }

    if (GrayscalePostEffect* greyscale = GrayscalePostEffect::OfMainCamera()) greyscale->SetEnabled(false);
    const ServeGame::Moment soon = ServeGame::CalculateServeGameParametrs(
        engine::Min(ball->NormalizedTossTime() + NormalizedTossTimeAdvance, 1.0f));
    const bool isDue = IsSwipeMode() ? IsWellTimed(soon.Timing) : soon.Value >= OptimalServeStart;
    if (isDue && _lastServeHintPosition && _hintState != HintState::ServeOptimal) ShowMomentToStrike();
}

void AdaptiveTutorialController::ShowMomentToStrike() {
    _delayTossHint.Stop();
    _hintState = HintState::ServeOptimal;

    const glm::vec3 feet = Player().RootTransform().Position();
    TutorialPointer& hand = *TutorialPointer::Instance;
    if (IsSwipeMode()) {
        hand.SwipeToShot(feet + ServeSwipeOffset, *_lastServeHintPosition, /*isOnePointer*/ true);
        SayByKey("tutorial.hint.swipetoserve");
    } else {
        hand.PointToWorldPosition(
            JoystickInputController::IsStickInHand() ? feet + ServeTapOffset : *_lastServeHintPosition,
            TutorialPointerAnimation::FastTap);
        Say(HintText::ForTap(HintState::ServeOptimal, /*isLob*/ false));
    }
}

// What the player does

void AdaptiveTutorialController::OnHitPointSet(const SetHitPointEventArgs& shot) {
    if (!IsEnabled() || !IsBottom(shot.ShotSourceCourtSide) || !shot.Position) return;

    if (_hintState == HintState::ShotPoint) Count(&Data::HintsData::TrainingShotHintsCount);
    if (_hintState == HintState::ServeOptimal && shot.ShotType == ShotTypes::Serve)
        Count(&Data::HintsData::TrainingServeHintsCount);
    if (_hintState != HintState::None && _hintState != HintState::Recovery) {
        _lastServeHintPosition.reset();
        RemoveHint();
    }
    Grid::PLC->SaveHintsData();
}

void AdaptiveTutorialController::OnRecoveryStarted() {
    _isRecoveryExecuted = true;
    _needRecoveryPoint = false;
    if (_hintState != HintState::Recovery) return;
    if (Grid::PLC->Hints().TrainingRecoveryHintsCount >= HintText::HintsToLearn) return;

    RemoveHint();
    Count(&Data::HintsData::TrainingRecoveryHintsCount);
    Grid::PLC->SaveHintsData();
}

void AdaptiveTutorialController::OnCourtTouching(const CourtTouchingEventArgs& touch) {
    if (_hintState != HintState::Serve || IsSwipeMode()) return;

    const bool isOwnHalf = IsBottom(Grid::ENV->CourtAreas().GetPointCourtSide(touch.WorldPosition));
    if (isOwnHalf && AutoAdjustmentUtils::CalcDistanceToBaseLine(touch.WorldPosition) > TossTapDistance) RemoveHint();
}

void AdaptiveTutorialController::OnCommanderSet(const CommanderSetEventArgs& change) {
    if (!IsBottom(change.CourtSide) || !IsEnabled() || !IsAssistantActive()) return;

    if (change.NewCommanderType == CommanderTypes::Human) {
        SetSuggestionNow();
    } else {
        RemoveHint();
    }
}

}  // namespace Tutorial
