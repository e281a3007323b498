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
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/files/FileManagerUI.h"
#include "ui/screens/main/MainScreen.h"

namespace Screens {
namespace {

/// The second character has been the opponent, and becomes the coach again.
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
    _watchReplayButton->SetActive(_recording && !args.IsForceStop &&
                                  _recording->FormatMode == RecordFormatMode::Animation);
    _returnToMyClubView->SetActive(isAway);
    if (isAway) {
        UI::BlackScreen::AnimateFadeOutTransition();
        return;
    }

    Grid::CHM->SetClubState();
    CheckCoachCharacter();
    if (type == Free || type == Tutorial) {
        DontSaveKnowledge();
    } else {
        FileManagerUI::OpenAgentUploadWindow(
            LocalizationManager::Text("file.upload.titeKnowledge"),
            LocalizationManager::Text("file.upload.textKnowledge"),
            [](const auto&, const std::string& fileName) { DoSaveKnowledge(fileName); },
            [](const auto&) { DontSaveKnowledge(); });
    }
}

void AfterMatchScreen::OnReturnToMyClubClicked() {
    Grid::ENV->ReturnToMyClub();
    BackendLog::Send(LogEvent::scene, "ReturnToMyClub", "new ui btn");
}

void AfterMatchScreen::OnWatchHighlightsClicked() {
    Utilities::AnalyticsHelper::WatchHighlight("ReturnToClub");
    Grid::SEC->Replays().WatchReplay(_recording, Grid::LGU->_fixture, /*isMatchReview*/ false);
}

}  // namespace Screens
