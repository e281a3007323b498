#include "ui/screens/match/MatchPortraits.h"

#include "data/catalogue/CoachInfo.h"
#include "data/profile/PlayerData.h"
#include "match/referee/MatchInfo.h"
#include "presentation/portraits/PortraitStudio.h"
#include "ui/framework/widgets/PortraitView.h"

void UI::Match::ShowPortraits(const MatchInfo& match, Controls::PortraitView& bottom, Controls::PortraitView& top,
                              PlayerCourtSides pointWinner) {
    using enum PortraitStudio::Mood;
    const auto moodOf = [&](PlayerCourtSides side) {
        if (pointWinner == PlayerCourtSides::None) return Calm;
        return pointWinner == side ? Glad : Annoyed;
    };
    bottom.SetPlayer(*match.PlayerData, moodOf(PlayerCourtSides::BottomPlayer));
    if (match.SelectedCoach) {
        top.SetPerson(match.SelectedCoach->Portrait);
    } else {
        top.SetPlayer(*match.OpponentData, moodOf(PlayerCourtSides::TopPlayer));
    }
}
