#pragma once

#include <cstdint>

#include "core/types/CameraTypes.h"
#include "core/types/PlayerCourtSides.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "recording/frames/TennisAction.h"
#include "recording/recorder/StepMoments.h"

class Character;
struct GoalEventArgs;
struct HitBallEventArgs;
struct NewServeEventArgs;
struct Record;
struct ServeTossEventArgs;
struct SetHitPointEventArgs;
struct SetMovePointCommandEventArgs;

/// Writes into a recording what a replay must be told: every serve with the state of its chance, a key point for every
/// step, and in the Full format the commands and the touches. GameRecorder has one for as long as it records.
///
/// An event carries the number of the steps recorded before it.
class ActionRecordController {
public:
    /// It listens until it is destroyed; the recording must last as long.
    ActionRecordController(::Record& record, const StepMoments& moments, Character* bottomCharacter,
                           Character* topCharacter);

    /// Called in every step, before the recorder counts it.
    void Record(std::int32_t frameNumber);
    /// Called after the recorder has counted the step: cuts a long Full recording down to the game that has just begun.
    void AfterFrameRecordUpdate();

private:
    void OnMoveCommand(const SetMovePointCommandEventArgs& move);
    void OnSetHitPoint(const SetHitPointEventArgs& shot);
    void OnMotionRetargeted(PlayerCourtSides side, glm::vec3 target);
    void OnAimMoved(PlayerCourtSides side, glm::vec3 target);
    void OnServeToss(const ServeTossEventArgs& toss);
    void OnHitBall(const HitBallEventArgs& hit);
    void OnNewServe(const NewServeEventArgs& serve);
    void OnGoal(const GoalEventArgs& goal);

    void ListenToCommands();
    void NoteMoment();
    TennisAction& Append(ActionsType type, PlayerCourtSides side);
    TennisAction& AddCommand(ActionsType type, PlayerCourtSides side);
    TennisAction& AddCommandAt(ActionsType type, PlayerCourtSides side, glm::vec3 position);
    void AddCameraSwitchAction(CameraTypes type);
    void AddKeyPoint(std::int32_t frameNumber);
    void AddCurrentTouchActions(std::int32_t frameNumber);
    bool IsSwipeAffectingGame() const;

    ::Record& _currentRecord;
    const StepMoments& _moments;
    engine::Ref<Character> _bottomCharacter, _topCharacter;
    engine::Connections _subscriptions;
    std::int32_t _lastGoalFrame = 0;
    bool _isNeedToCheckRecordForRangeCut = false;
};
