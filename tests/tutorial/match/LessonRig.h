#pragma once

#include <gmock/gmock.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "devtools/player/CourtLesson.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/NextServeHold.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/PlayerRig.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/blocking/RaycastFilter.h"

/// The coach's lessons with a player who does as told.
class LessonRig : public PlayerRig {
public:
    explicit LessonRig(std::string lesson, std::vector<std::string> more = {}) {
        more.insert(more.begin(), {"--scene", "lesson", "--lesson", std::move(lesson)});
        Player.Start(std::move(more));
    }

    void FollowUntil(std::string description, std::function<bool()> isReached, PlayerHand hand = PlayerHand::Swipe) {
        Player.Follow(hand, {std::move(description), std::move(isReached)});
    }
    void FollowTo(TutorialStepId step, PlayerHand hand = PlayerHand::Swipe) {
        FollowUntil(
            std::string(engine::EnumName(step)), [this, step] { return IsAtWork(step); }, hand);
    }
    /// The match that follows the lessons.
    void FollowToTraining(PlayerHand hand = PlayerHand::Swipe) {
        FollowUntil(
            "the training",
            [] { return Grid::JDG->IsMatchOfType(MatchTypes::Training) && Grid::JDG->IsMatchPlaying(); }, hand);
    }

    HitBallEventArgs AwaitCoachsStrike() {
        std::optional<HitBallEventArgs> strike;
        const engine::Connection strikes = CharacterGameBehaviour::HitBall_E.Connect([&](const HitBallEventArgs& hit) {
            if (hit.ShotFromSide == PlayerCourtSides::TopPlayer) strike = hit;
        });
        Player.Wait({"the coach's strike", [&] { return strike.has_value(); }});
        return *strike;
    }

    static TutorialBasicStep& Step(TutorialStepId id) { return *TutorialManager::Instance->GetStepWithId(id); }
    /// Opened, or an exercise that has begun.
    static bool IsAtWork(TutorialStepId id) { return Step(id).IsStepOpened() || Step(id).IsActivated(); }

    /// Nothing of a lesson is left over.
    static void ExpectNormalGame() {
        EXPECT_EQ(engine::Time().Reasons().size(), 0u) << testing::PrintToString(engine::Time().Reasons());
        EXPECT_THAT(UI::FullScreenBlocker::GetActiveBlockers(), testing::IsEmpty());
        engine::SceneObject& anything = engine::Scenes::Active().Create("Anything");
        EXPECT_TRUE(UI::RaycastFilter::IsPassingFilter(anything, /*sortingPriority*/ 0));
        EXPECT_FALSE(NextServeHold::IsHeld());
        EXPECT_FALSE(TutorialManager::isOpenedStepsExist());
    }
};
