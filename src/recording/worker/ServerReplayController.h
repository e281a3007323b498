#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

/// The game as the server's worker, `./play --worker`: it logs in with the options of the command line, does one
/// FixtureRun or one ReplayRun, and quits. It takes the place of the session's start, and nobody sees or hears it.
///
/// A step that cannot go on throws. Every run ends through CloseApplication, which reports the exception's message.
class ServerReplayController : public engine::Component {
public:
    /// The running worker; none in any other program.
    static inline engine::Ref<ServerReplayController> Inst;

    static constexpr float DefaultMaxFrameDuration = 5;
    /// The most game time that one frame of a simulated match may bring, in seconds.
    static inline float MaxSimulationFrameDuration = DefaultMaxFrameDuration;

    /// Makes the worker and begins its run, in an engine that has loaded nothing yet.
    static ServerReplayController& Create();

    static void ServerLog(std::string_view message) { engine::Log::Info(message); }
    /// Logs a message after filling in its values.
    template <class First, class... Rest>
    static void ServerLog(std::string_view format, const First& first, const Rest&... rest) {
        ServerLog(engine::Format(format, first, rest...));
    }

    /// For both kinds of run: the bare court with its two characters. What is played there is recorded in full.
    static engine::Routine LoadEmptyClub();

    /// A message makes it a failure, which is logged and reported.
    void CloseApplication(std::string_view autobug_message);
    bool HasFailed() const { return _hasFailed; }

private:
    static constexpr std::int32_t DefaultServerId = 1;

    void Init();
    engine::Routine RunAndClose();
    void StartServices();
    engine::Routine LogIn();
    void OnLoginSuccess();
    engine::Routine RunChosenMode() const;
    static void OnApplicationLogMessageReceived(std::string_view condition, std::string_view stack_trace,
                                                engine::LogLevel type);

    std::string _login, _pass, _fixtureLabel;
    std::int32_t _serverID = DefaultServerId;
    bool _hasFailed = false;
};
