#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <vector>

#include "core/util/IRecordPartSerializable.h"
#include "core/util/Version.h"
#include "engine/formats/Binary.h"

/// Reads what a RecordBinaryWriter has written. The bytes do not say what comes next, so the caller must know the
/// order. Throws engine::BadData if the data are damaged.
class RecordBinaryReader : public engine::BinaryReader {
public:
    using BinaryReader::BinaryReader;

    /// If the data end inside a text, returns the part that is there. The next read fails.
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

    /// `create` makes each element: a part, or a pointer to one, for example with the Get of a pool.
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
