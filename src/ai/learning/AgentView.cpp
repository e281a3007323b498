/*
 * Reads one recorded frame from the side that IsBottom chooses, answers questions about the ball
 * and the opponent, and fills in commands for that side.
 */
#include "ai/learning/AgentView.h"

#include <glm/glm.hpp>

glm::vec3 AgentView::OpponentGoal() const {
    const MovePositionedAction& move = Opponent().ActionPoints.ExecutedMovePoint;
    return move.IsExist ? move.Positon : Opponent().Position;
}

bool AgentView::IsAwaitingBall() const {
    return Own().GameState == GameStates::PrepareReturnShot || Own().GameState == GameStates::PrepareReturnServe;
}

/// The library decides the same from the frame's bytes, and must come to the same result.
bool AgentView::BallPassedSecondHitPoint() const {
    // The distances are taken in double, and a tie counts as passed: with 20 between the players,
    // a ball 10 from the opponent gives true.
    const glm::dvec3 own = Own().Position, opponent = Opponent().Position, ball = Frame.Ball.Position;
    return glm::distance(own, opponent) / 2 <= glm::distance(ball, opponent);
}

TennisAction AgentView::Command(ActionsType type, glm::vec3 position) const {
    TennisAction command;
    command.FrameNumber = FrameNo;
    command.ActionType = type;
    command.IsBottomPlayer = IsBottom;
    command.Position = position;
    return command;
}
