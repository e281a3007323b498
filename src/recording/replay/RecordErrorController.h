#pragma once

#include <optional>
#include <string>

#include "recording/replay/ReplayMarker.h"

struct GameFrame;

/// How far the running match is from a recorded step: metres, and degrees and shares of live minus recorded.
struct FrameRecordDiff {
    float BottopCharacterPositionError = 0;
    float BottomCharacterRotationError = 0;
    float TopCharacterPositionError = 0;
    float TopCharacterRotationError = 0;
    float BallPositionError = 0;
    float BottomCharacterStaminaError = 0;
    float TopCharacterStaminaError = 0;

    std::string ToString() const;

    bool operator==(const FrameRecordDiff&) const = default;
};

/// Shows a developer where a match drifts from its recording. It only measures; ActionReplayController judges.
/// `Grid::GMR->RecordErrorController()`.
class RecordErrorController {
public:
    /// Whether markers show the recorded places.
    bool IsDisplayMarkers = false;

    /// Keeps the result, and puts the markers on the recorded places.
    const FrameRecordDiff& GetFrameDiff(const GameFrame& live, const GameFrame& recorded);
    /// The last comparison; none before the first.
    const std::optional<FrameRecordDiff>& LastFrameDiff() const { return _lastFrameRecordDiff; }

    bool IsDisplayError() const { return _isDisplayError; }
    void SetDisplayError(bool isDisplayed);

    void SetMarkersPositionForFrame(const GameFrame& frame);
    void ClearError();

private:
    static constexpr glm::vec3 CharacterMarkerSize{0.6f, 0.12f, 0.6f};

    std::optional<FrameRecordDiff> _lastFrameRecordDiff;
    ReplayMarker _bottomCharacterMarker{"BottomCharacterMarker", CharacterMarkerSize};
    ReplayMarker _topCharacterMarker{"TopCharacterMarker", CharacterMarkerSize};
    ReplayMarker _ballMarker{"BallMarker", glm::vec3(0.2f)};
    bool _isDisplayError = true;
};
