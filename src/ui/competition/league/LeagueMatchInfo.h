#pragma once

#include "competition/league/League.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/tabs/PageView.h"

/// For developers: the bare facts of a league match. A row of the schedule that is held down brings it into the league
/// window's left panel.
class LeagueMatchInfo : public UI::UIPage {
public:
    /// Shows the page for that match; does nothing for none.
    void Show(League::Fixture fixture);

    template <class V> static void Fields(V& v) {
        v("day", &LeagueMatchInfo::_day);
        v("player_0", &LeagueMatchInfo::_player);
        v("player_1", &LeagueMatchInfo::_opponent);
        v("status", &LeagueMatchInfo::_status);
        v("info", &LeagueMatchInfo::_info);
        v("playBtn", &LeagueMatchInfo::_playButton);
        v("replayBtn", &LeagueMatchInfo::_replayButton);
        v("noActionText", &LeagueMatchInfo::_noActionText);
        v("PlayMatch", &LeagueMatchInfo::PlayMatch);
        v("ShowReplay", &LeagueMatchInfo::ShowReplay);
    }

private:
    void PlayMatch();
    /// Hands the recording to the developers' download menu.
    void ShowReplay();

    engine::Ref<engine::Text> _day, _player, _opponent, _status, _info;
    engine::Ref<engine::SceneObject> _playButton, _replayButton, _noActionText;
    League::Fixture _fixture;
};
