#pragma once

#include "match/input/gamepad/GamepadKey.h"
#include "tutorial/TutorialBasicStep.h"
#include "ui/framework/navigation/IInputProcessor.h"

class Character;

/// The base of steps that want one person in the club to be clicked: the scene is grey but for a circle round him, the
/// hand points at him, only he takes input, and the step closes with the click.
class StepFindCharacter : public TutorialBasicStep, public IInputProcessor {
public:
    /// The clear circle, as shares of the screen: x and y of its centre, and a radius that is one of the width.
    static glm::vec3 CalculateCanvasNew(const Character& character, float highlightRadius);

    /// A derived step may click him for the gamepad. True takes the input.
    bool ProcessInput() override { return false; }
    bool IgnoresRaycastFilter() const override { return true; }

protected:
    virtual Character* GetTargetCharacter() = 0;

    Character* TargetCharacter() const { return _stepTarget.Get(); }
    /// For ProcessInput: the key does what a click on his body does.
    bool ClickTargetWith(GamepadAction key) const;

    bool FindStepTarget() override;
    void CreateBlockerEx() override;
    void DoOpenStep() override;
    void DoCloseStep(bool isSkipped) override;
    void UpdateBlocker() const;

private:
    void OnFrame() override;

    engine::Ref<Character> _stepTarget;
};
