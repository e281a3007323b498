#include "tutorial/match/MatchIntroStep.h"

#include "ai/learning/PluginAI.h"
#include "ai/wall/WallAI.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/PreMatch.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/adjustment/CharacterAutoServe.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/WaitConditions.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialSteps.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/screens/match/ScoreTextUIController.h"

namespace Tutorial::Match {
namespace {

const engine::LayoutClass<MatchIntroStep> matchIntroStepClass{"MatchIntroStep"};

void PrepareCoach(Character& coach) {
    WallAI& wall = *coach.WallAI;
    wall.TargetShotPointType = WallAI::TargetShotPointsType::FarSidePoints;
    wall.RecoveryPointType = WallAI::RecoveryPointsType::BaselineCenter;
    wall.SetChooseDetermenisticActions(true);
    wall.IsGameplayPhase = false;
    wall.IsAutoServeEnabled = false;
    coach.SetCommander(CommanderTypes::WallAI);
}

}  // namespace

void MatchIntroStep::RegisterListener() {
    WhileListening += Judge::MatchStartingEvent.Connect(OnMatchStarting);
    WhileListening += Judge::MatchEnd_E.Connect(OnMatchEnded);
}

void MatchIntroStep::OnMatchStarting(const MatchStartingEventArgs& start) {
    if (start.Match->Type != MatchTypes::Tutorial) return;

    SetJudgeAndCharactersTutorialMatchState(true, *start.BottomCharacter, *start.TopCharacter);
    Utilities::CoroutineRunner::StartCoroutine(PrepareMatchTutorial(start.Match));
}

/// Undoes the lessons' settings, also after a match that was left in the middle of one.
void MatchIntroStep::OnMatchEnded(const MatchEndEventArgs& end) {
    if (end.MatchType() == MatchTypes::Tutorial)
        SetJudgeAndCharactersTutorialMatchState(false, *end.BottomCharacter, *end.TopCharacter);
}

void MatchIntroStep::SetJudgeAndCharactersTutorialMatchState(bool state, Character& bottomCharacter,
                                                             Character& topCharacter) {
    Judge& judge = *Grid::JDG;
    CharacterGameBehaviour &player = *bottomCharacter.GameBehaviour(), &coach = *topCharacter.GameBehaviour();
    judge.ConstantServeCourtSideForTutorialMatch = state ? PlayerCourtSides::TopPlayer : PlayerCourtSides::None;
    judge.IsServeMessageEnabled = !state;
    judge.SetScoreEnabled(!state);
    judge.SetLeaveMatchEnabled(!state);
    if (state) {
        judge.SetPowerShotEnabled(false);
        judge.SetAgentModeEnabled(false);
        topCharacter.AutoServe()->SetEnabled(false);
    } else {
        judge.ServeSideRule = ServeSideRules::NormalGame;
        for (const Character* character : {&bottomCharacter, &topCharacter}) {
            character->AutoServe()->SetEnabled(true);
            character->AutoAjustment->SetEnabled(true);
        }
        // Only a lesson with a rally has switched it on again, and a career may go on after the last of those.
        topCharacter.WallAI->IsAutoServeEnabled = true;
    }
    player.IsNeverMiss = coach.IsNeverMiss = state;
    // In the training that may follow, the coach is still played by WallAI, so PluginAI must not act: both would serve.
    topCharacter.PluginAI->SetActing(!state && topCharacter.CommanderType() == CommanderTypes::PluginAI);
    coach.UseServeBounceAnimationForOpponent = !state;
    if (ScoreTextUIController::Instance) ScoreTextUIController::Instance->HideBottomHint();
}

engine::Routine MatchIntroStep::PrepareMatchTutorial(std::shared_ptr<MatchInfo> match) {
    const UI::FullScreenBlocker blocker("Prepare match tutorial");
    const WaitForMatchStarted start;
    co_await engine::NextFrame{};

    // The match may be cancelled on its way to the court, and then never starts.
    const auto isDropped = [&] { return Grid::SEC->CurrentMatch != match || !Grid::SEC->PreMatch().IsRunning(); };
    co_await engine::Until([&] { return start.IsCompleted() || isDropped(); });
    if (!start.IsCompleted() || match->IsComplete) co_return;

    if (Grid::JDG->TopPlayer) {
        PrepareCoach(*Grid::JDG->TopPlayer);
    } else {
        Grid::BugReporter->SendAutoReport("TopPlayer is null when close match Intro step");
    }
    Grid::JDG->ConstantServeCourtSideForTutorialMatch = PlayerCourtSides::TopPlayer;
    StartFirstLesson(match->TutorialType);
}

void MatchIntroStep::StartFirstLesson(::TutorialType tutorialType) {
    switch (tutorialType) {
        case ::TutorialType::SwipeSlice:
            TutorialManager::Instance->GetStepWithId(TutorialStepId::MatchSliceIntro)->Open();
            return;
        case ::TutorialType::SwipeTiming:
            TutorialManager::Instance->GetStepWithId(TutorialStepId::MatchSwipeTimingIntro)->Open();
            return;
        case ::TutorialType::SwipeLob: TutorialSteps::MatchLob()->ActivateStep(); return;
        case ::TutorialType::TargetPractice: TutorialSteps::TargetPractice()->ActivateStep(); return;
        case ::TutorialType::Tap:
        case ::TutorialType::Swipe: break;
        default: {
            Data::HintsData& hints = Grid::PLC->Hints();
            if (!hints.TutorialMatchMode) {
                hints.TutorialMatchMode = TutorialMatchMode::Swipe;
                hints.IsDirty = true;
            }
        }
    }
    TutorialSteps::MatchShots()->ActivateStep();
}

}  // namespace Tutorial::Match
