/*
 * Turns a memory into one plain file and back. The file is a header followed by equally long
 * entries, one for each case, and SizeFor(n) is both the size of a file with n cases and the
 * offset of entry n. Read accepts only what passes its checks on the header, the size and each
 * entry, and builds a separate memory, so a fault halfway leaves the caller with none instead of a
 * part. Checksum stands apart: neither Write nor Read calls it.
 */
#include "agent/KnowledgeFile.h"

namespace ACAgent::KnowledgeFile {
namespace {

/// No compressed stream starts with these bytes, so the game can tell a packed file from a plain one.
constexpr std::array Signature{'C', 'L', 'A', 'K'};
constexpr std::uint16_t FormatVersion = 1;

constexpr unsigned Opening = 1, Ready = 2, Fast = 4, Powered = 8, Stay = 16;
constexpr unsigned AllFlags = Opening | Ready | Fast | Powered | Stay;

// Computed at compile time: for each byte value, the CRC after its eight bits have been shifted
// out, lowest bit first.
constexpr std::array<std::uint32_t, 256> CrcTable = [] {
    std::array<std::uint32_t, 256> table{};
    for (std::uint32_t byte = 0; byte < table.size(); ++byte) {
        std::uint32_t crc = byte;
        for (int bit = 0; bit < 8; ++bit) crc = crc >> 1 ^ (crc & 1 ? 0xEDB88320 : 0);
        table[byte] = crc;
    }
    return table;
}();

void WriteCase(const Case& known, std::span<std::uint8_t> entry) {
    Entry::Kind.Put(entry, known.Situation.Kind);
    // Each bool is 0 or 1 and so gives its flag or nothing: a ready, powered case is 2 | 8 = 10.
    Entry::Flags.Put(entry, known.Situation.IsOpening * Opening | known.Situation.IsReady * Ready |
                                known.IsFast * Fast | known.IsPowered * Powered | known.Stays * Stay);
    Entry::Features.Put(entry, known.Situation.Features);
    Entry::TargetX.Put(entry, known.TargetX);
    Entry::TargetZ.Put(entry, known.TargetZ);
    Entry::Shot.Put(entry, static_cast<std::uint8_t>(known.Shot));
    Entry::Timing.Put(entry, static_cast<std::uint8_t>(known.Timing));
    Entry::Amount.Put(entry, known.Amount);
    Entry::ServerX.Put(entry, known.ServerX);
    Entry::Weight.Put(entry, known.Weight);
    Entry::Lesson.Put(entry, known.Lesson);
}

std::optional<Case> ReadCase(ByteView entry) {
    const unsigned flags = Entry::Flags.In(entry);
    const auto has = [flags](unsigned flag) { return (flags & flag) != 0; };
    const Case known{.Situation = {Entry::Kind.In(entry), Entry::Features.In(entry), has(Opening), has(Ready)},
                     .TargetX = Entry::TargetX.In(entry),
                     .TargetZ = Entry::TargetZ.In(entry),
                     .Shot = ShotType{Entry::Shot.In(entry)},
                     .Timing = Timing{Entry::Timing.In(entry)},
                     .IsFast = has(Fast),
                     .IsPowered = has(Powered),
                     .Stays = has(Stay),
                     .Amount = Entry::Amount.In(entry),
                     .ServerX = Entry::ServerX.In(entry),
                     .Weight = Entry::Weight.In(entry),
                     .Lesson = Entry::Lesson.In(entry)};
    // Refuses unknown bits, such as 32, as well as values that Case::From could not have produced.
    if (has(~AllFlags) || !known.IsInRange()) return std::nullopt;
    return known;
}

}  // namespace

Bytes Write(const Memory& memory) {
    Bytes file(SizeFor(memory.Count()));
    Header::Magic.Put(file, Signature);
    Header::Version.Put(file, FormatVersion);
    Header::Age.Put(file, memory.Age);
    Header::Count.Put(file, memory.Count());

    std::size_t written = 0;
    for (const Kind kind : AllKinds) {
        // The first case goes to SizeFor(0), right behind the header; the counter runs on across
        // the kinds.
        for (const Case& known : memory.Of(kind)) WriteCase(known, std::span(file).subspan(SizeFor(written++)));
    }
    return file;
}

std::optional<Memory> Read(ByteView file) {
    // Field does not check bounds, so the size must be known before any header field is read.
    if (file.size() < Header::Size) return std::nullopt;
    if (Header::Magic.In(file) != Signature || Header::Version.In(file) != FormatVersion) return std::nullopt;

    Memory memory;
    memory.Age = Header::Age.In(file);
    const std::size_t count = Header::Count.In(file);
    // The count is limited before a size is computed from it. The size must match exactly, so
    // extra bytes at the end are refused too.
    if (memory.Age > Memory::MaxAge || count > Memory::Capacity || file.size() != SizeFor(count)) return std::nullopt;

    for (std::size_t i = 0; i < count; ++i) {
        const std::optional<Case> known = ReadCase(file.subspan(SizeFor(i)));
        // Cases learned since the last ageing carry the age plus one. At age 4 a lesson of 5 is
        // valid and 6 is not.
        if (!known || known->Lesson > memory.Age + 1) return std::nullopt;

        memory.Add(*known);
    }
    return memory;
}

// The common CRC-32, starting from all ones and inverted at the end: the text "123456789" gives
// 0xCBF43926, and an empty file gives 0.
std::uint32_t Checksum(ByteView file) {
    std::uint32_t crc = 0xFFFFFFFF;
    for (const std::uint8_t byte : file) crc = crc >> 8 ^ CrcTable[(crc ^ byte) & 0xFF];
    return ~crc;
}

}  // namespace ACAgent::KnowledgeFile
