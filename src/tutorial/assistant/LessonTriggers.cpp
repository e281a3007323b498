#include "tutorial/assistant/LessonTriggers.h"

#include "ai/assistant/AssistantAI.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/GameplayExtentions.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/BallStrike.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "tutorial/LessonPlayers.h"
#include "tutorial/TutorialSteps.h"
#include "tutorial/assistant/AdaptiveTutorialController.h"
#include "tutorial/match/OutOfCourtShot.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/main/MainScreen.h"
#include "ui/screens/match/MatchScreen.h"

namespace Tutorial {

namespace {

using enum TutorialStepId;

/// For taps and gamepads the lesson begins this many seconds before the planned hit.
constexpr float LastMomentOfTap = 0.25f;

// Only beginners are made to miss: players with fewer matches, and below this level.
constexpr std::int32_t MatchesOfBeginners = 10, LevelOfBeginners = 5;

constexpr std::int32_t TimesToExplain = 3;
constexpr std::int32_t Never = -1;

constexpr float LowStamina = 0.8f;
constexpr std::int32_t PointsBeforeStamina = 3;

bool MayOpen(TutorialStepId lesson) {
    return Grid::PLC->PlayerData && !Grid::PLC->IsTutorialStepDisabled(static_cast<std::int32_t>(lesson)) &&
           Screens::MatchScreen::Current();
}

bool IsDue(std::int32_t showCount, std::int32_t nextMatch, const PlayerData& player) {
    return showCount < TimesToExplain && nextMatch != Never && nextMatch < player.Statistics.TrainingMatchesPlayed + 1;
}

/// Whether the ball is in play and flies to the receiver, who can return it.
bool IsComingTo(PlayerCourtSides receiver, const Ball* ball) {
    return ball && ball->HitInfo && ball->HitInfo->ShotFromCourtSide != receiver && !ball->IsScored &&
           !ball->IsBallExitTargetCharacterBuffer && ball->AdjustmentParameters &&
           ball->AdjustmentParameters->IsAutoAdjustmentSuccessful() && !ball->IsBallFlyingOutOrHittingNet();
}

bool IsOnOwnHalf(const Ball& ball) {
    return ball.Position().z < 0;
}

bool IsRecovery(const std::optional<MovePoint>& move) {
    return move && move->MotionType == CycleStates::Recover;
}

/// Whether the ball has all but arrived, or the perfect moment for a swipe is about to end.
bool IsLastMomentOfSwipe(const Ball& ball, const PlayerInputCharacterCommander& player) {
    const auto isPerfectIn = [&](int steps) {
        return player.CalcSwipeTiming(ball.TimeToReturnHit - steps * engine::Clock::Step) == TimingState::Perfect;
    };
    return (IsOnOwnHalf(ball) && ball.TimeToReturnHit < AdaptiveTutorialController::LastMomentOfSwipe) ||
           (isPerfectIn(0) && !isPerfectIn(2));
}

/// Whether a training match of a career is played. Without a career there is no profile for the hints.
bool IsTraining() {
    return Grid::JDG->IsMatchOfType(MatchTypes::Training) && Grid::PLC->PlayerData;
}

void AnnounceLesson(const SuggestedTennisAction& suggestion, AssistantHintState hint) {
    AdaptiveTutorialController::AssistantHintDisplay_E.Raise({suggestion, hint, /*IsBlockerActivation*/ true});
}

void Open(TutorialStepId lesson) {
    TutorialManager::Instance->OpenStepRequest(lesson);
}

}  // namespace

void LessonTriggers::Listen(engine::Connections& subscriptions) {
    subscriptions += CharacterGameBehaviour::HitBall_E.Connect(&OnHitBall);
    subscriptions += AnimatedMovementSystem::ShotAnimationStart_E.Connect([](const auto& swing) {
        if (IsBottom(swing.CourtSide)) OnShotAnimationStart();
    });
    subscriptions += StaminaController::StaminaModified_E.Connect([this](const auto& change) {
        if (IsBottom(change.CourtSide) && _assistant.IsEnabled()) OnStaminaModified();
    });
    subscriptions += UI::UIScreen::CurrentScreenChanged.Connect(&OnScreenChanged);
}

// Hints that the player lets pass

void LessonTriggers::CheckMissedShotPoint() {
    if (_assistant._hintState != AssistantHintState::ShotPoint || TutorialManager::isOpenedStepsExist()) return;

    const Ball* ball = Grid::BM->BallComponent();
    const Character& player = Player();
    const auto& shot = player.AssistantAI()->SuggestedShotAction;
    if (!shot || shot->SuggestionType != SuggestionDisplayType::Blocker || !IsComingTo(player.CourtSide(), ball))
        return;
    if (player.CommanderType() != CommanderTypes::Human || player.GameBehaviour()->HasExecutedOrNextHitPoint()) return;

    if (AdaptiveTutorialController::IsSwipeMode()) {
        if (!IsLastMomentOfSwipe(*ball, *player.InputCommmander)) return;

        AnnounceLesson(*shot, AssistantHintState::ShotPoint);
        _assistant.SetSuggectionHint(shot->Position(), AssistantHintState::ShotPoint,
                                     shot->ShotType() == ShotTypes::Lob, &*shot);
        if (MayOpen(AdaptiveMissedShotPoint)) Open(AdaptiveMissedShotPoint);
    } else if (IsOnOwnHalf(*ball) && ball->TimeToReturnHit < LastMomentOfTap && MayOpen(AdaptiveMissedShotPoint)) {
        AnnounceLesson(*shot, AssistantHintState::ShotPoint);
        Open(AdaptiveMissedShotPoint);
    }
}

void LessonTriggers::CheckMissedRecovery() {
    if (_assistant._hintState != AssistantHintState::Recovery || !_assistant._needRecoveryPoint) return;

    const Ball* ball = Grid::BM->BallComponent();
    const Character& player = Player();
    const auto& move = player.AssistantAI()->SuggestedMoveAction;
    if (!move || move->SuggestionType != SuggestionDisplayType::Blocker || TutorialManager::isOpenedStepsExist())
        return;
    if (!IsComingTo(PlayerCourtSides::TopPlayer, ball) || IsOnOwnHalf(*ball)) return;

    const CharacterMotion& motion = *player.Motion();
    const bool isOnTheWay = IsRecovery(motion.NextMovePoint) || IsRecovery(motion.ExecutedMovePoint);
    if (isOnTheWay || player.CommanderType() != CommanderTypes::Human) return;

    if (move->IsMoveToNetSuggestion && MayOpen(AdaptiveAttackAtTheNet)) {
        _assistant._needRecoveryPoint = false;
        AnnounceLesson(*move, AssistantHintState::Recovery);
        _assistant.SetSuggectionHint(move->Position(), AssistantHintState::ShotPoint, /*doubleTap*/ false, &*move);
        Open(AdaptiveAttackAtTheNet);
    } else if (MayOpen(AdaptiveMissedRecoveryPoint) &&
               AdaptiveTutorialController::IsAcceptedRecoveryPoint(move->Position())) {
        _assistant._needRecoveryPoint = false;
        AnnounceLesson(*move, AssistantHintState::Recovery);
        Open(AdaptiveMissedRecoveryPoint);
    }
}

// Balls that fly out

bool LessonTriggers::CanDisplayOutOfCourtHintForPlayer(const PlayerData& playerData, bool isSwipeShot) {
    const Data::HintsData& hints = playerData.Hints;
    return isSwipeShot ? IsDue(hints.OutOfCourtSwipeShowCount, hints.NextOutOfCourtSwipeMatch, playerData)
                       : IsDue(hints.OutOfCourtShowCount, hints.NextOutOfCourtMatch, playerData);
}

bool LessonTriggers::IsMatchCanForceMiss(const PlayerData& playerData, MatchTypes matchType) {
    const Data::HintsData& hints = playerData.Hints;
    return matchType == MatchTypes::Training && playerData.Statistics.MatchesPlayed() < MatchesOfBeginners &&
           playerData.PlayerCharacterParams.Level < LevelOfBeginners && hints.OutOfCourtShowCount == 0 &&
           hints.OutOfCourtSwipeShowCount == 0;
}

void LessonTriggers::OnHitBall(const HitBallEventArgs& hit) {
    if (!IsBottom(hit.ShotFromSide) || !IsTraining()) return;

    const PlayerData& profile = *Grid::PLC->PlayerData;
    const ShotPoint& shot = *hit.ShotPoint;
    const bool isSwipe = hit.HitInfo.IsSwipeHit();
    const bool isAimedIn =
        Grid::JDG->GetTargetShotArea(hit.ShotFromSide, /*isServing*/ false).Contains(shot.PlannedPosition);
    if (!isAimedIn || Grid::BM->BallComponent()->IsNetShot || !CanDisplayOutOfCourtHintForPlayer(profile, isSwipe))
        return;

    CharacterGameBehaviour& striker = *Player().GameBehaviour();
    if (!hit.HitInfo.IsBallFlyingToTargetArea) {
        striker.ForceShotCircleMissOnNextOpportunity = false;
        const ShotInputType tapOrSwipe = isSwipe ? ShotInputType::Swipe : ShotInputType::Tap;
        dynamic_cast<Match::OutOfCourtShot&>(*TutorialSteps::OutOfCourtShot())
            .Open(hit.ShotType, hit.IsServeHit ? shot.InputType : tapOrSwipe);
    } else if (!hit.IsServeHit && hit.HitInfo.IsShotCircleOutOfTargetArea &&
               IsMatchCanForceMiss(profile, MatchTypes::Training) &&
               BallStrike::IsShotPointCanMissButStillInCourt(striker, shot)) {
        striker.ForceShotCircleMissOnNextOpportunity = true;
    }
}

// What comes for the first time

void LessonTriggers::OnShotAnimationStart() {
    if (!IsTraining()) return;

    const auto& shot = Player().GameBehaviour()->NextShotPoint();
    const PlayerData& profile = *Grid::PLC->PlayerData;
    const Data::HintsData& hints = profile.Hints;
    if (shot && shot->IsDifficultShot() && IsDue(hints.DifficultShotShowCount, hints.NextDifficultShotMatch, profile))
        TutorialSteps::DifficultShot()->Open();
}

void LessonTriggers::OnStaminaModified() {
    const Character& player = Player();
    const Ball* ball = Grid::BM->BallComponent();
    const bool isShortOfBreath = player.GameBehaviour()->StaminaController().StaminaPercents() < LowStamina;
    const bool isInRally = ball && ball->IsCharacterReturnThisBall;
    if (isShortOfBreath && isInRally && Grid::JDG->Score().TotalScore() >= PointsBeforeStamina &&
        !TutorialManager::isOpenedStepsExist() && MayOpen(AdaptiveExplainStamina))
        Open(AdaptiveExplainStamina);
}

// After the match

void LessonTriggers::OnScreenChanged() {
    if (!Grid::ENV || !Grid::ENV->CameraController || !Grid::PLC->IsInitialized || Grid::SEC->CurrentMatch) return;
    if (Grid::PLC->IsDailyRewardAwailable() || TutorialManager::isOpenedStepsExist()) return;
    if (!TutorialManager::IsTutorialComplete || TutorialManager::IsFullMatchRequested ||
        TutorialManager::IsBasicControlsTutorialActive)
        return;

    const bool isFree = Screens::MainScreen::Current() || !UIManager::IsAnyWindowOpened();
    if (isFree && !NotificationManager::HasNotifications()) TutorialManager::Instance->TryOpenNextHint();
}

}  // namespace Tutorial
