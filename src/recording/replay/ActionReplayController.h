#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "recording/recorder/StepMoments.h"
#include "recording/replay/ReplayMarker.h"

class Character;
struct AssistantHintAction;
struct GoalEventArgs;
struct JudgeTennisAction;
struct KeyPoint;
struct Record;
struct TennisAction;
struct TouchAction;

/// Feeds a recording to the running match: its serves, and of a Full recording the commands, so that the match is
/// simulated again. At every point it checks that the match still follows. GameRecorder has one while it plays.
class ActionReplayController {
public:
    /// Raised after every point of a Full recording, with the text of the report, or none when the point was as
    /// recorded.
    static inline engine::Event<const std::string*> ServeChecked_E;

    /// Takes both characters from their commanders until it is destroyed; the recording must last as long.
    ActionReplayController(const Record& record, Character& bottomCharacter, Character& topCharacter);
    ~ActionReplayController();

    /// Applies what was recorded at that moment of that step. Key points hide a drift by putting everybody back.
    void ActionPlayback(std::int32_t frameNumber, StepMoment moment, bool useKeyPoints);

    /// The actions of that step that directly follow the one at `lastExecuted`, which may be -1.
    static std::span<const TennisAction> GetNextTennisActionsForFrame(std::span<const TennisAction> actions,
                                                                      std::int32_t frameNumber, int lastExecuted);

    /// A place in the viewport keeps its distance from the middle, measured in heights of the screen.
    static glm::vec2 AdjustScreenPositionToCurrentAspectRatio(glm::vec2 viewport, float currentAspectRatio,
                                                              float recordedAspectRatio);

private:
    void ShowStep(bool useKeyPoints);
    void SimulateStep(StepMoment moment, bool useKeyPoints);

    const KeyPoint* FindKeyPoint() const;
    void PlaceCharacters(const KeyPoint& point) const;
    void ShowKeyPoint(const KeyPoint& point) const;

    void ApplyServes(bool isBallInHand) const;
    void ApplyJudgeAction(const JudgeTennisAction& serve, bool isBallInHand) const;
    void ApplyCommands(StepMoment moment) const;
    void ApplyCharacterAction(const TennisAction& command) const;
    void DisplayAssistantHint(const AssistantHintAction& hint);
    void DisplayTouchInput(const TouchAction& touch) const;

    void CheckPoint(const GoalEventArgs& goal) const;
    std::string DescribeFailure(const GoalEventArgs& goal, const JudgeTennisAction& nextServe) const;

    const Record& _playingRecord;
    engine::Ref<Character> _bottomCharacter, _topCharacter;
    std::int32_t _currentFrameNumber = 0;
    ReplayMarker _assistantHintPointer{"AssistantHintPointer", glm::vec3(0.5f)};
    engine::Connections _subscriptions;
};
