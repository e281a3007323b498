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

// The server counts in milliseconds.
inline constexpr std::int64_t Second = 1000;

/// The file as one request sees it: one transaction, at one moment. What is not committed is undone when it ends.
/// Other processes wait meanwhile, so nothing slow happens while there is one.
class Store {
public:
    /// A file that is empty, or older than this program, gets what it lacks in this transaction.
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

    /// Unix milliseconds. It never falls, whatever the machine's clock does.
    std::int64_t Now() const { return _now; }
    std::int64_t Today() const { return _now / TimeUtility::DayLength; }
    /// From the next request on.
    void AdvanceClock(std::int64_t milliseconds);
    /// True for the first who asks in a UTC day.
    bool BeginDay();

    /// Seeded from a counter in the file: the same requests at the same times give the same world.
    engine::Random& Dice();

    /// Begins a step that can be undone by itself.
    void BeginStep();
    /// Whether the step has changed anything. Throwing the dice is a change.
    bool HasStepChanged();
    /// Whoever holds a player must let go of it.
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
