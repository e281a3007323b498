#pragma once

#include <functional>

#include "engine/base/Enum.h"
#include "engine/base/Event.h"

/// Where in a physics step a command takes effect. The numbers stand in recordings.
enum class StepMoment {
    Middle,           // agents
    BeforeStep,       // the gamepad, which is read in frames
    Handover,         // taps and swipes, which wait for the step
    Routines,         // serves that are timed
    AfterStrikes,     // the practice wall's answers, and a held swipe that the ball's arrival lets go
    AfterComponents,  // a toss that is dropped
};
ENUM_NAMES(StepMoment, Middle, BeforeStep, Handover, Routines, AfterStrikes, AfterComponents)

/// Follows the physics step for GameRecorder. A command that is given a little earlier or later in its step starts its
/// run or shrinks its shot circle a whole step apart, so a recording notes the moment and a replay keeps to it.
class StepMoments {
public:
    /// The call comes once for each moment of every step.
    explicit StepMoments(std::function<void(StepMoment)> onReached);

    /// The moment at which a command that is given now must be repeated.
    StepMoment Current() const;

    // The recorder's own two turns.
    void OnStrikesDone() { Reach(StepMoment::AfterStrikes, StepMoment::AfterComponents); }
    void OnComponentsDone() { Reach(StepMoment::AfterComponents, StepMoment::BeforeStep); }

private:
    void Reach(StepMoment moment, StepMoment next);

    std::function<void(StepMoment)> _onReached;
    StepMoment _current = StepMoment::BeforeStep;
    engine::Connections _subscriptions;
};
