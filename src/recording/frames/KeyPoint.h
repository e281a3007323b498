#pragma once

#include <glm/vec3.hpp>

#include "match/physics/Ball.h"
#include "recording/frames/BaseGameplayAction.h"
#include "recording/recorder/RecordObjectPool.h"

/// Where everybody was in one step, measured from the centre of the court: 72 bytes, or 38 compressed.
struct KeyPoint : BaseGameplayAction, IRecordPartSerializeCompressable, PooledRecord<KeyPoint> {
    glm::vec3 BottomPlayerPosition;
    glm::vec3 TopPlayerPosition;
    glm::vec3 BallPosition;             // zero while there is no ball
    glm::vec3 BottomCharatcerRotation;  // Euler degrees
    glm::vec3 TopCharacterRotation;
    Ball::BallDisplayType BallDisplayState{};

    void Reset() override { *this = {}; }
    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;

    /// Positions in steps of 1/1024, and of the rotations only the yaw.
    void SerializeCompressed(RecordBinaryWriter& writer) const override;
    void DeserializeCompressed(RecordBinaryReader& reader) override;
};
