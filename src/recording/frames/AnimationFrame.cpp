#include "recording/frames/AnimationFrame.h"

#include "core/util/RecordFields.h"

using namespace RecordFields;

void AnimationFrame::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, BottomCharacterAnimationState, TopCharacterAnimationState, BottomCharacterIKState,
          TopCharacterIKState, MatchSoundTypes);
}

void AnimationFrame::Deserialize(RecordBinaryReader& reader) {
    Read(reader, BottomCharacterAnimationState, TopCharacterAnimationState, BottomCharacterIKState, TopCharacterIKState,
         MatchSoundTypes);
}
