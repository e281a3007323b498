#include "ui/competition/league/LeagueMatchInfo.h"

#include "competition/league/LeagueController.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/MatchStarter.h"
#include "core/text/LocalizationManager.h"
#include "devtools/files/FileMenus.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/MatchDurationWindow.h"

const engine::LayoutClass<LeagueMatchInfo> leagueMatchInfoClass{"LeagueMatchInfo"};

void LeagueMatchInfo::Show(League::Fixture fixture) {
    if (!fixture) return;

    _fixture = std::move(fixture);
    const auto nameOf = [](const std::string& id) {
        return engine::Text::Foreign(Grid::LGU->GetLeguePlayer(id)->PlayerData->Name);
    };
    _day->Set(LocalizationManager::Format("league.schedule.matchnumber.format", _fixture->day));
    _player->Set(nameOf(_fixture->playerID_0));
    _opponent->Set(nameOf(_fixture->playerID_1));
    _status->Set("vs");
    _info->Set("!: some info here \nfixture id: " + _fixture->id);
    Log::Write("Replay URL: " + _fixture->replayUrl);

    const bool isDue = _fixture->day == Grid::LGU->League->GetLeagueState().LeagueDay;
    const bool isOwn = _fixture->playerID_0 == Grid::PLC->PlayerData->ID;
    const bool canPlay = isDue && isOwn && _fixture->status == FixtureState::NotPlayed;
    _replayButton->SetActive(_fixture->IsRecordingAvailable());
    _playButton->SetActive(canPlay);
    _noActionText->SetActive(!canPlay && !_fixture->IsRecordingAvailable());
}

void LeagueMatchInfo::PlayMatch() {
    _playButton->SetActive(false);
    _replayButton->SetActive(false);
    UIManager::CloseWindow(UI::League::LeagueWindow::Id);
    MatchDurationWindow::ShowOrNot([fixture = _fixture] { Grid::SEC->Matches().StartLeagueMatch(fixture); });
}

void LeagueMatchInfo::ShowReplay() {
    if (auto* menu = dynamic_cast<FileLoadMenu*>(Grid::UI->GetMenu(UIMenuTypes::FileDownloader)))
        menu->Init(_fixture, _fixture->replayUrl);
    Host()->CloseAll();
}
