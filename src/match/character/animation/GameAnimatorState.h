#pragma once

#include <cstdint>

#include "match/character/motion/MovementState.h"

class RecordBinaryReader;
class RecordBinaryWriter;

/// One character's animator in one recorded step. AnimationUtils fills it and writes it back.
struct GameAnimatorState {
    float Speed = 0;
    float Direction = 0;
    float Ready = 0;
    std::int32_t AdjustmentShotSelector = 0;
    std::int32_t ServeShotSelector = 0;
    float DirectionDiscrete = 0;
    float DirectionDisapointment = 0;
    float AdditionalRootmotion = 0;  // never filled: a replay's animator works it out by itself
    float ShotSpeed = 0;
    float LoopingDirection = 0;
    std::int32_t SliceShotSelector = 0;
    ::MovementState MovementState = ::MovementState::Ready;
    float StateNormalizedTime = 0;

    void Reset() { *this = {}; }

    /// 34 bytes: the floats take two each.
    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};
