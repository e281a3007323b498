/*
 * Keeps objectives alive while they are worked on and passes their updates on to the referee's
 * events, dropping each one when an update shows that it has ended.
 */
#include "match/referee/objectives/ObjectiveList.h"

#include "match/referee/Judge.h"
#include "match/referee/objectives/MatchObjective.h"

void ObjectiveList::Add(std::shared_ptr<MatchObjectives::MatchObjective> objective) {
    // Listing and subscribing come before Start, so that the update raised there is heard too.
    _active.push_back(objective);
    Subscribe(objective->Updated, this, &ObjectiveList::OnUpdated, true);
    objective->Start();
    Judge::ObjectiveAddedEvent.Raise({objective.get()});
}

void ObjectiveList::OnUpdated(const MatchObjectives::ObjectiveEventArgs& update) {
    using enum MatchObjectives::ObjectiveState;
    Judge::ObjectiveUpdated.Raise(update);

    MatchObjectives::MatchObjective& objective = *update.Objective;
    if (objective.State() != Completed && objective.State() != Failed) return;

    Subscribe(objective.Updated, this, &ObjectiveList::OnUpdated, false);
    // This may drop the last owner in the list's hands; the reference stays valid because Finish
    // holds its own pointer while it raises the update.
    const bool wasListed = std::erase_if(_active, [&](const auto& active) { return active.get() == &objective; });
    if (wasListed && objective.State() == Completed) Judge::ObjectiveCompletedEvent.Raise(update);
}

void ObjectiveList::FailAll() {
    // Walks a copy, because each Fail comes back through OnUpdated and erases from the list.
    for (const auto& objective : std::vector(_active)) {
        if (objective->State() == MatchObjectives::ObjectiveState::Active) objective->Fail();
    }
    _active.clear();
}
