#pragma once

#include "backend/messages/PurchaseResponse.h"
#include "profile/tasks/ProfileTask.h"

/// Tells the server that a match begins, and pays for it at the time of the reply. After a lost connection nothing is
/// paid, and the session may restart it.
class StartMatchTask : public ProfileTask<> {
public:
    StartMatchTask(PlayerController& controller, std::shared_ptr<::MatchInfo> matchInfo);

    bool CanRestart() const override { return true; }
    void Restart() override;

protected:
    using Request = Networking::RequestTaskPtr<Networking::Messages::PurchaseResponse>;

    virtual Request SendStart() = 0;
    /// With the reply's record, before the match is paid for.
    virtual void OnAccepted(const engine::Json& /*data*/) {}
    virtual std::string_view ReportSubject() const { return "StartMatchTask"; }
    /// Whether the wallets agree.
    virtual bool CheckCurrency(const Data::PlayerCurrency& serverCurrency) const {
        return Profile().Currency == serverCurrency;
    }

    const std::shared_ptr<::MatchInfo> MatchInfo;

private:
    engine::Routine Perform() override;
    std::string Details(const Networking::IRequestTask<>& request, std::optional<Data::Price> price) const;
};

class StartFixtureTask : public StartMatchTask {
public:
    StartFixtureTask(PlayerController& controller, std::shared_ptr<::MatchInfo> matchInfo, std::string fixtureId)
        : StartMatchTask(controller, std::move(matchInfo)), _fixtureId(std::move(fixtureId)) {}

private:
    Request SendStart() override;
    bool CheckCurrency(const Data::PlayerCurrency& serverCurrency) const override {
        return Profile().Currency.EqualsFull(serverCurrency);
    }

    const std::string _fixtureId;
};

class StartFriendlyMatchTask : public StartMatchTask {
public:
    using StartMatchTask::StartMatchTask;

private:
    Request SendStart() override;
};

/// Also for the tutorial's first match.
class StartTrainingTask : public StartMatchTask {
public:
    using StartMatchTask::StartMatchTask;

private:
    Request SendStart() override;
};
