#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Event.h"

struct HitBallEventArgs;

namespace MatchObjectives {

class MatchObjective;

enum class ObjectiveState { None, Active, Completed, Failed };

struct ObjectiveEventArgs {
    MatchObjective* Objective = nullptr;
    bool IsValueUpdate = false;
    bool IsObjectiveTryFailed = false;
};

/// A counted task that a lesson sets the player inside a match: serve three times, play two lobs.
///
///     Grid::JDG->AddObjective(std::make_shared<MatchObjectives::PerformServeObjective>(3));
///
/// It hears the match only while it is active, and is never started twice.
class MatchObjective : public std::enable_shared_from_this<MatchObjective> {
public:
    /// Raised at the start, at every try whether it counted or not, and at the end.
    engine::Event<const ObjectiveEventArgs&> Updated;

    const std::int32_t TargetValue;
    const std::string Description;

    virtual ~MatchObjective() = default;

    ObjectiveState State() const { return _state; }
    /// How many tries have counted so far.
    std::int32_t Value() const { return _value; }
    /// The description in one line, with a tick.
    std::string CompletedDescription() const;

    void Start();
    void SetValue(std::int32_t value);
    /// Counts a try; the last one completes the objective.
    void IncValue();
    void OnTryFailed();
    void Complete() { Finish(ObjectiveState::Completed); }
    void Fail() { Finish(ObjectiveState::Failed); }

protected:
    /// The text of the key gets `times` as {0}.
    MatchObjective(std::int32_t times, std::string_view descriptionKey);

    /// Called at the start. An objective that needs more events than the strikes subscribes to them here.
    virtual void OnStart() {}
    /// At the end, before anybody is told: one of the first two, then the third.
    virtual void OnCompleted() {}
    virtual void OnFailed() {}
    virtual void OnFinalize() {}
    virtual void OnPlayerHit(const HitBallEventArgs&) {}
    virtual void OnOpponentHit(const HitBallEventArgs&) {}

    /// For the account of an automated test, most tries count as met.
    static bool IsTestObjectiveVariant();
    void CountTry(bool wasMet) { wasMet ? IncValue() : OnTryFailed(); }

    engine::Connections WhileActive;

private:
    void OnHitBall(const HitBallEventArgs& hit);
    void Finish(ObjectiveState state);

    ObjectiveState _state = ObjectiveState::None;
    std::int32_t _value = 0;
};

}  // namespace MatchObjectives
