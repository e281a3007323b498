#pragma once

#include <memory>
#include <optional>
#include <stop_token>
#include <string>

#include "backend/files/MyParseFile.h"
#include "backend/tasks/INetworkTask.h"
#include "engine/tasks/Task.h"

namespace Networking {
class ParseFileProgress;
}

/// Moves files to the server and back. Main thread only. Time-outs are milliseconds for each attempt.
namespace ParseSdkUtility {

/// Uploads a composed file, which then knows its address. The caller starts and completes `progress`.
engine::Task<> SaveParseFile(std::shared_ptr<MyParseFile> file, std::int32_t attemptLimit,
                             std::shared_ptr<Networking::ParseFileProgress> progress,
                             std::int64_t timeout = engine::NoTimeout, std::stop_token cancellation = {});

/// Composes a file and uploads it. It can be cancelled.
Networking::NetworkTaskPtr<std::shared_ptr<MyParseFile>> SaveFileAsync(
    std::string name, engine::Bytes bytes, std::int32_t attemptLimit, std::int64_t timeout,
    std::optional<engine::DateTime> creationTime = {});

/// The file as it is stored, so usually compressed.
Networking::NetworkTaskPtr<engine::Bytes> DownloadDataAsync(std::string url);
/// Whether such a download has failed because the server has the file no more, so that no other try would find it.
bool IsGone(const Networking::INetworkTask<engine::Bytes>& download);

}  // namespace ParseSdkUtility
