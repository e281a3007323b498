#include "core/session/match/MatchDescriptions.h"

#include "competition/league/LeagueController.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Competitions.h"
#include "data/rules/ProfileQueries.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"

namespace Session::Describe {
namespace {

const Data::CoachInfo& FirstBuiltInCoach() {
    return GameConfig::Coaches().front();
}

const PlayerData& OwnProfile() {
    return *Grid::PLC->PlayerData;
}

void FillLeagueLevel(PlayerData& opponent) {
    if (opponent.LeagueLevel == 0) opponent.LeagueLevel = Grid::PLC->LeagueLevel();
}

Match TiebreakAtHome(MatchTypes type, std::shared_ptr<PlayerData> opponent) {
    return std::make_shared<MatchInfo>(
        MatchInfo{.Type = type,
                  .PlayerData = Grid::PLC->PlayerData,
                  .OpponentData = std::move(opponent),
                  .ChosenLocation = PlayerDataUtility::GetCurrentLocation(OwnProfile())});
}

Match InChosenFormat(MatchTypes type, std::shared_ptr<PlayerData> opponent) {
    const Match match = TiebreakAtHome(type, std::move(opponent));
    match->IsTieBreakOnly = Grid::JDG->PlayTiebreakOnly;
    if (!match->IsTieBreakOnly) {
        match->SetsCount = Grid::JDG->TotalSets;
        match->GamesCount = Grid::JDG->GamesInSet;
    }
    return match;
}

Match AgainstCoach(const Data::CoachInfo& coach, TrainingType type, const PlayerData& skillsOf,
                   const std::optional<Data::PlayerAgent>& agent) {
    const bool isAdjusted = type == TrainingType::Basic;
    const Match match = InChosenFormat(
        MatchTypes::Training,
        CharactersManager::CreateCoachData(skillsOf, coach, agent.value_or(Data::PlayerAgent()), isAdjusted));
    match->TrainingType = type;
    match->SelectedCoach = &coach;
    match->IsHelpMatch =
        type != TrainingType::Mirror && TutorialManager::IsTutorialMatch && TutorialManager::IsTutorialComplete;
    return match;
}

}  // namespace

Match FreeHits() {
    const Match match = InChosenFormat(
        MatchTypes::Free, CharactersManager::CreateCoachData(OwnProfile(), FirstBuiltInCoach(), {}, /*adjust*/ false));
    match->IsTieBreakOnly = true;
    return match;
}

Match Tutorial(TutorialType lesson, bool isTutorialComplete, bool isFullMatchRequested) {
    const Match match =
        TiebreakAtHome(MatchTypes::Tutorial,
                       CharactersManager::CreateCoachData(OwnProfile(), FirstBuiltInCoach(), {}, /*adjust*/ true));
    match->SelectedCoach = &FirstBuiltInCoach();
    match->TutorialType = lesson;
    match->IsHelpMatch = isTutorialComplete && !isFullMatchRequested;
    match->IsFirstTutorialMatch = !isTutorialComplete;
    match->IsDisplayPreMatchAnimation = lesson == TutorialType::Common;
    return match;
}

Match Mirror(PlayerData& opponent, const Data::CoachInfo& coach) {
    FillLeagueLevel(opponent);
    return AgainstCoach(coach, TrainingType::Mirror, opponent, opponent.Agent);
}

Match Training(const Data::CoachInfo& coach, TrainingType type) {
    const auto rival = type == TrainingType::Advanced ? Grid::LGU->GetPlayerForAdvancedTraining() : nullptr;
    if (!rival) return AgainstCoach(coach, type, OwnProfile(), std::nullopt);

    PlayerData& profile = *rival->PlayerData;
    if (profile.LeagueLevel != 0) return AgainstCoach(coach, type, profile, std::nullopt);

    FillLeagueLevel(profile);
    AutobugAssertation::IsNotNull(Grid::LGU->GetLeguePlayer(profile.ID), "opponentInfo != null");
    return AgainstCoach(coach, type, profile, profile.Agent);
}

Match League(const LeagueFixtures& fixture) {
    const auto opponent = Grid::LGU->GetLeguePlayer(fixture.playerID_1);
    AutobugAssertation::IsNotNull(opponent, "Opponent player cannot be found in league");
    FillLeagueLevel(*opponent->PlayerData);

    const Match match = InChosenFormat(MatchTypes::League, opponent->PlayerData);
    match->ChosenLocation = PlayerDataUtility::GetCurrentLocation(*opponent->PlayerData);
    return match;
}

Match Friendly(std::shared_ptr<PlayerData> opponent, FriendlyMatchType subtype) {
    if (subtype == FriendlyMatchType::Facebook) FillLeagueLevel(*opponent);

    const Match match = InChosenFormat(MatchTypes::Friendly, std::move(opponent));
    match->FriendlyMatchSubType = subtype;
    return match;
}

Match Tournament(const LeagueFixtures& fixture) {
    AutobugAssertation::IsNotNull(fixture.TopPlayer, "opponentInfo != null");
    const Data::TournamentScheduleRecord* tournament = PlayerDataUtility::GetActiveTournament(OwnProfile());
    AutobugAssertation::IsNotNull(tournament, "activeTournament != null");

    const Match match = InChosenFormat(MatchTypes::Tournament, fixture.TopPlayer->UserData);
    const ClubTypes club = tournament->Tournament->Location;
    match->ChosenLocation = club == ClubTypes::None ? PlayerDataUtility::GetCurrentLocation(*match->OpponentData)
                                                    : GameConfig::GetClub(club);
    match->Tournament = std::make_shared<Data::TournamentScheduleRecord>(*tournament);
    return match;
}

Match Quick(std::shared_ptr<PlayerData> opponent, bool forAds) {
    const Match match = TiebreakAtHome(MatchTypes::Quick, std::move(opponent));
    match->ChosenLocation = PlayerDataUtility::GetCurrentLocation(*match->OpponentData);
    match->ForAds = forAds;
    return match;
}

Match Developer(std::shared_ptr<PlayerData> opponent) {
    FillLeagueLevel(*opponent);
    return InChosenFormat(MatchTypes::Developer, std::move(opponent));
}

}  // namespace Session::Describe
