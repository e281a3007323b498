#include "engine/scene/Clock.h"

#include <algorithm>
#include <cmath>

#include "engine/tasks/MainQueue.h"

namespace engine {

Clock::Share& Clock::Share::operator=(Share&& other) noexcept {
    if (this != &other) {
        Release();
        _id = std::exchange(other._id, 0);
    }
    return *this;
}

void Clock::Share::Release() {
    if (_id == 0) return;
    MainQueue::BeginInvoke([id = std::exchange(_id, 0)] {
        std::erase_if(Time()._multipliers, [id](const Multiplier& multiplier) { return multiplier.Id == id; });
        Time().UpdateScale();
    });
}

void Clock::Factor::Set(float factor) {
    for (Multiplier& multiplier : Time()._multipliers) {
        if (multiplier.Id == _id) multiplier.Value = factor;
    }
    Time().UpdateScale();
}

Clock::Hold Clock::Pause(std::string reason) {
    Hold hold;
    hold._id = AddMultiplier(0, std::move(reason));
    return hold;
}

Clock::Factor Clock::Slow(std::string reason) {
    Factor factor;
    factor._id = AddMultiplier(1, std::move(reason));
    return factor;
}

void Clock::SetBase(float scale) {
    _base = scale;
    UpdateScale();
}

void Clock::SetOverride(std::optional<float> scale) {
    _override = scale;
    UpdateScale();
}

std::vector<std::string> Clock::Reasons() const {
    std::vector<std::string> reasons;
    for (const Multiplier& multiplier : _multipliers) reasons.push_back(multiplier.Reason);
    return reasons;
}

float Clock::ShownFraction() const {
    // A pause shows the last step, and so does the time after it: nothing may run backwards on resuming.
    if (!_isShownBetweenSteps || _hasStoodSinceLastStep) return 1;
    return std::min(1.0f, static_cast<float>(_owed) / StepLength);
}

void Clock::Advance(double realSeconds) {
    _realDelta = std::llround(std::max(0.0, realSeconds) * 1e9);
    _gameDelta = std::llround(std::min(static_cast<double>(_realDelta) * _scale, _maxFrameStep * 1e9));
    _real += _realDelta;
    _game += _gameDelta;
    _owed += _gameDelta;
}

bool Clock::BeginStepIfDue() {
    if (_scale == 0) _owed %= StepLength;
    if (_owed < StepLength) return false;

    _owed -= StepLength;
    ++_steps;
    _isInStep = true;
    _hasStoodSinceLastStep = false;
    return true;
}

std::int64_t Clock::AddMultiplier(float value, std::string reason) {
    static std::int64_t lastId = 0;  // outlives a reset, so that a late release cannot end somebody else's hold
    _multipliers.push_back({++lastId, value, std::move(reason)});
    UpdateScale();
    return lastId;
}

void Clock::UpdateScale() {
    float scale = _override.value_or(_base);
    for (const Multiplier& multiplier : _multipliers) scale *= multiplier.Value;
    _scale = scale > 0 ? scale : 0;
    if (_scale == 0) _hasStoodSinceLastStep = true;
}

}  // namespace engine
