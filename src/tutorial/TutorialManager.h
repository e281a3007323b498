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

/// Owns the steps of the tutorial, which are the objects below it, and sees to it that at most one is open. At the
/// login it decides whether the player is led through the first run, asked to go on with it, or left alone.
///
/// The flags are static, because screens and controllers ask them also where no tutorial is loaded.
class TutorialManager : public engine::Component {
public:
    /// The tag of steps that stay active when they have closed or the first run is over, for they wait for an event of
    /// their own: hints, and whatever follows such a step by its `next`.
    static constexpr std::string_view TRIGGER_STEP_EVENT = "TriggerStepEvent";

    static inline engine::Ref<TutorialManager> Instance;
    static inline engine::Event<const TutorialStepEventArgs&> StepClosed;

    /// The first run is over, or is none of this player's.
    static inline bool IsTutorialComplete = true;
    /// The match that the coach's lessons end in is about to come or being played.
    static inline bool IsTutorialMatch = false;
    // The parts of the first run that are under way, also when the player repeats them.
    static inline bool IsBasicControlsTutorialActive = false;
    static inline bool IsCustomizationTutorialActive = false;
    static inline bool IsSkillsTutorialActive = false;
    /// A full match follows the lessons.
    static inline bool IsFullMatchRequested = false;

    /// The first step of the hints that wait for the main screen.
    static inline std::optional<TutorialStepId> HintStepToOpen;

    /// A step is open or about to open.
    static bool isOpenedStepsExist() { return Instance && !Instance->_openedSteps.empty(); }
    /// One of the parts above is under way.
    static bool IsAnyPartActive();
    static bool IsAnyTutorialActive() { return IsAnyPartActive() || isOpenedStepsExist(); }
    /// Nobody leads the player, so that the menus may do as they like.
    static bool IsPlayerFree() { return IsTutorialComplete && !isOpenedStepsExist(); }

    /// Metres above the middle of a body that the clear circle round a character reaches.
    float CharacterHilightRadius = 1.1f;
    /// The one that gets OnUpdate.
    engine::Ref<TutorialBasicStep> LastOpenedStep;

    // The steps

    /// None for an id without a step, which is logged.
    TutorialBasicStep* GetStepWithId(TutorialStepId id);
    bool IsStepComplete(TutorialStepId id) const { return _completedSteps.contains(id); }
    bool IsStepOpened(TutorialStepId id) const;

    void ActivateStep(TutorialStepId id);
    bool OpenStepRequest(TutorialStepId id);
    /// Makes all from the first to the last ready to open again.
    void ActivateTutorialSteps(TutorialStepId first, TutorialStepId last);
    void DisableStep(TutorialStepId id);
    void SkipAllOpenSteps();
    /// Counts every active step up to that one as complete.
    void FinalizeTutorial(TutorialStepId last);

    /// For the steps: the first takes the place of the one open step, the second closes it.
    void OnStepOpening(const TutorialBasicStep& step);
    void OnClosingStep(TutorialBasicStep& step);

    // The first run

    /// Once for a login, before the first club is loaded.
    void StartTutorial();
    void SkipTutorial();

    // What the help window starts again.
    static void ReplayMatchTutorial();
    static void ReplayCharacterCustomizationTutorial();
    static void ReplaySkillPointsTutorial();
    static void ReplayBasicControlsTutorial(bool playFullMatch, TutorialType tutorialType);

    /// The two characters of the club talk at the baseline, if they do anything else.
    static void SetClubActivity(ClubViewActivities activity);
    static void SetCoach(const Data::CoachInfo& coach);

    // Hints and input

    /// True when the hints that wait have been asked to open.
    bool TryOpenNextHint();
    /// Takes the back button while a lesson or the first run is under way.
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

    /// The chain that was under way has ended too early: a step was skipped because the server was lost, or the match
    /// that it leads to could not be paid.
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
    double _lastBusyTime = 0;  // when a step was open, or something else had the player's attention
};
