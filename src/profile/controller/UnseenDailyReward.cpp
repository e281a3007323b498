#include "profile/controller/UnseenDailyReward.h"

#include "backend/account/BackendManager.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Format.h"
#include "engine/formats/Json.h"
#include "engine/storage/Prefs.h"

namespace {

constexpr std::size_t CardsCount = 3;

std::string UnseenRewardKey(const PlayerData& player) {
    return BackendManager::KeyFor(engine::Format("unseen_daily_reward.{0}", player.ID));
}

}  // namespace

std::optional<UnseenDailyReward> UnseenDailyReward::Find(const PlayerData& player) {
    const auto kept = engine::Json::TryParse(engine::Prefs::GetString(UnseenRewardKey(player)));
    UnseenDailyReward reward;
    if (!kept || !engine::ReadJson(*kept, reward) || reward.Cards.size() < CardsCount) return std::nullopt;
    return reward;
}

void UnseenDailyReward::Forget(const PlayerData& player) {
    if (!engine::Prefs::Has(UnseenRewardKey(player))) return;

    engine::Prefs::Delete(UnseenRewardKey(player));
    engine::Prefs::Save();
}

void UnseenDailyReward::KeepFor(const PlayerData& player) const {
    engine::Prefs::SetString(UnseenRewardKey(player), engine::ToJson(*this).ToString());
    engine::Prefs::Save();
}
