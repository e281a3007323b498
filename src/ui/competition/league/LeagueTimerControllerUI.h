#pragma once

#include "engine/ui/controls/Toggle.h"

/// Answers a switch for a league timer, which the game does not have: the toggle beside it is turned on whenever it is
/// shown, and turning it off changes nothing.
class LeagueTimerControllerUI : public engine::Component {
public:
    void EnableTimer(bool state);

    template <class V> static void Fields(V& v) { v("EnableTimer", &LeagueTimerControllerUI::EnableTimer); }

protected:
    void OnEnable() override;
};
