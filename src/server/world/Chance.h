#pragma once

#include <iterator>

#include "engine/math/Random.h"

namespace Server {

/// Of a list that is not empty.
template <class List> auto OneOf(const List& list, engine::Random& dice) {
    return list[dice.Range(0, static_cast<std::int32_t>(std::size(list)))];
}

/// Unlike std::shuffle, the same with every standard library.
template <class List> void Shuffle(List& list, engine::Random& dice) {
    for (auto left = static_cast<std::int32_t>(std::size(list)); left > 1; --left) {
        std::swap(list[left - 1], list[dice.Range(0, left)]);
    }
}

}  // namespace Server
