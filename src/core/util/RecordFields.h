#pragma once

#include <glm/vec3.hpp>

#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"
#include "core/util/Vector3Serializeble.h"

/// Writes and reads the fields of a part one after the other. The type of a field decides how many bytes it takes.
namespace RecordFields {

/// Marks a float or a vector whose numbers are stored in two bytes each.
template <class T> struct Coarse { T& Value; };
template <class T> Coarse(T&) -> Coarse<T>;

template <class T> void WriteOne(RecordBinaryWriter& writer, const T& field) {
    if constexpr (RecordPart<T>) {
        field.Serialize(writer);
    } else {
        writer.Write(field);
    }
}
inline void WriteOne(RecordBinaryWriter& writer, const glm::vec3& field) {
    Vector3Serializeble(field).Serialize(writer);
}
inline void WriteOne(RecordBinaryWriter& writer, Coarse<const float> field) {
    writer.WriteAsTwoBytes(field.Value);
}
inline void WriteOne(RecordBinaryWriter& writer, Coarse<const glm::vec3> field) {
    Vector3Serializeble(field.Value).SerializeHalfPrecision(writer);
}

template <class T> void ReadOne(RecordBinaryReader& reader, T& field) {
    if constexpr (RecordPart<T>) {
        field.Deserialize(reader);
    } else {
        field = reader.Read<T>();
    }
}
inline void ReadOne(RecordBinaryReader& reader, std::string& field) {
    field = reader.ReadString();
}
inline void ReadOne(RecordBinaryReader& reader, glm::vec3& field) {
    field = {reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()};
}
inline void ReadOne(RecordBinaryReader& reader, Coarse<float> field) {
    field.Value = reader.ReadTwoBytesFloat();
}
inline void ReadOne(RecordBinaryReader& reader, Coarse<glm::vec3> field) {
    field.Value = {reader.ReadTwoBytesFloat(), reader.ReadTwoBytesFloat(), reader.ReadTwoBytesFloat()};
}

void Write(RecordBinaryWriter& writer, const auto&... fields) {
    (WriteOne(writer, fields), ...);
}

void Read(RecordBinaryReader& reader, auto&&... fields) {
    (ReadOne(reader, fields), ...);
}

}  // namespace RecordFields
