#pragma once

#include <array>

#include "engine/overlay/OverlayPanel.h"

class Character;

/// What a player's body does in a match, and what it has been ordered to do.
class MovementPanel : public engine::OverlayPanel {
public:
    MovementPanel();

    engine::overlay::Dropdown Player{"Player", {"Bottom", "Top"}};
    engine::overlay::Label Motion{"Motion"}, LastFade{"Last fade"}, Animator{"Animator"}, Bend{"Bend to the ball"};
    engine::overlay::Label LastReturn{"Last return was planned for"}, Played{"Played in this match"};

protected:
    void Refresh() override;

private:
    std::array<std::string, 2> _lastReturns;
};

/// Makes both players swing, run and celebrate as the developer chooses. A replay of such a match will differ from it.
class MovementRulesPanel : public engine::OverlayPanel {
public:
    MovementRulesPanel();

    engine::overlay::Dropdown Swing{"Swing of every return", {}}, Emotion{"Emotion after a point", {}};
    engine::overlay::Field ReturnHeight{"Ball's height at a return (m), 0 varies"};
    engine::overlay::Field ServeDelay{"Time to read a serve (s), -1 by skill"};
    engine::overlay::Toggle SprintCurve{"Sprints gather speed"}, StopFromSprint{"A sprint stops before it turns back"};
    engine::overlay::Toggle AllPoints{"Keep every point after the bounce"};
};
