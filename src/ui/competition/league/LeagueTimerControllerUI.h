#pragma once

#include "engine/ui/controls/Toggle.h"

/// Holds the switch of a timer that the league does not have: the toggle beside it stands on whenever it is shown.
class LeagueTimerControllerUI : public engine::Component {
public:
    void EnableTimer(bool state);

    template <class V> static void Fields(V& v) { v("EnableTimer", &LeagueTimerControllerUI::EnableTimer); }

protected:
    void OnEnable() override;
};
