#include "server/store/Uploads.h"

#include <filesystem>

#include "server/store/Crypto.h"

namespace Server {

namespace {

constexpr int KeptAgentLogs = 10;
constexpr int KeptHighlights = 50;

std::vector<Uploads::Recording> ToRecordings(
    const std::vector<std::tuple<std::string, std::int64_t, std::string>>& rows) {
    std::vector<Uploads::Recording> recordings;
    for (const auto& row : rows) recordings.push_back(std::make_from_tuple<Uploads::Recording>(row));
    return recordings;
}

}  // namespace

bool Uploads::HaveRoomFor(std::size_t bytes) const {
    const auto used = _db.Value<std::int64_t>(R"(SELECT (page_count - freelist_count) * page_size
                                                 FROM pragma_page_size, pragma_page_count, pragma_freelist_count)");
    const auto size = static_cast<std::int64_t>(bytes);
    return *used + size <= LargestFile && KeptFree + size <= FreeBytes();
}

std::int64_t Uploads::FreeBytes() const {
    const auto inFile =
        _db.Value<std::int64_t>("SELECT freelist_count * page_size FROM pragma_page_size, pragma_freelist_count");
    return *inFile + static_cast<std::int64_t>(std::filesystem::space(_db.Path()).available);
}

std::int64_t Uploads::SizeOfAll() const {
    return _db.Value<std::int64_t>("SELECT sum(size) FROM files").value();
}

std::tuple<std::string, std::int64_t> Uploads::LargestOwner() const {
    const auto owners = _db.Rows<std::string, std::int64_t>(
        "SELECT owner, sum(size) FROM files WHERE owner <> '' GROUP BY owner ORDER BY sum(size) DESC LIMIT 1");
    return owners.empty() ? std::tuple<std::string, std::int64_t>() : owners.front();
}

std::string Uploads::AnyOwner() const {
    return _db
        .Value<std::string>(R"(SELECT owner FROM files WHERE owner <> '' AND no >=
                                         (SELECT abs(random()) % (max(no) + 1) FROM files) ORDER BY no LIMIT 1)")
        .value_or("");
}

std::string Uploads::Add(std::string_view ownerId, std::string_view name, engine::ByteView bytes, std::int64_t time) {
    const std::string file = (Crypto::NewSecret() + "_").append(name);
    _db.Run("INSERT INTO files (name, owner, time, size) VALUES (?, ?, ?, ?)", file, ownerId, time, bytes.size());
    if (!SparingDamage([&] { _db.Run("INSERT INTO file_contents VALUES (?, ?)", file, bytes); }))
        throw StoreError::Unreadable(_db.Path());
    return file;
}

std::optional<engine::Bytes> Uploads::Read(std::string_view file) const {
    std::optional<engine::Bytes> bytes;
    SparingDamage([&] { bytes = _db.Value<engine::Bytes>("SELECT bytes FROM file_contents WHERE name = ?", file); });
    return bytes;
}

std::optional<engine::Bytes> Uploads::ReadPart(std::string_view file, std::size_t position, std::size_t size) const {
    std::optional<engine::Bytes> part;
    SparingDamage([&] {
        const auto row = _db.Value<std::int64_t>("SELECT rowid FROM file_contents WHERE name = ?", file);
        if (row) part = _db.ReadPart("file_contents", "bytes", *row, position, size);
    });
    return part;
}

std::size_t Uploads::SizeOf(std::string_view file) const {
    return _db.Value<std::size_t>("SELECT size FROM files WHERE name = ?", file).value_or(0);
}

bool Uploads::IsOwnedBy(std::string_view file, std::string_view ownerId) const {
    return _db.Any("SELECT 1 FROM files WHERE name = ? AND owner = ?", file, ownerId);
}

void Uploads::RemoveAllOf(std::string_view ownerId) {
    _db.Run("UPDATE files SET owner = NULL WHERE owner = ?", ownerId);
}

void Uploads::Prune(std::string_view ownerId, const std::set<std::string>& inUse, const Share& share) {
    Share left = share;
    for (const auto& [file, size, isListed] : _db.Rows<std::string, std::int64_t, bool>(
             R"(SELECT name, size, name IN (SELECT file FROM agent_logs UNION SELECT file FROM highlights
                                            UNION SELECT file FROM agent_matches WHERE file NOT NULL)
                FROM files WHERE owner = ? ORDER BY no DESC)",
             ownerId)) {
        const bool isUnused = !isListed && !inUse.contains(file);
        if (isUnused) {
            left.UnusedFiles -= 1;
            left.UnusedBytes -= size;
        }
        const bool isTooMuch = isUnused && (left.UnusedFiles < 0 || left.UnusedBytes < 0);
        if (isTooMuch || size > left.Bytes) {
            _db.Run("UPDATE files SET owner = NULL WHERE name = ?", file);
        } else {
            left.Bytes -= size;
        }
    }
}

void Uploads::RemoveDiscarded() {
    for (const std::string& file : _db.Column<std::string>("SELECT name FROM files WHERE owner IS NULL")) {
        const bool isGone = SparingDamage([&] { _db.Run("DELETE FROM files WHERE name = ?", file); });
        if (!isGone) _db.Run("UPDATE files SET owner = '' WHERE name = ?", file);  // it stays, and is not tried again
    }
}

void Uploads::MarkAsRecording(std::string_view file, std::int32_t format) {
    _db.Run("UPDATE files SET recording_format = ? WHERE name = ?", format, file);
}

std::vector<Uploads::Recording> Uploads::RecordingsOf(std::string_view ownerId, int limit) const {
    return ToRecordings(_db.Rows<std::string, std::int64_t, std::string>(
        R"(SELECT files.name, time, players.name FROM files JOIN players ON players.id = owner
           WHERE owner = ? AND recording_format NOT NULL ORDER BY files.no DESC LIMIT ?)",
        ownerId, limit));
}

std::vector<Uploads::Recording> Uploads::LastRecordings(std::int32_t format, int players) const {
    return ToRecordings(_db.Rows<std::string, std::int64_t, std::string>(
        R"(SELECT files.name, time, players.name FROM files JOIN players ON players.id = owner
           WHERE files.no IN (SELECT max(no) FROM files WHERE recording_format = ? GROUP BY owner)
           ORDER BY files.no DESC LIMIT ?)",
        format, players));
}

void Uploads::AddAgentLog(std::string_view ownerId, std::string_view file, std::string_view type) {
    _db.Run("INSERT INTO agent_logs (owner, file, type) VALUES (?, ?, ?)", ownerId, file, type);
    _db.Run(
        "DELETE FROM agent_logs WHERE no IN (SELECT no FROM agent_logs WHERE owner = ? ORDER BY no DESC LIMIT -1 "
        "OFFSET ?)",
        ownerId, KeptAgentLogs);
}

void Uploads::AddHighlight(std::string_view file, std::int32_t rating, const engine::Json& record) {
    _db.Run("REPLACE INTO highlights (file, rating, record) VALUES (?, ?, ?)", file, rating, record.ToString());
    _db.Run(
        "DELETE FROM highlights WHERE no IN (SELECT no FROM highlights ORDER BY rating DESC, no DESC LIMIT -1 OFFSET "
        "?)",
        KeptHighlights);
}

std::vector<std::tuple<std::string, std::string>> Uploads::Highlights() const {
    return _db.Rows<std::string, std::string>("SELECT file, record FROM highlights ORDER BY rating DESC, no DESC");
}

}  // namespace Server
