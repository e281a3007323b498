#pragma once

struct MatchInfo;
namespace UI::Controls {
class PortraitView;
}

namespace UI::Match {

/// The heads of the two who play; the top one is the coach's when a coach plays.
void ShowPortraits(const MatchInfo& match, Controls::PortraitView& bottom, Controls::PortraitView& top);

}  // namespace UI::Match
