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

/// Shows the assistant's advice on the court of a training match: the tutorial's hand taps or swipes where the player
/// should aim, run or serve to, with a few words beside it until the player has followed two such hints. Who lets a
/// hint pass may get a lesson, for which LessonTriggers watches.
///
/// There is one, below the TutorialManager. It is enabled while a training match runs.
class AdaptiveTutorialController : public engine::Component {
public:
    using HintState = AssistantHintState;

    static inline engine::Ref<AdaptiveTutorialController> Instance;

    struct AssistantHintDisplayEventArgs {
        SuggestedTennisAction SuggestionAction;
        AssistantHintState HintState;
        bool IsBlockerActivation;  // a lesson is about to stop the game for it
    };

    /// For the recording.
    static inline engine::Event<const AssistantHintDisplayEventArgs&> AssistantHintDisplay_E;

    /// The value of a serve from which on a tap is worth it.
    static constexpr float OptimalServeStart = 0.55f;
    /// The moment to strike is shown by this share of the toss ahead.
    static constexpr float NormalizedTossTimeAdvance = 0.2f;
    /// Seconds before the planned hit: the last ones in which a swipe is still shown.
    static constexpr float LastMomentOfSwipe = 0.1f;
    /// How far outside their half a recovery may still take the player.
    static constexpr RectBorder RecoveryMargin{.Left = 4.5f, .Right = 4.5f, .Top = 0, .Bottom = 3.3f};

    /// The player's own switch, which the profile keeps.
    static bool IsAssistantActive();
    static void SetAssistantActive(bool isActive);

    /// Strokes are swiped; otherwise they are tapped, or aimed with a gamepad.
    static bool IsSwipeMode();
    /// Whether the device is held in the hand.
    static bool ShouldShowPointerOnRecovery();

    void RemoveHint();
    /// Whatever advice fits the rally as it stands. Without a ball it is about the serve.
    void SetSuggestionNow();
    /// With a suggestion, the recording hears of it.
    void SetSuggectionHint(glm::vec3 position, HintState hintState, bool doubleTap,
                           const SuggestedTennisAction* suggestion);

    /// The player's character does not cover that place on the screen.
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
    bool _isRecoveryExecuted = false;  // since the player's last strike
    bool _needRecoveryPoint = false;   // the opponent returns the ball, and the player has not ordered the way back
    std::optional<glm::vec3> _lastServeHintPosition;
    engine::Handle _delayTossHint;
    LessonTriggers _lessons{*this};
};

}  // namespace Tutorial
