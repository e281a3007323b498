/*
 * Fixes the byte layout of records and the behaviour of the reader on short or damaged data. Most
 * tests let Written collect a writer's output, then compare its hex form or read it back. The
 * reads must follow the order of the writes, since the bytes carry no type marks. Height stands in
 * for a record part that has a full and a compressed form.
 */
#include <gtest/gtest.h>

#include <limits>

#include "core/util/IRecordPartSerializableExtentions.h"
#include "engine/base/Hash.h"

using engine::Bytes;
using namespace IRecordPartSerializableExtentions;

namespace {

struct Height : IRecordPartSerializable, IRecordPartSerializeCompressable {
    float Metres = 0;

    // Not explicit, so a list of plain floats can fill a vector of heights; the default lets the
    // reader create one before filling it.
    Height(float metres = 0) : Metres(metres) {}
    void Serialize(RecordBinaryWriter& writer) const override { writer.Write(Metres); }
    void Deserialize(RecordBinaryReader& reader) override { Metres = reader.ReadSingle(); }
    void SerializeCompressed(RecordBinaryWriter& writer) const override { writer.WriteAsTwoBytes(Metres); }
    void DeserializeCompressed(RecordBinaryReader& reader) override { Metres = reader.ReadTwoBytesFloat(); }
};

// The callback gets a writer over an empty buffer, and whatever it wrote is returned.
Bytes Written(auto write) {
    Bytes bytes;
    RecordBinaryWriter writer(bytes);
    write(writer);
    return bytes;
}

TEST(RecordBinary, EveryKindHasItsBytesAndComesBack) {
    enum class Side : std::uint8_t { Top = 2 };
    const Bytes bytes = Written([](RecordBinaryWriter& writer) {
        writer.Write(true);
        writer.Write(-2);
        writer.Write(Side::Top);
        writer.Write(1.0f);
        writer.Write("");
        writer.Write(Version{0, 17});
        writer.WriteNullable(std::nullopt);
        writer.WriteNullable(70);
        writer.Write(std::vector{5});
    });
    // Numbers are little-endian, so -2 is feffffff. The enum takes four bytes despite its one-byte
    // base, texts carry a two-byte length, nullables a leading flag byte and lists a four-byte
    // count.
    EXPECT_EQ(engine::Hash::Hex(bytes),
              "01feffffff020000000000803f00000400302e3137000146000000"
              "0100000005000000");

    RecordBinaryReader reader(bytes);
    EXPECT_TRUE(reader.ReadBoolean());
    EXPECT_EQ(reader.ReadInt32(), -2);
    EXPECT_EQ(reader.Read<Side>(), Side::Top);
    EXPECT_EQ(reader.ReadSingle(), 1);
    EXPECT_EQ(reader.ReadString(), "");
    EXPECT_EQ(reader.ReadVersion(), (Version{0, 17}));
    EXPECT_EQ(reader.ReadNullableInt32(), std::nullopt);
    EXPECT_EQ(reader.ReadNullableInt32(), 70);
    EXPECT_EQ(reader.ReadListInt32(), std::vector{5});
    EXPECT_THROW(reader.ReadByte(), engine::EndOfData);
}

TEST(RecordBinary, TwoByteFloatsTruncateAndSaturate) {
    const struct {
        float Value;
        const char* Hex;
    } cases[] = {{1, "0004"},           {-0.5f, "00fe"},    {0.0009f, "0000"},
                 {-2.7182818f, "21f5"}, {31.9999f, "ff7f"}, {33.5f, "ff7f"},
                 {-32, "0080"},         {-1e30f, "0080"},   {std::numeric_limits<float>::quiet_NaN(), "0000"}};
    for (const auto& c : cases)
        EXPECT_EQ(engine::Hash::Hex(Written([&](auto& writer) { writer.WriteAsTwoBytes(c.Value); })), c.Hex) << c.Value;
}

TEST(RecordBinary, ALongTextIsCutBetweenCharacters) {
    std::string text;
    for (int i = 0; i < 35'000; ++i) text += "é";
    const Bytes bytes = Written([&](auto& writer) { writer.Write(text); });

    // The 70,000 bytes exceed the 65,535 that a two-byte length can tell. That limit is odd and
    // would split a two-byte é, so 65,534 remain.
    EXPECT_EQ(RecordBinaryReader(bytes).ReadString(), text.substr(0, 65'534));
}

TEST(RecordBinary, ListsOfPartsAreReadIntoNewOrGivenObjects) {
    const std::vector<Height> heights = {-1.5f, 0.0009f};
    const Bytes bytes = Written([&](RecordBinaryWriter& writer) {
        writer.Write(heights);
        writer.Write(std::vector{&heights[0]}, /*compressed*/ true);
    });
    // A count and two full floats, then a count and one compressed float.
    EXPECT_EQ(bytes.size(), 4u + 8 + 4 + 2);

    RecordBinaryReader reader(bytes);
    Height pooled;
    EXPECT_EQ(reader.ReadList<Height>().at(1).Metres, 0.0009f);
    // The callback supplies the object to fill, so the list must hold that very pointer.
    EXPECT_EQ(reader.ReadList(/*compressed*/ true, [&] { return &pooled; }), std::vector{&pooled});
    EXPECT_EQ(pooled.Metres, -1.5f);
}

TEST(RecordBinary, DamagedCountsAndVersionsAreRefused) {
    // Just four bytes follow the count, too few for two integers; the largest count times four
    // would also overflow 32 bits.
    for (const std::int32_t count : {-1, 2, std::numeric_limits<std::int32_t>::max()}) {
        const Bytes bytes = Written([&](auto& writer) { writer.Write(count), writer.Write(0); });
        EXPECT_THROW(RecordBinaryReader(bytes).ReadListInt32(), engine::BadData);
        EXPECT_THROW(RecordBinaryReader(bytes).ReadList<Height>(), engine::BadData);
    }
    for (const char* text : {"", "1", "1.", "1.-2", "1.2.3.4.5"}) EXPECT_FALSE(Version::TryParse(text)) << text;
    // Parts compare as numbers: 17 is above 9, though as text it would sort below.
    EXPECT_GT(Version::TryParse("0.17"), Version::TryParse("0.9.1"));
}

TEST(RecordBinary, AReusedBufferKeepsItsTailAndNeverGrows) {
    Bytes buffer(6, 0xAA);
    EXPECT_EQ(engine::Hash::Hex(GetAsBytesToBuffer(Height(1), buffer)), "0000803faaaa");

    Height height;
    // Reads the first four bytes and leaves the two of the tail unread.
    GetFromBytes(height, buffer);
    EXPECT_EQ(GetAsBytes(height), Bytes(buffer.begin(), buffer.begin() + 4));
    EXPECT_THROW(GetAsBytesToBuffer(height, std::span(buffer).first(3)), engine::Exception);
}

}  // namespace
