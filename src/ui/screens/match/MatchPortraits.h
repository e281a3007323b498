#pragma once

#include "core/types/PlayerCourtSides.h"

struct MatchInfo;
namespace UI::Controls {
class PortraitView;
}

namespace UI::Match {

/// Shows the heads of the two who play. In a training the top one is the coach's. Whoever has won the point smiles, and
/// the other one frowns; with `None` both are calm.
void ShowPortraits(const MatchInfo& match, Controls::PortraitView& bottom, Controls::PortraitView& top,
                   PlayerCourtSides pointWinner = PlayerCourtSides::None);

}  // namespace UI::Match
