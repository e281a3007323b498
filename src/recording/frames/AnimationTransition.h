#pragma once

#include "core/types/PlayerCourtSides.h"
#include "recording/frames/BaseGameplayAction.h"
#include "recording/recorder/RecordObjectPool.h"

/// One crossfade of a character's animator.
struct AnimationTransition : BaseGameplayAction, PooledRecord<AnimationTransition> {
    PlayerCourtSides CourtSide = PlayerCourtSides::BottomPlayer;
    std::int32_t StateNameHash = 0;
    float TransitionDuration = 0;
    float TransitionOffset = 0;
    bool IsNeedAfterTranistionUpdate = false;  // the animator is updated once, right after it

    AnimationTransition() = default;
    explicit AnimationTransition(RecordBinaryReader& reader) { Deserialize(reader); }

    AnimationTransition& Init(std::int32_t stateHash, float duration, float offset, bool isUpdateAfter,
                              PlayerCourtSides side);

    void Reset() override { *this = {}; }
    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;
};
