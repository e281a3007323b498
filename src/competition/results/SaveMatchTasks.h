#pragma once

#include "backend/messages/MatchMessages.h"
#include "match/referee/JudgeEventArgs.h"
#include "profile/tasks/ProfileTask.h"

/// Sends the result of a match, and makes the server's answer the profile's. A failure changes nothing there. The
/// reward is credited by the window that shows it.
class SaveMatchTask : public ProfileTask<Networking::Messages::SaveMatchResponse> {
public:
    SaveMatchTask(PlayerController& controller, MatchEndEventArgs args);

    /// Sends the same save again. Throws while the task runs, and unless CanRestart.
    void Restart() override;

protected:
    using Reply = Networking::Messages::SaveMatchResponse;

    /// The same result again, as long as the player can wait for the server: its disk may be full.
    static auto Send(const auto& message) {
        return ProfileTask::Send(message, Networking::RequestStrategy::Persistent);
    }

    LeagueFixtures& Fixture() const { return *_args.Fixture; }
    const MatchOutcome& Outcome() const;

    /// Keeps the profile's statistics when the reply has none.
    void TakeStatistics(const Reply& reply) const;
    void MarkSaved() const;

    MatchEndEventArgs _args;
};

/// A league match. It also notices that a sprint league is over.
class SavePlayedFixtureTask : public SaveMatchTask {
public:
    using SaveMatchTask::SaveMatchTask;
    bool CanRestart() const override { return true; }

private:
    engine::Routine Perform() override;
    void UpdateLeague(Networking::IRequestTask<Reply>& request) const;
};

/// Completes only when the profile holds the tournament as it stands after the match.
class SaveTournamentMatchTask : public SaveMatchTask {
public:
    using SaveMatchTask::SaveMatchTask;

private:
    engine::Routine Perform() override;
    void MarkRoundPlayed() const;
};

class SavePlayedQuickTask : public SaveMatchTask {
public:
    using SaveMatchTask::SaveMatchTask;

private:
    engine::Routine Perform() override;
};

/// Also for a developer's match.
class SavePlayedFriendlyTask : public SaveMatchTask {
public:
    using SaveMatchTask::SaveMatchTask;

private:
    engine::Routine Perform() override;
};

/// Also for the tutorial's first match.
class SavePlayedTrainingTask : public SaveMatchTask {
public:
    using SaveMatchTask::SaveMatchTask;
    bool CanRestart() const override { return true; }

private:
    engine::Routine Perform() override;
};

/// Only the first time that a challenge is played out reaches the server. Any other leaves the match unsaved, and the
/// result without statistics.
class SavePlayedChallengeTask : public SaveMatchTask {
public:
    using SaveMatchTask::SaveMatchTask;

private:
    engine::Routine Perform() override;
};

/// A league match that the server's worker has played for somebody else: its own profile stays as it is.
class SaveServerFixtureTask : public SaveMatchTask {
public:
    using SaveMatchTask::SaveMatchTask;

private:
    engine::Routine Perform() override;
};
