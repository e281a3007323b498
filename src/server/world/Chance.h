#pragma once

#include <iterator>

#include "engine/math/Random.h"

namespace Server {

/// An element by chance. The list must not be empty.
template <class List> auto OneOf(const List& list, engine::Random& dice) {
    return list[dice.Range(0, static_cast<std::int32_t>(std::size(list)))];
}

/// Gives the same order with every standard library, which std::shuffle does not.
template <class List> void Shuffle(List& list, engine::Random& dice) {
    for (auto left = static_cast<std::int32_t>(std::size(list)); left > 1; --left) {
        std::swap(list[left - 1], list[dice.Range(0, left)]);
    }
}

}  // namespace Server
