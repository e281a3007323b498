#pragma once

#include "engine/overlay/OverlayPanel.h"

// How taps and swipes become shots, and what a match is played with. No switch of these panels is kept.

/// The timing and the power of swipes, and the shortest one.
class SwipeInputControlUI : public engine::OverlayPanel {
public:
    SwipeInputControlUI();

    engine::overlay::Field EarlyPower{"Power, early"}, GoodPower{"Power, good"}, PerfectPower{"Power, perfect"};
    engine::overlay::Field LatePower{"Power, late"};
    engine::overlay::Field BeforePerfect{"Perfect before (s)"}, AfterPerfect{"Perfect after (s)"};
    engine::overlay::Toggle ShotCircle{"Shot circle for swipes"}, NoMiss{"A perfect swipe never misses"};
    engine::overlay::Toggle ConstantTiming{"Constant timing"};
    engine::overlay::Field OptimalTiming{"Best timing (s)"}, MinimumLength{"Shortest (inch)"};
    engine::overlay::Label ScreenDensity;
    engine::overlay::Toggle ShowLength{"Show its length on the screen"};
    engine::overlay::Button ReportSwipe{"The last swipe was wrong"};
    engine::overlay::Label LastSwipe;

protected:
    void Refresh() override;

private:
    static void OnIncorrectswipeInput();
};

/// The power shot; a replay refuses it.
class PowerShotSwitchUI : public engine::OverlayPanel {
public:
    PowerShotSwitchUI();

    engine::overlay::Toggle PowerShot{"Power shot"};
    engine::overlay::Label Refusal;
};

/// Whether runs and shots tire, from the next match on.
class StaminaBarsUI : public engine::OverlayPanel {
public:
    StaminaBarsUI();

    engine::overlay::Toggle Stamina{"Stamina"};
};

/// The ball's mark on the court.
class BallFootprintControlsUI : public engine::OverlayPanel {
public:
    BallFootprintControlsUI();

    engine::overlay::Field Radius{"Radius factor"};
    engine::overlay::Toggle AdjustsNearLines{"Agrees with the call near lines"};
    engine::overlay::Field OutThreshold{"Gap when out (m)"};
};

/// The pace that the session keeps through pauses.
class TimeSliderUI : public engine::OverlayPanel {
public:
    TimeSliderUI();

    engine::overlay::Slider Scale{"Time scale", 0, 4, 1};
};

/// Whose mouse button is whose.
class InvertPlayerInputUI : public engine::OverlayPanel {
public:
    InvertPlayerInputUI();

    engine::overlay::Toggle Inverted{"The other button commands the player"};
};

/// Whether a match shows where the screen is touched.
class DisplayScreenInputUI : public engine::OverlayPanel {
public:
    DisplayScreenInputUI();

    engine::overlay::Toggle Touches{"Show touches"};
};
