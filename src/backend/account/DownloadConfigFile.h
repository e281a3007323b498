#pragma once

#include <optional>
#include <string>

#include "backend/tasks/AbstractNetworkTask.h"
#include "data/profile/ServerConfigFile.h"

struct ServerInfo;
namespace engine {
struct HttpAnswer;
}

namespace Networking::Tasks {

/// Fetches and applies a server's configuration before the log-in. When both of its addresses fail, the built-in one is
/// applied and is the result, beside the last error; so only ServerStopped is a reason not to go on.
class DownloadConfigFile : public AbstractNetworkTask<std::optional<Data::ServerConfigFile>> {
public:
    // Seconds, for each address.
    static constexpr float DownloadTimeout = 20;
    static constexpr float SlowAfter = 5;

    explicit DownloadConfigFile(ServerInfo* server);

private:
    struct Failure {
        Networking::ErrorCode Code = ErrorCode::UnknownError;
        std::string Message;
    };

    void Start() override;
    engine::Routine Download();
    /// Completes the task, or leaves a failure.
    engine::Routine DownloadFrom(std::string url);
    void Read(std::string_view body);

    /// `hash` picks one entry of each list.
    void Apply(const Data::ServerConfigFile& config, std::int32_t hash);

    ServerInfo* const _server;
    Failure _lastFailure;
    std::int64_t _lastHttpCode = 520;
};

}  // namespace Networking::Tasks
