#include "ui/player/trophies/TournamentLogoView.h"

#include "core/util/ConvertUtility.h"
#include "data/catalogue/TournamentInfo.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/widgets/UISpriteManager.h"

const engine::LayoutClass<TournamentLogoView> tournamentLogoViewClass{"TournamentLogoView"};

void TournamentLogoView::Init(const Data::TournamentInfo& tournament, int level) const {
    if (_logoImage) _logoImage->SetSprite(UISpriteManager::GetTournamentLogo(tournament.Logo));
    _levelLabel->Set(ConvertUtility::ToRomanNumber(level));
    _levelLabel->Object().SetActive(level > 0);  // an empty label would leave a gap before the stars
    for (std::size_t i = 0; i < _difficultyStars.size(); ++i)
        _difficultyStars[i]->SetActive(static_cast<int>(i) < static_cast<int>(tournament.Difficulty));
}
