#include "data/profile/ClubParams.h"

#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"

void ClubParams::Serialize(RecordBinaryWriter& writer) const {
    writer.Write(ClubLevel);
    writer.Write(static_cast<std::int32_t>(ClubType));
}

void ClubParams::Deserialize(RecordBinaryReader& reader) {
    ClubLevel = reader.ReadInt32();
    ClubType = static_cast<ClubTypes>(reader.ReadInt32());
}
