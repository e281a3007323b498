#pragma once

#include "engine/overlay/OverlayPanel.h"

// Panels for how taps and swipes become shots, and for other conditions of a match. None of their settings is stored.

/// The timing and the power of swipes, and how short a swipe may be.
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

/// Turns the power shot on and off; not during a replay.
class PowerShotSwitchUI : public engine::OverlayPanel {
public:
    PowerShotSwitchUI();

    engine::overlay::Toggle PowerShot{"Power shot"};
    engine::overlay::Label Refusal;
};

/// Turns stamina on and off, from the next match on.
class StaminaBarsUI : public engine::OverlayPanel {
public:
    StaminaBarsUI();

    engine::overlay::Toggle Stamina{"Stamina"};
};

/// The mark that the ball leaves on the court.
class BallFootprintControlsUI : public engine::OverlayPanel {
public:
    BallFootprintControlsUI();

    engine::overlay::Field Radius{"Radius factor"};
    engine::overlay::Toggle AdjustsNearLines{"Agrees with the call near lines"};
    engine::overlay::Field OutThreshold{"Gap when out (m)"};
};

/// The speed of the game, which also returns after a pause.
class TimeSliderUI : public engine::OverlayPanel {
public:
    TimeSliderUI();

    engine::overlay::Slider Scale{"Time scale", 0, 4, 1};
};

/// Exchanges the mouse buttons that command the player and the opponent.
class InvertPlayerInputUI : public engine::OverlayPanel {
public:
    InvertPlayerInputUI();

    engine::overlay::Toggle Inverted{"The other button commands the player"};
};

/// Chooses whether a match shows where the screen is touched.
class DisplayScreenInputUI : public engine::OverlayPanel {
public:
    DisplayScreenInputUI();

    engine::overlay::Toggle Touches{"Show touches"};
};
