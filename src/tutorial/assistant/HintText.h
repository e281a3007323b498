#pragma once

#include <string>

#include "recording/frames/ScreenActions.h"

namespace Tutorial {

/// The words beside the hand in a training match, for the device in the player's hands.
struct HintText {
    /// How many hints of a kind the player must have followed before the hand is shown without words.
    static constexpr int HintsToLearn = 2;

    std::string Text;  // empty to show only the hand
    bool HasPointerMark = true;

    /// The words for a stroke by tap, for the toss, for the moment to strike the toss, or for the way back.
    static HintText ForTap(AssistantHintState hint, bool isLob);

    // The words of the lessons that wait until the player has shot or run back.
    static std::string ShootNow(bool isLob);
    static std::string RecoverNow();

    /// The words for a player who has found out by themselves how to play a lob.
    static std::string LobByUser();
};

}  // namespace Tutorial
