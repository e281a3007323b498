#include <gtest/gtest.h>

#include <filesystem>

#include "devtools/player/Script.h"
#include "engine/base/Strings.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"
#include "support/PlayerRig.h"

namespace {

/// Every script of this folder. Below it, `steps` are for including, and `long` is for long runs by hand.
std::vector<std::string> JourneyFiles() {
    return engine::Files::List(std::filesystem::path(engine::Resources::Root()).parent_path() / "tests/journeys",
                               ".txt");
}

using Journey = testing::TestWithParam<std::string>;

TEST_P(Journey, CanBePlayed) {
    PlayerRig rig;
    Script::RunFile(rig.Player, GetParam());
}

INSTANTIATE_TEST_SUITE_P(, Journey, testing::ValuesIn(JourneyFiles()), [](const auto& journey) {
    return engine::ReplaceAll(std::filesystem::path(journey.param).stem().string(), "-", "_");
});

}  // namespace
