#pragma once

#include "engine/animation/ShownPose.h"

class Character;
struct HitBallEventArgs;

/// Lets the body of a match's player show what the rally costs: one sees that the opponent tires, and that a ball was
/// only just reached. No rule sees it. One per character, owned by its movement system.
class VisibleEffort {
public:
    // Shares of the stamina
    static constexpr float TiredStamina = 0.4f, SpentStamina = 0.2f;

    /// Who had to run farther for a ball, in metres, is off balance after the stroke.
    static constexpr float FarRun = 3;

    void Init(Character& character) { _character = &character; }

    /// Called in every physics step, after the movement system has chosen what the body does.
    void Update() const;

    void OnHitBall(const HitBallEventArgs& hit) const;

private:
    void WaitForStroke() const;
    bool IsStrokeGiven() const;
    float SideOfLunge() const;
    float SideOf(glm::vec3 place) const;

    engine::ShownPose::Breath Breath() const;
    bool HasBreathingSpace() const;
    bool IsLingering() const;
    bool IsWaiting() const;
    static bool IsLesson();

    Character* _character = nullptr;
};
