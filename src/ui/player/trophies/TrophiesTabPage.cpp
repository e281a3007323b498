#include "ui/player/trophies/TrophiesTabPage.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Competitions.h"
#include "data/rules/NewMarks.h"
#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "profile/controller/PlayerController.h"
#include "services/social/ISocialService.h"
#include "ui/framework/widgets/UISpriteManager.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/trophies/TrophiesRenderer.h"

namespace UI::Player {
namespace {

const engine::LayoutClass<LeagueCupListItem> leagueCupListItemClass{"LeagueCupListItem"};
const engine::LayoutClass<TournamentTrophyListItem> tournamentTrophyListItemClass{"TournamentTrophyListItem"};
const engine::LayoutClass<TrophiesTabPage> trophiesTabPageClass{"TrophiesTabPage"};

template <class Trophy> bool IsNew(const Trophy& trophy) {
    return PlayerDataUtility::IsMarkedAsNew(*Grid::PLC->PlayerData, trophy);
}

void ShowCount(const engine::Ref<engine::SceneObject>& panel, const engine::Ref<engine::Text>& label, int count) {
    panel->SetActive(count > 1);
    label->Set(std::to_string(count));
}

/// Fills the list, and selects the first new trophy, or else the first one.
template <class Trophy> void Fill(AbstractListView& list, const std::vector<Trophy>& trophies) {
    if (trophies.empty()) return;

    const auto firstNew = std::ranges::find_if(trophies, IsNew<Trophy>);
    list.SetSelectedIndex(firstNew == trophies.end() ? 0 : static_cast<int>(firstNew - trophies.begin()));
    list.ScrollToSelection(/*immediate*/ true);
}

}  // namespace

// League cups

void LeagueCupListItem::OnSetData() {
    const PlayerData& profile = *Grid::PLC->PlayerData;
    const LeagueCupData& cups = Data();
    const std::int32_t level = PlayerDataUtility::GetLeagueCupLevel(profile, cups.Place);  // 0 if it is unknown
    _nameLabel->Set(PlayerDataUtility::GetLocalizedLeagueLevelName(level > 0 ? level : profile.LeagueLevel));
    ShowCount(_countPanel, _countLabel, cups.Count);
    _cupIcon->SetSprite(UISpriteManager::LoadCupIcon(cups.Place));
    _levelLabel->Set(level > 0 ? std::to_string(level) : "");
    if (const auto colors = UISpriteManager::GetLeagueCupGradient(cups.Place)) _levelLabel->SetColor(*colors);
    _newMarker->SetActive(IsNew(cups));
}

void LeagueCupListItem::OnSelected(bool isSelected) {
    ListItem::OnSelected(isSelected);
    if (!isSelected) return;

    _newMarker->SetActive(false);
    if (IsNew(Data())) Grid::PLC->RemoveNewMark(Data());
}

// Tournament trophies

void TournamentTrophyListItem::OnEnable() {
    ListItem::OnEnable();
    UIManager::AddInputProcessor(*this, InputLayer::Cards);
    WhileEnabled += List()->Scrolled().Connect(this, &TournamentTrophyListItem::OnScrolled);
}

/// The level at which the trophy was won. Trophies from an older version have none, and get the player's league level.
int TournamentTrophyListItem::Level() const {
    return Data().Level != 0 ? Data().Level : Grid::PLC->LeagueLevel();
}

void TournamentTrophyListItem::OnSetData() {
    TrophyView::HideLive();

    const ::Data::TournamentScheduleRecord& tournament = *Data().ScheduledTournament;
    _trophyIcon->SetSprite(TrophiesRenderer::Instance().GetSpriteForTournament(tournament, Data().Position, Level()));
    _nameLabel->Set(tournament.Tournament->LocalizedName());
    ShowCount(_countPanel, _countLabel, Data().Count);
    _newMarker->SetActive(IsNew(Data()));
}

void TournamentTrophyListItem::OnSelected(bool isSelected) {
    ListItem::OnSelected(isSelected);
    _lastScrollTime = engine::Time().Real();
    if (!isSelected) return _animatedTrophyImage->Hide();

    _newMarker->SetActive(false);
    if (IsNew(Data())) Grid::PLC->RemoveNewMark(Data());
}

void TournamentTrophyListItem::OnScrolled() {
    _lastScrollTime = engine::Time().Real();
    _animatedTrophyImage->Hide();
}

void TournamentTrophyListItem::OnFrame() {
    if (IsSelected() && engine::Time().Real() - _lastScrollTime > AnimateTrophyTimer) TurnTrophy();
    _trophyIcon->Object().SetActive(!_animatedTrophyImage->IsLive());
}

void TournamentTrophyListItem::OnPointerClick(const engine::PointerEvent& pointer) {
    if (IsSelected()) TurnTrophy();
    ListItem::OnPointerClick(pointer);
}

bool TournamentTrophyListItem::ProcessInput() {
    const bool isAsked = JoystickInputController::IsKeyDown(GamepadKey::ButtonY) ||
                         JoystickInputController::IsKeyDown(GamepadKey::ButtonA);
    if (!isAsked || !IsSelected() || !List()->IsSelected() || _animatedTrophyImage->IsLive()) return false;

    TurnTrophy();
    return true;
}

void TournamentTrophyListItem::TurnTrophy() {
    if (!_animatedTrophyImage->IsLive())
        _animatedTrophyImage->Show(*Data().ScheduledTournament, Data().Position, Level());
}

// The page

void TrophiesTabPage::OnCreate() {
    WhileAlive += _leagueTrophiesTabToggle->TabContent()->Shown.Connect(this, &TrophiesTabPage::ShowLeagueCups);
    WhileAlive +=
        _tournamentTrophiesTabToggle->TabContent()->Shown.Connect(this, &TrophiesTabPage::ShowTournamentTrophies);
}

void TrophiesTabPage::ShowLeagueCups() const {
    const std::vector<LeagueCupData>& cups = Grid::PLC->PlayerData->LeagueTrophies;
    _leagueTrophiesPlaceholder->SetActive(cups.empty());
    _leagueCupsList->SetData(cups);
    Fill(*_leagueCupsList, cups);
}

void TrophiesTabPage::ShowTournamentTrophies() const {
    const std::vector<TournamentTrophyData> trophies = GetTournamentTrophies();
    _tournamentTrophiesPlaceholder->SetActive(trophies.empty());
    _tournamentTrophiesList->SetData(trophies);
    Fill(*_tournamentTrophiesList, trophies);
}

std::vector<TournamentTrophyData> TrophiesTabPage::GetTournamentTrophies() {
    if (!ShowAllTournamentTrophies) return Grid::PLC->PlayerData->TournamentTrophies;

    std::vector<TournamentTrophyData> trophies;
    for (const ::Data::TournamentScheduleRecord& record : GameConfig::TournamentsSchedule()) {
        trophies.push_back(
            {.ScheduledTournament = &record, .Position = 1, .Count = 1, .Level = Grid::PLC->LeagueLevel()});
        trophies.push_back({.ScheduledTournament = &record, .Position = 2, .Count = 1});
    }
    return trophies;
}

void TrophiesTabPage::OnAchievementsClicked() {
    Grid::Social().ShowAchievements();
}

}  // namespace UI::Player
