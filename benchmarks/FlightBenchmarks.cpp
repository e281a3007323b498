/*
 * Measures the calculations behind a ball's flight: aiming, choosing the height of a lob,
 * summarising a flight and finding its closest point. Most benchmarks hand a small function to one
 * shared loop, which feeds it prepared requests and their flights. The strike of a match is timed
 * apart, through the physics object that the test court makes reachable.
 */
#include <benchmark/benchmark.h>

#include "core/session/Grid.h"
#include "match/physics/BallMotion.h"
#include "match/physics/flight/Aim.h"
#include "match/physics/flight/FlightSummary.h"
#include "match/physics/flight/LobPlanner.h"
#include "support/RandomStrikes.h"
#include "support/TestCourt.h"

namespace {

using namespace flight;

/// Goes round many different strikes, so that the processor cannot learn their branches.
void ForEachStrike(benchmark::State& state, auto measured) {
    constexpr float JustBehindTheBaseline = 14;

    RandomStrikes source(1, JustBehindTheBaseline);
    std::vector<std::pair<AimRequest, Trajectory>> strikes(4096);
    for (auto& [request, segment] : strikes) {
        request = source.Next();
        // Aimed before the timed loop, so that benchmarks which only need the finished flight do
        // not pay for the aiming.
        segment = Aim(request).Segment;
    }

    std::size_t next = 0;
    for (auto _ : state) {
        // The index wraps round: with 4096 strikes, iteration 4096 takes strike 0 again. The
        // result goes to DoNotOptimize, as the compiler could otherwise drop work whose outcome is
        // not read.
        const auto& [request, segment] = strikes[next++ % strikes.size()];
        benchmark::DoNotOptimize(measured(request, segment));
    }
}

const BounceSurface Clay(SurfaceType::Clay);

void AimAStrike(benchmark::State& state) {
    ForEachStrike(state, [](const AimRequest& request, const Trajectory&) { return Aim(request); });
}
BENCHMARK(AimAStrike);

/// With all that the match adds: skills, net point, limits, surface.
void AimAStrikeOfAMatch(benchmark::State& state, ShotTypes type) {
    const TestCourt rig;
    // The same hit object goes into each iteration, unlike the changing strikes of ForEachStrike.
    HitInfo hit = TestCourt::Shot(type, {3, 1, -12}, {-3, 0, 8});
    for (auto _ : state) benchmark::DoNotOptimize(Grid::BM->V2_PhysicsBallMotion.CalculateStrikeParams(hit));
}
BENCHMARK_CAPTURE(AimAStrikeOfAMatch, drive, ShotTypes::TopSpin);
BENCHMARK_CAPTURE(AimAStrikeOfAMatch, slice, ShotTypes::Slice);
BENCHMARK_CAPTURE(AimAStrikeOfAMatch, lob, ShotTypes::Lob);

void ChooseALobHeight(benchmark::State& state) {
    ForEachStrike(state, [](const AimRequest& request, const Trajectory&) {
        return LobPlanner(request.Start, request.Target, {request.Target * 0.4f, 5, 0.8f, 2.5f})
            .ChooseHeight(2.5f, 4, 6);
    });
}
BENCHMARK(ChooseALobHeight);

void SummariseAFlightAfterBounces(benchmark::State& state) {
    // The number of bounces is read once into the capture: 0 in the first run, 1 in the second.
    ForEachStrike(state, [bounces = state.range()](const AimRequest&, const Trajectory& segment) {
        return FlightSummary::create(segment, Clay, 1, bounces);
    });
}
BENCHMARK(SummariseAFlightAfterBounces)->Arg(0)->Arg(1);

void FindAFlightsClosestPoint(benchmark::State& state) {
    ForEachStrike(state, [](const AimRequest& request, const Trajectory& segment) {
        return FlightSummary::closestTo(segment, Clay, request.Target * 1.25f);
    });
}
BENCHMARK(FindAFlightsClosestPoint);

}  // namespace
