#pragma once

namespace Tutorial {

/// The player would rather play than choose a look: nothing more is asked of them until the coach's match begins.
inline bool IsPlayingFirst = false;

}  // namespace Tutorial
