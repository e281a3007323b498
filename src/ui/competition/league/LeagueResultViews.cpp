#include "ui/competition/league/LeagueResultViews.h"

#include "competition/league/League.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/rules/Competitions.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace UI::League {

const engine::LayoutClass<SprintLeagueResultView> sprintLeagueResultViewClass{"SprintLeagueResultView"};
const engine::LayoutClass<LeagueResultView> leagueResultViewClass{"LeagueResultView"};

void SprintLeagueResultView::SetPlayer(const LeaguePlayer& player) const {
    _positionLabel->Set(std::to_string(player.Position));
    _leagueLevelLabel->Set(PlayerDataUtility::GetLocalizedLeagueLevelName(*player.PlayerData));
    _portrait->SetPlayerData(*player.PlayerData);
}

void LeagueResultView::SetData(const Data::LeagueResult& result) const {
    _portrait->SetPlayerData(*Grid::PLC->PlayerData);
    _placeLabel->Set(PlayerDataUtility::GetLocalizedPlace(result.Place));
    _leagueLevelLabel->Set(PlayerDataUtility::GetLocalizedLeagueLevelName(result.Level));
    _wonCountLabel->Set(std::to_string(result.Wins));
    _lostCountLabel->Set(std::to_string(result.Loses));
    _reward->SetData(result.Reward);
    ShowCup(result);
}

void LeagueResultView::ShowCup(const Data::LeagueResult& result) const {
    _cupIcon->Object().Parent()->SetActive(result.HasCup());
    if (!result.HasCup()) return;

    constexpr std::array CupKeys{"leagueended.place.gold", "leagueended.place.silver", "leagueended.place.bronze"};
    const engine::Gradient metal = UISpriteManager::GetLeagueCupGradient(result.Place).value();
    _cupIcon->SetSprite(UISpriteManager::LoadCupIcon(result.Place));
    _cupLabel->Set(LocalizationManager::Text(CupKeys.at(result.Place - 1)));
    _cupLabel->SetColor(metal);
    _cupLeagueLevelLabel->Set(std::to_string(result.Level));
    _cupLeagueLevelLabel->SetColor(metal);
}

}  // namespace UI::League
