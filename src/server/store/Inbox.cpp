#include "server/store/Inbox.h"

#include "backend/messages/InboxMessages.h"

namespace Server {

void Inbox::Post(std::string_view playerId, std::string_view type, engine::Json message, bool holdsPrize) {
    message.Set("Type", type);
    _db.Run("INSERT INTO messages (player, type, holds_prize, record) VALUES (?, ?, ?, ?)", playerId, type, holdsPrize,
            message.ToString());
}

void Inbox::Confirm(std::string_view playerId, std::vector<std::int32_t> messageIds) {
    std::ranges::sort(messageIds);
    // Not for each id that was sent, because a client can send any number of them.
    for (const std::int64_t id :
         _db.Column<std::int64_t>("SELECT id FROM messages WHERE player = ? AND NOT is_confirmed", playerId)) {
        if (!std::ranges::binary_search(messageIds, id)) continue;
        _db.Run("DELETE FROM messages WHERE id = ? AND type NOT IN (?, ?, ?)", id, NotificationType::Discount,
                NotificationType::IAPDiscount, NotificationType::IAPPrice);
        _db.Run("UPDATE messages SET is_confirmed = 1 WHERE id = ?", id);
    }
}

void Inbox::Withdraw(std::string_view playerId, std::string_view type) {
    _db.Run("DELETE FROM messages WHERE player = ? AND type = ?", playerId, type);
}

void Inbox::Clear(std::string_view playerId) {
    _db.Run("DELETE FROM messages WHERE player = ?", playerId);
}

std::vector<engine::Json> Inbox::Unconfirmed(std::string_view playerId) const {
    std::vector<engine::Json> messages;
    for (const auto& [id, record] : _db.Rows<std::int64_t, std::string>(
             "SELECT id, record FROM messages WHERE player = ? AND NOT is_confirmed ORDER BY id", playerId)) {
        messages.emplace_back(engine::Json::Parse(record)).Set("ID", id);
    }
    return messages;
}

bool Inbox::HoldsPrize(std::string_view playerId) const {
    return _db.Any("SELECT 1 FROM messages WHERE player = ? AND holds_prize", playerId);
}

}  // namespace Server
