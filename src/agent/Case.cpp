#include "agent/Case.h"

#include <algorithm>
#include <cmath>

namespace ACAgent {
namespace {

constexpr float CentimetresPerMetre = 100;
constexpr int MaxTargetX = 700, MinTargetZ = 50, MaxTargetZ = 1500;  // in centimetres
constexpr int MaxServerX = 33;                                       // in eighths of a metre
constexpr int FullPrecision = 100;                                   // in percent
constexpr int MaxDelaySteps = 50;

/// How many steps after an order a recorded frame shows it. They must not count as hesitation, or every agent would be
/// slower than the player from whom it learned.
constexpr int StepsUntilOrderShows = 3;

/// In metres. A player who runs back over a shorter way counts as staying in place.
constexpr float ShortestRecovery = 0.3f;

// The part of the service box at which an agent aims, in metres from the centre line and from the net.
constexpr float MinServeX = 0.1f, MaxServeX = 4, MinServeZ = 3, MaxServeZ = 6.3f;
constexpr float UntimedServePower = 0.5f;

int RoundedWithin(float value, float min, float max) {
    return static_cast<int>(std::lround(std::clamp(value, min, max)));
}

bool IsAnswerTo(Kind kind, const Action& action) {
    if (IsMove(kind)) return action.Type == ActionType::SetMovePoint;
    return action.Type == ActionType::SetHitPoint && (action.Shot == ShotType::Serve) == (kind == Kind::Serve);
}

ShotType KeptShot(Kind kind, ShotType shot) {
    return IsStroke(kind) && (shot == ShotType::Slice || shot == ShotType::Lob) ? shot : ShotType::None;
}

Timing KeptTiming(Kind kind, Timing timing) {
    if (IsMove(kind) || timing < Timing::None || timing > Timing::PerfectServeSwipe) return Timing::None;

    // For serves the game has no timing that is merely good.
    if (kind == Kind::Serve) return timing == Timing::Good ? Timing::None : timing;
    return timing == Timing::PerfectServeSwipe ? Timing::Perfect : timing;
}

int MaxAmount(Kind kind) {
    return kind == Kind::Serve ? FullPrecision : kind == Kind::Recovery ? MaxDelaySteps : 0;
}

Point InBoxAcross(Point target, Point server) {
    const float across = server.X < 0 ? 1 : -1;
    return {across * std::clamp(across * target.X, MinServeX, MaxServeX), std::clamp(target.Z, MinServeZ, MaxServeZ)};
}

}  // namespace

std::optional<Case> Case::From(const ACAgent::Situation& situation, const Action& action, std::uint16_t lesson) {
    const Kind kind = situation.Kind;
    if (!IsAnswerTo(kind, action)) return std::nullopt;

    const int half = IsMove(kind) ? -1 : 1;
    Case shown;
    shown.Situation = situation;
    shown.TargetX = RoundedWithin(action.Target.X * CentimetresPerMetre, -MaxTargetX, MaxTargetX);
    shown.TargetZ = half * RoundedWithin(half * action.Target.Z * CentimetresPerMetre, MinTargetZ, MaxTargetZ);
    shown.Shot = KeptShot(kind, action.Shot);
    shown.Timing = KeptTiming(kind, action.Timing);
    shown.IsFast = IsMove(kind) && action.IsFast;
    shown.IsPowered = IsStroke(kind) && action.IsPowered;
    shown.Lesson = lesson;
    if (kind == Kind::Serve) {
        shown.Amount = RoundedWithin(action.ServePrecision * FullPrecision, 0, FullPrecision);
        shown.ServerX = RoundedWithin(action.ServePosition.X * Situation::FeaturesPerMetre, -MaxServerX, MaxServerX);
    } else if (kind == Kind::Recovery) {
        shown.Amount = RoundedWithin(action.RecoveryDelay / StepSeconds - StepsUntilOrderShows, 0, MaxDelaySteps);
        shown.Stays = action.RecoveryDistance < ShortestRecovery;
    }
    return shown;
}

Action Case::Repeat(Point own, bool isMirrored) const {
    const float mirror = isMirrored ? -1 : 1;
    Action action;
    action.Type = IsMove(Situation.Kind) ? ActionType::SetMovePoint : ActionType::SetHitPoint;
    action.Target = {mirror * TargetX / CentimetresPerMetre, TargetZ / CentimetresPerMetre};
    action.Shot = Shot;
    action.Timing = Timing;
    switch (Situation.Kind) {
        case Kind::Serve:
            action.Target = InBoxAcross(action.Target, own);
            action.Shot = ShotType::Serve;
            action.ServePower = Timing == Timing::None ? UntimedServePower : 1;
            action.ServePrecision = static_cast<float>(Amount) / FullPrecision;
            action.ServePosition = {mirror * ServerX / Situation::FeaturesPerMetre, own.Z};
            break;
        case Kind::Recovery:
            if (Stays) action.Target = own;
            action.IsFast = IsFast;
            action.RecoveryDelay = Amount * StepSeconds;
            break;
        case Kind::LateStroke: action.IsPowered = IsPowered; break;
        case Kind::Receive:
        case Kind::EarlyStroke: break;
    }
    return action;
}

bool Case::IsInRange() const {
    const Kind kind = Situation.Kind;
    const int depth = IsMove(kind) ? -TargetZ : TargetZ;
    return kind <= Kind::LateStroke && std::abs(TargetX) <= MaxTargetX && depth >= MinTargetZ && depth <= MaxTargetZ &&
           Shot == KeptShot(kind, Shot) && Timing == KeptTiming(kind, Timing) && Amount <= MaxAmount(kind) &&
           std::abs(ServerX) <= MaxServerX && std::abs(Weight) <= MaxWeight;
}

}  // namespace ACAgent
