#include "devtools/agents/Teacher.h"

#include <algorithm>

namespace {

// In metres, from the centre line and from the net.

constexpr float BoxWidth = 4.1f, BodyServe = BoxWidth / 2;
constexpr float SecondServeDepth = 5.6f;
constexpr float LeastServePrecision = 0.4f, MostServePrecision = 0.9f;

/// A ball that lands behind the service line comes too late for a player who has far to run to the side.
constexpr float ServiceCourt = 6.4f;

/// A player who is nearer to the net than this counts as being there.
constexpr float NetCourt = 7;
constexpr float NetPlace = 4;

/// Who waits beyond this is late for a short ball.
constexpr float DeepPlace = 14.2f;

/// How far beside the centre line it receives. The best serves go to both sides of the box, so it must not stand too
/// near to either.
constexpr float ReceivingWidth = 3.05f;

constexpr float SprintFrom = 3;

constexpr float WidestPlace = 2.4f;

constexpr float AimlessWidth = 3.2f, AimlessShortest = 7;
constexpr glm::vec2 LobOverNetPlayer{2, 10}, ShortAngle{3.8f, 4}, Scrambled{3.7f, 11};
constexpr float PassDepth = 7.5f, VolleyDepth = 4.5f, DropDepth = 3.5f, LobDepth = 9.5f;
constexpr int DropsAmongSlices = 20;

constexpr float PlaceScatter = 0.3f, StrokeScatter = 0.5f;
constexpr float WidestTarget = 4, DeepestTarget = 11.8f;
constexpr float ShortestSwipe = 4, ShortestSliceSwipe = 2;

float SideOf(float x) {
    return x < 0 ? -1 : 1;
}

TennisActionExt Order(ActionsType type, glm::vec2 place) {
    TennisActionExt order;
    order.Action.ActionType = type;
    order.Action.Position = {place.x, 0, place.y};
    return order;
}

}  // namespace

TennisActionExt Teacher::operator()(const AgentView& view, bool mayChangeServe) {
    const float turn = view.IsBottom ? 1 : -1;
    const auto seen = [turn](glm::vec3 place) { return turn * glm::vec2(place.x, place.z); };
    const PlayerFrame& own = view.Own();
    const ShotPositionedAction& ownShot = own.ActionPoints.ExecutedPlannedHitPoint;
    const ShotPositionedAction& ball =
        view.IsAwaitingBall() ? view.Opponent().ActionPoints.ExecutedActualHitPoint : ownShot;
    const Scene scene{seen(own.Position), seen(view.Opponent().Position), seen(view.OpponentGoal()),
                      seen(ball.Positon)};

    TennisActionExt answer;
    switch (own.GameState) {
        case GameStates::ServePreparation:
            if (mayChangeServe || !_lastServe) _lastServe = Serve(scene, view.Frame.Judge.IsSecondServeNow);
            answer = *_lastServe;
            break;
        case GameStates::PrepareReceiveServe: answer = Receive(scene); break;
        case GameStates::RecoveryMovement: answer = Recover(scene, ownShot.ShotType == ShotTypes::Serve); break;
        case GameStates::PrepareReturnServe:
        case GameStates::PrepareReturnShot:
            answer = Strike(scene, view.BallPassedSecondHitPoint(), own.PowerShotState == PowerShotStates::ReadyToUse);
            break;
        default: return TennisActionExt::NotFound();
    }
    answer.Action.IsBottomPlayer = view.IsBottom;
    answer.Action.Position *= turn;
    answer.ServePosition *= turn;
    return answer;
}

TennisActionExt Teacher::Serve(const Scene& scene, bool isSecond) {
    const float side = SideOf(scene.Own.x);
    const int choice = Percent();
    glm::vec2 target{BodyServe, isSecond ? std::min(SecondServeDepth, _grade.ServeDepth) : _grade.ServeDepth};
    if (!isSecond && choice < _style.ServeWide + _style.ServeCentre) {
        target.x = choice < _style.ServeWide ? BoxWidth - _grade.ServeMargin : _grade.ServeMargin;
    }

    TennisActionExt serve = Order(ActionsType::SetHitPoint, Scattered({-side * target.x, target.y}, PlaceScatter));
    serve.ServePosition = {side * _style.ServeFrom, 0, scene.Own.y};
    serve.Action.ShotType = ShotTypes::Serve;
    serve.Action.Power = 1;
    if (With(_grade.Toss)) {
        serve.Action.Precision = 1;
        serve.Action.ShotTiming = With(_grade.Perfect) ? TimingState::PerfectServeSwipe : TimingState::Perfect;
    } else {
        serve.Action.Precision = _random.Range(LeastServePrecision, MostServePrecision);
        serve.Action.ShotTiming = BadTiming();
    }
    return serve;
}

TennisActionExt Teacher::Receive(const Scene& scene) const {
    return Order(ActionsType::SetMovePoint, {SideOf(scene.Own.x) * ReceivingWidth, -_grade.Receiving});
}

TennisActionExt Teacher::Recover(const Scene& scene, bool isAfterServe) {
    const float depth = -scene.Own.y, aside = SideOf(scene.Own.x) * _grade.Aside;
    const bool goesToNet = isAfterServe ? With(_style.ServeAndVolley)
                                        : depth < NetCourt || (depth < _grade.ApproachCourt && With(_style.Approach));
    glm::vec2 place = goesToNet ? glm::vec2(aside / 2, -NetPlace)
                                : glm::vec2(aside - _grade.Lean * scene.Ball.x, _grade.Eagerness - _style.Home);
    place = Scattered(place, PlaceScatter);
    place.x = std::clamp(place.x, -WidestPlace, WidestPlace);

    TennisActionExt move = Order(ActionsType::SetMovePoint, place);
    move.Action.IsFastMotion = glm::distance(place, scene.Own) > SprintFrom && With(_grade.Sprint);
    move.RecoveryDelay = _grade.Delay * _random.Range(0.5f, 1.5f);
    return move;
}

/// A short ball is never hard to reach, because it can be struck from inside the court.
bool Teacher::Scene::IsBallHardToReach(float easyReach) const {
    return std::abs(Ball.x - Own.x) > easyReach && IsBallDeep();
}

bool Teacher::Scene::IsBallDeep() const {
    return -Ball.y > ServiceCourt;
}

TennisActionExt Teacher::Strike(const Scene& scene, bool isLate, bool isPowerReady) {
    const int touch = Percent();
    const bool isScramble = scene.IsBallHardToReach(_grade.EasyReach) && With(_grade.Scramble);
    const bool isPerfect = !isScramble && touch < _grade.Perfect;
    const bool isTimed = !isScramble && touch < _grade.Perfect + _grade.Bad;

    Aim aim = ChooseAim(scene, isScramble, isPerfect);
    if (isTimed)
        aim.Target.y = std::max(aim.Target.y, aim.Type == ShotTypes::Slice ? ShortestSliceSwipe : ShortestSwipe);

    TennisActionExt stroke = Order(ActionsType::SetHitPoint, aim.Target);
    stroke.Action.ShotType = aim.Type;
    if (isTimed) stroke.Action.ShotTiming = isPerfect ? TimingState::Perfect : BadTiming();
    if (isLate) {
        stroke.Action.ShotCircleModifier = ShotCircleModifierType::UsePreviousShotCircle;
        stroke.IsPowered = isPowerReady && With(_style.Power);
    }
    return stroke;
}

Teacher::Aim Teacher::ChooseAim(const Scene& scene, bool isScramble, bool isPerfect) {
    if (With(_grade.Aimless)) {
        return {{_random.Range(-AimlessWidth, AimlessWidth), _random.Range(AimlessShortest, _style.Depth)}};
    }

    // The side that the opponent is running away from, even if they are still there: they cannot turn round in time.
    const float open = -SideOf(scene.OpponentGoal.x);
    Aim aim;
    if (scene.OpponentGoal.y < NetCourt) {
        aim = With(_style.Lob * _grade.Lobs) ? Aim{{open * LobOverNetPlayer.x, LobOverNetPlayer.y}, ShotTypes::Lob}
                                             : Aim{{open * _style.Width, PassDepth}};
    } else if (isScramble) {
        aim = {{open * Scrambled.x, Scrambled.y}};
    } else if (scene.IsBallHardToReach(_grade.EasyReach) && With(_style.HighBall * _grade.Lobs)) {
        aim = {{0, LobDepth}, ShotTypes::Lob};
    } else if (scene.OpponentGoal.y > DeepPlace) {
        aim = {{open * ShortAngle.x, ShortAngle.y}};
    } else if (-scene.Own.y < NetCourt) {
        aim = {{open * _style.Width, VolleyDepth}};
    } else {
        aim = ChooseRallyAim(scene, open, isPerfect);
    }

    const glm::vec2 target = Scattered(aim.Target, StrokeScatter);
    aim.Target = {std::clamp(target.x, -WidestTarget, WidestTarget), std::min(target.y, DeepestTarget)};
    return aim;
}

Teacher::Aim Teacher::ChooseRallyAim(const Scene& scene, float open, bool isPerfect) {
    const int direction = Percent();
    const float side = With(_grade.Open)                                      ? open
                       : direction < _style.Cross                             ? -SideOf(scene.Ball.x)
                       : direction < _style.Cross + _style.Line               ? SideOf(scene.Ball.x)
                       : direction < _style.Cross + _style.Line + _style.Open ? open
                                                                              : 0;

    if (With(_style.Slice)) {
        return {{side * _style.Width, isPerfect && With(DropsAmongSlices * _grade.Lobs) ? DropDepth : _style.Depth},
                ShotTypes::Slice};
    }
    return {{side * (_style.Width - (scene.IsBallDeep() ? _grade.Patience : 0)), _style.Depth}};
}

TimingState Teacher::BadTiming() {
    return With(50) ? TimingState::Early : TimingState::Late;
}

glm::vec2 Teacher::Scattered(glm::vec2 place, float reach) {
    return place + glm::vec2{_random.Range(-reach, reach), _random.Range(-reach, reach)};
}
