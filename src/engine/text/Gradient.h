#pragma once

#include "engine/math/Color.h"

namespace engine {

/// Two colours from top to bottom. A plain colour is one whose ends are equal.
struct Gradient {
    Color Top, Bottom;

    Gradient() : Gradient(Color{1, 1, 1, 1}) {}
    Gradient(Color plain) : Top(plain), Bottom(plain) {}
    Gradient(Color top, Color bottom) : Top(top), Bottom(bottom) {}

    Gradient Faded(float opacity) const {
        return {Top.WithAlpha(Top.a * opacity), Bottom.WithAlpha(Bottom.a * opacity)};
    }

    bool operator==(const Gradient&) const = default;
};

}  // namespace engine
