#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>

#include "core/diagnostics/LogEvent.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

enum class BugCategory;

/// The game's telemetry: small text records for the statistics server, one datagram each. Nothing waits for an answer
/// and nothing fails. Any thread may send, but the events of matches belong to the main thread.
///
/// As a component it listens to the engine's log, and turns each distinct error into a record and a bug report.
class BackendLog : public engine::Component {
public:
    static constexpr std::string_view Platform = "android";
    static constexpr std::string_view LoggerVersion = "2";

    /// Read when the component is enabled.
    static inline bool IsSendAutoBugReportsOnExceptions = true;
    /// Whether the frame-rate counter may send its records.
    static inline bool IsSendPerformanceInfo = true;

    /// With the text of every bug report.
    static inline engine::Event<std::string_view> BugReportSent_E;

    /// Opens the socket, for the server named last or for a new one.
    static void InitCustomLogger();
    static void InitCustomLogger(std::string serverAddress, int port);

    /// Begins a session: a new id, and the record "OpenApp".
    static void Init();

    /// Closes the socket; the next record opens a new one.
    static void ResetUpd();

    /// Nothing is sent before the first InitCustomLogger. Code and value go out as they are: free text needs SendMod.
    static void Send(LogEvent event, std::string_view code, std::string_view value = {}, float duration = 0);
    static void SendMod(LogEvent event, std::string_view code, std::string_view value = {}, float duration = 0);
    /// For the server worker, which reports for the players that it simulates.
    static void SendFromServer(LogEvent event, std::string_view code, std::string_view value, float duration,
                               std::string_view userID);

    /// With the device's description. Like a bug report, it opens the socket if need be.
    static void SendBigLog(LogEvent event, std::string_view code, std::string_view value);
    static void SendBugReport(std::string_view text, std::string_view linkTorecord, BugCategory category);

    /// Notes who has logged in where, for bug reports.
    static void PostInitAfterLogin();
    static void PostInitAfterLogin_Server(std::int32_t serverId, std::string userLogin);
    static std::string serverName();
    static std::string userLogin();

    /// This run's and the last one's; empty before Init.
    static std::string SessionID();
    static std::string SessionID_Old();
    static std::string GetSessionLogUrl(std::string_view sessionId);

    /// Made once for an installation.
    static std::string GetDeviceUniqueIdentifier();

    /// Capital letters, drawn at random.
    static std::string RandomString(std::size_t size);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnLogMessage(std::string_view text, std::string_view stack, engine::LogLevel level);

    std::set<std::int32_t> _hashErrorList;
};
