/*
 * Declares the tasks that bring the player rewards and achievement progress. Each takes its data
 * when it is made and does its work in a private Perform, so it is run through ProfileTask. Page
 * and offers are held by value, achievements by reference.
 */
#pragma once

#include "profile/tasks/ProfileTask.h"

/// Premium coins for visiting one of our pages, once for each page.
class LinkClickRewardTask : public ProfileTask<> {
public:
    struct Page {
        std::string_view Name;
        std::string_view RewardId;
        // Points to the wallet's flag for this page, so that one Perform serves the four pages:
        // for Facebook it reads and sets FacebookLinkRewarded.
        bool Data::PlayerCurrency::*IsRewarded;
    };
    static constexpr Page Facebook{"Facebook", "FB_LR", &Data::PlayerCurrency::FacebookLinkRewarded};
    static constexpr Page Instagram{"Instagram", "INST_LR", &Data::PlayerCurrency::InstagramLinkRewarded};
    static constexpr Page Twitter{"Twitter", "TW_LR", &Data::PlayerCurrency::TwitterLinkRewarded};
    static constexpr Page Youtube{"Youtube", "YT_LR", &Data::PlayerCurrency::YoutubeLinkRewarded};

    LinkClickRewardTask(PlayerController& controller, const Page& page) : ProfileTask(controller), _page(page) {}

private:
    engine::Routine Perform() override;

    const Page _page;
};

// Accepts the offers with one request, and adds them to the profile after the reply.
class AcceptOfferWallRewardsTask : public ProfileTask<> {
public:
    AcceptOfferWallRewardsTask(PlayerController& controller, std::vector<Data::OfferWallReward> offers)
        : ProfileTask(controller), _offers(std::move(offers)) {}

private:
    engine::Routine Perform() override;

    const std::vector<Data::OfferWallReward> _offers;
};

/// Stores the progress at once, and reports it without showing a failure. To repeat a failed report, start a new task
/// with the progress of that time.
class ReportAchievementProgressTask : public ProfileTask<> {
public:
    ReportAchievementProgressTask(PlayerController& controller, const Achievements::Achievement& achievement,
                                  std::int32_t progress, std::int32_t mask)
        : ProfileTask(controller), _achievement(achievement), _progress(progress), _mask(mask) {}

private:
    engine::Routine Perform() override;

    // Not copied: the achievement must live until the task has ended.
    const Achievements::Achievement& _achievement;
    const std::int32_t _progress, _mask;
};

// Claims the reward of an achievement, after reporting its progress if it is not booked yet.
class ClaimAchievementRewardTask : public ProfileTask<> {
public:
    ClaimAchievementRewardTask(PlayerController& controller, const Achievements::Achievement& achievement)
        : ProfileTask(controller), _achievement(achievement) {}

private:
    engine::Routine Perform() override;

    const Achievements::Achievement& _achievement;
};
