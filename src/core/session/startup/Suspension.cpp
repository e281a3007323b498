#include "core/session/startup/Suspension.h"

#include "backend/account/AccountTasks.h"
#include "backend/account/BackendManager.h"
#include "backend/account/DownloadConfigFile.h"
#include "backend/parse/ParseUser.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/StoredProfile.h"
#include "core/session/startup/InboxPolling.h"
#include "core/util/TimeUtility.h"
#include "data/profile/PlayerData.h"
#include "engine/sound/Mixer.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"
#include "services/ads/IAdsService.h"
#include "services/facebook/IFacebookService.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/ServerErrorWindow.h"
#include "ui/menus/dialogs/UpdateRequiredWindow.h"
#include "ui/screens/start/LoadingScreen.h"

using Networking::ErrorCode;

namespace Session {
namespace {

/// A quick match does not wait for a player who has left. It waits a little longer while it is loading.
bool IsAbandoned(const MatchInfo& match, std::int64_t pauseTime) {
    constexpr std::int64_t WhilePlaying = 5001, WhileLoading = 8000;
    if (match.Type != MatchTypes::Quick || match.IsComplete) return false;
    return pauseTime >= (Grid::JDG->CurrentOrPreviousMatch() ? WhilePlaying : WhileLoading);
}

}  // namespace

void Suspension::OnPaused() {
    _suspendTime = TimeUtility::UnixTimeStampNow();
}

void Suspension::OnResumed() {
    engine::Mixer::Current().SetPaused(false);
    Grid::Facebook().OnAppResume();
    if (_wakeUp.IsRunning()) {
        engine::Log::Warning("Session: Continue wakeup");
        return;
    }
    // If the game was still loading when the player left, there is nothing to check.
    const std::int64_t suspendTime = std::exchange(_suspendTime, 0);
    if (suspendTime == 0 || _session.Player()->IsFirstSession() || Grid::Ads().IsShowingAds()) return;
    if (!TutorialManager::IsTutorialComplete || TutorialManager::IsAnyPartActive()) return;

    const std::int64_t pauseTime = TimeUtility::UnixTimeStampNow() - suspendTime;
    Log::WriteFormat("Session: Pause time {0} ms", pauseTime);
    const bool isErrorShown = UIManager::IsWindowOpened(UI::ServerErrorWindow::WindowName);
    if (Grid::PLC->LastRewardData && !isErrorShown) UIManager::CloseAllWindows();
    if (_session.CurrentMatch) {
        if (IsAbandoned(*_session.CurrentMatch, pauseTime)) _session.InterruptCurrentMatchOrReload();
        return;
    }

    if (UI::UIScreen::CurrentScreenId() == "MainScreen" && pauseTime > WakeUpAfter) {
        WakeUp(suspendTime);
    } else {
        _session.InboxPolling().OnResumed();
    }
}

void Suspension::WakeUp(std::int64_t suspendTime) {
    _wakeUp = _session.Start(WakeUpRoutine(suspendTime));
}

engine::Routine Suspension::WakeUpRoutine(std::int64_t suspendTime) {
    Log::Write("[Session] Wake up application");
    AutobugAssertation::IsNotNull(_session.CurrentProfile(), "CurrentProfile != null");
    ServerInfo* server = BackendManager::GetServerInfo(_session.CurrentProfile()->ServerId);
    AutobugAssertation::IsNotNull(server, "Cannot find server");
    LoadingScreen::Show(/*showTip*/ true);
    TutorialManager::Instance->SkipAllOpenSteps();

    const auto config = Networking::StartTask<Networking::Tasks::DownloadConfigFile>(server);
    co_await config;
    if (config->ErrorCode() == ErrorCode::ServerStopped) {
        UI::ServerErrorWindow::Show(config->ErrorCode(), config->ErrorMessage());
        co_return;
    }

    const auto saved = SessionController::LoadCloudProfileAsync();
    co_await saved;
    const ProfileInfo profile = saved->HasSucceeded() ? saved->Result() : StoredProfile::LoadLocalProfile();
    if (const auto user = Networking::ParseUser::Current(); !user || user->Username != profile.Login) {
        _session.ReloadGame();
        co_return;
    }

    // Both requests bring the messages too.
    const auto region = Networking::StartTask<Networking::GetUserRegionTask>();
    co_await region;
    if (region->Result().Name != Grid::PLC->Region.Name) {
        const auto move = Grid::PLC->SetRegionAsync(region->Result().Name);
        co_await move;
        if (!move->HasSucceeded()) {
            UIManager::ShowErrorMessage(move->ErrorCode(), move->ErrorMessage());
            co_return;
        }
    } else {
        const auto messages = InboxPolling::AskForMessages();
        co_await messages;
        if (messages->ErrorCode() == ErrorCode::UpdateRequired) {
            UI::UpdateRequiredWindow::Show();
            co_return;
        }
        if (messages->ErrorCode() != ErrorCode::NoError) {
            _session.ReloadGame();
            co_return;
        }
    }

    if (TimeUtility::UnixTimeStampNow() - suspendTime > AgentResultsAfter) {
        const auto agentResult = Grid::PLC->GetAgentResultAsync();
        co_await agentResult;
    }

    LoadingScreen::Hide();
    const engine::Handle fade = UI::BlackScreen::AnimateFadeOutTransition();
    co_await fade;
}

}  // namespace Session
