#pragma once

#include <array>

#include "engine/overlay/OverlayPanel.h"

class Character;

/// What a player's body is doing in a match, and what it has been told to do.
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

/// Makes both players swing, run and rejoice as the developer wants. A replay of such a match takes another course.
class MovementRulesPanel : public engine::OverlayPanel {
public:
    MovementRulesPanel();

    engine::overlay::Dropdown Swing{"Swing of every return", {}}, Emotion{"Emotion after a point", {}};
    engine::overlay::Field ReturnHeight{"Ball's height at a return (m), 0 varies"};
    engine::overlay::Field ServeDelay{"Time to read a serve (s), -1 by skill"};
    engine::overlay::Toggle SprintCurve{"Sprints gather speed"}, StopFromSprint{"A sprint stops before it turns back"};
    engine::overlay::Toggle AllPoints{"Keep every point after the bounce"};
};
