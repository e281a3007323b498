#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <vector>

#include "core/util/IRecordPartSerializable.h"
#include "core/util/Version.h"
#include "engine/formats/Binary.h"

/// Reads what a RecordBinaryWriter wrote. Nothing in the bytes says what comes next: the caller knows the layout.
/// Damaged data throws engine::BadData.
class RecordBinaryReader : public engine::BinaryReader {
public:
    using BinaryReader::BinaryReader;

    /// A text that the end of the data cuts short is returned as far as it goes; the next read fails.
    std::string ReadString();
    Version ReadVersion();
    float ReadTwoBytesFloat();
    std::optional<std::int32_t> ReadNullableInt32();
    std::vector<std::int32_t> ReadListInt32();

    template <RecordPart T> std::vector<T> ReadList() {
        return ReadList([] { return T(); });
    }

    template <RecordPart T> std::vector<T> ReadList(bool compressed) {
        return ReadList(compressed, [] { return T(); });
    }

    /// `create` gives each element, a part or a pointer to one: a pool's Get, for example.
    template <std::invocable Create> auto ReadList(Create create) {
        return ReadParts(create, [this](auto& part) { part.Deserialize(*this); });
    }

    template <std::invocable Create> auto ReadList(bool compressed, Create create) {
        if (!compressed) return ReadList(create);
        return ReadParts(create, [this](auto& part) { part.DeserializeCompressed(*this); });
    }

private:
    template <class Create, class Fill> auto ReadParts(Create& create, Fill fill) {
        std::vector<std::invoke_result_t<Create>> parts;
        for (std::size_t left = ReadCount(/*smallestElementSize*/ 1); left > 0; --left)
            fill(PartOf(parts.emplace_back(create())));
        return parts;
    }
};
