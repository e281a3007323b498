#pragma once

#include "engine/ui/UiComponent.h"

namespace UI::Match {

/// Makes the field of a deciding point throb with the heartbeat of Suspense.
class ThrobbingField : public engine::UiComponent {
private:
    void OnFrame() override;
};

}  // namespace UI::Match
