#include <gtest/gtest.h>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/DeveloperScenes.h"
#include "engine/base/Statics.h"
#include "engine/render/Picture.h"
#include "engine/storage/Files.h"
#include "support/TestRig.h"

using namespace engine;

TEST(CourtScene, ItKeepsToItsBudgetOfDrawsAndTriangles) {
    const struct {
        QualityLevel level;
        std::size_t maxTriangles;
    } cases[] = {{QualityLevel::Low, 170'000}, {QualityLevel::Medium, 250'000}, {QualityLevel::High, 250'000}};

    TestRig rig;
    Picture::Start();
    DeveloperScene::Named("court").Open(CommandLine({}));
    for (const auto& c : cases) {
        SCOPED_TRACE(static_cast<int>(c.level));
        Quality::Current().Force(c.level);
        rig.Frames(10);

        const DrawCounts counts = Graphics::Current().Counts;
        EXPECT_LE(counts.DrawCalls, 150);
        EXPECT_LE(counts.Triangles, c.maxTriangles);
        EXPECT_GT(counts.Triangles, 50'000u) << "The scene is not there.";
    }
}

TEST(CourtScene, TheSamePictureCommandGivesTheSameFileAndNeverShowsTheOverlay) {
    const auto take = [](const char* seconds, bool asksForOverlay = false) {
        ResetStatics();
        const std::string path = testing::TempDir() + "court-" + std::to_string(getpid()) + ".png";
        std::vector<std::string> words{"--picture", "court", "--size", "320x180", "--seconds", seconds, "--out", path};
        if (asksForOverlay) words.push_back("--overlay");
        const CommandLine commandLine(words);
        EXPECT_EQ(Command::Chosen(commandLine)->Run(commandLine), 0);
        const Bytes file = Files::Read(path);
        std::remove(path.c_str());
        return file;
    };
    const Bytes first = take("0.5");
    EXPECT_TRUE(first == take("0.5", /*asksForOverlay*/ true));
    EXPECT_FALSE(first == take("0.9"));
}
