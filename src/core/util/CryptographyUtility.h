#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// MD5 of a text's ASCII form, in which every other character is a "?". The server computes the same.
namespace Utilities::CryptographyUtility {

/// 32 lower-case hexadecimal digits.
std::string Md5(std::string_view text);

/// The digest's first four bytes, big-endian.
std::int32_t GetHashCode(std::string_view text);

}  // namespace Utilities::CryptographyUtility
