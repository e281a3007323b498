#pragma once

#include <gmock/gmock.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "devtools/player/CourtLesson.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/NextServeHold.h"
#include "match/referee/objectives/MatchObjective.h"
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

    /// How often the player has done what the exercise asks for; 0 when there is no exercise, as after its end.
    static int Achieved() {
        const auto& objectives = Grid::JDG->ActiveObjectives();
        return objectives.empty() ? 0 : objectives.front()->Value();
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
