#include <gmock/gmock.h>

#include "devtools/player/Nodes.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "match/character/model/Character.h"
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

    friend void PrintTo(const Chain& chain, std::ostream* out) { *out << chain.Rule; }
};

class HintRig : public CareerRig {
public:
    /// The rule is asked first at the next login.
    void OfferAtLogin(const Chain& chain) {
        {
            Server::Store store(GameServer().Box().File());
            PlayerData& profile = store.Players.Edit(Profile().ID).Profile;
            profile.Currency.DailyBonus.NextTimestamp = std::numeric_limits<std::int32_t>::max() * std::int64_t{2000};
            chain.Prepare(profile);
            std::erase_if(profile.Hints.Hints, [&](const Data::HintData& rule) { return rule.Id == chain.Rule; });
            profile.Hints.Hints.push_back({.Id = std::string(chain.Rule), .Priority = -2});
            store.Commit();
        }
        Player.Restart();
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

    void UseWhatTheHandPointsAt() {
        const TutorialPointer& hand = *TutorialPointer::Instance;
        ASSERT_TRUE(hand.IsVisible());
        if (const BaseCharacter* character = hand.TargetCharacter()) {
            const glm::vec3 chest = character->RootTransform().Position() + glm::vec3(0, 1.2f, 0);
            Player.ClickAt(engine::Camera::Main()->WorldToScreen(chest));
        } else if (engine::RectTransform* control = hand.PointTarget()) {
            Player.Wait({"the hand points at " + Nodes::PathOf(control->Object()),
                         [control] { return Nodes::ReachOf(control->Object()).Point.has_value(); }});
            Player.ClickAt(*Nodes::ReachOf(control->Object()).Point);
        } else {
            Player.ClickAt(hand.HandPosition() * (static_cast<float>(engine::Screen::Size().y) / 450));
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

    void Follow(bool isByPad) {
        for (const Step& step : GetParam().Steps) {
            SCOPED_TRACE(engine::EnumName(step.Id));
            _rig.WaitFor(step.Id);
            if (isByPad) {
                PressUntilItCloses(step);
            } else {
                _rig.UseWhatTheHandPointsAt();
            }
        }
        _rig.Run("wait 1");
        EXPECT_FALSE(TutorialManager::Instance->IsStepOpened(GetParam().Steps.back().Id));
        EXPECT_THAT(_rig.Telemetry("<t>hint</t>").back(), testing::HasSubstr(GetParam().Outcome));
    }
};

TEST_P(HintChain, LeadsWhoeverFollowsTheHand) {
    _rig.OfferAtLogin(GetParam());
    Follow(/*isByPad*/ false);
}

TEST_P(HintChain, NamesTheGamepadsKeys) {
    _rig.OfferAtLogin(GetParam());
    Follow(/*isByPad*/ true);
}

void PlayMatches(PlayerData& profile, int count) {
    profile.Statistics.LeagueMatchesPlayed = count;
}

INSTANTIATE_TEST_SUITE_P(
    , HintChain,
    testing::Values(Chain{"PlayTraining",
                          [](PlayerData& profile) { profile.Statistics.TrainingMatchesPlayed = 1; },
                          {{AdaptivePlayTutorial, "Y"}, {AdaptivePlayTutorialStart, "A"}},
                          "<Skip>True</Skip><DontDisplayAgain>False</DontDisplayAgain><Stage>2</Stage>"},
                    Chain{"PlayChallenge",
                          [](PlayerData& profile) { PlayMatches(profile, 2); },
                          {{AdaptivePlayChallengeCoach, "Y"},
                           {AdaptivePlayChallengeChallenges, "RightBumper"},
                           {AdaptivePlayChallengeStart, "A"}},
                          "<Skip>False</Skip>"},
                    Chain{"PlayLeague",
                          [](PlayerData& profile) { profile.Statistics.TrainingMatchesPlayed = 1; },
                          {{AdaptivePlayLeagueMatch, "X"}, {AdaptivePlayLeagueStart, "A"}},
                          "<Skip>False</Skip>"},
                    Chain{"PlayQuick",
                          [](PlayerData& profile) { PlayMatches(profile, 4); },
                          {{AdaptivePlayQuickMatch, "RightBumper"}},
                          "<Skip>False</Skip>"},
                    Chain{"LinkFB",
                          [](PlayerData& profile) { PlayMatches(profile, 10); },
                          {{AdaptiveLinkFacebook, "Start"},
                           {AdaptiveLinkFacebookWindow, "RightTrigger"},
                           {AdaptiveLinkFacebookLink, ""}},
                          "<Skip>False</Skip>"},
                    Chain{"UpSkills",
                          [](PlayerData& profile) {
                              PlayMatches(profile, 5);
                              profile.Currency.SkillPoints = 20;
                          },
                          {{AdaptiveSkillPoints, "A"}},
                          "<Skip>False</Skip>"},
                    Chain{"BuyRacket",
                          [](PlayerData& profile) {
                              PlayMatches(profile, 5);
                              profile.Currency.SkillPoints = 60;
                              profile.Currency.GoldCoins = 5000;
                          },
                          {{AdaptiveBuyRackets, "A"}, {AdaptiveBuyRacketsTab, "RightBumper"}},
                          "<Skip>False</Skip>"},
                    Chain{"BuyShoes",
                          [](PlayerData& profile) {
                              PlayMatches(profile, 15);
                              profile.Currency.SkillPoints = 60;
                              profile.Currency.GoldCoins = 5000;
                          },
                          {{AdaptivePurchaseShoes, "A"},
                           {AdaptivePurchaseShoesStyle, "RightBumper"},
                           {AdaptivePurchaseShoesTab, "DPadRight"}},
                          "<Skip>False</Skip>"}),
    [](const auto& test) { return std::string(test.param.Rule); });

}  // namespace
