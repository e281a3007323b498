#pragma once

#include "backend/messages/PurchaseResponse.h"
#include "profile/tasks/ProfileTask.h"

/// Tells the server that a match begins, and pays for it when the reply has come. If the connection was lost, nothing
/// is paid, and the session may restart the task.
class StartMatchTask : public ProfileTask<> {
public:
    StartMatchTask(PlayerController& controller, std::shared_ptr<::MatchInfo> matchInfo);

    bool CanRestart() const override { return true; }
    void Restart() override;

protected:
    using Request = Networking::RequestTaskPtr<Networking::Messages::PurchaseResponse>;

    virtual Request SendStart() = 0;
    /// Called with the record of the reply, before the match is paid for.
    virtual void OnAccepted(const engine::Json& /*data*/) {}
    virtual std::string_view ReportSubject() const { return "StartMatchTask"; }
    /// Whether our wallet equals the server's.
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

/// Also for the first match of the tutorial.
class StartTrainingTask : public StartMatchTask {
public:
    using StartMatchTask::StartMatchTask;

private:
    Request SendStart() override;
};
