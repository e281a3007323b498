#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Component.h"
#include "recording/format/RecordFormatMode.h"
#include "recording/recorder/LearningSegments.h"

class ActionRecordController;
class AnimationRecordController;
class Character;
struct GameFrame;
struct MatchEndEventArgs;
struct MatchStartEventArgs;
struct Record;
namespace Data {
enum class RecordMode;
}

/// Records every physics step of every match, and plays a recording back. There is one: Grid::GMR.
///
/// Its turn in a step comes after all components and before the animators and the ball's flight.
class GameRecorder : public engine::Component {
public:
    /// Which finished matches are uploaded: none, until the server's configuration says otherwise.
    static inline Data::RecordMode RecordMode{};

    /// A developer's switch.
    bool SaveLogsToRecord = false;

    GameRecorder();
    ~GameRecorder() override;

    // Recording

    /// The format of the next recording.
    RecordFormatMode RecorderFormatMode() const;
    void SetRecorderFormatMode(RecordFormatMode mode) { _recorderFormatMode = mode; }

    /// Every match but a replay starts one by itself. All older recordings lose their pooled parts.
    void StartRecording(std::int32_t seed);
    /// Fills the header.
    void StopRecording();
    bool IsRecording() const { return _actionRecordController != nullptr; }

    /// The recording being made, or made last; none after DeleteAllRecordings.
    const std::shared_ptr<Record>& CurrentRecord() const { return _currentRecord; }

    /// The steps recorded so far; or the step that a replay shows next. What happens in the animators or in the ball's
    /// flight carries the next number.
    std::int32_t CurrentFrameNumber() const { return _currentFrameNumber; }
    void AdjustCurrentFrameNumber(std::int32_t frameNumber) { _currentFrameNumber = frameNumber; }

    /// What the agents see, in both formats. None while there is no such frame; good until the next step is recorded.
    const GameFrame* GetLastRecordedFrame() const { return FrameFromEnd(1); }
    const GameFrame* GetBeforeLastRecordedFrame() const { return FrameFromEnd(2); }
    const GameFrame* GetBeforeLastOrLastRecordedFrame() const;

    /// When the player's agent has learned in the running or the last match. Only the Full format has any.
    const std::vector<ACLSLog>& acls() const { return _learningSegments.All(); }

    /// A copy of the last two serves; none when nothing is recorded.
    std::shared_ptr<Record> CreateBugRecord();
    /// Keeps only the game that is being played.
    void TryRemoveServesFromStartToGameOrTieBreakStart(Record& record);
    /// For whoever has saved the finished match.
    void DeleteAllRecordings();

    // Playing

    /// A replay feeds recorded commands to a match that is simulated again; or it places characters and ball itself.
    bool IsPlaying() const { return false; }
    bool IsActionPlaybackAndPlaying() const { return false; }
    bool IsAnimationPlaybackAndPlaying() const { return false; }

    /// For a game that is unloaded: whatever is running stops.
    void ResetState();

protected:
    void OnEnable() override;

private:
    void OnMatchStart(const MatchStartEventArgs& start);
    void OnMatchEnd(const MatchEndEventArgs& end);

    void RecordStep();
    void RecordGameFrame();
    const GameFrame* FrameFromEnd(std::size_t place) const;
    bool IsPlayerAgentLearning() const;
    bool IsAclsInUse() const { return RecorderFormatMode() == RecordFormatMode::Full; }

    RecordFormatMode _recorderFormatMode = RecordFormatMode::Animation;
    engine::Ref<Character> _bottomCharacter, _topCharacter;
    std::int32_t _currentFrameNumber = 0;

    std::shared_ptr<Record> _currentRecord;
    std::unique_ptr<ActionRecordController> _actionRecordController;
    std::unique_ptr<AnimationRecordController> _animationRecordController;
    LearningSegments _learningSegments;
};
