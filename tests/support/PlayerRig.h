#pragma once

#include <optional>

#include "devtools/player/ScriptedPlayer.h"
#include "support/GameRig.h"
#include "support/TestServer.h"

/// The real program with the scripted player in front of it. Until `Player.Start` the test may prepare the data folder.
/// What the player cannot do throws; so does a fault of the program, unless it was allowed.
class PlayerRig : public GameRig, private ScriptedProgram {
public:
    explicit PlayerRig(ScriptSettings settings = {}) : Player(*this, std::move(settings)) {}
    ~PlayerRig() override;

    ScriptedPlayer Player;

    /// The server in the box, from the first start on. Each start has a new one over the same store.
    TestServer& GameServer() { return _server.value(); }

    /// Lines of a script.
    void Run(std::string_view lines);
    /// The first start of a new player, up to the bare main screen. Her name is Vera, and she is done with the
    /// tutorial.
    void StartCareer();

private:
    void Boot() override;
    void Open(std::vector<std::string> arguments) override;
    void RunFrame(double realSeconds) override { Tick(realSeconds); }

    std::optional<TestServer> _server;
    bool _hasRun = false;
};
