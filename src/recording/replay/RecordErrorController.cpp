#include "recording/replay/RecordErrorController.h"

#include "core/diagnostics/Log.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "recording/frames/GameFrame.h"

std::string FrameRecordDiff::ToString() const {
    return engine::Format(
        "Bottom Position Error: {0}\nTop Position Error: {1}\nBottom Rotation Error: {2}\nTop Rotation Error: {3}"
        "\nBall Position Error: {4}\nBottom Stamina Error: {5}\nTop Stamina Error: {6}",
        BottopCharacterPositionError, TopCharacterPositionError, BottomCharacterRotationError,
        TopCharacterRotationError, BallPositionError, BottomCharacterStaminaError, TopCharacterStaminaError);
}

const FrameRecordDiff& RecordErrorController::GetFrameDiff(const GameFrame& live, const GameFrame& recorded) {
    _lastFrameRecordDiff = FrameRecordDiff{
        .BottopCharacterPositionError = glm::distance(live.BottomPlayer.Position, recorded.BottomPlayer.Position),
        .BottomCharacterRotationError = live.BottomPlayer.Orientation - recorded.BottomPlayer.Orientation,
        .TopCharacterPositionError = glm::distance(live.TopPlayer.Position, recorded.TopPlayer.Position),
        .TopCharacterRotationError = live.TopPlayer.Orientation - recorded.TopPlayer.Orientation,
        .BallPositionError = glm::distance(live.Ball.Position, recorded.Ball.Position),
        .BottomCharacterStaminaError = live.BottomPlayer.Stamina - recorded.BottomPlayer.Stamina,
        .TopCharacterStaminaError = live.TopPlayer.Stamina - recorded.TopPlayer.Stamina};
    SetMarkersPositionForFrame(recorded);
    return *_lastFrameRecordDiff;
}

void RecordErrorController::SetMarkersPositionForFrame(const GameFrame& frame) {
    if (!_isDisplayError || !IsDisplayMarkers) return;

    const glm::vec3 center = AutoAdjustmentUtils::CourtCenter();
    _bottomCharacterMarker.ShowAt(center + frame.BottomPlayer.Position, engine::Color::Yellow);
    _topCharacterMarker.ShowAt(center + frame.TopPlayer.Position, engine::Color::Yellow);
    _ballMarker.ShowAt(center + frame.Ball.Position, engine::Color::Green);
}

void RecordErrorController::SetDisplayError(bool isDisplayed) {
    Log::WriteFormat("IsDisplayError {0}", isDisplayed);
    _isDisplayError = isDisplayed;
    for (const ReplayMarker* marker : {&_bottomCharacterMarker, &_topCharacterMarker, &_ballMarker}) {
        marker->Show(isDisplayed);
    }
}

void RecordErrorController::ClearError() {
    for (ReplayMarker* marker : {&_bottomCharacterMarker, &_topCharacterMarker, &_ballMarker}) marker->Clear();
}
