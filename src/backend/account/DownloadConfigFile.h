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

/// Downloads and applies a server's configuration before the log-in. If both of its addresses fail, the built-in
/// configuration is applied and returned together with the last error. So only ServerStopped is a reason to stop.
class DownloadConfigFile : public AbstractNetworkTask<std::optional<Data::ServerConfigFile>> {
public:
    // In seconds, for each address.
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
    /// Completes the task, or sets _lastFailure.
    engine::Routine DownloadFrom(std::string url);
    void Read(std::string_view body);

    /// `hash` selects one entry of each list.
    void Apply(const Data::ServerConfigFile& config, std::int32_t hash);

    ServerInfo* const _server;
    Failure _lastFailure;
    std::int64_t _lastHttpCode = 520;
};

}  // namespace Networking::Tasks
