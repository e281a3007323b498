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

/// Uploads and downloads files. Main thread only. Time-outs are in milliseconds for each attempt.
namespace ParseSdkUtility {

/// Uploads a file and sets its `Stored`. The caller must start and complete `progress`.
engine::Task<> SaveParseFile(std::shared_ptr<MyParseFile> file, std::int32_t attemptLimit,
                             std::shared_ptr<Networking::ParseFileProgress> progress,
                             std::int64_t timeout = engine::NoTimeout, std::stop_token cancellation = {});

/// Creates a file and uploads it. The task can be cancelled.
Networking::NetworkTaskPtr<std::shared_ptr<MyParseFile>> SaveFileAsync(
    std::string name, engine::Bytes bytes, std::int32_t attemptLimit, std::int64_t timeout,
    std::optional<engine::DateTime> creationTime = {});

/// Returns the file as it is stored, which usually means compressed.
Networking::NetworkTaskPtr<engine::Bytes> DownloadDataAsync(std::string url);
/// Whether a download has failed because the file is no longer on the server, so that trying again is useless.
bool IsGone(const Networking::INetworkTask<engine::Bytes>& download);

}  // namespace ParseSdkUtility
