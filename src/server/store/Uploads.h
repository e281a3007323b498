#pragma once

#include <set>

#include "engine/formats/Json.h"
#include "server/store/Database.h"

namespace Server {

/// The files that clients have uploaded, and lists of them. A name is random and never a path; whoever knows it may
/// download the file.
///
/// Most of the server's file consists of their contents. If some of that is damaged, no more than a recording may be
/// lost, so no transaction reads or removes contents.
class Uploads {
public:
    struct Recording {
        std::string File;
        std::int64_t Time = 0;
        std::string OwnerName;
    };

    /// How much one owner may keep. Of files that are in use, only the sum is limited.
    struct Share {
        int UnusedFiles = 100;
        std::int64_t UnusedBytes = 100 << 20;
        std::int64_t Bytes = 200 << 20;
    };

    // Bytes for the server's whole file, and bytes that uploads leave free on its disk.
    static inline std::int64_t LargestFile = 50LL << 30;
    static inline std::int64_t KeptFree = 256 << 20;
    /// While all uploads together have fewer bytes, none that is in use has to go, however full the disk is.
    static inline std::int64_t LeastForAll = 1 << 30;

    explicit Uploads(Database& db) : _db(db) {}

    /// Whether a file of this size may be added. There is always to be room for whoever only plays.
    bool HaveRoomFor(std::size_t bytes) const;
    /// Whether the disk has room for more players. The last of it is for those who play already, and uploads alone
    /// never take so much.
    bool HaveRoomForPlayers() const { return FreeBytes() >= KeptFree / 2; }
    std::int64_t SizeOfAll() const;
    /// Whoever has most, and how many bytes; nobody if there are no files.
    std::tuple<std::string, std::int64_t> LargestOwner() const;
    /// Somebody who has uploaded files, by chance: the more files, the sooner.
    std::string AnyOwner() const;

    /// Stores a file, and returns its name, which ends in the one that was asked for. Throws StoreError.
    std::string Add(std::string_view ownerId, std::string_view name, engine::ByteView bytes, std::int64_t time);
    /// Returns none for a file that is missing or damaged. To be called outside a transaction.
    std::optional<engine::Bytes> Read(std::string_view file) const;
    /// Returns up to `size` bytes from `position` on. The size of a missing file is 0.
    std::optional<engine::Bytes> ReadPart(std::string_view file, std::size_t position, std::size_t size) const;
    std::size_t SizeOf(std::string_view file) const;
    bool IsOwnedBy(std::string_view file, std::string_view ownerId) const;
    void RemoveAllOf(std::string_view ownerId);

    /// Removes the owner's oldest files, until what is left fits into the share. Those in a list here or in `inUse` are
    /// in use.
    void Prune(std::string_view ownerId, const std::set<std::string>& inUse, const Share& share);
    /// Deletes the contents that Prune and RemoveAllOf have given up. To be called outside a transaction.
    void RemoveDiscarded();

    void MarkAsRecording(std::string_view file, std::int32_t format);
    /// The newest recording comes first.
    std::vector<Recording> RecordingsOf(std::string_view ownerId, int limit) const;
    /// The last recording of each player; the newest comes first.
    std::vector<Recording> LastRecordings(std::int32_t format, int players) const;

    /// Only the newest ten of each owner are kept.
    void AddAgentLog(std::string_view ownerId, std::string_view file, std::string_view type);

    /// Only the best fifty are kept.
    void AddHighlight(std::string_view file, std::int32_t rating, const engine::Json& record);
    /// The files and their records; the best comes first.
    std::vector<std::tuple<std::string, std::string>> Highlights() const;

private:
    /// On the disk, and inside the server's file.
    std::int64_t FreeBytes() const;

    Database& _db;
};

}  // namespace Server
