#pragma once

#include <string>

#include <glm/glm.hpp>

#include "core/util/Axis.h"

class RecordBinaryReader;
class RecordBinaryWriter;
namespace engine {
class Json;
}

/// A vector in the form in which recordings and files store it.
struct Vector3Serializeble {
    float x = 0, y = 0, z = 0;

    Vector3Serializeble() = default;
    explicit Vector3Serializeble(glm::vec3 v) : x(v.x), y(v.y), z(v.z) {}

    glm::vec3 GetVector() const { return {x, y, z}; }
    glm::vec3 GetVectorXZPlane() const { return {x, 0, z}; }
    void SetVector(glm::vec3 v) { *this = Vector3Serializeble(v); }
    void AddVector(glm::vec3 v) { SetVector(GetVector() + v); }
    void Reset() { *this = {}; }

    std::string ToString() const;

    /// Writes or reads four bytes for each of these axes. Reading leaves the other axes as they are.
    void Serialize(RecordBinaryWriter& writer, Axis axes = Axis::X | Axis::Y | Axis::Z) const;
    void Deserialize(RecordBinaryReader& reader, Axis axes = Axis::X | Axis::Y | Axis::Z);
    /// Two bytes for each axis: in steps of 1/1024, from -32 to almost 32.
    void SerializeHalfPrecision(RecordBinaryWriter& writer) const;
    void DeserializeHalfPrecision(RecordBinaryReader& reader);

    /// See Vector3SerializableJsonConverter.
    engine::Json ToJson() const;
    bool FromJson(const engine::Json& json);

    bool operator==(const Vector3Serializeble&) const = default;
};

/// {"x": 1, "y": 2, "z": 3}
struct Vector3SerializableJsonConverter {
    static engine::Json WriteJson(const Vector3Serializeble& vector);
    /// Throws engine::JsonError if a member is missing or is not a number.
    static Vector3Serializeble ReadJson(const engine::Json& json);
};
