#include <gmock/gmock.h>

#include "data/catalogue/GameConfig.h"
#include "data/rules/PlayerDataUtility.h"
#include "devtools/player/Nodes.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/events/EventSystem.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "presentation/club/people/ClubMemberCharacter.h"
#include "server/store/Store.h"
#include "support/CareerRig.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialPointer.h"

// The chains of hints on the real program: a rule fires at the login because the career has come so far, and the
// scripted player uses whatever the hand points at, or the gamepad's key for it.

namespace {

using enum TutorialStepId;

struct Step {
    TutorialStepId Id;
    std::string_view PadKey;  // empty for what is walked to
};

struct Chain {
    std::string_view Rule;
    /// Makes the career one in which the rule has something to say.
    void (*Prepare)(PlayerData& profile);
    std::vector<Step> Steps;
    /// The last word of the analytics.
    std::string_view Outcome;
    /// For a rule that looks at the league. The login does not know it yet: the rule is asked after the daily reward.
    void (*PrepareLeague)(Server::League& league) = nullptr;

    friend void PrintTo(const Chain& chain, std::ostream* out) { *out << chain.Rule; }
};

void MarkCupsAnnounced(PlayerData& profile) {
    for (const auto& cup : GameConfig::TournamentsSchedule()) profile.Hints.AnnouncedStartedTournaments.insert(cup.Id);
}

class HintRig : public CareerRig {
public:
    /// The rule is asked first at the next login.
    void OfferAtLogin(const Chain& chain) {
        {
            Server::Store store(GameServer().Box().File());
            PlayerData& profile = store.Players.Edit(Profile().ID).Profile;
            profile.Currency.DailyBonus.NextTimestamp = std::numeric_limits<std::int32_t>::max() * std::int64_t{2000};
            profile.Hints.TimeToOfferLinkFacebook = profile.Hints.TimeToOfferFreeCoins = 0;
            MarkCupsAnnounced(profile);  // they are shown before any hint
            chain.Prepare(profile);
            if (chain.PrepareLeague) {
                Server::League league = store.Leagues.Find(profile.ID).value();
                chain.PrepareLeague(league);
                store.Leagues.Save(profile.ID, league);
                profile.Currency.DailyBonus.NextTimestamp = 0;
                // A beginner's card would bring a new level, which is shown before any hint, too.
                profile.Currency.SkillPoints = PlayerDataUtility::ExpPointsForLevel(FirstLevelWithUsualCards);
            }
            std::erase_if(profile.Hints.Hints, [&](const Data::HintData& rule) { return rule.Id == chain.Rule; });
            profile.Hints.Hints.push_back({.Id = std::string(chain.Rule), .Priority = -2});
            store.Commit();
        }
        Player.Restart(/*hours*/ 24);  // the coach may have said the same at the first login
        if (chain.PrepareLeague)
            Run("wait shown DailyRewardWindow/Card within 40\nclick DailyRewardWindow/Card[1]\nwait 4\nclick "
                "DailyRewardWindow/Card[1]");
    }

    /// For a chain that no rule offers: a developer may see it all the same.
    static void OfferNow(TutorialStepId step) {
        TutorialManager::HintStepToOpen = step;
        EXPECT_TRUE(TutorialManager::Instance->TryOpenNextHint());
    }

    void WaitFor(TutorialStepId step) {
        Player.Wait({"step " + std::string(engine::EnumName(step)) + " is open",
                     [step] {
                         TutorialManager* manager = TutorialManager::Instance.Get();
                         return manager && manager->IsStepOpened(step) &&
                                manager->GetStepWithId(step)->IsStepOpened() && !UI::FullScreenBlocker::IsActive();
                     }},
                    40);
    }

    void FollowTheHand(const std::vector<Step>& steps) {
        for (const Step& step : steps) {
            SCOPED_TRACE(engine::EnumName(step.Id));
            WaitFor(step.Id);
            UseWhatTheHandPointsAt();
        }
        Run("wait 1");
        EXPECT_FALSE(TutorialManager::Instance->IsStepOpened(steps.back().Id));
    }

    static void ExpectNoWordsOver(glm::vec2 head) {
        for (const std::string_view part : {"TutorialMessageWindow/_panel", "TutorialMessageWindow/_buttonsHost"}) {
            for (const engine::SceneObject* shown : Nodes::FindAll(part))
                EXPECT_FALSE(shown->Get<engine::RectTransform>()->ScreenRect().Contains(head)) << part;
        }
    }

    void UseWhatTheHandPointsAt() {
        const TutorialPointer& hand = *TutorialPointer::Instance;
        ASSERT_TRUE(hand.IsVisible());
        if (const BaseCharacter* character = hand.TargetCharacter()) {
            const glm::vec3 feet = character->RootTransform().Position(), chest = feet + glm::vec3(0, 1.2f, 0);
            ExpectNoWordsOver(engine::Camera::Main()->WorldToScreen(feet + glm::vec3(0, 1.85f, 0)));
            Player.ClickAt(engine::Camera::Main()->WorldToScreen(chest));
        } else if (engine::RectTransform* control = hand.PointTarget()) {
            Player.Wait({"the hand points at " + Nodes::PathOf(control->Object()),
                         [control] { return Nodes::ReachOf(control->Object()).Point.has_value(); }});
            Player.ClickAt(*Nodes::ReachOf(control->Object()).Point);
        } else {
            const glm::vec2 place = hand.HandPosition() * (static_cast<float>(engine::Screen::Size().y) / 450);
            for (const engine::PointerHit& hit : engine::EventSystem::Current().RaycastAll(place)) {
                const std::string path = Nodes::PathOf(*hit.Object);
                if (path.starts_with("Club/")) return Player.Click(path);  // somebody may stand before it
            }
            FAIL() << "The hand points at nothing.";
        }
    }
};

class HintChain : public testing::TestWithParam<Chain> {
protected:
    HintRig _rig;

    /// Some tabs are several steps away.
    void PressUntilItCloses(const Step& step) {
        if (step.PadKey.empty()) return _rig.Player.Choose(TutorialPointer::Instance->PointTarget()->Object().Name);

        for (int i = 0; i < 8 && TutorialManager::Instance->IsStepOpened(step.Id); ++i) {
            _rig.Player.Pad(step.PadKey);
            _rig.Player.Wait(0.3f);
        }
    }

    void ExpectOutcome() { EXPECT_THAT(_rig.Telemetry("<t>hint</t>").back(), testing::HasSubstr(GetParam().Outcome)); }
};

TEST_P(HintChain, LeadsWhoeverFollowsTheHand) {
    _rig.OfferAtLogin(GetParam());
    _rig.FollowTheHand(GetParam().Steps);
    ExpectOutcome();
}

class HintChainByGamepad : public HintChain {};

TEST_P(HintChainByGamepad, NamesItsKeys) {
    _rig.OfferAtLogin(GetParam());
    for (const Step& step : GetParam().Steps) {
        SCOPED_TRACE(engine::EnumName(step.Id));
        _rig.WaitFor(step.Id);
        PressUntilItCloses(step);
    }
    _rig.Run("wait 1");
    ExpectOutcome();
}

void PlayMatches(PlayerData& profile, int count) {
    profile.Statistics.LeagueMatchesPlayed = count;
}

const Chain chains[] = {
    {"PlayTraining",
     [](PlayerData& profile) { PlayMatches(profile, 1); },
     {{AdaptivePlayTutorial, "Y"}, {AdaptivePlayTutorialStart, "A"}},
     "<Skip>True</Skip><DontDisplayAgain>False</DontDisplayAgain><Stage>2</Stage>"},
    {"PlayChallenge",
     [](PlayerData& profile) { PlayMatches(profile, 2); },
     {{AdaptivePlayChallengeCoach, "Y"},
      {AdaptivePlayChallengeChallenges, "RightBumper"},
      {AdaptivePlayChallengeStart, "A"}},
     "<Skip>False</Skip>"},
    {"PlayLeague",
     [](PlayerData& profile) { profile.Statistics.TrainingMatchesPlayed = 1; },
     {{AdaptivePlayLeagueMatch, "X"}, {AdaptivePlayLeagueStart, "A"}},
     "<Skip>False</Skip>"},
    {"PlayQuick",
     [](PlayerData& profile) { PlayMatches(profile, 4); },
     {{AdaptivePlayQuickMatch, "RightBumper"}},
     "<Skip>False</Skip>"},
    {"LinkFB",
     [](PlayerData& profile) { PlayMatches(profile, 10); },
     {{AdaptiveLinkFacebook, "Start"}, {AdaptiveLinkFacebookWindow, "RightTrigger"}, {AdaptiveLinkFacebookLink, ""}},
     "<Skip>False</Skip>"},
    {"UpSkills",
     [](PlayerData& profile) {
         PlayMatches(profile, 5);
         profile.Currency.SkillPoints = 20;
     },
     {{AdaptiveSkillPoints, "A"}},
     "<Skip>False</Skip>"},
    {"BuyRacket",
     [](PlayerData& profile) {
         PlayMatches(profile, 5);
         profile.Currency.SkillPoints = 60;
         profile.Currency.GoldCoins = 5000;
     },
     {{AdaptiveBuyRackets, "A"}, {AdaptiveBuyRacketsTab, "RightBumper"}},
     "<Skip>False</Skip>"},
    {"BuyShoes",
     [](PlayerData& profile) {
         PlayMatches(profile, 15);
         profile.Currency.SkillPoints = 60;
         profile.Currency.GoldCoins = 5000;
     },
     {{AdaptivePurchaseShoes, "A"},
      {AdaptivePurchaseShoesStyle, "RightBumper"},
      {AdaptivePurchaseShoesTab, "DPadRight"}},
     "<Skip>False</Skip>"},
    {"FreeCoins",
     [](PlayerData& profile) { PlayMatches(profile, 15); },
     {{AdaptiveFreeCoinsMenu, "Start"}, {AdaptiveFreeCoinsShop, "RightTrigger"}, {AdaptiveFreeCoinsAds, "RightBumper"}},
     "<Skip>False</Skip>"},
    {"PlayMirror",
     [](PlayerData& profile) {
         PlayMatches(profile, 8);
         profile.Currency.MirrorTrainingPoints = 1;
     },
     {{AdaptivePlayMirror, "Y"}, {AdaptivePlayMirrorStart, "A"}},
     "<Skip>False</Skip>",
     [](Server::League& league) {
         for (LeagueFixtures& fixture : league.OwnFixtures().first(8)) fixture.status = FixtureState::Played;
     }},
};

/// It is not offered to whoever plays with a gamepad.
const Chain joinClan{"JoinClan",
                     [](PlayerData& profile) {
                         PlayMatches(profile, 15);
                         profile.Currency.SkillPoints = 100;
                     },
                     {{AdaptiveJoinClanClub}, {AdaptiveJoinClanClan}, {AdaptiveJoinClanJoin}, {AdaptiveJoinClanFind}},
                     "<Skip>False</Skip>"};

std::string NameOf(const testing::TestParamInfo<Chain>& test) {
    return std::string(test.param.Rule);
}

INSTANTIATE_TEST_SUITE_P(, HintChain, testing::ValuesIn(chains), NameOf);
INSTANTIATE_TEST_SUITE_P(ByMouse, HintChain, testing::Values(joinClan), NameOf);
INSTANTIATE_TEST_SUITE_P(, HintChainByGamepad, testing::ValuesIn(chains), NameOf);

TEST(HintChains, AnotherTimeIsLikeTheFirst) {
    HintRig rig;
    for (int i = 0; i < 2; ++i) {
        rig.OfferNow(AdaptiveInviteFriendsMenu);
        rig.FollowTheHand({{AdaptiveInviteFriendsMenu}, {AdaptiveInviteFriendsFriends}, {AdaptiveInviteFriendsLogin}});
        EXPECT_THAT(rig.Telemetry("<t>hint</t>").back(), testing::HasSubstr("<Skip>False</Skip>"));
        rig.Run("home\nwait 1");
    }
}

TEST(HintChains, TheCoachExplainsHowAClubGrowsUntilItsWindowCloses) {
    HintRig rig;
    rig.OfferNow(AdaptiveExpandClanClub);
    rig.WaitFor(AdaptiveExpandClanClub);
    rig.UseWhatTheHandPointsAt();

    rig.WaitFor(AdaptiveExpandClanExpand);
    EXPECT_TRUE(rig.IsShown("TutorialMessageWindow"));
    rig.Run("click ClubWindow/CloseButton\nwait 1");
    EXPECT_FALSE(TutorialManager::isOpenedStepsExist());
    EXPECT_FALSE(rig.IsShown("TutorialMessageWindow"));
}

TEST(HintChains, AHintEndsWhenItsPersonLeavesWhileTheCoachBeginsToTalk) {
    HintRig rig;
    rig.OfferAtLogin(*std::ranges::find(chains, "PlayQuick", &Chain::Rule));
    rig.Player.Wait({"the hint begins",
                     [] {
                         const TutorialManager* manager = TutorialManager::Instance.Get();
                         return manager && manager->IsStepOpened(AdaptivePlayQuickMatch);
                     }},
                    40);
    engine::Destroy(Grid::CHM->ClubMembersCharactersManager().QuickMatchOpponent()->Object());
    rig.Run("wait 2");
    EXPECT_FALSE(TutorialManager::isOpenedStepsExist());
    EXPECT_FALSE(rig.IsShown("TutorialMessageWindow"));
}

TEST(HintChains, AHintThatIsNotWantedStaysAway) {
    HintRig rig;
    rig.OfferNow(AdaptiveFreeCoinsMenu);
    rig.WaitFor(AdaptiveFreeCoinsMenu);
    rig.Run("click _dontShowToggle\nclick TutorialMessageWindow/_skipBtn\nwait 1");

    EXPECT_FALSE(TutorialManager::isOpenedStepsExist());
    EXPECT_TRUE(Grid::PLC->IsTutorialStepDisabled(static_cast<std::int32_t>(AdaptiveFreeCoinsMenu)));
}

}  // namespace
