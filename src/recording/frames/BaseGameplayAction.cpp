#include "recording/frames/BaseGameplayAction.h"

#include "core/util/RecordFields.h"

void BaseGameplayAction::Serialize(RecordBinaryWriter& writer) const {
    RecordFields::Write(writer, ActionType, FrameNumber);
}

void BaseGameplayAction::Deserialize(RecordBinaryReader& reader) {
    RecordFields::Read(reader, ActionType, FrameNumber);
}
