#pragma once

#include "match/character/animation/CharacterIKController.h"
#include "match/character/animation/GameAnimatorState.h"
#include "recording/recorder/RecordObjectPool.h"

/// Flags.
enum class MatchSoundTypes {
    None = 0,
    BallBounce = 1,
    BallHit = 2,
    Applause = 4,
    StrongApplause = 8,
    LongApplause = 16
};

/// What it takes to show both characters again as they were in one step: 88 bytes.
struct AnimationFrame : PooledRecord<AnimationFrame> {
    GameAnimatorState BottomCharacterAnimationState;
    GameAnimatorState TopCharacterAnimationState;
    CharacterIKController::CharacterIKState BottomCharacterIKState;
    CharacterIKController::CharacterIKState TopCharacterIKState;
    ::MatchSoundTypes MatchSoundTypes = ::MatchSoundTypes::None;  // those that began in this step

    AnimationFrame() = default;
    explicit AnimationFrame(RecordBinaryReader& reader) { Deserialize(reader); }

    void Reset() { *this = {}; }
    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);
};
