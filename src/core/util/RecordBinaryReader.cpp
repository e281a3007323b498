#include "core/util/RecordBinaryReader.h"

#include <algorithm>

#include "core/util/RecordBinaryWriter.h"

std::string RecordBinaryReader::ReadString() {
    const std::size_t size = ReadUInt16();
    return std::string(engine::AsText(ReadBytes(std::min(size, Remaining()))));
}

Version RecordBinaryReader::ReadVersion() {
    const std::optional<Version> version = Version::TryParse(ReadString());
    if (!version) throw engine::BadData("The text is not a version");
    return *version;
}

float RecordBinaryReader::ReadTwoBytesFloat() {
    return static_cast<float>(ReadInt16()) / RecordBinaryWriter::TwoBytesFloatScale;
}

std::optional<std::int32_t> RecordBinaryReader::ReadNullableInt32() {
    if (!ReadBoolean()) return std::nullopt;
    return ReadInt32();
}

std::vector<std::int32_t> RecordBinaryReader::ReadListInt32() {
    std::vector<std::int32_t> numbers(ReadCount(sizeof(std::int32_t)));
    for (std::int32_t& number : numbers) number = ReadInt32();
    return numbers;
}
