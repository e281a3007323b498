#pragma once

#include "engine/Component.h"

/// Plans a character's return of each incoming ball.
class CharacterAutoAjustment : public engine::Component {
public:
    /// The share of its running speed that a character keeps while it backpedals.
    static constexpr float BACKPEDALING_CHARACTER_SPEED_REDUCE_COEFF = 0.8f;

    /// How many trial flights warm the planner up at the start of a match.
    static inline int MockAdjustmentCount = 1;
};
