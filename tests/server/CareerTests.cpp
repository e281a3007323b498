#include <regex>

#include "backend/account/BackendManager.h"
#include "core/session/StartScene.h"
#include "data/catalogue/GameConfig.h"
#include "engine/net/Http.h"
#include "server/RegularPlayer.h"

namespace Server {
namespace {

struct Career {
    explicit Career(std::int32_t luck = 1) {
        LoadStartScene();
        BackendManager::SetServer(0);
        Robot.emplace(Rig, luck);
    }

    GameRig Rig;
    TestServer Server;
    std::optional<RegularPlayer> Robot;
};

auto Between(double least, double most) {
    return testing::AllOf(testing::Ge(least), testing::Le(most));
}

/// One career depends on the luck of its matches, so the mean of several is judged.
TEST(RegularCareer, NinetyEveningsGoAtThePaceThatTheEconomyIsMadeFor) {
    constexpr int careers = 3;
    struct {
        int evenings;
        double leastLevel, mostLevel, leastLeague, mostLeague;
        double level = 0, league = 0;
    } stages[] = {{7, 9, 12, 2, 6}, {23, 18, 21, 5, 12}, {60, 30, 35, 13, 21}};
    double winRate = 0;
    for (int luck = 1; luck <= careers; ++luck) {
        Career career(luck);
        const PlayerData& profile = career.Robot->Profile;
        for (auto& stage : stages) {
            career.Robot->PlayEvenings(stage.evenings);
            stage.level += profile.PlayerCharacterParams.Level / double{careers};
            stage.league += profile.LeagueLevel / double{careers};
        }
        winRate += profile.Statistics.WinRate().value() / double{careers};
        EXPECT_FALSE(PlayerDataUtility::IsLocationPurchased(profile, *GameConfig::Locations().back()));
    }
    for (const auto& stage : stages) {
        EXPECT_THAT(stage.level, Between(stage.leastLevel, stage.mostLevel)) << stage.evenings;
        EXPECT_THAT(stage.league, Between(stage.leastLeague, stage.mostLeague)) << stage.evenings;
    }
    EXPECT_THAT(winRate, Between(57, 68));
}

TEST(RegularCareer, RepeatsAndLostAnswersChangeNothing) {
    const auto profileAfter = [](bool isDisturbed) {
        Career career;
        if (isDisturbed) {
            engine::Http::SetDisturbance([asked = 0](const engine::HttpQuestion&) mutable {
                engine::Http::Disturbance disturbance{.Repeats = true};
                if (++asked % 10 == 0) disturbance.Replacement = engine::HttpAnswer::Unreachable("Lost");
                return disturbance;
            });
        }
        career.Robot->PlayEvenings(10);
        return std::regex_replace(career.Robot->FetchProfile().ToString(1),
                                  std::regex(R"re("(ID|id|playerID_.)": "\w{10}")re"), "");
    };
    EXPECT_EQ(profileAfter(true), profileAfter(false));
}

}  // namespace
}  // namespace Server
