#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Clock.h"
#include "match/referee/objectives/MatchObjective.h"
#include "tutorial/TutorialBasicStep.h"

class Character;
class WallAI;

namespace Tutorial::Match {

/// The base of the lessons on the court. A talk is opened as a step; an exercise works from the moment it is activated,
/// and nobody opens it. What a lesson has taken from the player, it gives back when it ends, however it ends.
class LessonStep : public TutorialBasicStep {
protected:
    /// What the player has in hand. It can change at any moment, so ask each time.
    using Variant = Tutorial::MatchTutorialType;

    void OnActivated() override;
    void OnDeactivated() override;
    /// Once, however the step closes. OnAfterStepClose then follows also when it has never been open: a lesson that is
    /// cut short by an error must not leave the player on an empty court.
    void DoCloseStep(bool isSkipped) final;

    /// In every physics step of an exercise.
    virtual void OnLessonStep() {}
    /// The step closes, and the match goes on.
    virtual void OnClosing(bool /*isSkipped*/) {}
    /// This one ends the lesson, and gives the characters back the aids that lessons take from them.
    virtual void OnMatchEnded();

    static bool IsMatchOver();
    static Character& Player();
    static Character& Coach();
    static WallAI& CoachWall();

    /// The first only arms the next lesson, which then works by itself; the second also opens it. Both do nothing once
    /// the match is over.
    static void StartLesson(TutorialStepId id);
    static void OpenLesson(TutorialStepId id);

    /// That of the running lesson, whatever else the referee has in hand; none, and a bug report, without one.
    template <class T> std::shared_ptr<T> FindObjective() const {
        return std::dynamic_pointer_cast<T>(
            FindObjective([](const auto& objective) { return dynamic_cast<const T*>(&objective) != nullptr; }));
    }

    // Time and input

    /// In shares of the normal speed.
    void SetSpeed(float speed);
    /// The game stands until PlayOn.
    void Freeze();
    /// It also stands, and the pointer reaches only the court and the camera's button.
    void AwaitShot();
    /// Normal speed, and all buttons work again.
    void PlayOn();

    // The line of hints at the bottom of the screen

    static void ShowBottomHint(std::string text, bool keepWhenHit, bool hideOnInput, float fadeSeconds = 0);
    static void HideBottomHint();
    /// The objective's words with a tick.
    static void ShowCompleted(const MatchObjectives::MatchObjective& objective);

    /// With the hand: `show` points or swipes, and says how. It runs again when the player takes another device
    /// meanwhile.
    static void Demonstrate(std::function<void()> show);
    static void HideHand();

private:
    /// The object of a step that has not begun can be active.
    void OnStep() final {
        if (IsActivated()) OnLessonStep();
    }

    std::shared_ptr<MatchObjectives::MatchObjective> FindObjective(
        bool (*isWanted)(const MatchObjectives::MatchObjective&)) const;

    engine::Clock::Factor _slowMotion;
    bool _isFrozen = false;
};

}  // namespace Tutorial::Match
