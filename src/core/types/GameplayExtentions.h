#pragma once

#include <string_view>

#include "core/types/PlayerCourtSides.h"
#include "engine/base/Exception.h"
#include "engine/base/Format.h"

/// Short functions for the sides of the court. Call them without the namespace: `Invert(side)`.
inline namespace GameplayExtentions {

constexpr bool IsBottom(PlayerCourtSides side) {
    return side == PlayerCourtSides::BottomPlayer;
}

constexpr bool IsTop(PlayerCourtSides side) {
    return side == PlayerCourtSides::TopPlayer;
}

/// The other side. For None, the bottom side.
constexpr PlayerCourtSides Invert(PlayerCourtSides side) {
    return IsBottom(side) ? PlayerCourtSides::TopPlayer : PlayerCourtSides::BottomPlayer;
}

inline std::string_view GetLog(PlayerCourtSides side) {
    switch (side) {
        case PlayerCourtSides::BottomPlayer: return "Bottom";
        case PlayerCourtSides::TopPlayer: return "Top";
        case PlayerCourtSides::None: return "None";
    }
    throw engine::Exception(engine::Format("Unsupported Player Court Side {0}", side));
}

}  // namespace GameplayExtentions
