/*
 * Plays tiebreaks between computer players, either one by its seed or a whole series. Both
 * commands choose their players through PlayChosenPlayers when they run without a window; a single
 * match opens the "match" scene in a window unless --headless is given. HeadlessMatches gathers
 * the results over all its matches, and the commands take their summary and exit code from it.
 */
#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/DeveloperScenes.h"
#include "app/HeadlessMatches.h"
#include "app/WindowedGame.h"
#include "core/session/Grid.h"
#include "devtools/match/VariedPlayers.h"
#include "engine/base/Format.h"
#include "engine/platform/App.h"
#include "recording/recorder/GameRecorder.h"

using engine::Format;

namespace {

MatchReport PlayChosenPlayers(HeadlessMatches& matches, std::int32_t seed, const CommandLine& commandLine) {
    const auto description = Exhibition::Describe(seed);
    // Has to outlive the call of Play below, so that the varied players exist for the whole match.
    // With --varied the match is played by walls, even without --walls.
    std::optional<VariedPlayers> variedPlayers;
    if (commandLine.Has("--varied")) variedPlayers.emplace(*description);
    return matches.Play(description,
                        commandLine.Has("--walls") || variedPlayers ? Exhibition::Walls : Exhibition::Agents);
}

int PlayMatch(const CommandLine& commandLine) {
    if (!commandLine.Has("--headless")) {
        WindowedGame game(commandLine, engine::Window::Mode::Visible);
        DeveloperScene::Named("match").Open(commandLine);
        game.Run();
        return 0;
    }

    HeadlessMatches matches;
    std::cout << PlayChosenPlayers(matches, commandLine.Integer("--match", 1), commandLine).ToString();
    std::cout << matches.DescribeCost() << matches.Summary().DescribeFaults();
    return matches.ExitCode();
}

int PlayMatches(const CommandLine& commandLine) {
    const int count = commandLine.Integer("--matches", 1);
    const int firstSeed = commandLine.Integer("--seed", 1);
    if (count < 1) throw UsageError("--matches takes a number from 1 on.");

    HeadlessMatches matches;
    const bool isReplayed = commandLine.Has("--replay");
    // Set before the first match, so that the whole series is recorded in this mode.
    if (isReplayed) Grid::GMR->SetRecorderFormatMode(RecordFormatMode::Full);

    int differing = 0;
    // A tenth of the matches, rounded up: 1 for 10 matches, 3 for 25. As count is at least 1, this
    // lies between 1 and count, so the heap is measured once in the loop.
    const int warmUp = (count + 9) / 10;
    std::size_t warmHeap = 0;
    for (int played = 0; played < count;) {
        // The sum is made in 64 bits, where it cannot overflow, and then wraps around: after seed
        // 2147483647 comes -2147483648.
        PlayChosenPlayers(matches, static_cast<std::int32_t>(std::int64_t{firstSeed} + played), commandLine);
        if (isReplayed && !matches.Replay()) ++differing;
        if (++played == warmUp) warmHeap = engine::App::HeapBytesInUse();
    }

    std::cout << matches.Summary().DescribePlay() << '\n' << matches.DescribeCost();
    // Two readings show whether the heap still grows once the first matches have filled it.
    std::cout << Format("Heap           {0} KB after match {1}, {2} KB after match {3}\n", warmHeap / 1024, warmUp,
                        engine::App::HeapBytesInUse() / 1024, count);
    if (isReplayed) std::cout << Format("Replays        {0} of {1} differ from their match\n", differing, count);
    std::cout << matches.Summary().DescribeFaults();
    return matches.ExitCode();
}

const Command match{"--match SEED", "two agents play that tiebreak (--headless: without a window; --walls)", PlayMatch};
const Command matches{
    "--matches N",
    "plays N tiebreaks without a window and sums them up (--seed FIRST; --walls; --varied: random skills and shots; "
    "--replay: each once more from its recording)",
    PlayMatches};

}  // namespace
