#pragma once

#include "engine/overlay/OverlayPanel.h"
#include "engine/scene/Clock.h"

namespace engine {

/// Pauses any scene, steps it, and runs it slow or fast. It owns one hold and one factor, and leaves the others alone.
class TimePanel : public OverlayPanel {
public:
    TimePanel();

    overlay::Toggle Paused{"Paused"};
    overlay::Button SingleStep{"One step"};
    overlay::Slider Speed{"Speed", 0.05f, 4, 1};
    overlay::Button NormalSpeed{"Normal speed"};
    overlay::Label Now;

protected:
    void Refresh() override;

private:
    void OnPausedChanged(bool isPaused);
    void OnSingleStepClicked();
    void OnSpeedChanged(float speed);

    Clock::Hold _pause;
    Clock::Factor _speed;
    Connection _nextStep;
};

}  // namespace engine
