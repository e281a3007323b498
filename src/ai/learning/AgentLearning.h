#pragma once

#include <array>
#include <optional>

#include "ai/learning/AgentView.h"
#include "ai/learning/TennisActionExt.h"

class PluginAgent;

/// Watches a character for its agent. A decision shows in the frames only some time after the moment that called for
/// it, so this keeps the frame of that moment, and hands both to the agent once the decision is known.
class AgentLearning {
public:
    static constexpr std::size_t _MAX_FRAME_SIZE = 2048;

    /// The delay of the last move that was learned, in seconds.
    float LastLearningRecoveryDelay = 0;

    explicit AgentLearning(const PluginAgent& agent) : _agent(agent) {}

    /// With `doLearning` off, it follows the match all the same, but tells the agent nothing.
    void OnNextFrame(const AgentView& view, bool doLearning);

    /// Forgets the frames for which the decision is not known yet.
    void Reset();

    static OppMovesTowardsBallType GetOppDirection(glm::vec3 oppPosition, glm::vec3 oppTarget, glm::vec3 ballTarget);

private:
    struct Capture {
        std::array<std::uint8_t, _MAX_FRAME_SIZE> Buffer{};
        std::int32_t FrameNo = 0;
        bool IsHeld = false;

        void Take(const AgentView& view);
    };

    void WatchServePreparation(const AgentView& view);
    void WatchServe(const AgentView& view);
    void WatchRecovery(const AgentView& view);
    void WatchReceiver(const AgentView& view);
    void WatchReturnPreparation(const AgentView& view);
    void WatchShot(const AgentView& view);

    void BeginMove(const AgentView& view);
    bool FollowMove(const AgentView& view);
    TennisActionExt DescribeMove(const AgentView& view) const;

    void HandOver(const AgentView& view, const Capture& situation, TennisActionExt decision);
    void Teach(const Capture& situation, const TennisActionExt& decision) const;

    const PluginAgent& _agent;
    bool _doLearning = false;

    // The frames of three moments: before the character decides where to go; right after the opponent's strike; and
    // when the ball is half-way.
    Capture _moveFrame, _hitFrame, _secondHitFrame;

    // The move that was decided at the move frame.
    glm::vec3 _movePoint, _playerPosition;
    bool _movePointFast = false;
    float _movePointStamina = 0;
    float _movePointStartTime = 0, _movePointEndTime = 0;

    // The opponent's places in the hit frame, and in the second one.
    glm::vec3 _oppPosition, _oppPositionSec, _oppTargetPositionSec;
};
