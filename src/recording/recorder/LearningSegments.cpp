#include "recording/recorder/LearningSegments.h"

#include <algorithm>

#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"

void LearningSegments::OnMatchStart(bool isLearning, bool isInUse) {
    _segments.clear();
    _lastCharacterACLSRecordingState = isLearning;
    Log::WriteFormat("rec OnMatchStart {0}", isLearning);
    if (isInUse && isLearning) Open(0);
}

void LearningSegments::OnStep(bool isLearning, std::int32_t frameNumber) {
    if (std::exchange(_lastCharacterACLSRecordingState, isLearning) == isLearning) return;

    if (isLearning) {
        Open(frameNumber);
    } else if (!_segments.empty()) {
        _segments.back().end = frameNumber;
        BackendLog::Send(LogEvent::ACLS, "End", std::to_string(frameNumber));
    }
}

void LearningSegments::Open(std::int32_t frameNumber) {
    _segments.push_back({.start = frameNumber});
    BackendLog::Send(LogEvent::ACLS, "Start", std::to_string(frameNumber));
}

void LearningSegments::OnCut(std::int32_t droppedSteps) {
    std::erase_if(_segments, [&](const ACLSLog& segment) { return segment.end != 0 && segment.end <= droppedSteps; });
    for (ACLSLog& segment : _segments) {
        segment = {std::max(segment.start - droppedSteps, 0), std::max(segment.end - droppedSteps, 0)};
    }
}

void LearningSegments::OnMatchEnd(bool isLearning, bool isInUse, std::int32_t frameNumber) {
    Log::WriteFormat("rec OnMatchEnd {0}", _lastCharacterACLSRecordingState);
    if (!isInUse || _segments.empty()) return;

    // The agent may have been switched since the last step, which is when a segment is opened or closed.
    ACLSLog& last = _segments.back();
    if (_lastCharacterACLSRecordingState) last.end = std::max(frameNumber - 1, last.start);
    if (isLearning) BackendLog::Send(LogEvent::ACLS, "End", std::to_string(frameNumber));
    Log::WriteFormat("rec OnMatchEnd {0} - {1} {2}", _segments.size(), _lastCharacterACLSRecordingState, last.end);
}
