#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Component.h"
#include "recording/format/RecordFormatMode.h"

struct GoalEventArgs;
struct MatchStartEventArgs;
struct NewServeEventArgs;
struct Record;

/// Keeps a recording of the running match in memory, and counts its physics steps. There is one: Grid::GMR.
/// It notes the seed and how each serve began and ended; it plays nothing back.
class GameRecorder : public engine::Component {
public:
    /// The recording being made, or made last.
    const std::shared_ptr<Record>& CurrentRecord() const { return _currentRecord; }
    RecordFormatMode RecorderFormatMode() const { return _formatMode; }
    /// Between matches only.
    void SetRecorderFormatMode(RecordFormatMode mode) { _formatMode = mode; }
    bool IsRecording() const { return _isRecording; }

    /// The steps recorded so far. What happens in the animators or in the ball's flight carries the next number.
    std::int32_t CurrentFrameNumber() const { return _currentFrameNumber; }
    void AdjustCurrentFrameNumber(std::int32_t frameNumber) { _currentFrameNumber = frameNumber; }

    /// A replay feeds recorded commands to a match that is simulated again; or it places characters and ball itself.
    bool IsPlaying() const { return false; }
    bool IsActionPlaybackAndPlaying() const { return false; }
    bool IsAnimationPlaybackAndPlaying() const { return false; }

    /// Every match but a replay starts one by itself. The recording before loses its pooled parts.
    void StartRecording(std::int32_t seed);
    void StopRecording();

    /// For a game that is unloaded: whatever is running stops.
    void ResetState() { StopRecording(); }

protected:
    void OnEnable() override;

private:
    void RecordStep();
    void OnMatchStart(const MatchStartEventArgs& start);
    void OnNewServe(const NewServeEventArgs& serve);
    void OnGoal(const GoalEventArgs& goal);

    std::shared_ptr<Record> _currentRecord;
    RecordFormatMode _formatMode = RecordFormatMode::Full;
    std::int32_t _currentFrameNumber = 0;
    std::int32_t _lastGoalFrame = 0;
    bool _isRecording = false;
};
