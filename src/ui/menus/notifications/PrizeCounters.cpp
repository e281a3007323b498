#include "ui/menus/notifications/PrizeCounters.h"

#include "engine/ui/files/LayoutClass.h"

namespace UI::Notifications {

const engine::LayoutClass<PrizeCounters> prizeCountersClass{"PrizeCounters"};

engine::Routine PrizeCounters::Present(Data::RewardData prize) {
    _presented = {};
    for (const auto& view : {_premiumCoinsReward, _goldCoinsReward, _skillPointsReward}) view->Prepare(0);
    return Add(prize);
}

engine::Routine PrizeCounters::Add(Data::RewardData prize) {
    constexpr double secondsBeforeTheFirst = 0.6;
    const struct {
        engine::Ref<AnimatedRewardView> View;
        std::int32_t Before, Added;
    } counters[] = {{_premiumCoinsReward, _presented.PremiumCoins, prize.PremiumCoins},
                    {_goldCoinsReward, _presented.Coins, prize.Coins},
                    {_skillPointsReward, _presented.SkillPoints, prize.SkillPoints}};
    for (const auto& counter : counters) {
        if (counter.Before == 0) counter.View->Prepare(counter.Added);
    }
    _presented = {_presented.SkillPoints + prize.SkillPoints, _presented.Coins + prize.Coins,
                  _presented.PremiumCoins + prize.PremiumCoins};

    co_await engine::RealSeconds{secondsBeforeTheFirst};
    engine::RealSeconds rest{0};
    for (const auto& counter : counters) {
        if (counter.Added == 0) continue;
        if (counter.Before > 0) {  // the counters that are there already go up together
            rest = counter.View->CountOn(counter.Before, counter.Before + counter.Added);
        } else {
            co_await counter.View->Animate();
        }
    }
    co_await rest;
}

}  // namespace UI::Notifications
