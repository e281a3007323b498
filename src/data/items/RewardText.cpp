#include "data/items/RewardText.h"

#include "core/text/LocalizationManager.h"

std::string RewardToString(const Data::RewardData& reward) {
    std::string text;
    if (reward.Coins > 0) text = LocalizationManager::Counted("currency.coins", reward.Coins);
    if (reward.Coins > 0 && reward.PremiumCoins > 0) text += ", ";
    if (reward.PremiumCoins > 0) text += LocalizationManager::Counted("currency.premium", reward.PremiumCoins);
    return text;
}
