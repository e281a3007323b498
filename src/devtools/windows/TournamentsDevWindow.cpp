/*
 * Shows the tournament schedule record by record and lets a developer replace it with an editable
 * copy. The override in GameConfig is the shared state: while it is set, the window lists it and
 * edits go into it, otherwise the catalogue's schedule is shown read-only. Switching goes through
 * SetSchedule, which also renews the trophies that point into the schedule, and then through
 * UpdateSchedule, which points the views at the new records. Each view keeps a pointer to its
 * record, so this second step must not be left out.
 */
#include "devtools/windows/TournamentsDevWindow.h"

#include "competition/league/League.h"
#include "competition/league/LeagueController.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "devtools/menu/ProfileAccess.h"
#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/competition/tournament/TournamentsTabPage.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/player/trophies/TrophiesTabPage.h"

namespace UI::DevTools {
namespace {

const engine::LayoutClass<TournamentScheduleRecordView> scheduleRecordViewClass{"TournamentScheduleRecordView"};
const engine::LayoutClass<TournamentsDevWindow> tournamentsWindowClass{"TournamentsDevWindow"};
const WindowSample tournamentsSample{"TournamentsDevWindow", TournamentsDevWindow::Show};

using Schedule = std::vector<Data::TournamentScheduleRecord>;

/// Kept until the program ends, because an announcement that waits to be shown may still point into one of them.
std::vector<Schedule> replacedSchedules;

/// Replaces the schedule, and updates the profile's trophies, which point into it.
void SetSchedule(std::optional<Schedule> schedule) {
    auto old = std::exchange(GameConfig::OverridenTournamentsSchedule, std::move(schedule));
    // Moving a vector hands over its storage, so the records keep their addresses and old pointers
    // into them stay valid. A copy would not do that.
    if (old) replacedSchedules.push_back(std::move(*old));
    if (!DeveloperProfile()) return;

    // Has to come after the exchange, so that the trophies are looked up in the new schedule.
    // Cached players and the league's rivals are dealt with below for the same reason.
    DeveloperProfile()->UpdateTrophies();
    Grid::PLC->PlayersCache.Invalidate();
    if (!Grid::LGU->League) return;
    for (const auto& rival : Grid::LGU->League->LeaguePlayers) {
        // A rival's data may be absent, and such a rival is passed over.
        if (rival->PlayerData) rival->PlayerData->UpdateTrophies();
    }
}

void Mark(std::set<std::string>& marks, const std::string& id, bool isMarked) {
    // Repeating a mark or removing one that is absent changes nothing. The casts to void give both
    // branches one type, since insert and erase return different ones.
    isMarked ? void(marks.insert(id)) : void(marks.erase(id));
}

}  // namespace

// Connects the handlers once for the life of the view. They look up _data when an event arrives,
// not now, so the same view can later be given another record through Init.
void TournamentScheduleRecordView::OnCreate() {
    // Takes the record's member as a pointer, so that one lambda serves all three times.
    const auto edits = [this](const auto& editor, std::int64_t Data::TournamentScheduleRecord::*time) {
        WhileAlive += editor->ValueChanged.Connect([this, time](std::int64_t value) { _data->*time = value; });
    };
    edits(_announceTime, &Data::TournamentScheduleRecord::AnnounceTime);
    edits(_startTime, &Data::TournamentScheduleRecord::StartTime);
    edits(_endTime, &Data::TournamentScheduleRecord::EndTime);
    WhileAlive += _announcedToggle->ValueChanged_E.Connect([this](bool isOn) {
        if (DeveloperProfile()) Mark(Grid::PLC->Hints().AnnouncedStartedTournaments, _data->Id, isOn);
    });
    WhileAlive += _viewedToggle->ValueChanged_E.Connect([this](bool isOn) {
        if (DeveloperProfile()) Mark(Grid::PLC->Hints().ViewedTournaments, _data->Id, isOn);
    });
}

void TournamentScheduleRecordView::Init(Data::TournamentScheduleRecord& record) {
    // Keeps the address and not a copy, so edits reach the schedule itself. The record must stay
    // in place until the next Init.
    _data = &record;
    UpdateView();
}

void TournamentScheduleRecordView::UpdateView() {
    const Data::TournamentInfo& tournament = *_data->Tournament;
    _idText->Set(_data->Id);
    _nameText->Set(tournament.Difficulty == Data::TournamentDifficulty::None
                       ? tournament.LocalizedName()
                       : engine::Format("{0} ({1})", tournament.LocalizedName(), tournament.LocalizedDifficulty()));
    ShowTime(*_announceTime, *_neverAnnouncedPanel, _data->AnnounceTime);
    ShowTime(*_startTime, *_alwaysAvailablePanel, _data->StartTime);
    ShowTime(*_endTime, *_neverEndsPanel, _data->EndTime);

    // A tournament without a start time has no marks to show, and without a profile there are no
    // hints to read them from.
    const bool hasMarks = _data->StartTime > 0 && DeveloperProfile();
    _announcedToggle->Object().SetActive(hasMarks);
    _viewedToggle->Object().SetActive(hasMarks);
    if (!hasMarks) return;
    // Set without notice, because the handlers from OnCreate would otherwise write the marks back
    // while they are being displayed.
    _announcedToggle->Set(Grid::PLC->Hints().AnnouncedStartedTournaments.contains(_data->Id), /*notify*/ false);
    _viewedToggle->Set(Grid::PLC->Hints().ViewedTournaments.contains(_data->Id), /*notify*/ false);
}

void TournamentScheduleRecordView::ShowTime(TimestampEditBox& editor, engine::SceneObject& otherwise,
                                            std::int64_t time) {
    // Exactly one of the two is visible. A time of 0 or less shows the panel and leaves the
    // editor's old value hidden, while 1 or more shows the editor.
    otherwise.SetActive(time <= 0);
    editor.Object().SetActive(time > 0);
    if (time <= 0) return;

    editor.SetValue(time);
    // Without an override the record belongs to the catalogue, which must not be edited from here.
    editor.SetReadOnly(!GameConfig::OverridenTournamentsSchedule);
}

void TournamentsDevWindow::Show() {
    UIManager::Open<TournamentsDevWindow>("TournamentsDevWindow", /*closeOthers*/ true).Init();
}

void TournamentsDevWindow::Init() {
    // Set without notice, since the handler would replace an existing override with a fresh copy
    // and lose its edits.
    _overrideToggle->Set(GameConfig::OverridenTournamentsSchedule.has_value(), /*notify*/ false);
    _showAllScheduleToggle->Set(League::TournamentsTabPage::ShowAllSchedule, /*notify*/ false);
    _showAllCups->Set(Player::TrophiesTabPage::ShowAllTournamentTrophies, /*notify*/ false);
    UpdateSchedule();
}

void TournamentsDevWindow::UpdateSchedule() {
    std::vector<Data::TournamentScheduleRecord>& schedule = GameConfig::OverridenTournamentsSchedule
                                                                ? *GameConfig::OverridenTournamentsSchedule
                                                                : Grid::Data().Tournaments.Schedule;
    // Views are reused and never removed. With 3 views and 5 records two are created; if the
    // schedule later shrinks to 3, the last two are merely hidden by the loop below.
    while (_scheduleRecords.size() < schedule.size()) {
        _scheduleRecords.emplace_back(
            &_scheduleRecordTemplate.Instantiate<TournamentScheduleRecordView>(_scheduleHost.Get()));
    }
    for (std::size_t i = 0; i < _scheduleRecords.size(); ++i) {
        _scheduleRecords[i]->Object().SetActive(i < schedule.size());
        if (i < schedule.size()) _scheduleRecords[i]->Init(schedule[i]);
    }
}

void TournamentsDevWindow::OnShowAllTrophiesToggled(bool isOn) {
    Player::TrophiesTabPage::ShowAllTournamentTrophies = isOn;
}

void TournamentsDevWindow::OnShowAllScheduleToggled(bool isOn) {
    League::TournamentsTabPage::ShowAllSchedule = isOn;
}

void TournamentsDevWindow::OnOverrideScheduleToggled(bool isOn) {
    // Switching on copies the catalogue's schedule, so edits leave the original untouched.
    // Switching off drops the override, and a later switch on starts from the catalogue again.
    SetSchedule(isOn ? std::optional(Grid::Data().Tournaments.Schedule) : std::nullopt);
    UpdateSchedule();
}

}  // namespace UI::DevTools
