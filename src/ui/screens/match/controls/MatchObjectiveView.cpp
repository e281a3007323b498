#include "ui/screens/match/controls/MatchObjectiveView.h"

#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/objectives/MatchObjective.h"

namespace {
const engine::LayoutClass<MatchObjectiveView> matchObjectiveViewClass{"MatchObjectiveView"};
}

void MatchObjectiveView::SetObjective(std::shared_ptr<MatchObjectives::MatchObjective> objective) {
    _updates = {};
    _objective = std::move(objective);
    _panel->Object().SetActive(_objective != nullptr);
    if (!_objective) return;

    _updates = _objective->Updated.Connect(this, &MatchObjectiveView::Refresh);
    _objectiveLabel->Set(_objective->Description);
    Refresh();
}

void MatchObjectiveView::Refresh() {
    using MatchObjectives::ObjectiveState;

    _progressLabel->Set(engine::Format("{0}/{1}", _objective->Value(), _objective->TargetValue));
    _completedMarker->Object().SetActive(_objective->State() == ObjectiveState::Completed);
    _failedMarker->Object().SetActive(_objective->State() == ObjectiveState::Failed);
}
