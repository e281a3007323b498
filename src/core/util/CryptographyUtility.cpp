#include "core/util/CryptographyUtility.h"

#include "engine/base/Hash.h"
#include "engine/base/Utf8.h"

namespace Utilities::CryptographyUtility {
namespace {

auto Digest(std::string_view text) {
    engine::Bytes ascii;
    for (const char32_t character : engine::Utf8::Decode(text)) ascii.push_back(character < 0x80 ? character : '?');
    return engine::Hash::Md5(ascii);
}

}  // namespace

std::string Md5(std::string_view text) {
    return engine::Hash::Hex(Digest(text));
}

std::int32_t GetHashCode(std::string_view text) {
    const auto digest = Digest(text);
    return digest[0] << 24 | digest[1] << 16 | digest[2] << 8 | digest[3];
}

}  // namespace Utilities::CryptographyUtility
