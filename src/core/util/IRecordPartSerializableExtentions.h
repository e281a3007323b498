#pragma once

#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"

/// One record part as bytes and back: how the agent gets a frame and returns its action.
namespace IRecordPartSerializableExtentions {

engine::Bytes GetAsBytes(const RecordPart auto& part) {
    engine::Bytes bytes;
    RecordBinaryWriter writer(bytes);
    part.Serialize(writer);
    return bytes;
}

/// Writes to the front of a buffer that is reused, and returns all of it: behind the part lies whatever lay there
/// before. Throws when the part is longer than the buffer.
std::span<std::uint8_t> GetAsBytesToBuffer(const RecordPart auto& part, std::span<std::uint8_t> buffer) {
    RecordBinaryWriter writer(RecordBinaryWriter::FixedBuffer{buffer});
    part.Serialize(writer);
    return buffer;
}

/// Bytes behind the part are ignored.
void GetFromBytes(RecordPart auto& part, engine::ByteView bytes) {
    RecordBinaryReader reader(bytes);
    part.Deserialize(reader);
}

}  // namespace IRecordPartSerializableExtentions
