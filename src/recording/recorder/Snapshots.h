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

/// The key point of this step. It comes from the pool.
KeyPoint* GetKeyPoint(std::int32_t frameNumber, const Character& bottom, const Character& top);

/// Fills the header from the referee's running match, or else the last one. There must be one.
void FillHeader(Record& record);

}  // namespace Snapshots
