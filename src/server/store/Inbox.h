#pragma once

#include "engine/formats/Json.h"
#include "server/store/Database.h"

namespace Server {

/// The messages for players. Every reply contains a player's messages, until the client confirms them.
class Inbox {
public:
    /// A discount or a price. It is valid until its end, whether the client has confirmed the message or not.
    template <class Info> struct Offer {
        Info Data;
        bool IsConfirmed = false;
    };

    explicit Inbox(Database& db) : _db(db) {}

    /// With `holdsPrize`, the server's wallet already contains the prize, and the client's only when it has shown the
    /// message.
    void Post(std::string_view playerId, std::string_view type, engine::Json message = {}, bool holdsPrize = false);
    /// Ids that are not those of the player's messages are ignored.
    void Confirm(std::string_view playerId, std::vector<std::int32_t> messageIds);
    /// Removes the player's messages of this type.
    void Withdraw(std::string_view playerId, std::string_view type);
    void Clear(std::string_view playerId);

    /// The oldest message comes first. Each has its "ID".
    std::vector<engine::Json> Unconfirmed(std::string_view playerId) const;
    bool HoldsPrize(std::string_view playerId) const;

    /// The offers of one type that have not ended, the oldest first.
    template <class Info>
    std::vector<Offer<Info>> RunningOffers(std::string_view playerId, std::string_view type, std::int64_t now) const {
        std::vector<Offer<Info>> offers;
        for (const auto& [record, isConfirmed] : _db.Rows<std::string, bool>(
                 "SELECT record, is_confirmed FROM messages WHERE player = ? AND type = ? ORDER BY id", playerId,
                 type)) {
            Info info = engine::FromJson<Info>(engine::Json::Parse(record)["Data"]);
            if (now <= info.ExpirationTime) offers.push_back({std::move(info), isConfirmed});
        }
        return offers;
    }

private:
    Database& _db;
};

}  // namespace Server
