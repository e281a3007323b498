#include "server/store/Leagues.h"

#include "engine/formats/Json.h"

namespace Server {

std::optional<League> Leagues::Find(std::string_view playerId) const {
    const auto record = _db.Value<std::string>("SELECT record FROM leagues WHERE player = ?", playerId);
    return record ? std::optional(engine::Json::Parse(*record).As<League>()) : std::nullopt;
}

std::optional<League> Leagues::FindDue(std::string_view playerId, std::int64_t now) const {
    return _db.Any("SELECT 1 FROM leagues WHERE player = ? AND due <= ?", playerId, now) ? Find(playerId)
                                                                                         : std::nullopt;
}

void Leagues::Save(std::string_view playerId, const League& league) {
    _db.Run("INSERT INTO leagues VALUES (?1, NULL, ?2) ON CONFLICT DO UPDATE SET record = ?2", playerId,
            engine::ToJson(league).ToString());
}

void Leagues::SetDueTime(std::string_view playerId, std::int64_t time) {
    _db.Run("UPDATE leagues SET due = ? WHERE player = ?", time, playerId);
}

void Leagues::Remove(std::string_view playerId) {
    _db.Run("DELETE FROM leagues WHERE player = ?", playerId);
}

}  // namespace Server
