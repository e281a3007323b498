#pragma once

#include "recording/frames/GameFrame.h"
#include "recording/frames/TennisAction.h"

/// A recorded frame, seen from one side of the court. It is borrowed for the step.
struct AgentView {
    const GameFrame& Frame;

    /// How many frames the recorder had recorded with this one.
    std::int32_t FrameNo;
    bool IsBottom;

    const PlayerFrame& Own() const { return IsBottom ? Frame.BottomPlayer : Frame.TopPlayer; }
    const PlayerFrame& Opponent() const { return IsBottom ? Frame.TopPlayer : Frame.BottomPlayer; }

    /// Where the opponent is running to, or else stands.
    glm::vec3 OpponentGoal() const;

    bool IsBallOutOfBounds() const { return Frame.Ball.IsBallOutOfBounds; }
    bool IsAwaitingBall() const;

    /// The ball has come half the way from the opponent: a return is decided once more from here on.
    bool BallPassedSecondHitPoint() const;

    /// A command of this side in this step, with nothing set but its place.
    TennisAction Command(ActionsType type, glm::vec3 position) const;
};
