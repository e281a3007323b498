#include "ui/competition/league/LeagueMatchInfoView.h"

#include "backend/files/FileManager.h"
#include "competition/league/LeagueController.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Competitions.h"
#include "profile/controller/PlayerController.h"
#include "profile/offers/UnspentPoints.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/framework/texts/Figures.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/menus/badges/BadgeController.h"
#include "ui/player/window/PlayerWindow.h"
#include "ui/screens/results/LeagueStep.h"

namespace UI::League {
namespace {

/// The text that stands in place of the button.
const char* WhyThereIsNothingToDo(FixtureState status) {
    switch (status) {
        case FixtureState::NotPlayed: return "league.play.completeprevious";
        case FixtureState::Reserved: return "league.play.agent";
        default: return "league.message.replay.sv";
    }
}

/// How the last match against somebody from the last season ended.
std::string LastMeeting(const LeagueFixtures& fixture, const PlayerData& opponent) {
    if (!fixture.IsRematch()) return "";

    const bool wasWon = fixture.score_0 > fixture.score_1;
    return LocalizationManager::Format(
        wasWon ? "league.rival.beaten.format" : "league.rival.won.format", engine::Text::Foreign(opponent.Name),
        Figures::Score(std::max(fixture.score_0, fixture.score_1), std::min(fixture.score_0, fixture.score_1)));
}

/// What makes the match special; empty if nothing does.
std::string Story(const LeagueFixtures& fixture, const PlayerData& opponent) {
    if (const std::string stake = LeagueStep::StakeOf(*Grid::LGU->League, fixture); !stake.empty()) return stake;
    return LastMeeting(fixture, opponent);
}

std::ptrdiff_t MatchesLeftInSeason() {
    return std::ranges::count_if(Grid::LGU->League->Fixtures, [](const auto& fixture) {
        return fixture->playerID_0 == Grid::PLC->PlayerData->ID && fixture->status == FixtureState::NotPlayed;
    });
}

/// Leads back to the match.
engine::Routine SpendSkillPoints() {
    const WaitForClosing closing(Player::PlayerWindow::Show());
    co_await closing;
    LeagueWindow::Show();
}

}  // namespace

const engine::LayoutClass<LeagueMatchInfoView> leagueMatchInfoViewClass{"LeagueMatchInfoView"};

void LeagueMatchInfoView::OnEnable() {
    WhileEnabled += PlayerController::EnergyChanged.Connect([this](int) { UpdatePlayButton(); });
    WhileEnabled += FileManager::UploadStarted.Connect(this, &LeagueMatchInfoView::UpdatePlayButton);
    WhileEnabled += FileManager::UploadCompleted.Connect(this, &LeagueMatchInfoView::UpdatePlayButton);
    UpdatePlayButton();
}

void LeagueMatchInfoView::SetLeagueFixture(std::shared_ptr<LeagueFixtures> fixture) {
    _fixture = std::move(fixture);
    _details->SetActive(_fixture != nullptr);
    _completeNote->SetActive(!_fixture);
    if (!_fixture) return;

    AutobugAssertation::IsNotNull(Grid::LGU->League, "League is null but LeagueMatchInfoView is opened");
    const auto player = Grid::LGU->FindPlayerData(_fixture->playerID_0);
    const auto opponent = Grid::LGU->FindPlayerData(_fixture->playerID_1);
    AutobugAssertation::IsNotNull(player, "Player is not found in league");
    AutobugAssertation::IsNotNull(opponent, "Opponent not found in league");

    _card->Show(*_fixture, *player, *opponent, opponent->PlayerClubParams.ClubType);
    _dayText->Set(LocalizationManager::Format("league.schedule.matchnumber.format", _fixture->day));
    _leagueLevelLabel->Set(PlayerDataUtility::GetLocalizedLeagueLevelName(*Grid::PLC->PlayerData));
    const std::string story = Story(*_fixture, *opponent);
    _rival->SetActive(!story.empty());
    _rivalLabel->Set(story);
    UpdatePlayButton();
}

void LeagueMatchInfoView::UpdatePlayButton() {
    if (!_fixture) return;

    const PlayerController& player = *Grid::PLC;
    const bool isToPlay = _fixture->status == FixtureState::NotPlayed;
    const bool canPress = isToPlay ? _fixture == Grid::LGU->NextFixture() : _fixture->IsRecordingAvailable();
    const bool costsEnergy = isToPlay && !player.HasUnlimitedGameplay();
    const bool lacksEnergy = !player.CanPay(GameConfig::LeagueMatchPriceEnergy) &&
                             player.Energy() < GameConfig::LeagueMatchPriceEnergy.Value;

    _playWatchButton->Object().SetActive(canPress);
    _playWatchButtonText->Set(LocalizationManager::Text(isToPlay ? "league.selectBtn.play" : "league.selectBtn.watch"));
    _playPrice->SetPrice(GameConfig::LeagueMatchPricePremium);
    _playPrice->Object().SetActive(canPress && costsEnergy && lacksEnergy);
    _playWatchMessageText->Object().SetActive(!canPress);
    _playWatchMessageText->Set(LocalizationManager::Text(WhyThereIsNothingToDo(_fixture->status)));
    _energyPanel->SetActive(costsEnergy);

    const std::int32_t skillPoints = Badges::BadgeController::GetSkillPointsToSpend();
    const bool areManyPoints = isToPlay && canPress && skillPoints >= Hints::UnspentPoints::WorthAWord;
    _skillPointsButton->SetActive(areManyPoints);
    _skillPointsText->Set(LocalizationManager::Format("league.play.skillpoints.format", Figures::Count(skillPoints)));

    const std::int32_t matchesToBreak = player.Energy() / GameConfig::LeagueMatchPriceEnergy.Value;
    _breakNote->Object().SetActive(canPress && costsEnergy && !lacksEnergy && matchesToBreak < MatchesLeftInSeason() &&
                                   !areManyPoints);  // there is room for one of the two
    _breakNote->Set(LocalizationManager::Format("league.play.break.format", matchesToBreak));
}

void LeagueMatchInfoView::OnSkillPointsClicked() {
    engine::Runner::Start(SpendSkillPoints());
}

}  // namespace UI::League
