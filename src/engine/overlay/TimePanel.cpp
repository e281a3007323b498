#include "engine/overlay/TimePanel.h"

#include "engine/base/Format.h"
#include "engine/scene/Engine.h"

namespace engine {

TimePanel::TimePanel() : OverlayPanel("Engine", "Time", {&Paused, &SingleStep, &Speed, &NormalSpeed, &Now}) {
    WhileAlive += Paused.Changed_E.Connect(this, &TimePanel::OnPausedChanged);
    WhileAlive += SingleStep.Clicked_E.Connect(this, &TimePanel::OnSingleStepClicked);
    WhileAlive += Speed.Changed_E.Connect(this, &TimePanel::OnSpeedChanged);
    WhileAlive += NormalSpeed.Clicked_E.Connect([this] { Speed.Set(1); });
}

void TimePanel::Refresh() {
    Now.Text = Format("Step {0}, {1:0.00} s of game time", Time().Steps(), Time().Game());
}

void TimePanel::OnPausedChanged(bool isPaused) {
    _nextStep.Disconnect();
    _pause = isPaused ? Time().Pause("Time panel: paused") : Clock::Hold();
}

/// The clock runs until a step begins. A step that stops the clock still finishes, and none follows it.
void TimePanel::OnSingleStepClicked() {
    Paused.Set(true);
    _pause.Release();
    _nextStep = Engine::At(Phase::Session).Connect([this] { OnPausedChanged(true); });
}

void TimePanel::OnSpeedChanged(float speed) {
    if (speed == 1) return _speed.Release();

    if (!_speed) _speed = Time().Slow("Time panel: speed");
    _speed.Set(speed);
}

}  // namespace engine
