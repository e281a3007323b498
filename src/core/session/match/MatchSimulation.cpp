#include "core/session/match/MatchSimulation.h"

#include "ai/knowledge/ACManager.h"
#include "ai/learning/PluginAI.h"
#include "competition/league/League.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "data/catalogue/CharacterSkinInfo.h"
#include "data/rules/Ownership.h"
#include "data/rules/ProfileQueries.h"
#include "engine/base/Statics.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "recording/worker/ServerReplayController.h"

namespace Session::MatchSimulation {
namespace {

const engine::StaticReset forgetSettings{[scale = SimulationTimeScale] {
    SimulationTimeScale = scale;
    IsUseCameraINSimulation = true;
}};

void BeginSimulation(Character& player, Character& opponent) {
    engine::Time().SetOverride(SimulationTimeScale);
    engine::Time().SetMaxFrameStep(ServerReplayController::MaxSimulationFrameDuration);
    Grid::ENV->CameraController->CameraSetActive(IsUseCameraINSimulation);
    for (Character* character : {&opponent, &player}) {
        if (character->CommanderType() == CommanderTypes::Human) character->SetCommander(CommanderTypes::WallAI);
    }
}

void EndSimulation(Character& player, Character& opponent) {
    RestoreUsualPace();
    opponent.SetCommander(CommanderTypes::WallAI);
    player.SetCommander(CommanderTypes::Human);
}

/// If the agent cannot use the player's knowledge, it must not play without any.
void LoadKnowledge(PluginAI& agent, const LeaguePlayer& leaguePlayer) {
    const PlayerData& player = *leaguePlayer.PlayerData;
    if (leaguePlayer.PreloadedKnowledge) {
        const std::string url = player.Agent.value_or(Data::PlayerAgent()).PrimaryAcDataUrl;
        if (agent.LoadKnowledge(*leaguePlayer.PreloadedKnowledge, url, player.Name)) return;

        Grid::BugReporter->SendAutoReport("Cannot load player knowledge: " + url);
    }
    agent.LoadKnowledge(Grid::ACM().DefaultPlayerKnowledge(), "Default knowledge", player.Name);
}

}  // namespace

void RestoreUsualPace() {
    engine::Time().SetOverride(std::nullopt);
    engine::Time().SetMaxFrameStep(engine::Clock::DefaultMaxFrameStep);
    Grid::ENV->CameraController->CameraSetActive(true);
}

void SetSimulationSettings(bool state) {
    if (!Grid::SEC->IsMatchSimulation) return;

    Character& player = *Grid::CHM->PlayerCharacter();
    Character& opponent = *Grid::CHM->OpponentCharacter();
    if (state) {
        BeginSimulation(player, opponent);
    } else {
        EndSimulation(player, opponent);
    }
}

engine::Routine StartServerMatch(std::shared_ptr<LeaguePlayer> pl_0, std::shared_ptr<LeaguePlayer> pl_1,
                                 std::int32_t seed) {
    const auto match = Grid::SEC->CurrentMatch = std::make_shared<MatchInfo>(
        MatchInfo{.Type = MatchTypes::Server,
                  .PlayerData = pl_0->PlayerData,
                  .OpponentData = pl_1->PlayerData,
                  .RngSeed = seed,
                  .ChosenLocation = PlayerDataUtility::GetCurrentLocation(*pl_1->PlayerData)});

    Character* bottom = Grid::CHM->PlayerCharacter();
    Character* top = Grid::CHM->OpponentCharacter();
    SetPlayerDataToCharacterForServerSimulation(*bottom, *pl_0);
    SetPlayerDataToCharacterForServerSimulation(*top, *pl_1);

    Grid::CHM->SetCourtState();
    SetSimulationSettings(true);
    Grid::JDG->PlayTiebreakOnly = true;
    Grid::JDG->StartMatch(match, bottom, top);
    bottom->Equipment()->TakeRacquet(/*show*/ true);
    top->Equipment()->TakeRacquet(/*show*/ true);

    co_await engine::Until([] { return !Grid::SEC->CurrentMatch || Grid::SEC->CurrentMatch->IsSaved; });
}

void SetPlayerDataToCharacterForServerSimulation(Character& character, const LeaguePlayer& leaguePlayer) {
    const PlayerData& player = *leaguePlayer.PlayerData;
    character.SplitBody();
    character.SetPlayerData(leaguePlayer.PlayerData);
    character.DressAfter(player);
    character.Equipment()->TakeRacquet(/*show*/ true);
    character.CombineBody();

    LoadKnowledge(*character.PluginAI, leaguePlayer);
    character.SetCommander(CommanderTypes::PluginAI);
    character.PluginAI->SetActing(true);
    character.PluginAI->EnableLogging(true);
    BackendLog::Send(LogEvent::server, "AIType", leaguePlayer.ID + " PluginAI");
}

}  // namespace Session::MatchSimulation
