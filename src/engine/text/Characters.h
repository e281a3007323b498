#pragma once

namespace engine {

/// A character for private use that is drawn as "<" and never opens a tag.
inline constexpr char32_t LiteralLessThan = 0xF83C;

/// What steers a text instead of showing in it: line ends, tabulators, and marks that turn its direction round.
constexpr bool IsControlCharacter(char32_t c) {
    return c < 0x20 || (c >= 0x7F && c <= 0x9F) || c == 0x061C || c == 0x200E || c == 0x200F ||
           (c >= 0x2028 && c <= 0x202E) || (c >= 0x2066 && c <= 0x2069);
}

}  // namespace engine
