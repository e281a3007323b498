#include "engine/base/Hash.h"

#include <algorithm>
#include <bit>
#include <cstring>

namespace engine::Hash {
namespace {

static_assert(std::endian::native == std::endian::little, "MD5 reads and writes little-endian words");

constexpr std::size_t BlockSize = 64;

/// The whole part of 2^32 * |sin(i + 1)|, as RFC 1321 defines it.
constexpr std::uint32_t Sines[64] = {
    0xd76aa478, 0xe8c7b756, 0x242070db, 0xc1bdceee, 0xf57c0faf, 0x4787c62a, 0xa8304613, 0xfd469501,
    0x698098d8, 0x8b44f7af, 0xffff5bb1, 0x895cd7be, 0x6b901122, 0xfd987193, 0xa679438e, 0x49b40821,
    0xf61e2562, 0xc040b340, 0x265e5a51, 0xe9b6c7aa, 0xd62f105d, 0x02441453, 0xd8a1e681, 0xe7d3fbc8,
    0x21e1cde6, 0xc33707d6, 0xf4d50d87, 0x455a14ed, 0xa9e3e905, 0xfcefa3f8, 0x676f02d9, 0x8d2a4c8a,
    0xfffa3942, 0x8771f681, 0x6d9d6122, 0xfde5380c, 0xa4beea44, 0x4bdecfa9, 0xf6bb4b60, 0xbebfbc70,
    0x289b7ec6, 0xeaa127fa, 0xd4ef3085, 0x04881d05, 0xd9d4d039, 0xe6db99e5, 0x1fa27cf8, 0xc4ac5665,
    0xf4292244, 0x432aff97, 0xab9423a7, 0xfc93a039, 0x655b59c3, 0x8f0ccc92, 0xffeff47d, 0x85845dd1,
    0x6fa87e4f, 0xfe2ce6e0, 0xa3014314, 0x4e0811a1, 0xf7537e82, 0xbd3af235, 0x2ad7d2bb, 0xeb86d391};
constexpr int Rotations[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

using State = std::array<std::uint32_t, 4>;

void Absorb(State& state, const std::uint8_t* block) {
    std::uint32_t words[16];
    std::memcpy(words, block, BlockSize);

    auto [a, b, c, d] = state;
    for (int i = 0; i < 64; ++i) {
        const int round = i / 16;
        const std::uint32_t mixed[] = {(b & c) | (~b & d), (d & b) | (~d & c), b ^ c ^ d, c ^ (b | ~d)};
        const int word[] = {i, 5 * i + 1, 3 * i + 5, 7 * i};
        const std::uint32_t sum = a + mixed[round] + Sines[i] + words[word[round] % 16];
        a = d;
        d = c;
        c = b;
        b += std::rotl(sum, Rotations[round][i % 4]);
    }
    state = {state[0] + a, state[1] + b, state[2] + c, state[3] + d};
}

}  // namespace

std::array<std::uint8_t, 16> Md5(ByteView bytes) {
    const std::uint64_t bitCount = std::uint64_t{bytes.size()} * 8;
    State state = {0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    for (; bytes.size() >= BlockSize; bytes = bytes.subspan(BlockSize)) Absorb(state, bytes.data());

    // The rest, a single set bit and the length fill one more block, or two.
    std::array<std::uint8_t, 2 * BlockSize> tail{};
    *std::ranges::copy(bytes, tail.begin()).out = 0x80;
    const std::size_t tailSize = bytes.size() + 1 + sizeof bitCount <= BlockSize ? BlockSize : 2 * BlockSize;
    std::memcpy(&tail[tailSize - sizeof bitCount], &bitCount, sizeof bitCount);
    for (std::size_t start = 0; start < tailSize; start += BlockSize) Absorb(state, &tail[start]);

    return std::bit_cast<std::array<std::uint8_t, 16>>(state);
}

std::string Hex(ByteView bytes) {
    constexpr std::string_view Digits = "0123456789abcdef";
    std::string text;
    for (const std::uint8_t byte : bytes) text += {Digits[byte >> 4], Digits[byte & 15]};
    return text;
}

}  // namespace engine::Hash
