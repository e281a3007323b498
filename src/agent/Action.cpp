/*
 * Converts between the game's fixed-size action record and the agent's Action. Read checks a
 * record and turns its two places to the agent's view; Write turns them back and stamps the record
 * with the side and the frame's number. Both go through one table of offsets, so a changed offset
 * moves a field in both directions.
 */
#include "agent/Action.h"

#include <cmath>

namespace ACAgent {
namespace {

namespace ActionLayout {
constexpr Field<ActionType> Type{0};
constexpr Field<float> TargetX{4}, TargetY{8}, TargetZ{12};
constexpr Field<std::int32_t> FrameNumber{16};
constexpr Field<std::uint8_t> IsBottomPlayer{20};
constexpr Field<ShotType> Shot{21};
// From here on the four-byte numbers stand at unaligned offsets such as 25, so they must be
// reached through Field, which copies bytes.
constexpr Field<float> Power{25}, Precision{29};
constexpr Field<std::uint8_t> IsFastMotion{33};
constexpr Field<std::int32_t> UsePreviousShotCircle{34};
constexpr Field<Timing> ShotTiming{38};
constexpr Field<float> ServeX{42}, ServeY{46}, ServeZ{50};
constexpr Field<std::int32_t> IsPowered{54};
constexpr Field<float> OpponentDistance{70}, RecoveryDistance{74}, RecoveryDelay{78};

// Read tests all of these, even TargetY, ServeY and OpponentDistance, which Action does not keep
// and Write leaves zero.
constexpr std::array Floats{TargetX, TargetY,          TargetZ,          Power,        Precision, ServeX, ServeY,
                            ServeZ,  OpponentDistance, RecoveryDistance, RecoveryDelay};
}  // namespace ActionLayout

/// Turning a zero round gives it a sign, and a field that is not used must be all zero bytes.
float WithoutSignedZero(float value) {
    // -0.0f equals 0 but has its sign bit set; the comparison catches it and gives a plain 0.
    return value == 0 ? 0 : value;
}

}  // namespace

std::optional<Action> Action::Read(ByteView record, Side side) {
    namespace At = ActionLayout;
    if (record.size() < ActionSize) return std::nullopt;
    for (const Field<float> number : At::Floats) {
        if (!std::isfinite(number.In(record))) return std::nullopt;
    }

    // Type, shot and timing are taken as they stand. Case::From later refuses a type that does not
    // fit the situation, and replaces a shot or timing that it does not keep by None.
    return Action{.Type = At::Type.In(record),
                  .Target = Turned({At::TargetX.In(record), At::TargetZ.In(record)}, side),
                  .Shot = At::Shot.In(record),
                  .Timing = At::ShotTiming.In(record),
                  .IsPowered = At::IsPowered.In(record) != 0,
                  .KeepsShotCircle = At::UsePreviousShotCircle.In(record) != 0,
                  .ServePower = At::Power.In(record),
                  .ServePrecision = At::Precision.In(record),
                  .ServePosition = Turned({At::ServeX.In(record), At::ServeZ.In(record)}, side),
                  .IsFast = At::IsFastMotion.In(record) != 0,
                  .RecoveryDistance = At::RecoveryDistance.In(record),
                  .RecoveryDelay = At::RecoveryDelay.In(record)};
}

Action::Record Action::Write(Side side, std::int32_t frameIndex) const {
    namespace At = ActionLayout;
    const Point target = Turned(Target, side), servePosition = Turned(ServePosition, side);

    // The braces zero the whole record, so offsets without a field, such as 58 to 69, stay zero.
    Record record{};
    At::Type.Put(record, Type);
    At::TargetX.Put(record, WithoutSignedZero(target.X));
    At::TargetZ.Put(record, WithoutSignedZero(target.Z));
    At::FrameNumber.Put(record, frameIndex);
    At::IsBottomPlayer.Put(record, side == Side::Bottom);
    At::Shot.Put(record, Shot);
    At::Power.Put(record, ServePower);
    At::Precision.Put(record, ServePrecision);
    At::IsFastMotion.Put(record, IsFast);
    At::UsePreviousShotCircle.Put(record, KeepsShotCircle);
    At::ShotTiming.Put(record, Timing);
    At::ServeX.Put(record, WithoutSignedZero(servePosition.X));
    At::ServeZ.Put(record, WithoutSignedZero(servePosition.Z));
    At::IsPowered.Put(record, IsPowered);
    At::RecoveryDistance.Put(record, RecoveryDistance);
    At::RecoveryDelay.Put(record, RecoveryDelay);
    return record;
}

}  // namespace ACAgent
