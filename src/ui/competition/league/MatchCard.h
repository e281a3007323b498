#pragma once

#include "data/catalogue/ClubTypes.h"
#include "engine/ui/graphics/Image.h"
#include "ui/player/portrait/Portrait.h"

struct LeagueFixtures;

namespace UI::League {

/// Who plays a fixture, where, and how it ended: the layout "League/MatchCard", for leagues and tournaments alike.
class MatchCard : public engine::Component {
public:
    engine::Event<> OpponentClicked;

    void Show(const LeagueFixtures& fixture, const PlayerData& player, const PlayerData& opponent,
              ClubTypes location) const;

    Portrait& PlayerPortrait() const { return *_playerPortrait; }
    Portrait& OpponentPortrait() const { return *_opponentPortrait; }

    template <class V> static void Fields(V& v) {
        v("_playerPortrait", &MatchCard::_playerPortrait);
        v("_opponentPortrait", &MatchCard::_opponentPortrait);
        v("_clubImage", &MatchCard::_clubImage);
        v("_clanBadge", &MatchCard::_clanBadge);
        v("_clanName", &MatchCard::_clanName);
        v("_versus", &MatchCard::_versus);
        v("_scoreLabel", &MatchCard::_scoreLabel);
        v("_setsLabel", &MatchCard::_setsLabel);
        v("opponent-click", &MatchCard::OpponentClicked);
        v("OnOpponentClicked", &MatchCard::OnOpponentClicked);
    }

private:
    void OnOpponentClicked() { OpponentClicked.Raise(); }

    engine::Ref<Portrait> _playerPortrait, _opponentPortrait;
    engine::Ref<engine::Image> _clubImage;
    engine::Ref<engine::SceneObject> _clanBadge, _versus;
    engine::Ref<engine::Text> _clanName, _scoreLabel, _setsLabel;
};

/// Tells a player who has never done so that the opponent's portrait can be pressed.
class PlayerDetailsHint : public engine::Component {
public:
    void OnClicked() { _hintPanel->SetActive(false); }

    template <class V> static void Fields(V& v) {
        v("_hintPanel", &PlayerDetailsHint::_hintPanel);
        v("OnClicked", &PlayerDetailsHint::OnClicked);
    }

private:
    void OnEnable() override;

    engine::Ref<engine::SceneObject> _hintPanel;
};

}  // namespace UI::League
