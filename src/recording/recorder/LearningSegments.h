#pragma once

#include <vector>

#include "recording/recorder/ACLSLog.h"

/// Notes for GameRecorder when the player's agent begins and ceases to learn, and tells the statistics server.
class LearningSegments {
public:
    const std::vector<ACLSLog>& All() const { return _segments; }

    /// Called at the start of a match. Without `isInUse` the match has no segments.
    void OnMatchStart(bool isLearning, bool isInUse);
    void OnStep(bool isLearning, std::int32_t frameNumber);
    /// The recording has lost so many steps at its start.
    void OnCut(std::int32_t droppedSteps);
    void OnMatchEnd(bool isLearning, bool isInUse, std::int32_t frameNumber);

private:
    void Open(std::int32_t frameNumber);

    std::vector<ACLSLog> _segments;
    bool _lastCharacterACLSRecordingState = false;
};
