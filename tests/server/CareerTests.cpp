#include <regex>

#include "backend/account/BackendManager.h"
#include "core/session/StartScene.h"
#include "data/catalogue/GameConfig.h"
#include "engine/net/Http.h"
#include "server/RegularPlayer.h"

namespace Server {
namespace {

struct Career {
    Career() {
        LoadStartScene();
        BackendManager::SetServer(0);
        Robot.emplace(Rig);
    }

    GameRig Rig;
    TestServer Server;
    std::optional<RegularPlayer> Robot;
};

auto Between(int least, int most) {
    return testing::AllOf(testing::Ge(least), testing::Le(most));
}

TEST(RegularCareer, NinetyEveningsGoAtThePaceThatTheEconomyIsMadeFor) {
    Career career;
    const PlayerData& profile = career.Robot->Profile;
    const struct {
        int evenings, leastLevel, mostLevel, leastLeague, mostLeague;
    } stages[] = {{7, 10, 13, 2, 7}, {23, 18, 22, 6, 16}, {60, 30, 36, 10, 24}};
    for (const auto& stage : stages) {
        career.Robot->PlayEvenings(stage.evenings);
        EXPECT_THAT(profile.PlayerCharacterParams.Level, Between(stage.leastLevel, stage.mostLevel));
        EXPECT_THAT(profile.LeagueLevel, Between(stage.leastLeague, stage.mostLeague));
    }
    EXPECT_THAT(profile.Statistics.WinRate().value(), Between(55, 70));
    EXPECT_FALSE(PlayerDataUtility::IsLocationPurchased(profile, *GameConfig::Locations().back()));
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
