#pragma once

#include "backend/messages/CompetitionMessages.h"
#include "profile/tasks/StartMatchTasks.h"

/// Asks the server for somebody to play against. Whom it finds is held back for a few seconds, so that the search can
/// be seen and called off; a failure comes at once, and opens no window.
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

/// Also makes the fixture in play, whose id the server gives.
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
