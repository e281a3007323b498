#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Clock.h"
#include "match/referee/objectives/MatchObjective.h"
#include "tutorial/LessonPlayers.h"
#include "tutorial/TutorialBasicStep.h"

class WallAI;

namespace Tutorial::Match {

/// The base of the lessons on the court. There are two kinds: a talk is opened like any step; an exercise works from
/// the moment when it is armed, and is never opened. Whatever a lesson has paused, slowed down or blocked is released
/// when it ends, however it ends.
class LessonStep : public TutorialBasicStep {
protected:
    /// How the player gives commands: it can change at any moment, so ask each time.
    using Variant = Tutorial::MatchTutorialType;

    void OnActivated() override;
    void OnDeactivated() override;
    /// Ends the lesson, however it closes. OnAfterStepClose then follows even for a lesson that was not open yet: an
    /// error must not leave the player on an empty court.
    void DoCloseStep(bool isSkipped) final;

    /// Called in every physics step of an exercise.
    virtual void OnLessonStep() {}
    /// Called when the step closes while the match goes on.
    virtual void OnClosing(bool /*isSkipped*/) {}
    /// This one ends the lesson, and undoes what lessons have changed in the match's rules.
    virtual void OnMatchEnded();

    /// Whether the lessons go the way of swipes, which also teaches to time a stroke. The keyboard goes that way too.
    static bool AreSwipesTaught();

    static bool IsMatchOver();
    static WallAI& CoachWall();

    /// StartLesson arms an exercise, which then works by itself; OpenLesson also opens a talk. Both do nothing once the
    /// match is over.
    static void StartLesson(TutorialStepId id);
    static void OpenLesson(TutorialStepId id);

    /// The objective of this type that the lesson has given to the referee. If there is none, it sends a bug report and
    /// returns none.
    template <class T> std::shared_ptr<T> FindObjective() const {
        return std::dynamic_pointer_cast<T>(
            FindObjective([](const auto& objective) { return dynamic_cast<const T*>(&objective) != nullptr; }));
    }

    // Time and input

    /// 1 is the normal speed of the game.
    void SetSpeed(float speed);
    /// Pauses the game until PlayOn.
    void Freeze();
    /// Pauses the game too, and lets the player use only the court and the buttons in the corner.
    void AwaitShot();
    /// Lets the game go on at normal speed, and lets all controls work again.
    void PlayOn();

    // The line of hints at the bottom of the screen

    static void ShowBottomHint(std::string text, bool keepWhenHit, bool hideOnInput, float fadeSeconds = 0);
    static void HideBottomHint();
    /// Shows the objective's text with a tick.
    static void ShowCompleted(const MatchObjectives::MatchObjective& objective);

    /// Runs `show`, which makes the hand point or swipe, and says what to do. It runs again when the player takes
    /// another device.
    static void Demonstrate(std::function<void()> show);
    static void HideHand();

private:
    /// The check is needed because the object of a step can be active before the step is armed.
    void OnStep() final {
        if (IsActivated()) OnLessonStep();
    }

    std::shared_ptr<MatchObjectives::MatchObjective> FindObjective(
        bool (*isWanted)(const MatchObjectives::MatchObjective&)) const;

    engine::Clock::Factor _slowMotion;
    bool _isFrozen = false;
};

}  // namespace Tutorial::Match
