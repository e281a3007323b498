#include "ui/screens/match/MatchPortraits.h"

#include "data/catalogue/CoachInfo.h"
#include "data/profile/PlayerData.h"
#include "match/referee/MatchInfo.h"
#include "ui/framework/widgets/PortraitView.h"

void UI::Match::ShowPortraits(const MatchInfo& match, Controls::PortraitView& bottom, Controls::PortraitView& top) {
    bottom.SetPlayer(*match.PlayerData);
    if (match.SelectedCoach) {
        top.SetPerson(match.SelectedCoach->Portrait);
    } else {
        top.SetPlayer(*match.OpponentData);
    }
}
