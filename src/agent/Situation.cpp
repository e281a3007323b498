#include "agent/Situation.h"

#include <algorithm>
#include <cmath>

#include "agent/ACAgent.h"

namespace ACAgent {
namespace {

enum class GameState : std::int32_t {
    ServePreparation = 1,
    RecoveryMovement = 3,
    PrepareReturnShot = 4,
    PrepareReceiveServe = 6,
    PrepareReturnServe = 7
};
enum class PowerShotState : std::int32_t { ReadyToUse = 1, Activated = 2 };

struct Vector {
    float X, Y, Z;

    bool IsFinite() const { return std::isfinite(X) && std::isfinite(Y) && std::isfinite(Z); }
};

namespace FrameLayout {
constexpr std::size_t BottomPlayer = 12, TopPlayer = 160;
constexpr Field<Vector> Ball{308};
constexpr Field<std::uint8_t> IsSecondServe{342};
}  // namespace FrameLayout

// The next hit point is left out on purpose: in the frame of a person it already shows the decision.
namespace PlayerLayout {
constexpr Field<Vector> Position{0};
constexpr Field<GameState> State{20};
constexpr Field<PowerShotState> PowerShot{24};
constexpr Field<Vector> ActualHitPoint{28};
constexpr Field<Vector> PlannedHitPoint{58};
constexpr Field<ShotType> PlannedShotType{72};
constexpr Field<Vector> MovePoint{118};
constexpr Field<std::uint8_t> HasMovePoint{131};
}  // namespace PlayerLayout

double DistanceBetween(Vector a, Vector b) {
    const double x = double{a.X} - b.X, y = double{a.Y} - b.Y, z = double{a.Z} - b.Z;
    return std::sqrt(x * x + y * y + z * z);
}

std::int8_t ToFeature(float metres) {
    return static_cast<std::int8_t>(std::lround(std::clamp(metres * Situation::FeaturesPerMetre, -127.f, 127.f)));
}

}  // namespace

std::optional<Observation> Observation::Read(ByteView frame, Side side) {
    using namespace PlayerLayout;
    if (frame.size() < FrameSize) return std::nullopt;

    const ByteView bottom = frame.subspan(FrameLayout::BottomPlayer), top = frame.subspan(FrameLayout::TopPlayer);
    const ByteView self = side == Side::Bottom ? bottom : top, other = side == Side::Bottom ? top : bottom;
    const Vector own = Position.In(self), opponent = Position.In(other), flying = FrameLayout::Ball.In(frame);
    const Vector goal = HasMovePoint.In(other) ? MovePoint.In(other) : opponent;

    ACAgent::Situation situation;
    Vector landing{};
    switch (const GameState state = State.In(self)) {
        case GameState::ServePreparation:
        case GameState::PrepareReceiveServe:
            situation.Kind = state == GameState::ServePreparation ? Kind::Serve : Kind::Receive;
            situation.IsOpening = FrameLayout::IsSecondServe.In(frame);
            break;
        case GameState::RecoveryMovement:
            situation.Kind = Kind::Recovery;
            situation.IsOpening = PlannedShotType.In(self) == ShotType::Serve;
            landing = PlannedHitPoint.In(self);
            break;
        case GameState::PrepareReturnShot:
        case GameState::PrepareReturnServe: {
            const bool isHalfWay = DistanceBetween(own, opponent) / 2 <= DistanceBetween(flying, opponent);
            const PowerShotState power = PowerShot.In(self);
            situation.Kind = isHalfWay ? Kind::LateStroke : Kind::EarlyStroke;
            situation.IsOpening = state == GameState::PrepareReturnServe;
            situation.IsReady = power == PowerShotState::ReadyToUse || power == PowerShotState::Activated;
            landing = ActualHitPoint.In(other);
            break;
        }
        default: return std::nullopt;
    }
    if (!std::ranges::all_of(std::array{own, opponent, landing, goal, flying}, &Vector::IsFinite)) return std::nullopt;

    const auto seen = [side](Vector place) { return Turned({place.X, place.Z}, side); };
    auto feature = situation.Features.begin();
    for (const Vector place : {own, opponent, landing, goal}) {
        *feature++ = ToFeature(seen(place).X);
        *feature++ = ToFeature(seen(place).Z);
    }
    return Observation{situation, seen(own), seen(opponent)};
}

}  // namespace ACAgent
