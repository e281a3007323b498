#include "engine/base/Utf8.h"

#include <bit>
#include <clocale>
#include <cwctype>

namespace engine::Utf8 {
namespace {

bool IsContinuation(char byte) {
    return (byte & 0xC0) == 0x80;
}

bool IsCharacter(char32_t value) {
    return value <= 0x10FFFF && (value < 0xD800 || value > 0xDFFF);
}

/// Unicode's own tables, whatever language the machine is set to.
locale_t Unicode() {
    static const locale_t locale = [] {
        const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
        return unicode ? unicode : newlocale(LC_CTYPE_MASK, "C", nullptr);
    }();
    return locale;
}

}  // namespace

char32_t Take(std::string_view& text) {
    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (lead < 0x80) return lead;

    const std::size_t following = std::countl_one(lead) - 1;
    if (following < 1 || following > 3 || following > text.size()) return Replacement;

    char32_t character = lead & (0x3F >> following);
    for (const char byte : text.substr(0, following)) {
        if (!IsContinuation(byte)) return Replacement;
        character = character << 6 | (byte & 0x3F);
    }
    constexpr char32_t SmallestOfLength[] = {0, 0x80, 0x800, 0x10000};
    if (character < SmallestOfLength[following] || !IsCharacter(character)) return Replacement;

    text.remove_prefix(following);
    return character;
}

void Append(std::string& text, char32_t character) {
    if (!IsCharacter(character)) character = Replacement;

    constexpr unsigned char LeadOfLength[] = {0, 0xC0, 0xE0, 0xF0};
    const int following = (character >= 0x80) + (character >= 0x800) + (character >= 0x10000);
    text += static_cast<char>(LeadOfLength[following] | character >> (6 * following));
    for (int i = following - 1; i >= 0; --i) text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

std::u32string Decode(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += Take(text);
    return characters;
}

std::string Encode(std::u32string_view characters) {
    std::string text;
    for (const char32_t character : characters) Append(text, character);
    return text;
}

std::size_t Length(std::string_view text) {
    std::size_t length = 0;
    for (; !text.empty(); ++length) Take(text);
    return length;
}

std::string_view Left(std::string_view text, std::size_t count) {
    std::string_view rest = text;
    for (; count > 0 && !rest.empty(); --count) Take(rest);
    return text.substr(0, text.size() - rest.size());
}

std::string_view CutToBytes(std::string_view text, std::size_t maxBytes) {
    if (text.size() <= maxBytes) return text;
    while (maxBytes > 0 && IsContinuation(text[maxBytes])) --maxBytes;
    return text.substr(0, maxBytes);
}

std::string_view WithoutByteOrderMark(std::string_view text) {
    constexpr std::string_view Mark = "\xEF\xBB\xBF";
    return text.starts_with(Mark) ? text.substr(Mark.size()) : text;
}

bool IsLetterOrDigit(char32_t character) {
    return iswalnum_l(character, Unicode());
}

std::string ToUpper(std::string_view text) {
    std::string upper;
    while (!text.empty()) {
        const char32_t character = Take(text);
        if (character == U'ß')
            upper += "SS";
        else
            Append(upper, towupper_l(character, Unicode()));
    }
    return upper;
}

std::string ToLower(std::string_view text) {
    std::string lower;
    while (!text.empty()) Append(lower, towlower_l(Take(text), Unicode()));
    return lower;
}

}  // namespace engine::Utf8
