#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "core/util/IRecordPartSerializable.h"
#include "core/util/Version.h"
#include "engine/formats/Binary.h"

/// Writes the format of bytes that recordings, the agent and the server's worker use.
class RecordBinaryWriter : public engine::BinaryWriter {
public:
    /// The smallest step of a float in two bytes is 1/1024.
    static constexpr float TwoBytesFloatScale = 1024;

    using BinaryWriter::BinaryWriter;
    using BinaryWriter::Write;

    /// Writes the length in two bytes and then the text in UTF-8. A text that is too long is cut after a whole
    /// character.
    void Write(std::string_view text);
    void Write(const Version& version) { Write(version.ToString()); }

    /// Rounds towards zero. A value outside -32 to 31.999 becomes the nearest of these, so that a ball at 33.5 does not
    /// come back at -30.5.
    void WriteAsTwoBytes(float value);

    void WriteNullable(std::optional<std::int32_t> value);

    void Write(const std::vector<std::int32_t>& numbers);

    /// The list contains parts or pointers to parts.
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
