#include "ui/player/portrait/Portrait.h"

#include "data/catalogue/CharacterSkinInfo.h"
#include "data/catalogue/CoachInfo.h"
#include "data/rules/Ownership.h"

const engine::LayoutClass<Portrait> portraitClass{"Portrait"};

void Portrait::SetPlayerData(const PlayerData& playerData) {
    _head->SetPerson(PlayerDataUtility::GetSkin(playerData).PortraitPath);
    if (_nameText) _nameText->Set(engine::Text::Foreign(playerData.Name));

    const Data::LeagueResult last =
        playerData.LastLeagues.empty() ? Data::LeagueResult{} : playerData.LastLeagues.back();
    _head->SetCup(last.Place);
    _head->SetLevel(last.HasCup() ? std::optional(last.Level) : std::nullopt);
}

void Portrait::SetCoachData(const Data::CoachInfo& coach) {
    _head->SetPerson(coach.Portrait);
    if (_nameText) _nameText->Set(coach.LocalizedName());

    _head->SetCup(0);
    _head->SetLevel(std::nullopt);
}
