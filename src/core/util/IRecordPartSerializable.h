#pragma once

#include <type_traits>

class RecordBinaryReader;
class RecordBinaryWriter;

/// Something that can be stored in a recording: its fields in a fixed order, with nothing between them.
/// Lists and conversions need only the two functions, so a small class can have them without deriving from this one.
class IRecordPartSerializable {
public:
    virtual void Serialize(RecordBinaryWriter& writer) const = 0;
    /// Replaces the values of all fields.
    virtual void Deserialize(RecordBinaryReader& reader) = 0;

    bool operator==(const IRecordPartSerializable&) const = default;
    virtual ~IRecordPartSerializable() = default;
};

/// A part of a recording that can also be stored in a shorter, less exact form.
class IRecordPartSerializeCompressable {
public:
    virtual void SerializeCompressed(RecordBinaryWriter& writer) const = 0;
    virtual void DeserializeCompressed(RecordBinaryReader& reader) = 0;

    bool operator==(const IRecordPartSerializeCompressable&) const = default;
    virtual ~IRecordPartSerializeCompressable() = default;
};

template <class T>
concept RecordPart = requires(T& part, RecordBinaryWriter& writer, RecordBinaryReader& reader) {
    part.Serialize(writer);
    part.Deserialize(reader);
};

/// For an element of a list of parts: the element itself, or the part to which it points.
template <class Element> auto& PartOf(Element& element) {
    if constexpr (RecordPart<std::remove_const_t<Element>>)
        return element;
    else
        return *element;
}
