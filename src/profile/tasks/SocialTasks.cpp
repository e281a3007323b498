/*
 * Keeps the player's friends and achievements in step with the social services. The friends come
 * from the game's server after the Facebook data has been shared; the achievements are compared
 * with the profile, which counts as right.
 */
#include "profile/tasks/SocialTasks.h"

#include "backend/messages/AccountMessages.h"
#include "data/catalogue/GameData.h"
#include "data/rules/Competitions.h"
#include "services/facebook/IFacebookService.h"
#include "services/social/ISocialService.h"

engine::Routine GetFriendsTask::Perform() {
    const auto sharing = Grid::Facebook().ShareUserInfoAsync();
    co_await sharing;
    if (FailedWith(*sharing)) co_return;

    std::vector<IngameFriendInfo> friends;
    // Without a Facebook id the task still completes, with an empty list.
    if (!Profile().FacebookId.empty()) {
        const auto request = Send(Networking::Messages::GetUserFriendsRequest());
        co_await request;
        if (FailedWith(*request)) co_return;

        for (const Networking::Messages::FriendInfo& entry : request->Data().Friends) {
            if (!entry.UserData) continue;

            // The picture addresses come beside the user data, so they are put into a new agent
            // there, which replaces an earlier one.
            Data::PlayerAgent& agent = entry.UserData->Agent.emplace();
            agent.PrimaryAcDataUrl = entry.ACDataUrl;
            agent.SecondaryAcDataUrl = entry.ACDataUrlSec;
            friends.push_back({entry.UserData});
        }
    }
    SetCompleted(std::move(friends));
}

engine::Routine UpdateAchievementsTask::Perform() {
    constexpr double tolerance = 0.01f;  // percent

    if (Grid::Social().IsAuthenticated()) {
        for (const auto& [platformId, reported] : Grid::Social().LoadAchievements()) {
            const auto* achievement = Grid::Data().Achievements.FindAchievementWithGooglePlayId(platformId);
            if (!achievement) continue;

            const std::int32_t progress = PlayerDataUtility::GetAchievementProgress(Profile(), *achievement);
            const double expected = achievement->PercentageOf(progress);
            // With 50 expected, 50.005 is left alone and 49.9 is reported again.
            if (std::abs(reported - expected) > tolerance)
                Grid::Social().ReportAchievementAsync(*achievement, expected);
        }
    }
    SetCompleted();
    // Makes this function a coroutine, since nothing in it is awaited.
    co_return;
}
