#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/base/Ref.h"

namespace MatchObjectives {
class MatchObjective;
struct ObjectiveEventArgs;
}  // namespace MatchObjectives

/// The objectives that the player is working on. The referee owns the list, and it speaks through the referee's events.
class ObjectiveList : public engine::Mortal {
public:
    /// Starts it, and keeps it until it is completed or failed.
    void Add(std::shared_ptr<MatchObjectives::MatchObjective> objective);
    std::span<const std::shared_ptr<MatchObjectives::MatchObjective>> Active() const { return _active; }
    void FailAll();

private:
    void OnUpdated(const MatchObjectives::ObjectiveEventArgs& update);

    std::vector<std::shared_ptr<MatchObjectives::MatchObjective>> _active;
};
