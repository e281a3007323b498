/*
 * Writes and reads one animation frame of a recording. Both methods must name the same fields in
 * the same order, or the values read land in the wrong fields.
 */
#include "recording/AnimationFrame.h"

#include "recording/RecordFields.h"

using namespace RecordFields;

void AnimationFrame::Serialize(RecordBinaryWriter& writer) const {
    Write(writer, BottomCharacterAnimationState, TopCharacterAnimationState, BottomCharacterIKState,
          TopCharacterIKState, MatchSoundTypes);
}

void AnimationFrame::Deserialize(RecordBinaryReader& reader) {
    Read(reader, BottomCharacterAnimationState, TopCharacterAnimationState, BottomCharacterIKState, TopCharacterIKState,
         MatchSoundTypes);
}
