/*
 * Times a single query of the store, for 20 opponents near a rating of 700 among many players,
 * once for each value of its filter.
 */
#include <benchmark/benchmark.h>

#include "server/store/Store.h"
#include "support/GameRig.h"
#include "support/TestServer.h"

namespace {

/// Whom a new league, a quick match and an agent meet.
void FindOpponentsAmong100000(benchmark::State& state) {
    GameRig rig;
    TestServer server;
    Server::Database& file = server.Box().File();
    // The rating is 200 + (i * 7919) % 2000, so person1 gets 2119. As 7919 and 2000 share no
    // factor, each rating from 200 to 2199 falls to exactly 50 people.
    file.Execute(R"(WITH RECURSIVE people (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM people WHERE i < 100000)
                    INSERT INTO players (id, name, rating, base_rating, is_opponent)
                    SELECT 'person' || i, '', 200 + i * 7919 % 2000, 0, 1 FROM people;
                    PRAGMA wal_checkpoint (TRUNCATE))");

    Server::Store store(file);
    const auto among = static_cast<Server::Players::Among>(state.range());
    for (auto _ : state) benchmark::DoNotOptimize(store.Players.IdsNear(/*rating*/ 700, /*count*/ 20, among));
}
BENCHMARK(FindOpponentsAmong100000)->ArgName("computers")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
