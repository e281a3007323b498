#include "core/util/RecordBinaryWriter.h"

#include <limits>

#include "engine/base/Utf8.h"
#include "engine/math/Math.h"

void RecordBinaryWriter::Write(std::string_view text) {
    text = engine::Utf8::CutToBytes(text, std::numeric_limits<std::uint16_t>::max());
    Write(static_cast<std::uint16_t>(text.size()));
    WriteBytes(engine::AsBytes(text));
}

void RecordBinaryWriter::WriteAsTwoBytes(float value) {
    using Limits = std::numeric_limits<std::int16_t>;
    Write(static_cast<std::int16_t>(
        engine::Clamp(engine::ToInt(value * TwoBytesFloatScale), Limits::min(), Limits::max())));
}

void RecordBinaryWriter::WriteNullable(std::optional<std::int32_t> value) {
    Write(value.has_value());
    if (value) Write(*value);
}

void RecordBinaryWriter::Write(const std::vector<std::int32_t>& numbers) {
    Write(static_cast<std::int32_t>(numbers.size()));
    for (const std::int32_t number : numbers) Write(number);
}
