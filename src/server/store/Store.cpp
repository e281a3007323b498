#include "server/store/Store.h"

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
    _db.Begin();
    try {
        _isNew = Schema::Complete(db);
        ReadClock();
    } catch (...) {
        _db.RollBack();
        throw;
    }
}

void Store::ReadClock() {
    const auto [offset, advance, lastTime] =
        _db.Rows<std::int64_t, std::int64_t, std::int64_t>("SELECT clock_offset, clock_advance, last_time FROM world")
            .at(0);
    const std::int64_t machineTime = TimeUtility::UnixTimeStampNow(), monotonicTime = engine::MonotonicMilliseconds();
    const std::int64_t time = machineTime + advance;

    // If the machine's clock is wrong or was set back, the server's time goes on from its last value, until that clock
    // has caught up.
    const bool isBehind = time < lastTime, isWrong = !TimeUtility::IsCredible(machineTime);
    if ((isBehind || isWrong) && TimeUtility::IsCredible(lastTime - advance)) {
        const std::int64_t difference = lastTime - time;
        // If this program has seen the clock before, it knows by how much that was set since. Otherwise, when little is
        // left of a large offset, it was rather set right than left alone for so long.
        const bool isLeftAlone = isBehind ? offset <= 2 * difference : offset < 0;
        const std::int64_t expected = _db.ClockStart ? *_db.ClockStart + monotonicTime - machineTime
                                      : isLeftAlone  ? offset
                                                     : difference;
        _clockOffset = std::max(expected, difference);
    }
    _now = time + _clockOffset;
    _db.ClockStart = _now - advance - monotonicTime;
}

void Store::AdvanceClock(std::int64_t milliseconds) {
    _db.Run("UPDATE world SET clock_advance = clock_advance + ?", milliseconds);
}

bool Store::BeginDay() {
    if (_db.Value<std::int64_t>("SELECT day FROM world") == Today()) return false;
    _db.Run("UPDATE world SET day = ?", Today());
    return true;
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
    _db.Run("UPDATE world SET clock_offset = ?, last_time = ?", _clockOffset, _now);
    _db.Commit();
    engine::Guarded([this] { Uploads.RemoveDiscarded(); });  // a failure here must not matter any more
}

}  // namespace Server
