#pragma once

#include <bit>
#include <cmath>
#include <concepts>
#include <cstdint>

namespace engine {

/// A hash over a row of 32-bit numbers, to tell whether two runs went the same way. FNV-1a, a word at a time.
class RunningHash {
public:
    void Add(auto... words) { (AddWord(Bits(words)), ...); }
    std::uint64_t Value() const { return _value; }

private:
    template <class Word> static std::uint32_t Bits(Word word) {
        if constexpr (std::floating_point<Word>) {
            if (std::isnan(word)) return 0x7FC00000;  // the sign of a NaN depends on the optimiser
        }
        return std::bit_cast<std::uint32_t>(word);
    }

    void AddWord(std::uint32_t word) { _value = (_value ^ word) * 0x100000001B3; }

    std::uint64_t _value = 0xCBF29CE484222325;
};

}  // namespace engine
