/*
 * Times one whole life of a character in each iteration: it is added to a new object, initialised
 * for the bottom side from one shared profile, destroyed, and followed by a timed frame.
 */
#include <benchmark/benchmark.h>

#include "data/profile/PlayerData.h"
#include "match/character/model/BaseCharacter.h"
#include "support/TestRig.h"

namespace {

void MakeDressAndDestroyACharacter(benchmark::State& state) {
    engine::TestRig rig;
    const auto profile = std::make_shared<PlayerData>();
    for (auto _ : state) {
        auto& character = rig.Create("Character").Add<BaseCharacter>();
        character.Init(profile, "Player", PlayerCourtSides::BottomPlayer);
        character.DestoryCharacter();
        rig.Frames(1);
    }
}
BENCHMARK(MakeDressAndDestroyACharacter)->Unit(benchmark::kMicrosecond);

}  // namespace
