#pragma once

/// How the player cuts the walk between two points short.
namespace SkipInput {

/// While the match screen is up it has an area for that tap, so that a click on one of its buttons skips nothing.
inline bool IsTapLeftToScreen = false;

}  // namespace SkipInput
