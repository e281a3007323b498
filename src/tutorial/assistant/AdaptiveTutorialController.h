#pragma once

#include <glm/glm.hpp>
#include <optional>

#include "core/runtime/StepOrder.h"
#include "engine/scene/Component.h"
#include "recording/frames/ScreenActions.h"
#include "tutorial/assistant/LessonTriggers.h"
#include "ui/framework/masks/RectBorder.h"

struct AutoAdjustmentEventArgs;
struct CommanderSetEventArgs;
struct CourtTouchingEventArgs;
struct SetHitPointEventArgs;

namespace Tutorial {

/// Gives the assistant's advice on the court of a training match: the tutorial's hand taps or swipes where the player
/// should aim, run or serve to. A few words stand beside it until the player has followed two hints of that kind. A
/// player who does not follow a hint may get a lesson: LessonTriggers decides.
///
/// There is only one, below the TutorialManager. It is enabled while a training match runs.
class AdaptiveTutorialController : public engine::Component {
public:
    using HintState = AssistantHintState;

    static inline engine::Ref<AdaptiveTutorialController> Instance;

    struct AssistantHintDisplayEventArgs {
        SuggestedTennisAction SuggestionAction;
        AssistantHintState HintState;
        bool IsBlockerActivation;  // whether a lesson is about to pause the game for this hint
    };

    /// Raised for every hint, so that it can be recorded.
    static inline engine::Event<const AssistantHintDisplayEventArgs&> AssistantHintDisplay_E;

    /// How good a serve must be for the hand to tell the player to strike now.
    static constexpr float OptimalServeStart = 0.55f;
    /// The hand shows the moment to strike earlier than it comes, by this share of the toss.
    static constexpr float NormalizedTossTimeAdvance = 0.2f;
    /// How long before the planned hit a swipe is shown at the latest, in seconds.
    static constexpr float LastMomentOfSwipe = 0.1f;
    /// How far outside their half the player may be sent when running back.
    static constexpr RectBorder RecoveryMargin{.Left = 4.5f, .Right = 4.5f, .Top = 0, .Bottom = 3.3f};

    /// Whether the player wants the hints: a switch that is kept in the profile.
    static bool IsAssistantActive();
    static void SetAssistantActive(bool isActive);

    /// Whether the player swipes for strokes. Otherwise they tap, or aim with a gamepad.
    static bool IsSwipeMode();
    /// Whether the hand also shows the way back after a stroke: only on a device that is held in the hand.
    static bool ShouldShowPointerOnRecovery();

    void RemoveHint();
    /// Shows the hint that fits the rally now; without a ball, one for the serve.
    void SetSuggestionNow();
    /// Shows a hint at that place. If `suggestion` is given, the hint is recorded.
    void SetSuggectionHint(glm::vec3 position, HintState hintState, bool doubleTap,
                           const SuggestedTennisAction* suggestion);

    /// Whether the place can be pointed at: the player's character must not cover it on the screen.
    static bool IsAcceptedRecoveryPoint(glm::vec3 position);

    int Order() const override { return StepOrder::Tutorial; }

protected:
    void OnCreate() override;
    void OnStep() override;

private:
    friend LessonTriggers;

    void SetSuggectionHintTap(glm::vec3 position, HintState hintState, bool doubleTap);
    void SetSuggestionHintSwipe(glm::vec3 position, HintState hintState, bool doubleTap);
    static engine::Routine DelayHint(glm::vec3 tossPosition, std::string textKey);

    bool TrySuggestShot();
    void TrySuggestMove(const SuggestedTennisAction& move);
    void SuggestServe(const SuggestedTennisAction& serve);

    void OnSuggestion(const SuggestedTennisAction& suggestion);
    void OnAutoAdjustment(const AutoAdjustmentEventArgs& adjustment);
    void OnServeMiniGame(bool isPrepared);
    void ShowMomentToStrike();
    void OnHitPointSet(const SetHitPointEventArgs& shot);
    void OnRecoveryStarted();
    void OnCourtTouching(const CourtTouchingEventArgs& touch);
    void OnCommanderSet(const CommanderSetEventArgs& change);

    HintState _hintState = HintState::None;
    bool _isRecoveryExecuted = false;  // whether the player has ordered the way back since their last strike
    bool _needRecoveryPoint = false;   // the opponent returns the ball, and the player has not run back
    std::optional<glm::vec3> _lastServeHintPosition;
    engine::Handle _delayTossHint;
    LessonTriggers _lessons{*this};
};

}  // namespace Tutorial
