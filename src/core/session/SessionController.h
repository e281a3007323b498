#pragma once

#include <memory>

#include "engine/Component.h"

struct MatchInfo;

/// The running session of the game. There is one: Grid::SEC.
class SessionController : public engine::Component {
public:
    /// The match being prepared or played; none in the club.
    std::shared_ptr<MatchInfo> CurrentMatch;
};
