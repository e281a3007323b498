#include "server/store/Store.h"

#include "engine/base/DateTime.h"
#include "server/store/Schema.h"

namespace Server {

Store::Store(Database& db)
    : Accounts(db),
      Players(db),
      Leagues(db),
      Clans(db),
      Inbox(db),
      Uploads(db),
      AgentMatches(db),
      Replies(db),
      _db(db) {
    _db.Run("BEGIN IMMEDIATE");
    try {
        _isNew = Schema::IsEmpty(db);
        if (_isNew) Schema::Create(db);
        ReadClock();
    } catch (...) {
        _db.RollBack();
        throw;
    }
}

void Store::ReadClock() {
    // When the machine's clock was set back the offset grows, so that time goes on from where it stood.
    _now = _db.Value<std::int64_t>(R"(UPDATE world SET clock_offset = max(clock_offset, last_time - ?1),
                                          last_time = max(last_time, ?1 + clock_offset) RETURNING last_time)",
                                   engine::DateTime::UtcNow().UnixMilliseconds())
               .value();
}

void Store::AdvanceClock(std::int64_t milliseconds) {
    _db.Run("UPDATE world SET clock_offset = clock_offset + ?", milliseconds);
}

bool Store::BeginDay() {
    return _db.Run("UPDATE world SET day = ?1 WHERE day < ?1", Today()) > 0;
}

engine::Random& Store::Dice() {
    if (!_dice) _dice.emplace(_db.Value<std::int32_t>("UPDATE world SET dice = dice + 1 RETURNING dice").value());
    return *_dice;
}

void Store::BeginStep() {
    Players.Flush();
    _dice.reset();
    _db.Run("SAVEPOINT step");
    _changesBeforeStep = _db.TotalChanges();
}

bool Store::HasStepChanged() {
    Players.Flush();
    return _db.TotalChanges() != _changesBeforeStep;
}

void Store::UndoStep() {
    _db.Run("ROLLBACK TO step");
    Players.Forget();
    _dice.reset();
}

void Store::Commit() {
    Players.Flush();
    _db.Run("COMMIT");
}

}  // namespace Server
