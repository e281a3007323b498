#pragma once

#include "server/store/Database.h"

namespace Server {

/// What the last requests that changed something were answered. A client whose reply got lost sends the very same
/// request again, and must get that reply instead of a second purchase.
class Replies {
public:
    struct Reply {
        std::int64_t Time = 0;
        std::string Data;
    };

    explicit Replies(Database& db) : _db(db) {}

    std::optional<Reply> Find(std::string_view accountId, std::string_view requestHash) const;
    void Add(std::string_view accountId, std::string_view requestHash, const Reply& reply);

private:
    Database& _db;
};

}  // namespace Server
