#pragma once

#include <map>
#include <optional>
#include <set>
#include <vector>

#include "core/types/ClubViewActivities.h"
#include "core/types/MatchTypes.h"
#include "core/types/TutorialStepId.h"
#include "engine/scene/Component.h"
#include "tutorial/TutorialBasicStep.h"
#include "ui/framework/windows/WindowEvents.h"

namespace Data {
struct CoachInfo;
}

/// Owns the steps of the tutorial, which are the objects below it, and lets at most one be open. At the login it
/// decides whether the player is led through the first run, asked whether to go on with it, or left alone.
///
/// The flags are static, because screens and controllers also read them where no tutorial is loaded.
class TutorialManager : public engine::Component {
public:
    /// The tag of steps whose object stays active after they have closed, and after the first run. They wait for an
    /// event of their own: hints, and the steps that follow a hint by `next`.
    static constexpr std::string_view TRIGGER_STEP_EVENT = "TriggerStepEvent";

    static inline engine::Ref<TutorialManager> Instance;
    static inline engine::Event<const TutorialStepEventArgs&> StepClosed;

    /// True after the first run, and for players who do not have one.
    static inline bool IsTutorialComplete = true;
    /// True before and during the match that ends the coach's lessons.
    static inline bool IsTutorialMatch = false;
    // The parts of the first run that are being played, whether for the first time or once more.
    static inline bool IsBasicControlsTutorialActive = false;
    static inline bool IsCustomizationTutorialActive = false;
    static inline bool IsSkillsTutorialActive = false;
    /// Whether a full match follows the lessons.
    static inline bool IsFullMatchRequested = false;

    /// The first step of a hint that is to be shown on the main screen.
    static inline std::optional<TutorialStepId> HintStepToOpen;

    /// Whether a step is open or about to open.
    static bool isOpenedStepsExist() { return Instance && !Instance->_openedSteps.empty(); }
    /// Whether one of the parts above is being played.
    static bool IsAnyPartActive();
    static bool IsAnyTutorialActive() { return IsAnyPartActive() || isOpenedStepsExist(); }
    /// Whether no lesson leads the player at present, so that menus may react as usual.
    static bool IsPlayerFree() { return IsTutorialComplete && !isOpenedStepsExist(); }

    /// The radius of the clear circle round a character, in metres from the middle of the body.
    float CharacterHilightRadius = 1.1f;
    /// The step whose OnUpdate is called.
    engine::Ref<TutorialBasicStep> LastOpenedStep;

    // The steps

    /// Returns none, and logs it, for an id without a step.
    TutorialBasicStep* GetStepWithId(TutorialStepId id);
    bool IsStepComplete(TutorialStepId id) const { return _completedSteps.contains(id); }
    bool IsStepOpened(TutorialStepId id) const;

    void ActivateStep(TutorialStepId id);
    bool OpenStepRequest(TutorialStepId id);
    /// Lets all steps from the first to the last open again.
    void ActivateTutorialSteps(TutorialStepId first, TutorialStepId last);
    void DisableStep(TutorialStepId id);
    void SkipAllOpenSteps();
    /// Counts every active step up to `last` as complete.
    void FinalizeTutorial(TutorialStepId last);

    /// Called by the steps: the first notes that a step is opening, so that others wait; the second closes the step.
    void OnStepOpening(const TutorialBasicStep& step);
    void OnClosingStep(TutorialBasicStep& step);

    // The first run

    /// Called once after a login, before the first club is loaded.
    void StartTutorial();
    void SkipTutorial();

    // These start lessons again, from the help window.
    static void ReplayMatchTutorial();
    static void ReplayCharacterCustomizationTutorial();
    static void ReplaySkillPointsTutorial();
    static void ReplayBasicControlsTutorial(bool playFullMatch, TutorialType tutorialType);

    /// Lets the two characters of the club talk at the baseline, if they do anything else.
    static void SetClubActivity(ClubViewActivities activity);
    static void SetCoach(const Data::CoachInfo& coach);

    // Hints and input

    /// Opens the hint that waits, if there is one and no lesson is going on. Returns whether it does.
    bool TryOpenNextHint();
    /// Takes the back button while a lesson or the first run is going on.
    static void OnBackButtonPressed(UI::BackButtonEventArgs& args);

    void ResetState();

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void Initialize();
    void CompleteAllSteps();
    void DisableNonAdaptiveSteps();
    static void CheckData();

    /// Goes on when a chain of steps has ended too early: when a step was skipped because the server was lost, or when
    /// the player could not pay for the match to which the steps lead.
    void PickUpBrokenChain();
    bool AskToContinueTutorial();
    void ContinueFromCustomization();
    void ContinueFromMatch();
    void ContinueFromSkills();
    static void ShowClubForLesson();

    std::vector<TutorialBasicStep*> _allSteps;
    std::map<TutorialStepId, TutorialBasicStep*> _activeSteps;
    std::set<TutorialStepId> _completedSteps;  // in this session
    std::vector<TutorialStepId> _openedSteps;
    double _lastBusyTime = 0;  // when a step was last open, or something else needed attention
};
