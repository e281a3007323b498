#pragma once

#include "engine/ui/CanvasGroup.h"

namespace UI {

/// Part of the dark background of a celebration. While it is shown, it hides the counters and the menu of the screen
/// below, which would otherwise be seen through the texts. The score board of the club is blank meanwhile.
class ClearStage : public engine::Component {
public:
    static bool IsShown() { return _shown > 0; }

private:
    void OnEnable() override;
    void OnDisable() override;
    void SetOpacity(float opacity) const;

    static inline int _shown = 0;

    engine::Ref<engine::CanvasGroup> _below;
};

}  // namespace UI
