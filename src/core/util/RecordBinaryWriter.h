#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "core/util/IRecordPartSerializable.h"
#include "core/util/Version.h"
#include "engine/formats/Binary.h"

/// Writes the byte format that recordings, the agent and the server worker share.
class RecordBinaryWriter : public engine::BinaryWriter {
public:
    /// A two-byte float counts in steps of 1/1024.
    static constexpr float TwoBytesFloatScale = 1024;

    using BinaryWriter::BinaryWriter;
    using BinaryWriter::Write;

    /// A 16-bit count and that many bytes of UTF-8. A longer text is cut behind its last whole character.
    void Write(std::string_view text);
    void Write(const Version& version) { Write(version.ToString()); }

    /// Truncated toward zero. Beyond -32 and 31.999 it saturates: a ball at 33.5 must not come back at -30.5.
    void WriteAsTwoBytes(float value);

    void WriteNullable(std::optional<std::int32_t> value);

    void Write(const std::vector<std::int32_t>& numbers);

    /// The list holds parts or pointers to parts.
    template <class Element> void Write(const std::vector<Element>& parts) {
        Write(static_cast<std::int32_t>(parts.size()));
        for (const Element& element : parts) PartOf(element).Serialize(*this);
    }

    template <class Element> void Write(const std::vector<Element>& parts, bool compressed) {
        if (!compressed) return Write(parts);

        Write(static_cast<std::int32_t>(parts.size()));
        for (const Element& element : parts) PartOf(element).SerializeCompressed(*this);
    }
};
