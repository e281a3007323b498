#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// MD5 checksums of a text in ASCII, in which all other characters count as "?". The server computes the same.
namespace Utilities::CryptographyUtility {

/// 32 lower-case hexadecimal digits.
std::string Md5(std::string_view text);

/// The first four bytes of the checksum, with the highest byte first.
std::int32_t GetHashCode(std::string_view text);

}  // namespace Utilities::CryptographyUtility
