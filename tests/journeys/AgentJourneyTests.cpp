#include "ai/learning/PluginAI.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "support/PreparedCareer.h"

namespace {

struct AgentJourney : PreparedCareer {
    void SetUp() override {
        StartWith([](PlayerData& profile) { profile.Currency.SkillPoints = 300; });  // for the level that has the agent
    }

    void BeginLeagueMatch() {
        Open("League");
        Rig.Run("click _playWatchButton");
        SkipIntroduction();
    }

    static PluginAI& Agent() { return *Grid::CHM->PlayerCharacter()->PluginAI; }
};

TEST_F(AgentJourney, ItTakesTheRacketInARallyGivesItBackAndKnowsTheMatchAfterARestart) {
    BeginLeagueMatch();
    EXPECT_EQ(Agent().GraphAgeLife(), 0);
    const std::uint32_t born = Agent().CurrentActionsCount().Primary;

    Rig.Run(
        "play expert until strikes > 5\nwait match = rally\nclick _agentButton\n"
        "wait text _agentButton/_buttonText \"AI agent: ON\"\nwait strikes > 9 within 60");
    const std::uint32_t learned = Agent().CurrentActionsCount().Primary;
    EXPECT_GT(learned, born);

    Rig.Run(
        "wait match = rally within 30\nclick _agentButton\nwait text _agentButton/_buttonText \"AI agent: OFF\"\n"
        "play expert until match = over\nwait shown resultUI/_okButton within 30");
    const std::uint32_t known = Agent().CurrentActionsCount().Primary;
    EXPECT_GT(known, learned);

    ComeHome();
    Rig.WaitInClub();
    Restart();
    BeginLeagueMatch();
    EXPECT_EQ(Agent().GraphAgeLife(), 1);
    EXPECT_EQ(Agent().CurrentActionsCount().Primary, known);
}

}  // namespace
