#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/util/GameSerializer.h"
#include "engine/platform/App.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "recording/worker/CommandLineReader.h"
#include "recording/worker/ServerSimulationStatistics.h"
#include "support/TestRig.h"

namespace {

TEST(CommandLineReader, ItTakesThePairsOfTheOneMarkedArgument) {
    const struct {
        std::vector<std::string> Arguments;
        std::map<std::string, std::string> Options;
        int Malformed;
    } cases[] = {
        {{"x-CustomArgs:Login=a;Pass=b=c;Mode=Replay;"}, {{"xLogin", "a"}, {"Mode", "Replay"}}, 2},
        {{"--data", "-CustomArgs:Label=;A=1;A=2; a=3"}, {{"Label", ""}, {"A", "2"}, {" a", "3"}}, 0},
        {{"-CustomArgs:A=1", "-CustomArgs:B=2"}, {}, 0},
        {{"A=1"}, {}, 0},
    };
    for (const auto& c : cases) {
        engine::TestRig rig;
        engine::App::SetArguments(c.Arguments);
        EXPECT_EQ(CommandLineReader::GetCustomArguments(), c.Options);
        EXPECT_EQ(rig.CountLogged("seem to be malformed"), c.Malformed);
    }
}

TEST(CommandLineReader, NoWarningShowsThePassword) {
    const std::vector<std::string> cases[] = {
        {"-CustomArgs:Login=a;Pass=secret"},
        {"-CustomArgs:Pass=secret=secret;Login=a"},
        {"-CustomArgs:Pass=secret;secret;Login=a"},
        {"-CustomArgs:Pass=secret", "secret;Login=a"},
        {"-CustomArgs:Pass=secret", "-CustomArgs:B=2"},
        {"-CustomArgs:Pass=secret;Pass=secret"},
    };
    for (const auto& arguments : cases) {
        engine::TestRig rig;
        engine::App::SetArguments(arguments);
        EXPECT_EQ(CommandLineReader::GetCustomArgument("Label"), "");
        EXPECT_EQ(rig.CountLogged("named [Label]"), 1);
        EXPECT_EQ(rig.CountLogged("secret"), 0) << arguments[0];
    }
}

TEST(ServerSimulationStatistics, RunsAddUpInTheirFileEvenAfterAnEmptyRunOrADamagedFile) {
    engine::TestRig rig;
    const std::string path = engine::Files::SavesPath("/simulation_statistics.json");
    engine::Files::WriteText(path, "{\"MinMatchShotCount\": Infini");

    ServerSimulationStatistics().AddToFile(path);
    ServerSimulationStatistics().AddToFile(path);
    for (const int hits : {90, 41}) {
        MatchStatisticsData match;
        match.TotalBallHitsCount = hits;
        match.TotalServeCount = 12;
        ServerSimulationStatistics run;
        run.AddMatchStatistics(match, 7, 4);
        run.AddToFile(path);
    }

    const auto total = GameSerializer::DeserializeFromJSON<ServerSimulationStatistics>(path).value();
    EXPECT_EQ(total.MatchCount, 2);
    EXPECT_EQ(total.AverageMatchBallHitCount, 65);
    EXPECT_EQ(total.AverageBallhitCountPerServe, 5);
    EXPECT_EQ(total.AverageScoreCount, 11);
    EXPECT_EQ(total.MinMatchShotCount, 41);
    EXPECT_EQ(total.MaxMatchShotCount, 90);
    EXPECT_TRUE(engine::Files::Exists(path + ".unreadable"));
}

}  // namespace
