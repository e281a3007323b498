#pragma once

#include <vector>

#include "backend/messages/FileReference.h"
#include "backend/messages/RequestMessage.h"
#include "engine/base/ArgumentException.h"
#include "engine/base/DateTime.h"

namespace Networking::Messages {

/// A recording on the server, as the server lists it.
struct FileInfo {
    std::string FileName;
    std::string Url;
    std::int64_t Timestamp = 0;  // in Unix milliseconds

    engine::DateTime Date() const { return engine::DateTime::FromUnixMilliseconds(Timestamp).ToLocal(); }

    /// Puts the newest file first.
    bool operator<(const FileInfo& other) const { return other.Timestamp < Timestamp; }

    template <class V> static void Fields(V& v) {
        v("FileName", &FileInfo::FileName);
        v("Url", &FileInfo::Url);
        v("DateUS", &FileInfo::Timestamp);
    }
};

struct GetGameFilesByLoginRequest {
    static constexpr std::string_view Type = "GetUserGameFiles";
    using Reply = std::vector<FileInfo>;

    std::string Login;
    std::int32_t Limit = 0;

    template <class V> static void Fields(V& v) {
        v("Login", &GetGameFilesByLoginRequest::Login);
        v("Limit", &GetGameFilesByLoginRequest::Limit);
    }
};

struct GetGameFilesByNameRequest {
    static constexpr std::string_view Type = "GetUserGameFiles";
    using Reply = std::vector<FileInfo>;

    std::string Name;
    std::int32_t Limit = 0;

    template <class V> static void Fields(V& v) {
        v("Name", &GetGameFilesByNameRequest::Name);
        v("Limit", &GetGameFilesByNameRequest::Limit);
    }
};

struct RecordLink {
    std::string AccountName;
    std::string Link;

    template <class V> static void Fields(V& v) {
        v("AccountName", &RecordLink::AccountName);
        v("Link", &RecordLink::Link);
    }
};

/// For a worker that checks whether players' recordings can be replayed.
struct GetRecordingsLinks {
    static constexpr std::string_view Type = "UserReportRecordings";
    using Reply = std::vector<RecordLink>;

    std::int32_t NumberOfUsers = 0;

    template <class V> static void Fields(V& v) { v("NUser", &GetRecordingsLinks::NumberOfUsers); }
};

/// Tells the server that these uploaded files are now the knowledge and the logs of the player's agent.
struct SetUserDataFilesRequest {
    static constexpr std::string_view Type = "SetUserDataFiles";

    std::optional<FileReference> ACData;
    std::optional<FileReference> ACDataSec;
    std::uint32_t PrimaryAcDataCrc = 0;  // 0 if it is unknown
    std::uint32_t SecondaryAcDataCrc = 0;
    std::optional<FileReference> ACLSData;
    std::optional<FileReference> ACLSDataSec;
    std::optional<FileReference> RefData;
    std::optional<FileReference> RefDataSec;
    std::optional<std::string> PlayerId;

    /// A request for that player's agent. Throws if a file is missing, which is also the case if it was not uploaded.
    static SetUserDataFilesRequest For(std::string playerId, std::optional<FileReference> acData,
                                       std::optional<FileReference> refData, std::optional<FileReference> aclsData) {
        const auto require = [](const char* name, const std::optional<FileReference>& file) {
            if (!file) throw engine::ArgumentException(name, "The file has not been uploaded.");
        };
        require("acData", acData);
        require("refData", refData);
        require("aclsData", aclsData);
        return {.ACData = std::move(acData),
                .ACLSData = std::move(aclsData),
                .RefData = std::move(refData),
                .PlayerId = std::move(playerId)};
    }

    void AdjustArguments(engine::Json& arguments) const { arguments.Set("Type", Type); }

    template <class V> static void Fields(V& v) {
        v("ACData", &SetUserDataFilesRequest::ACData);
        v("ACDataSec", &SetUserDataFilesRequest::ACDataSec);
        v("ACDataCRC", &SetUserDataFilesRequest::PrimaryAcDataCrc);
        v("ACDataSecCRC", &SetUserDataFilesRequest::SecondaryAcDataCrc);
        v("ACLSData", &SetUserDataFilesRequest::ACLSData);
        v("ACLSDataSec", &SetUserDataFilesRequest::ACLSDataSec);
        v("RefData", &SetUserDataFilesRequest::RefData);
        v("RefDataSec", &SetUserDataFilesRequest::RefDataSec);
        v("PlayerID", &SetUserDataFilesRequest::PlayerId);
    }
};

}  // namespace Networking::Messages
