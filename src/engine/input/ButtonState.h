#pragma once

namespace engine {

/// A key or button in this frame's snapshot. It changes at most once a frame, so no press is ever lost.
class ButtonState {
public:
    /// Seconds of real time between two repeats.
    static constexpr double RepeatInterval = 0.2;

    bool IsHeld() const { return _isHeld; }
    bool WasPressed() const { return _isHeld && _hasChanged; }
    bool WasReleased() const { return !_isHeld && _hasChanged; }

    /// True at the press, and then at fixed intervals for as long as it is held.
    bool Repeats() const { return _repeats; }

    /// For the owner of the snapshot, once a frame.
    void Update(bool isHeld, double realTime) {
        _hasChanged = isHeld != _isHeld;
        _isHeld = isHeld;
        if (WasPressed()) _nextRepeat = realTime;

        _repeats = false;
        for (; _isHeld && _nextRepeat <= realTime + 1e-6; _nextRepeat += RepeatInterval) _repeats = true;
    }

private:
    bool _isHeld = false, _hasChanged = false, _repeats = false;
    double _nextRepeat = 0;
};

}  // namespace engine
