#pragma once

#include "core/util/TimeUtility.h"
#include "engine/math/Random.h"
#include "server/store/Accounts.h"
#include "server/store/AgentMatches.h"
#include "server/store/Clans.h"
#include "server/store/Inbox.h"
#include "server/store/Leagues.h"
#include "server/store/Players.h"
#include "server/store/Replies.h"
#include "server/store/Uploads.h"

namespace Server {

// One second in the server's unit of time, which is the millisecond.
inline constexpr std::int64_t Second = 1000;

/// The file as one request sees it: one transaction, at one moment. Changes that are not committed are undone when this
/// is destroyed. Other processes must wait meanwhile, so do nothing slow while it exists.
class Store {
public:
    /// If the file is empty or comes from an older version, this transaction adds what is missing.
    explicit Store(Database& db);
    Store(const Store&) = delete;
    ~Store() { _db.RollBack(); }

    Server::Accounts Accounts;
    Server::Players Players;
    Server::Leagues Leagues;
    Server::Clans Clans;
    Server::Inbox Inbox;
    Server::Uploads Uploads;
    Server::AgentMatches AgentMatches;
    Server::Replies Replies;

    bool IsNew() const { return _isNew; }

    /// Unix milliseconds. This time never goes back, even if the machine's clock does.
    std::int64_t Now() const { return _now; }
    /// Whether the machine's clock was set back and has not caught up yet.
    bool IsClockBehind() const { return _clockOffset > 0; }
    std::int64_t Today() const { return _now / TimeUtility::DayLength; }
    /// Takes effect with the next request.
    void AdvanceClock(std::int64_t milliseconds);
    /// Returns true only for the first request of a UTC day.
    bool BeginDay();

    /// The source of chance. Its seed is a counter in the file, so the same requests at the same times give the same
    /// world.
    engine::Random& Dice();

    /// Begins a part of the transaction that can be undone alone.
    void BeginStep();
    /// Whether this part has changed anything. Using Dice counts as a change.
    bool HasStepChanged();
    /// Undoes this part. References to players are not valid after it.
    void UndoStep();

    void Commit();

private:
    void ReadClock();

    Database& _db;
    bool _isNew = false;
    std::int64_t _now = 0;
    std::int64_t _clockOffset = 0;
    std::optional<engine::Random> _dice;
    std::int64_t _changesBeforeStep = 0;
};

}  // namespace Server
