/*
 * Stores a vector in three forms: four bytes per axis, two bytes per axis, and a JSON object. The
 * binary forms hold bare numbers in the order x, y, z, without any mark of the form or the axes,
 * so a reader has to make the call that matches the writer's. The JSON methods of the vector hand
 * their work to Vector3SerializableJsonConverter.
 */
#include "core/util/Vector3Serializeble.h"

#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"
#include "engine/base/Format.h"
#include "engine/formats/Json.h"

std::string Vector3Serializeble::ToString() const {
    return engine::Format("( {0:0.0}, {1:0.0}, {2:0.0} )", x, y, z);
}

// X and Z alone take eight bytes. Deserialize needs the same `axes`, or it takes the wrong bytes
// and shifts everything that follows.
void Vector3Serializeble::Serialize(RecordBinaryWriter& writer, Axis axes) const {
    if (HasFlag(axes, Axis::X)) writer.Write(x);
    if (HasFlag(axes, Axis::Y)) writer.Write(y);
    if (HasFlag(axes, Axis::Z)) writer.Write(z);
}

void Vector3Serializeble::Deserialize(RecordBinaryReader& reader, Axis axes) {
    if (HasFlag(axes, Axis::X)) x = reader.ReadSingle();
    if (HasFlag(axes, Axis::Y)) y = reader.ReadSingle();
    if (HasFlag(axes, Axis::Z)) z = reader.ReadSingle();
}

// Takes six bytes and loses precision: 0.3 is 307.2 steps, is stored as 307 and comes back as
// about 0.2998.
void Vector3Serializeble::SerializeHalfPrecision(RecordBinaryWriter& writer) const {
    for (const float component : {x, y, z}) writer.WriteAsTwoBytes(component);
}

void Vector3Serializeble::DeserializeHalfPrecision(RecordBinaryReader& reader) {
    for (float* component : {&x, &y, &z}) *component = reader.ReadTwoBytesFloat();
}

engine::Json Vector3Serializeble::ToJson() const {
    return Vector3SerializableJsonConverter::WriteJson(*this);
}

// Returns false for JSON that is not an object, but an object without the three numbers makes
// ReadJson throw. The vector keeps its old value in both cases, because the assignment comes last.
bool Vector3Serializeble::FromJson(const engine::Json& json) {
    if (!json.IsObject()) return false;
    *this = Vector3SerializableJsonConverter::ReadJson(json);
    return true;
}

engine::Json Vector3SerializableJsonConverter::WriteJson(const Vector3Serializeble& vector) {
    return engine::Json::Object{{"x", vector.x}, {"y", vector.y}, {"z", vector.z}};
}

Vector3Serializeble Vector3SerializableJsonConverter::ReadJson(const engine::Json& json) {
    // Fetches one member as a float and names it in the error. The braces below evaluate from left
    // to right, so the first bad member is the one reported.
    const auto component = [&json](std::string_view name) {
        const std::optional<double> value = json[name].ToDouble();
        if (!value) throw engine::JsonError(engine::Format("The vector has no number \"{0}\".", name));
        return static_cast<float>(*value);
    };
    return Vector3Serializeble({component("x"), component("y"), component("z")});
}
