#include "match/physics/Ball.h"

#include <utility>

#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "engine/render/device/Graphics.h"
#include "engine/render/renderers/TrailRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/physics/BallLook.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/Area.h"
#include "match/referee/Judge.h"
#include "presentation/indicators/MatchIndicatorsColorPalette.h"

namespace {

using engine::Format;
using BallDisplayType = Ball::BallDisplayType;

constexpr int BouncesOfAFlight = 2;
constexpr float PreHitTime = 0.4f;
constexpr float ShortTrailTime = 0.18f;
constexpr float LongTrailTime = 0.45f;

BallDisplayType TrailOf(const HitInfo& hit) {
    BallDisplayType look = hit.IsPowerShot ? BallDisplayType::PowerTrail : BallDisplayType::CommonTrail;
    if (hit.ShotType == ShotTypes::Slice) look = BallDisplayType::SliceTrail;
    if (hit.ShotType == ShotTypes::Lob) look = BallDisplayType::LobTrail;
    return hit.IsPowerShot ? look | BallDisplayType::BrightTrail : look;
}

engine::Color TrailColor(BallDisplayType flags, const MatchIndicatorsColorPalette& palette) {
    switch (Without(flags, BallDisplayType::TrailReset | BallDisplayType::BrightTrail)) {
        case BallDisplayType::SliceTrail: return palette.SliceShotTrailColor;
        case BallDisplayType::LobTrail: return palette.LobShotTrailColor;
        case BallDisplayType::PowerTrail: return palette.PerfectShotTrailColor;
        default: return palette.CommonShotTrailColor;
    }
}

std::string_view ShortLabel(ShotTypes type) {
    switch (type) {
        case ShotTypes::Slice: return "Sl";
        case ShotTypes::Serve: return "Sr";
        case ShotTypes::Lob: return "L";
        case ShotTypes::Smash: return "Sm";
        case ShotTypes::Volley: return "V";
        case ShotTypes::Difficult: return "D";
        case ShotTypes::QuickVolley: return "Vq";
        case ShotTypes::DifficultStretchVolley: return "Vd";
        default: return "N";
    }
}

/// A hop too small for the search to find counts as landing where it began.
glm::vec3 LandingAfter(const V2_PhysicsBallMotionModelStrikeParams& record, int bounces) {
    const std::optional<flight::PositionInTime> landing = record.summary(0, bounces).falling;
    return landing ? landing->position : record.ExitPoint();
}

}  // namespace

void Ball::Build(engine::SceneObject& object) {
    object.Name = "Ball";
    object.Add<Ball>([&object](Ball& ball) {
        ball._body = &BallLook::AddBody(object);
        ball._trail = &BallLook::AddTrail(object);
    });
}

void Ball::OnCreate() {
    // Not in OnStart: for the first serve of a match, that comes after the receiver has stored a plan.
    ForgetReturnTimes();
}

void Ball::InitWithBallPhysics(::HitInfo& hit, const V2_PhysicsBallMotionModelStrikeParams& record) {
    hit.UpdateHitInfoWithPreviousParametrs(HitInfo ? &*HitInfo : nullptr, BallBounceCount);
    HitInfo = hit;
    Parametrs = std::make_shared<V2_PhysicsBallMotionModelStrikeParams>(record);

    AdjustmentParameters = nullptr;
    ForgetReturnTimes();
    IsBallExitTargetCharacterBuffer = IsBallExitTargetCharacterCapsuleWithExistingNextShotPoint = false;
    IsForceBallToReturn = false;
    _sent = {};
    BallBounceCount = 0;
    ShotStartSpeed = record.HitSpeed;
    InFlightTime = 0;
    SetTrailType(TrailOf(hit) | BallDisplayType::TrailReset);

    _previousPosition = Position();
    IsNetShot = record.IsInCurrentBounceNetHit();
    FistBouncePosition = LandingAfter(record, 0);
    SecondBouncePosition = LandingAfter(record, 1);
}

void Ball::InitWithAutoadjustment(std::shared_ptr<AutoAdjustment::AdjustmentParametrs> plan) {
    IsCharacterReturnThisBall = plan->IsAutoAdjustmentSuccessful();
    TimeToCharacterStartPlayReturnAnimation = plan->AdjustmentPoint->MoveTime;
    TimeToReturnHit = IsCharacterReturnThisBall ? plan->TimeToBallReachReturnPoint : -1;
    FixedTimeBeforeCharacterStartPlayReturnAnimation = TimeToReturnHit - plan->AdjustmentPoint->ShotDuration();
    BallReturnPosition = plan->BallPosAtReturnPoint;
    AdjustmentParameters = std::move(plan);
}

void Ball::ForgetReturnTimes() {
    TimeToCharacterStartPlayReturnAnimation = -1;
    TimeToReturnHit = -1;
}

void Ball::OnStep() {
    InFlightTime += engine::Clock::Step;
    TimeToReturnHit -= engine::Clock::Step;
    RaiseDueEvents();

    const glm::vec3 position = Position();
    IsBallRising = position.y > std::exchange(_previousPosition, position).y;
    // Only for the eye: radians a second are taken for degrees a step, which is nearly the same.
    if (!engine::Graphics::Current().IsNull()) {
        const glm::quat turn = engine::Euler(GeometricInfo.omega);
        Transform().SetLocalRotation(engine::Normalize(Transform().LocalRotation() * turn));
    }

    // The mark outlasts the strike's own step, so that the recorder sees it.
    if (!std::exchange(_isTrailResetPending, false)) {
        BallTrailAndStateType = Without(BallTrailAndStateType, BallDisplayType::TrailReset);
    }
}

void Ball::RaiseDueEvents() {
    // Everything is asked anew for each event: a listener may have changed the plan or ended the ball.
    const auto isSwingDueIn = [this](float seconds) {
        const float swingTime = TimeToCharacterStartPlayReturnAnimation;
        return HitInfo && swingTime > 0 && InFlightTime >= swingTime - seconds;
    };
    const auto isFirstTime = [](bool& wasSent) { return !std::exchange(wasSent, true); };

    if (isSwingDueIn(TIME_BEFORE_SHOT_TO_CHECK_IF_BALL_IS_OUT) && !HitInfo->IsBallFlyingToTargetArea &&
        isFirstTime(_sent.GoingOut)) {
        BallGoingToOut_E.Raise({this, TIME_BEFORE_SHOT_TO_CHECK_IF_BALL_IS_OUT});
    }
    if (isSwingDueIn(0) && isFirstTime(_sent.ReturnShotTime)) BallReturnShotTime_E.Raise({this});
    if (HitInfo && TimeToReturnHit > 0 && TimeToReturnHit < PreHitTime && isFirstTime(_sent.PreHit)) {
        BeforeHitBall_E.Raise({this});
    }
}

void Ball::OnPreBounce() {
    if (++BallBounceCount > BouncesOfAFlight || IsDestroyBallOnNextBounce) {
        Grid::BM->DestroyCurrentBall(/*immediately*/ false);
    }
}

void Ball::DisableBall(float delay) {
    if (delay > 0 && Object().IsActiveInHierarchy()) {
        Start(DisableAfter(delay));
    } else if (delay <= 0 || Object().IsActive()) {
        Reset();
        Object().SetActive(false);
    }
}

engine::Routine Ball::DisableAfter(float delay) {
    co_await engine::Seconds{delay};
    DisableBall(0);
}

void Ball::Reset() {
    static_cast<BallFlightState&>(*this) = {};
    _sent = {};
    _previousPosition = {};
    _isTrailResetPending = false;
}

bool Ball::IsBallFlyingOutOrHittingNet() const {
    return !HitInfo.value().IsBallFlyingToTargetArea || Parametrs->IsInCurrentBounceNetHit();
}

float Ball::DistanceToCourtLines() const {
    const Area& area = Grid::JDG->GetTargetShotArea(HitInfo.value().ShotFromCourtSide, Grid::JDG->IsServing());
    return glm::length(area.ClampToBox(HitInfo->TargetPos, 0).OutOfBoxDistance);
}

void Ball::SetTrailType(BallDisplayType flags) {
    static const engine::PropertyId ColorProperty = "_Color2";
    static const engine::PropertyId AlphaProperty = "_Alpha";

    BallTrailAndStateType = flags;

    const MatchIndicatorsColorPalette& palette = MatchIndicatorsColorPalette::Instance();
    const bool isBright = HasFlag(flags, BallDisplayType::BrightTrail);
    _trail->Material().SetColor(ColorProperty, TrailColor(flags, palette));
    _trail->Material().SetFloat(AlphaProperty, isBright ? palette.PowerShotTrailAlpha : palette.TrailAlpha);
    _trail->Seconds = isBright ? LongTrailTime : ShortTrailTime;

    if (HasFlag(flags, BallDisplayType::TrailReset)) {
        _isTrailResetPending = true;
        _trail->Clear();
    }
}

bool Ball::IsMeshShown() const {
    return _body->IsActive();
}

void Ball::ShowMesh(bool isShown) {
    _body->SetActive(isShown);
}

void Ball::SetBallAndTrailScale(float scale) {
    _trail->WidthMultiplier = scale;
    Transform().SetLocalScale(glm::vec3(scale));
}

std::string Ball::GetBallInfo() const {
    if (!HitInfo) return {};

    // The speed in bold is the one that decided.
    return Format(HitInfo->IsBallSpeedClamped()
                      ? "{0:0.0} {1:0.0} :{2:0.0}(<b>{3:0.0}</b>) : {4:0.0} {5:0.0} {6:0.0} {7:0.0} {8:0.0}"
                      : "{0:0.0} {1:0.0} : <b>{2:0.0}</b>({3:0.0}) : {4:0.0} {5:0.0} {6:0.0} {7:0.0} {8:0.0}",
                  glm::length(GeometricInfo.velocity), ShotStartSpeed, HitInfo->DesiredSpeed, HitInfo->ClampedSpeed,
                  HitInfo->SkillBasedSpeed, Position().y, HitInfo->VirtualNetPos.y, ShortLabel(HitInfo->ShotType),
                  glm::length(GeometricInfo.omega));
}

std::string Ball::GetLog() const {
    if (!HitInfo || !Parametrs) return {};

    const float timeFactor = HitInfo->SyntheticBallSpeedModifier;
    return Format("Shot Type: {0}\n", HitInfo->ShotType) + Format("Ball Height: {0}\n", Position().y) +
           Format("Bounce Time: {0}\n", BounceTime()) +
           Format("Current Velocity: {0}\n", glm::length(GeometricInfo.velocity) * timeFactor) +
           Format("Current Rotation Speed: {0}\n", glm::length(GeometricInfo.omega)) +
           Format("Start Speed: {0}\n", ShotStartSpeed * timeFactor) + HitInfo->GetPhysicsLog();
}
