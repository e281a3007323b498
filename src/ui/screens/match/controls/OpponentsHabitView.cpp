#include "ui/screens/match/controls/OpponentsHabitView.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/input/CharacterCommander.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/ServeStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/assistant/CoachCalls.h"
#include "ui/framework/texts/TextDisplayer.h"
#include "ui/screens/results/PlayingStyle.h"

namespace UI::Match {

namespace {

constexpr float WordSeconds = 1;
constexpr glm::vec2 BesideHead{1.1f, 1.8f};  // metres aside and up: the ball leaves below
constexpr float RoomToTheRight = 3;          // metres from the court's axis; to the left stands the score

const engine::LayoutClass<OpponentsHabitView> opponentsHabitViewClass{"OpponentsHabitView"};

bool IsKnownFor(std::string_view styleKey) {
    const auto& match = Grid::SEC->CurrentMatch;
    return match && match->OpponentData && Screens::PlayingStyle::TextKeyOf(*match->OpponentData) == styleKey;
}

}  // namespace

void OpponentsHabitView::OnEnable() {
    const auto hide = [this] { Object().Get<TextDisplayer>()->Hide(); };
    WhileEnabled += Judge::MatchStart_E.Connect([this] { _timesNamed = 0; });
    WhileEnabled += Judge::Goal_E.Connect(hide);
    WhileEnabled += Judge::MatchEnd_E.Connect(hide);
    WhileEnabled += CameraController::CameraChangedEvent.Connect(hide);
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect(this, &OpponentsHabitView::OnHitBall);
    WhileEnabled += CharacterCommander::SetMovePointCommand_E.Connect(this, &OpponentsHabitView::OnMoveOrdered);
}

void OpponentsHabitView::OnHitBall(const HitBallEventArgs& hit) {
    if (!IsTop(hit.ShotFromSide) || hit.IsServeHit) return;

    if (hit.HitInfo.ShotType == ShotTypes::Slice && IsKnownFor("match.style.slicer")) Name("match.habit.slice");
    if (hit.HitInfo.IsPowerShot && IsKnownFor("match.style.hitter")) Name("match.habit.hard");
}

void OpponentsHabitView::OnMoveOrdered(const SetMovePointCommandEventArgs& move) {
    constexpr float net = BallHitStatisticsData::NetPlayer;
    if (!IsTop(move.CourtSide) || move.Position.z > net) return;

    const Character* opponent = Grid::JDG->TopPlayer.Get();
    if (opponent && opponent->RootTransform().Position().z > net && IsKnownFor("match.style.net"))
        Name("match.habit.net");
}

void OpponentsHabitView::Name(std::string_view key) {
    if (_timesNamed == TimesToName || !Tutorial::CoachCalls::IsHeard() || !Tutorial::CoachCalls::IsContest()) return;

    // After a late stroke the player is called to attack.
    const Ball* ball = Grid::BM->BallComponent();
    const bool isAttackDue = ball && ball->HitInfo && ball->HitInfo->ShotTiming == TimingState::Late;
    if (isAttackDue || TutorialPointer::Instance->IsVisible()) return;

    ++_timesNamed;
    _isToTheRight = Grid::JDG->TopPlayer->RootTransform().Position().x < RoomToTheRight;
    Object().Get<TextDisplayer>()->SetAndDisplayText(LocalizationManager::Text(key), WordSeconds, _isToTheRight);
}

void OpponentsHabitView::OnLateFrame() {
    const engine::Camera* camera = engine::Camera::Main();
    const Character* opponent = Grid::JDG ? Grid::JDG->TopPlayer.Get() : nullptr;
    if (!camera || !opponent) return;

    const glm::vec3 beside(_isToTheRight ? BesideHead.x : -BesideHead.x, BesideHead.y, 0);
    Object().Get<engine::RectTransform>()->SetScreenPosition(
        camera->WorldToScreen(opponent->RootTransform().ShownPosition() + beside));
}

}  // namespace UI::Match
