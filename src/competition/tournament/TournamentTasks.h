#pragma once

#include "backend/messages/CompetitionMessages.h"
#include "data/catalogue/TournamentsData.h"
#include "profile/tasks/StartMatchTasks.h"

namespace Player {

/// Enters a scheduled tournament and pays for it. The server chooses the opponents of all rounds at once.
class JoinTournamentTask : public ProfileTask<> {
public:
    JoinTournamentTask(PlayerController& controller, Data::TournamentScheduleRecord tournament)
        : ProfileTask(controller), _tournament(std::move(tournament)) {}

private:
    using Request = Networking::IRequestTask<Networking::Messages::CreateTournamentResponse>;

    engine::Routine Perform() override;
    void Enter(Request& request);
    void RejectUnknownTournament(const Request& request);
    void CompareWallets(Request& request);

    const Data::TournamentScheduleRecord _tournament;
};

/// Fetches the player's tournament from the server into the profile, and raises TournamentUpdated.
class UpdateTournamentTask : public ProfileTask<Data::PlayerTournamentsData> {
public:
    using ProfileTask::ProfileTask;

    bool Cancel() override;

private:
    engine::Routine Perform() override;
    void Store(Data::PlayerTournamentsData entry);

    Networking::RequestTaskPtr<Networking::Messages::GetTournamentResposne> _request;
};

/// Also makes the round the fixture of the match.
class StartTournamentMatchTask : public StartMatchTask {
public:
    StartTournamentMatchTask(PlayerController& controller, std::shared_ptr<::MatchInfo> matchInfo, LeagueFixtures round)
        : StartMatchTask(controller, std::move(matchInfo)),
          _fixture(std::make_shared<LeagueFixtures>(std::move(round))) {}

private:
    Request SendStart() override;
    std::string_view ReportSubject() const override { return "StartTournamentMatch"; }

    const std::shared_ptr<LeagueFixtures> _fixture;
};

}  // namespace Player
