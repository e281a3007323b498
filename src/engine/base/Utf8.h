#pragma once

#include <string>
#include <string_view>

/// Every text of the program is UTF-8. These functions count characters, not bytes; a broken byte is one U+FFFD.
namespace engine::Utf8 {

inline constexpr char32_t Replacement = 0xFFFD;

/// Takes the first character off a text that is not empty.
char32_t Take(std::string_view& text);
void Append(std::string& text, char32_t character);

std::u32string Decode(std::string_view text);
std::string Encode(std::u32string_view characters);

std::size_t Length(std::string_view text);

/// The first `count` characters, or all of a shorter text.
std::string_view Left(std::string_view text, std::size_t count);

/// As many whole characters as fit into `maxBytes`.
std::string_view CutToBytes(std::string_view text, std::size_t maxBytes);

std::string_view WithoutByteOrderMark(std::string_view text);

bool IsLetterOrDigit(char32_t character);
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);

}  // namespace engine::Utf8
