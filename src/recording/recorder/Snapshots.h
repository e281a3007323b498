#pragma once

#include <cstdint>

class Character;
struct GameFrame;
struct KeyPoint;
struct Record;

/// The running match as a recording stores it. Places are measured from the centre of the court.
namespace Snapshots {

/// Overwrites every field. A command point is new if it differs from that of `previous`; without one, none is.
void FillGameFrame(GameFrame& frame, const GameFrame* previous, std::int32_t frameNumber, const Character& bottom,
                   const Character& top);

/// From the pool.
KeyPoint* GetKeyPoint(std::int32_t frameNumber, const Character& bottom, const Character& top);

/// From the referee's running or last match, which must exist.
void FillHeader(Record& record);

}  // namespace Snapshots
