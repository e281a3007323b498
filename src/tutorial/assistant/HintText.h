#pragma once

#include <string>

#include "recording/frames/ScreenActions.h"

namespace Tutorial {

/// What stands beside the hand in a training match, for the device that the player has in hand.
struct HintText {
    /// After so many hints of a kind that the player has followed, the hand is enough.
    static constexpr int HintsToLearn = 2;

    std::string Text;  // empty for the hand alone
    bool HasPointerMark = true;

    /// For a stroke that is tapped, for the toss, for the moment to strike it, or for the way back.
    static HintText ForTap(AssistantHintState hint, bool isLob);

    // For the lessons that wait until the player has done it.
    static std::string ShootNow(bool isLob);
    static std::string RecoverNow();

    /// For a player who has found the lob alone.
    static std::string LobByUser();
};

}  // namespace Tutorial
