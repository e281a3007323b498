#pragma once

#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"

/// Converts one part of a recording to bytes and back. In this form the agent gets a frame and returns its action.
namespace IRecordPartSerializableExtentions {

engine::Bytes GetAsBytes(const RecordPart auto& part) {
    engine::Bytes bytes;
    RecordBinaryWriter writer(bytes);
    part.Serialize(writer);
    return bytes;
}

/// Writes to the beginning of a buffer that is used again and again, and returns the whole buffer. What was behind the
/// part before is still there. Throws if the part is longer than the buffer.
std::span<std::uint8_t> GetAsBytesToBuffer(const RecordPart auto& part, std::span<std::uint8_t> buffer) {
    RecordBinaryWriter writer(RecordBinaryWriter::FixedBuffer{buffer});
    part.Serialize(writer);
    return buffer;
}

/// Ignores bytes after the part.
void GetFromBytes(RecordPart auto& part, engine::ByteView bytes) {
    RecordBinaryReader reader(bytes);
    part.Deserialize(reader);
}

}  // namespace IRecordPartSerializableExtentions
