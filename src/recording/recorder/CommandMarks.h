#pragma once

#include "recording/frames/TennisAction.h"
#include "recording/recorder/StepMoments.h"

/// What a replay must know of a command beyond its fields. It stands in fields that the command's kind has no use for,
/// and an agent's commands have no mark at all.
namespace CommandMarks {

/// How a move was ordered. A SetMovePoint keeps this in its shot type.
enum class MoveKind {
    Plain,
    ByHand,     // a person's tap: it is always a recovery
    Steered,    // the start of a run that follows a stick
    NewTarget,  // the stick has turned that run
};

inline MoveKind KindOfMove(const TennisAction& move) {
    return static_cast<MoveKind>(move.ShotType);
}
inline void Mark(TennisAction& move, MoveKind kind) {
    move.ShotType = static_cast<ShotTypes>(kind);
}

/// Whether a SetHitPoint only moves the aim of the planned shot, or a ServeToss is taken back. Both keep this in the
/// fast-motion flag.
inline bool IsAmendment(const TennisAction& command) {
    return command.IsFastMotion;
}
inline void MarkAsAmendment(TennisAction& command) {
    command.IsFastMotion = true;
}

/// A DoNothing says, in its shot type, when the commands after it were given. Every step begins with `Middle`.
inline StepMoment MomentOf(const TennisAction& pause) {
    return static_cast<StepMoment>(pause.ShotType);
}
inline void Mark(TennisAction& pause, StepMoment moment) {
    pause.ShotType = static_cast<ShotTypes>(moment);
}

}  // namespace CommandMarks
