#include "ui/screens/match/MatchPortraits.h"

#include "data/catalogue/CharacterSkinInfo.h"
#include "data/catalogue/CoachInfo.h"
#include "data/rules/Ownership.h"
#include "match/referee/MatchInfo.h"
#include "ui/framework/widgets/PortraitView.h"

void UI::Match::ShowPortraits(const MatchInfo& match, Controls::PortraitView& bottom, Controls::PortraitView& top) {
    bottom.SetPerson(PlayerDataUtility::GetSkin(*match.PlayerData).PortraitPath);
    top.SetPerson(match.SelectedCoach ? match.SelectedCoach->Portrait
                                      : PlayerDataUtility::GetSkin(*match.OpponentData).PortraitPath);
}
