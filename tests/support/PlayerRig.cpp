#include "support/PlayerRig.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "app/CommandLine.h"
#include "app/GameStart.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Diagnostics.h"
#include "devtools/player/Script.h"
#include "engine/platform/App.h"
#include "engine/storage/Resources.h"

PlayerRig::~PlayerRig() {
    Settle();
    try {
        if (std::uncaught_exceptions() == 0) Player.Finish();
    } catch (const ScriptFailure& failure) {
        ADD_FAILURE() << failure.what();
    }
    if (std::uncaught_exceptions() > 0 || testing::Test::HasFailure()) std::cerr << Player.Describe();
    if (_hasRun) TakeBugReports();  // the player has judged them
}

void PlayerRig::Run(std::string_view lines) {
    Script::RunText(Player, lines);
}

void PlayerRig::StartCareer() {
    const auto tests = std::filesystem::path(engine::Resources::Root()).parent_path() / "tests";
    Script::RunFile(Player, tests / "journeys/steps/new-player.txt");
}

void PlayerRig::Boot() {
    if (!std::exchange(_hasRun, true)) return;

    _server.reset();
    RestartEngine();
    StartDiagnostics();
    BackendLog::InitCustomLogger();
}

void PlayerRig::Open(std::vector<std::string> arguments) {
    engine::Time().SetShownBetweenSteps(true);
    engine::App::SetArguments(arguments);
    _server.emplace();
    StartGame(CommandLine(std::move(arguments)));
}
