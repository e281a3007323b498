#pragma once

#include "tutorial/TutorialStepUIHighlight.h"

/// Lets steps find the control beside it: class="TutorialStepMarker" marker="coach.start".
class TutorialStepMarker : public engine::Component {
public:
    std::string ItemID;

    template <class V> static void Fields(V& v) { v("marker", &TutorialStepMarker::ItemID); }
};

/// Wants the control with its marker to be used. While that is not shown, it takes the one that it found before.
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
