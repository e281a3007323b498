#pragma once

#include "tutorial/TutorialStepUIHighlight.h"

/// Names the control beside it, so that steps can find it: class="TutorialStepMarker" marker="coach.start".
class TutorialStepMarker : public engine::Component {
public:
    std::string ItemID;

    template <class V> static void Fields(V& v) { v("marker", &TutorialStepMarker::ItemID); }
};

/// A step in which the control with a certain marker must be used. While that control is hidden, the step keeps the one
/// that it found before.
class StepMarkerBasic : public TutorialStepUIHighlight {
public:
    template <class V> static void Fields(V& v) {
        TutorialStepUIHighlight::Fields(v);
        v("marker", &StepMarkerBasic::_markerId);
    }

protected:
    engine::SceneObject* FindUITarget() override;

private:
    std::string _markerId;
    engine::Ref<TutorialStepMarker> _found;
};
