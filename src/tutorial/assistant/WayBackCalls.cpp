#include "tutorial/assistant/WayBackCalls.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreaHighlightController.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/assistant/AdaptiveTutorialController.h"
#include "tutorial/assistant/CoachCalls.h"
#include "tutorial/match/shots/RecoveryMovementStep.h"

namespace Tutorial {

namespace {

/// Of every kind: about a season of the league with the trainings beside it.
constexpr std::int32_t MatchesWithReminders = 15;

// In metres: who stands nearer to the place needs no way back, and who is this near to the net wants to be there.
constexpr float NearEnough = 2, NetZone = 7;

constexpr glm::vec3 WayBack = Match::RecoveryMovementStep::PlaceBehindBaseline;
constexpr float SecondsOfPraise = 0.6f;

const engine::LayoutClass<WayBackCalls> wayBackCallsClass{"WayBackCalls"};

CourtAreaHighlightController& WayBackOutline() {
    return *Grid::ENV->CourtAreas().AreaHighlightController;
}

bool IsRunningBack() {
    const auto& motion = *Grid::JDG->BottomPlayer->Motion();
    const auto leadsBack = [](const std::optional<MovePoint>& move) {
        return move && move->MotionType == CycleStates::Recover;
    };
    return leadsBack(motion.NextMovePoint) || leadsBack(motion.ExecutedMovePoint);
}

bool IsCaughtOut() {
    const Ball* ball = Grid::BM->BallComponent();
    if (!ball || !ball->IsCharacterReturnThisBall || ball->IsBallFlyingOutOrHittingNet()) return false;

    const glm::vec3 place = Grid::JDG->BottomPlayer->RootTransform().Position();
    return place.z < -NetZone && glm::distance(engine::Flat(place), WayBack) > NearEnough;
}

}  // namespace

void WayBackCalls::OnCreate() {
    WhileAlive += CharacterGameBehaviour::HitBall_E.Connect(this, &WayBackCalls::OnHitBall);
    WhileAlive += CharacterCommander::SetMovePointCommand_E.Connect([this](const SetMovePointCommandEventArgs& move) {
        if (IsBottom(move.CourtSide)) OnMoveOrdered(move.Position);
    });
    WhileAlive += Judge::NewServe_E.Connect([this] { _hasCalled = false; });
    WhileAlive += Judge::Goal_E.Connect(this, &WayBackCalls::FallSilent);
    WhileAlive += Judge::MatchEnd_E.Connect(this, &WayBackCalls::FallSilent);
    WhileAlive += AdaptiveTutorialController::HintsSwitchedOff_E.Connect(this, &WayBackCalls::FallSilent);
}

void WayBackCalls::OnHitBall(const HitBallEventArgs& hit) {
    FallSilent();
    if (_hasCalled || !IsBottom(hit.ShotFromSide) || !CoachCalls::IsHeard() || !CoachCalls::IsContest()) return;

    const PlayerData& player = *Grid::PLC->PlayerData;
    const bool isNew = player.Statistics.MatchesPlayed() < MatchesWithReminders;
    if (isNew && player.Hints.TutorialRecoveryHintsCount < CallsToLearn) _reminder = Start(Remind());
}

engine::Routine WayBackCalls::Remind() {
    co_await engine::Seconds{Patience};
    if (!IsCaughtOut() || IsRunningBack()) co_return;

    _isOutlined = _hasCalled = true;
    Match::RecoveryMovementStep::MarkFirstArea();
    if (TutorialPointer::Instance->IsVisible()) co_return;  // the coach speaks of something else
    _isPointing = true;
    const bool areWordsKnown = ++Grid::PLC->Hints().TutorialRecoveryHintsCount > CallsWithWords;
    Grid::PLC->SaveChangedHints();
    TutorialPointer::Instance->ShowForDevice([areWordsKnown] {
        if (areWordsKnown) {
            TutorialPointer::Instance->PointToWorldPosition(WayBack, TutorialPointerAnimation::FastTap);
        } else {
            Match::RecoveryMovementStep::PointOutWay(WayBack);
        }
    });
}

void WayBackCalls::OnMoveOrdered(glm::vec3 target) {
    if (!_isOutlined) return;

    if (glm::distance(target, WayBack) < NearEnough && std::exchange(_isOutlined, false))
        WayBackOutline().StopHighlightningWithdDelay(SecondsOfPraise, engine::Color::Green);
    FallSilent();
}

void WayBackCalls::FallSilent() {
    _reminder.Stop();
    if (std::exchange(_isOutlined, false)) WayBackOutline().StopHighlightning();
    if (std::exchange(_isPointing, false) && TutorialPointer::Instance->WorldTarget())
        TutorialPointer::Instance->Hide();
}

}  // namespace Tutorial
