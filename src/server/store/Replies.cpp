#include "server/store/Replies.h"

namespace Server {

namespace {

constexpr int KeptReplies = 32;

}  // namespace

std::optional<Replies::Reply> Replies::Find(std::string_view accountId, std::string_view requestHash) const {
    const auto rows = _db.Rows<std::int64_t, std::string>(
        "SELECT time, data FROM replies WHERE account = ? AND request_hash = ?", accountId, requestHash);
    return rows.empty() ? std::nullopt : std::optional(std::make_from_tuple<Reply>(rows.front()));
}

void Replies::Add(std::string_view accountId, std::string_view requestHash, const Reply& reply) {
    // The id is read from `accounts`, because the request may have deleted its own account.
    _db.Run("INSERT INTO replies SELECT NULL, id, ?, ?, ? FROM accounts WHERE id = ?", requestHash, reply.Time,
            reply.Data, accountId);
    _db.Run(R"(DELETE FROM replies WHERE account = ?1 AND no <=
               (SELECT no FROM replies WHERE account = ?1 ORDER BY no DESC LIMIT 1 OFFSET ?2))",
            accountId, KeptReplies);
}

void Replies::Forget(std::string_view accountId) {
    _db.Run("DELETE FROM replies WHERE account = ?", accountId);
}

}  // namespace Server
