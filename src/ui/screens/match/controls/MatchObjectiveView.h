#pragma once

#include <memory>

#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"

namespace MatchObjectives {
class MatchObjective;
}

/// The task that a lesson has set, and how far the player has come with it.
class MatchObjectiveView : public engine::Component {
public:
    /// May be none. The view shares the objective, and so can still show one that the referee has removed.
    const std::shared_ptr<MatchObjectives::MatchObjective>& Objective() const { return _objective; }
    void SetObjective(std::shared_ptr<MatchObjectives::MatchObjective> objective);

    template <class V> static void Fields(V& v) {
        v("_panel", &MatchObjectiveView::_panel);
        v("_objectiveLabel", &MatchObjectiveView::_objectiveLabel);
        v("_progressLabel", &MatchObjectiveView::_progressLabel);
        v("_completedMarker", &MatchObjectiveView::_completedMarker);
        v("_failedMarker", &MatchObjectiveView::_failedMarker);
    }

private:
    void Refresh();

    engine::Ref<engine::Text> _objectiveLabel, _progressLabel;
    engine::Ref<engine::RectTransform> _panel, _completedMarker, _failedMarker;
    std::shared_ptr<MatchObjectives::MatchObjective> _objective;
    engine::Connection _updates;
};
