/*
 * Stores an action's type and frame number; reading must keep the order of writing.
 */
#include "recording/BaseGameplayAction.h"

#include "recording/RecordFields.h"

void BaseGameplayAction::Serialize(RecordBinaryWriter& writer) const {
    RecordFields::Write(writer, ActionType, FrameNumber);
}

void BaseGameplayAction::Deserialize(RecordBinaryReader& reader) {
    RecordFields::Read(reader, ActionType, FrameNumber);
}
