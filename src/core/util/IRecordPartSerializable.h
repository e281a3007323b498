#pragma once

#include <type_traits>

class RecordBinaryReader;
class RecordBinaryWriter;

/// Something that lies in a recording: its fields in a fixed order, without tags, lengths or gaps.
/// Lists and conversions ask only for the two functions, so a small value may have them without deriving from this.
class IRecordPartSerializable {
public:
    virtual void Serialize(RecordBinaryWriter& writer) const = 0;
    /// Overwrites the fields.
    virtual void Deserialize(RecordBinaryReader& reader) = 0;

    bool operator==(const IRecordPartSerializable&) const = default;
    virtual ~IRecordPartSerializable() = default;
};

/// A record part that also has a shorter, coarser form.
class IRecordPartSerializeCompressable {
public:
    virtual void SerializeCompressed(RecordBinaryWriter& writer) const = 0;
    virtual void DeserializeCompressed(RecordBinaryReader& reader) = 0;

    bool operator==(const IRecordPartSerializeCompressable&) const = default;
    virtual ~IRecordPartSerializeCompressable() = default;
};

template <class T>
concept RecordPart = requires(T part, RecordBinaryWriter& writer, RecordBinaryReader& reader) {
    part.Serialize(writer);
    part.Deserialize(reader);
};

/// The element of a list of parts: it is the part, or it points to one.
template <class Element> auto& PartOf(Element& element) {
    if constexpr (RecordPart<std::remove_const_t<Element>>)
        return element;
    else
        return *element;
}
