/*
 * Stores the positions and rotations of one step, in full or compressed. Both forms begin with the
 * fields of the base, and data must be read in the form it was written in, as nothing here marks
 * which one it is.
 */
#include "recording/frames/KeyPoint.h"

#include "core/util/RecordFields.h"

using namespace RecordFields;

void KeyPoint::Serialize(RecordBinaryWriter& writer) const {
    BaseGameplayAction::Serialize(writer);
    Write(writer, BottomPlayerPosition, TopPlayerPosition, BallPosition, BottomCharatcerRotation, TopCharacterRotation,
          BallDisplayState);
}

void KeyPoint::Deserialize(RecordBinaryReader& reader) {
    BaseGameplayAction::Deserialize(reader);
    Read(reader, BottomPlayerPosition, TopPlayerPosition, BallPosition, BottomCharatcerRotation, TopCharacterRotation,
         BallDisplayState);
}

void KeyPoint::SerializeCompressed(RecordBinaryWriter& writer) const {
    BaseGameplayAction::Serialize(writer);
    // 8 bytes of the base, 6 for each of three positions, 4 for each yaw and 4 for the display
    // state make 38.
    Write(writer, Coarse{BottomPlayerPosition}, Coarse{TopPlayerPosition}, Coarse{BallPosition},
          BottomCharatcerRotation.y, TopCharacterRotation.y, BallDisplayState);
}

void KeyPoint::DeserializeCompressed(RecordBinaryReader& reader) {
    BaseGameplayAction::Deserialize(reader);
    // The x and z of both rotations are not in the data and keep what the object held before.
    Read(reader, Coarse{BottomPlayerPosition}, Coarse{TopPlayerPosition}, Coarse{BallPosition},
         BottomCharatcerRotation.y, TopCharacterRotation.y, BallDisplayState);
}
