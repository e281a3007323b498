#pragma once

#include <set>

#include "engine/formats/Json.h"
#include "server/store/Database.h"

namespace Server {

/// The files that clients have uploaded, and the lists that are made of them. A name is random and never a path:
/// whoever knows it may download the file.
///
/// Nearly all of the server's file is their contents. Damage there must cost nobody more than a recording, so no
/// transaction reads or removes them.
class Uploads {
public:
    struct Recording {
        std::string File;
        std::int64_t Time = 0;
        std::string OwnerName;
    };

    explicit Uploads(Database& db) : _db(db) {}

    /// Returns the name under which it is stored, which ends in the one that was asked for. Throws StoreError.
    std::string Add(std::string_view ownerId, std::string_view name, engine::ByteView bytes, std::int64_t time);
    /// None for a file that is missing or damaged. Outside a transaction.
    std::optional<engine::Bytes> Read(std::string_view file) const;
    /// As many bytes from `position` on as there are. The size of none is 0.
    std::optional<engine::Bytes> ReadPart(std::string_view file, std::size_t position, std::size_t size) const;
    std::size_t SizeOf(std::string_view file) const;
    bool IsOwnedBy(std::string_view file, std::string_view ownerId) const;
    void RemoveAllOf(std::string_view ownerId);

    /// Of the owner's files that neither a list here nor `inUse` refers to, only the newest stay.
    void Prune(std::string_view ownerId, const std::set<std::string>& inUse);
    /// Outside a transaction: frees the room of what Prune and RemoveAllOf have taken from its owner.
    void RemoveDiscarded();

    void MarkAsRecording(std::string_view file, std::int32_t format);
    /// The newest first.
    std::vector<Recording> RecordingsOf(std::string_view ownerId, int limit) const;
    /// One for each player, the newest first.
    std::vector<Recording> LastRecordings(std::int32_t format, int players) const;

    /// An owner's newest ten stay.
    void AddAgentLog(std::string_view ownerId, std::string_view file, std::string_view type);

    /// The best fifty stay.
    void AddHighlight(std::string_view file, std::int32_t rating, const engine::Json& record);
    /// File and record, the best first.
    std::vector<std::tuple<std::string, std::string>> Highlights() const;

private:
    Database& _db;
};

}  // namespace Server
