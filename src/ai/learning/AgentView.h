#pragma once

#include "recording/frames/GameFrame.h"
#include "recording/frames/TennisAction.h"

/// A recorded frame as one side of the court sees it. It refers to the frame, so it may be used only in this step.
struct AgentView {
    const GameFrame& Frame;

    /// How many frames had been recorded, including this one.
    std::int32_t FrameNo;
    bool IsBottom;

    const PlayerFrame& Own() const { return IsBottom ? Frame.BottomPlayer : Frame.TopPlayer; }
    const PlayerFrame& Opponent() const { return IsBottom ? Frame.TopPlayer : Frame.BottomPlayer; }

    /// Where the opponent is running to, or where they stand.
    glm::vec3 OpponentGoal() const;

    bool IsBallOutOfBounds() const { return Frame.Ball.IsBallOutOfBounds; }
    bool IsAwaitingBall() const;

    /// Whether the ball has come half the way from the opponent. From here on a return is decided once more.
    bool BallPassedSecondHitPoint() const;

    /// Makes a command of this side for this step, in which only the type and the place are set.
    TennisAction Command(ActionsType type, glm::vec3 position) const;
};
