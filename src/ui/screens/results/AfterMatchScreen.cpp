#include "ui/screens/results/AfterMatchScreen.h"

#include "competition/league/LeagueController.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/Replays.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/TrainingMode.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/JudgeEventArgs.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "recording/format/Record.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/files/FileManagerUI.h"
#include "ui/screens/main/MainScreen.h"

namespace Screens {
namespace {

/// Gives the club's second character, who has been the opponent, the coach's body again.
void CheckCoachCharacter() {
    const Data::CoachInfo* coach = GameConfig::GetCoach(Grid::PLC->LastOrDefaultTrainingMode().CoachId);
    if (!coach) coach = &GameConfig::Coaches().front();
    if (!Grid::PLC->IsCoachHired(*coach)) coach = GameConfig::GetCoach(GameConfig::TrainingCoachId);
    Grid::CHM->UpdateCoachBody(coach->BodyType);
}

void DoSaveKnowledge(const std::string& fileName) {
    MainScreen::Show();
    Grid::PLC->SaveKnowledgeFiles(fileName, /*update_ACLS*/ true);
}

void DontSaveKnowledge() {
    MainScreen::Show();
    Grid::PLC->OnAcFileCancel();
}

void AskToSaveKnowledge() {
    FileManagerUI::OpenAgentUploadWindow(
        LocalizationManager::Text("file.upload.titeKnowledge"), LocalizationManager::Text("file.upload.textKnowledge"),
        [](const auto&, const std::string& fileName) { DoSaveKnowledge(fileName); },
        [](const auto&) { DontSaveKnowledge(); });
}

/// Goes on with the first run after the first match: the player has a skill point to spend, or is shown the league
/// board.
void GoOnWithFirstRun() {
    FacebookUtility::LogTutorialCompleteMatch();
    DontSaveKnowledge();
    const bool hasSkillPoint = Grid::PLC->AvailableSkillPoints() >= 1;
    if (!hasSkillPoint) Grid::LGU->IsLeagueUpdateEnabled = true;
    TutorialManager::Instance->OpenStepRequest(hasSkillPoint ? TutorialStepId::AgentLearnsInfo
                                                             : TutorialStepId::LeagueBoardInfo);
}

void SettleKnowledge(bool isTutorialMatch) {
    const bool wasAsked = Grid::PLC->IsTutorialStepDisabled(static_cast<std::int32_t>(TutorialStepId::AgentRecording));
    if (isTutorialMatch && !TutorialManager::IsTutorialComplete) {
        GoOnWithFirstRun();
    } else if (TutorialManager::IsTutorialComplete && !wasAsked) {
        TutorialManager::Instance->GetStepWithId(TutorialStepId::AgentRecording)->Open();
    } else if (isTutorialMatch) {
        DontSaveKnowledge();
    } else {
        AskToSaveKnowledge();
    }
}

}  // namespace

const engine::LayoutClass<AfterMatchScreen> afterMatchScreenClass{"AfterMatchScreen"};

AfterMatchScreen& AfterMatchScreen::Show(const MatchEndEventArgs& args, std::shared_ptr<Record> recording) {
    auto* screen = dynamic_cast<AfterMatchScreen*>(UIManager::ShowScreen("AfterMatchScreen"));
    AutobugAssertation::IsNotNull(screen, "Cannot show AfterMatchScreen");

    screen->Init(args, std::move(recording));
    return *screen;
}

void AfterMatchScreen::Init(const MatchEndEventArgs& args, std::shared_ptr<Record> recording) {
    using enum MatchTypes;
    const MatchTypes type = args.MatchType();
    const bool isAway = type == League || type == Quick || type == Tournament;

    _recording = std::move(recording);
    // After the other matches the main screen follows, or a question that would cover the button.
    _watchReplayButton->SetActive(isAway && _recording && !args.IsForceStop &&
                                  _recording->FormatMode == RecordFormatMode::Animation);
    _returnToMyClubView->SetActive(isAway);
    if (isAway) {
        UI::BlackScreen::AnimateFadeOutTransition();
        return;
    }

    Grid::CHM->SetClubState();
    CheckCoachCharacter();
    const bool isTutorialMatch = std::exchange(TutorialManager::IsTutorialMatch, false);
    if (type == Free || type == Tutorial) {
        DontSaveKnowledge();
    } else {
        SettleKnowledge(isTutorialMatch);
    }
}

void AfterMatchScreen::HideButtons() const {
    _returnToMyClubView->SetActive(false);
    _watchReplayButton->SetActive(false);
}

void AfterMatchScreen::OnReturnToMyClubClicked() {
    HideButtons();
    Grid::ENV->ReturnToMyClub();
    BackendLog::Send(LogEvent::scene, "ReturnToMyClub", "new ui btn");
}

void AfterMatchScreen::OnWatchHighlightsClicked() {
    HideButtons();
    Utilities::AnalyticsHelper::WatchHighlight("ReturnToClub");
    Grid::SEC->Replays().WatchReplay(_recording, Grid::LGU->_fixture, /*isMatchReview*/ false);
}

}  // namespace Screens
