#pragma once

#include "backend/messages/CompetitionMessages.h"
#include "profile/tasks/StartMatchTasks.h"

/// Asks the server for an opponent. The result is delayed by a few seconds, so that the player can see the search and
/// cancel it. A failure is told at once, and opens no window.
class FindQuickMatchOpponentTask : public Networking::AbstractNetworkTask<Networking::Messages::GetUserDataResponse> {
public:
    /// In real seconds.
    static constexpr float MinSearchTime = 3, MaxSearchTime = 4;

    bool Cancel() override;

private:
    void Start() override { Run(Search()); }
    engine::Routine Search();
    void Accept(Networking::Messages::GetUserDataResponse opponent);

    Networking::RequestTaskPtr<Networking::Messages::GetQuickOpponentsResponse> _request;
};

/// Also creates the fixture of the match, whose id comes from the server.
class StartQuickMatchTask : public StartMatchTask {
public:
    StartQuickMatchTask(PlayerController& controller, std::shared_ptr<::MatchInfo> matchInfo);

private:
    Request SendStart() override;
    void OnAccepted(const engine::Json& data) override;
    bool CheckCurrency(const Data::PlayerCurrency& serverCurrency) const override;
    std::string_view ReportSubject() const override { return "StartQuickMatchTask"; }

    const std::shared_ptr<LeagueFixtures> _fixture;
};
