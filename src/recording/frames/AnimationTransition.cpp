#include "recording/frames/AnimationTransition.h"

#include "core/util/RecordFields.h"

using namespace RecordFields;

AnimationTransition& AnimationTransition::Init(std::int32_t stateHash, float duration, float offset, bool isUpdateAfter,
                                               PlayerCourtSides side) {
    StateNameHash = stateHash;
    TransitionDuration = duration;
    TransitionOffset = offset;
    IsNeedAfterTranistionUpdate = isUpdateAfter;
    CourtSide = side;
    return *this;
}

void AnimationTransition::Serialize(RecordBinaryWriter& writer) const {
    BaseGameplayAction::Serialize(writer);
    Write(writer, CourtSide, StateNameHash, TransitionDuration, TransitionOffset, IsNeedAfterTranistionUpdate);
}

void AnimationTransition::Deserialize(RecordBinaryReader& reader) {
    BaseGameplayAction::Deserialize(reader);
    Read(reader, CourtSide, StateNameHash, TransitionDuration, TransitionOffset, IsNeedAfterTranistionUpdate);
}
