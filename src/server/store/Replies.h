#pragma once

#include "server/store/Database.h"

namespace Server {

/// The replies to the last requests that have changed something. A client that did not get its reply sends the same
/// request again. It must then get the same reply, and not, for example, buy something twice.
class Replies {
public:
    struct Reply {
        std::int64_t Time = 0;
        std::string Data;
    };

    explicit Replies(Database& db) : _db(db) {}

    std::optional<Reply> Find(std::string_view accountId, std::string_view requestHash) const;
    void Add(std::string_view accountId, std::string_view requestHash, const Reply& reply);
    void Forget(std::string_view accountId);

private:
    Database& _db;
};

}  // namespace Server
