#include "presentation/camera/RallyFraming.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/types/MatchTypes.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/input/gestures/Court.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/CameraPointController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/effects/Suspense.h"
#include "ui/framework/blocking/LastView.h"

namespace {

/// Where a player stands, strikes or aims in most rallies, from the court's centre: the picture never leaves it out, so
/// it seldom has to move.
constexpr glm::vec3 AlwaysSeen[] = {{-5.3f, 0, -12.6f}, {5.3f, 0, -12.6f}, {0, 0, -14.2f}, {0, 2.3f, 14.2f}};

constexpr float HeadRoom = 2.1f, SideRoom = 0.9f;  // around a player's feet, in metres
constexpr float FarthestAside = 8;                 // a ball that flies wider is out

// Shares of the picture that stay free around all this.
constexpr float RoomAbove = 0.1f, RoomBelow = 0.08f, RoomAside = 0.03f;
/// The same below if it costs nothing: so high stand the panels in the lower corners.
constexpr float RoomForPanels = 0.21f;

/// The share of this room that a match point takes, so that its view is closer.
constexpr float TakenBySuspense = 0.35f;

// Shares of the remaining way a second. In a rally it draws back to keep up with a lob.
constexpr float ClosingIn = 3, DrawingBack = 7, LettingGo = 6;

constexpr float SmallestCut = 1e-3f;

/// The push towards the bounce of a ball that the opponent won't reach: the share of the picture that it takes.
constexpr float ShareOfPush = 0.15f, PushSeconds = 0.4f;

constexpr float KickDegrees = 0.9f, KickSeconds = 0.3f;

/// The look at the server: how much of the field of view it leaves, and where it aims, in metres above the feet.
constexpr float ShareOfLook = 0.55f, HeightOfLook = 1.4f, LookSeconds = 0.8f;
constexpr float LongestStepUp = 3;  // metres; whoever has farther to go is placed

float PitchOf(glm::quat rotation) {
    return -std::asin(engine::Clamp((rotation * engine::Direction::Forward).y, -1, 1)) * engine::Rad2Deg;
}

bool IsFixedView(CameraTypes view) {
    return CameraController::IsMatchCamera(view) && view != CameraTypes::ActionCamera;
}

/// Lessons explain the whole court.
bool IsMatchShown() {
    return Grid::JDG && Grid::JDG->IsMatchPlaying() && !Grid::JDG->IsMatchOfType(MatchTypes::Tutorial);
}

void AddPlayer(std::vector<glm::vec3>& points, const engine::Ref<Character>& player) {
    if (!player) return;

    const glm::vec3 feet = player->RootTransform().ShownPosition();
    for (const float side : {-SideRoom, SideRoom}) {
        points.push_back(feet + glm::vec3(side, 0, 0));
        points.push_back(feet + glm::vec3(side, HeadRoom, 0));
    }
}

bool IsAnybodyFarFromPlace() {
    return std::ranges::any_of(std::array{PlayerCourtSides::BottomPlayer, PlayerCourtSides::TopPlayer}, [](auto side) {
        const glm::vec3 place = Grid::JDG->GetCharacter(side)->RootTransform().Position();
        return glm::distance(place, Grid::JDG->Positions().StartPoint(side).Position()) > LongestStepUp;
    });
}

/// The ball, the highest point that it still rises to, and where it will land.
void AddBall(std::vector<glm::vec3>& points) {
    const Ball* ball = Grid::BM ? Grid::BM->BallComponent() : nullptr;
    if (!ball || !ball->HitInfo || ball->IsScored) return;

    constexpr float Gravity = 9.81f;
    const glm::vec3 place = ball->Transform().ShownPosition(), velocity = ball->GeometricInfo.velocity;
    const float rise = engine::Max(velocity.y, 0) / Gravity;
    points.push_back(place);
    points.push_back(place + velocity * rise - glm::vec3(0, Gravity / 2 * engine::Square(rise), 0));
    if (ball->BallBounceCount == 0) points.push_back(ball->FistBouncePosition);
}

/// The player's, once it is over the net: before, the opponent may still seem to have a chance.
bool IsWinnerLanding() {
    const Ball* ball = Grid::BM ? Grid::BM->BallComponent() : nullptr;
    return ball && ball->IsOutOfReachFor(PlayerCourtSides::TopPlayer) && ball->Position().z > 0 &&
           !ball->IsBallFlyingOutOrHittingNet();
}

}  // namespace

void RallyFraming::OnEnable() {
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect([this](const HitBallEventArgs& hit) {
        const bool isBest = hit.ShotPoint && hit.ShotPoint->IsBestMoment;
        if (IsBottom(hit.ShotFromSide) && (isBest || hit.HitInfo.IsCharged)) _kick = 1;
    });
    WhileEnabled += Judge::InterraptTransition_E.Connect([this] { _isJumpDue = IsAnybodyFarFromPlace(); });
    WhileEnabled += Judge::NewServe_E.Connect([this] {
        const bool isCutToServer = std::exchange(_isJumpDue, false) && !UI::LastView::IsShown();
        _look = isCutToServer ? 1 : 0;
    });
}

void RallyFraming::OnLateFrame() {
    const engine::Ref<CameraController> cameras = Grid::ENV ? Grid::ENV->CameraController : nullptr;
    if (!cameras || !IsFixedView(cameras->CurrentCameraType()) || cameras->IsInFreeFlight()) {
        _look = 0;
        return;
    }
    if ((!IsMatchShown() && _look <= 0) || cameras->CloseUpController().IsCameraCloseUpInProgress()) return;

    const CameraPointController& view = cameras->GetCameraPoint(cameras->CurrentCameraType());
    engine::Transform& camera = Transform();
    if (camera.Position().z != view.Transform().Position().z) return;  // it has been taken elsewhere

    const bool isCut = _look == 1 ||
                       glm::distance(camera.Forward(), _rotation * engine::Direction::Forward) > SmallestCut ||
                       std::abs(cameras->CameraFieldView() - _shownFieldOfView) > SmallestCut;
    const bool isAiming = Court::Instance && Court::Instance->IsBusy();
    if (isAiming && !isCut && _look <= 0) return;

    const Frame whole{PitchOf(view.Transform().Rotation()), /*Yaw*/ 0, *view.FieldOfView};
    // While the view from before melts into this one, the court of both is in the same place. Between two serves of one
    // point there is nothing else to see.
    const Judge& judge = *Grid::JDG;
    const bool isRally = judge.IsSecondServeNow() || judge.IsGoalUnseen() ||
                         (!judge.IsServeWaitAfterScore() && !UI::LastView::IsShown());
    const Frame target = isRally && IsMatchShown() ? Closest(*cameras, whole) : whole;
    if (isCut) {
        _aimed = _shown = target;
    } else {
        Follow(target, !isRally ? LettingGo : target.FieldOfView > _shown.FieldOfView ? DrawingBack : ClosingIn);
    }
    const bool isPushing = isRally && IsMatchShown() && IsWinnerLanding();
    _push = isCut ? 0 : engine::MoveTowards(_push, isPushing ? 1 : 0, engine::Time().RealDelta() / PushSeconds);
    const Frame seen = FromServer(TowardsBounce(_shown));
    camera.SetRotation(_rotation = engine::Euler(seen.Pitch, seen.Yaw, 0));
    if (isCut) camera.Snap();
    _kick = isCut ? 0 : engine::Max(_kick - engine::Time().RealDelta() / KickSeconds, 0);
    _shownFieldOfView = seen.FieldOfView - KickDegrees * engine::Square(_kick);
    cameras->SetCameraFieldView(_shownFieldOfView);
}

/// Fits the height of all that must be seen, and takes in more below and above it where the width asks for that.
RallyFraming::Frame RallyFraming::Closest(CameraController& cameras, const Frame& whole) const {
    std::vector<glm::vec3> points(std::begin(AlwaysSeen), std::end(AlwaysSeen));
    AddPlayer(points, Grid::JDG->BottomPlayer);
    AddPlayer(points, Grid::JDG->TopPlayer);
    AddBall(points);

    const glm::vec3 camera = cameras.CurrentPosition();
    const glm::vec3 ahead = engine::Euler(whole.Pitch, 0, 0) * engine::Direction::Forward;
    float lowest = 90, highest = -90, left = 0, right = 0;
    for (const glm::vec3& point : points) {
        const glm::vec3 way = point - camera;
        const float height = std::atan2(way.y, way.z) * engine::Rad2Deg;
        lowest = engine::Min(lowest, height);
        highest = engine::Max(highest, height);
        const float aside = engine::Clamp(way.x, -FarthestAside, FarthestAside) / glm::dot(way, ahead);
        left = engine::Min(left, aside);
        right = engine::Max(right, aside);
    }
    const float aspect = engine::Max(cameras.AspectRatio(), CameraController::LeastAspect);
    const float room = 1 - TakenBySuspense * Suspense::OfPoint();
    const float above = RoomAbove * room, leastBelow = RoomBelow * room;
    const float forWidth = 2 * std::atan((right - left) / 2 / (1 - 2 * RoomAside * room) / aspect) * engine::Rad2Deg;
    const float height = highest - lowest;
    const float forHeight = height / (1 - above - leastBelow);
    const float fieldOfView = engine::Min(engine::Max(forWidth, forHeight), whole.FieldOfView);
    // A window that is higher than that has this room by itself.
    const float mostBelow = cameras.AspectRatio() < CameraController::LeastAspect ? RoomBelow : RoomForPanels;
    const float below = engine::Clamp(1 - above - height / fieldOfView, leastBelow, mostBelow);
    return {fieldOfView * (below - 0.5f) - lowest, std::atan((left + right) / 2) * engine::Rad2Deg, fieldOfView};
}

/// Leaves the place of the bounce where it is in the picture.
RallyFraming::Frame RallyFraming::TowardsBounce(const Frame& frame) {
    if (_push <= 0) return frame;

    if (IsWinnerLanding()) _bounce = Grid::BM->BallComponent()->FistBouncePosition;
    const glm::vec3 way = _bounce - Transform().Position();
    const float share = ShareOfPush * engine::SmoothStep(0, 1, _push);
    return {engine::Lerp(frame.Pitch, PitchOf(engine::LookRotation(way)), share),
            engine::Lerp(frame.Yaw, std::atan2(way.x, way.z) * engine::Rad2Deg, share),
            frame.FieldOfView * (1 - share)};
}

/// Begins at the server and draws back to that frame.
RallyFraming::Frame RallyFraming::FromServer(const Frame& frame) {
    _look = engine::Max(_look - engine::Time().RealDelta() / LookSeconds, 0);
    if (_look <= 0) return frame;

    const glm::vec3 server = Grid::JDG->GetCharacter(Grid::JDG->ServeSide())->RootTransform().ShownPosition();
    const glm::vec3 way = server + glm::vec3(0, HeightOfLook, 0) - Transform().Position();
    const float share = engine::SmoothStep(0, 1, _look);
    return {engine::Lerp(frame.Pitch, PitchOf(engine::LookRotation(way)), share),
            engine::Lerp(frame.Yaw, std::atan2(way.x, way.z) * engine::Rad2Deg, share),
            frame.FieldOfView * engine::Lerp(1, ShareOfLook, share)};
}

void RallyFraming::Follow(const Frame& target, float pace) {
    const float share = 1 - std::exp(-pace * engine::Time().GameDelta());
    const auto approach = [&](Frame& frame, const Frame& to) {
        frame.Pitch = engine::Lerp(frame.Pitch, to.Pitch, share);
        frame.Yaw = engine::Lerp(frame.Yaw, to.Yaw, share);
        frame.FieldOfView = engine::Lerp(frame.FieldOfView, to.FieldOfView, share);
    };
    approach(_aimed, target);
    approach(_shown, _aimed);
}
