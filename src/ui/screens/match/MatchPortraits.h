#pragma once

struct MatchInfo;
namespace UI::Controls {
class PortraitView;
}

namespace UI::Match {

/// Shows the heads of the two who play. In a training the top one is the coach's.
void ShowPortraits(const MatchInfo& match, Controls::PortraitView& bottom, Controls::PortraitView& top);

}  // namespace UI::Match
