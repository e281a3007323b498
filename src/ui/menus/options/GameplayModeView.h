#pragma once

#include "engine/ui/controls/Toggle.h"

namespace UI {

/// The choice between the pace of an arcade game and that of a simulation: <GameplayModes/>. It is saved when this view
/// is hidden.
class GameplayModeView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_arcadeModeToggle", &GameplayModeView::_arcadeModeToggle);
        v("_simulationModeToggle", &GameplayModeView::_simulationModeToggle);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnModeChanged(bool isArcade);

    engine::Ref<engine::Toggle> _arcadeModeToggle, _simulationModeToggle;
};

}  // namespace UI
