/*
 * Connects the server communication with the rest of the game: it passes on the player's language
 * when the profile arrives, and sends server errors to the log, the analytics and the screen. It
 * also keeps track of the last recording file and of the knowledge check, which is reset on club
 * changes.
 */
#include "backend/requests/Backend.h"

#include "backend/files/MyParseFile.h"
#include "backend/messages/AccountMessages.h"
#include "backend/messages/GetUserDataResponse.h"
#include "backend/parse/ParseClient.h"
#include "core/text/LocalizationManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "presentation/club/EnviromentController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"
#include "ui/framework/windows/UIManager.h"

void Backend::SetServer(std::string applicationId, std::string dotnetKey, std::string serverUrl) {
    engine::Log::Warning("PARSE: " + serverUrl);
    Networking::ParseClient::Initialize(std::move(applicationId), std::move(dotnetKey), std::move(serverUrl));
    Networking::ParseClient::SaveInstallation();
}

void Backend::OnGetUserData(const Networking::Messages::GetUserDataResponse& response) {
    FacebookUtility::SetLogGroup(response.UserData->Name);
    // A missing language and an empty one are treated alike: both fall back to LoadSettings().
    const std::string language = response.UserData->Hints.Settings.Language.value_or("");
    if (language.empty()) {
        LocalizationManager::LoadSettings();
    } else {
        LocalizationManager::SetCurrentLanguage(LocalizationManager::StringToLanguage(language));
    }
    // Raised last, so that listeners already find the language set.
    PlayerDataReceived_E.Raise();
}

std::string Backend::GetParseRecFileName() const {
    return parse_RecFile ? parse_RecFile->OriginalFileName : "no_recording";
}

Networking::RequestTaskPtr<> Backend::DeleteCurrentPlayer() {
    // Uses the default strategy, Strict, so a failure is also kept for the error window.
    return SendRequest(Networking::Messages::DeleteCurrentPlayerRequest());
}

void Backend::OnCreate() {
    WhileAlive += EnviromentController::SwitchToClub_E.Connect(this, &Backend::ResetKnowledgeCheck);
    WhileAlive += EnviromentController::ReturnToMyClub_E.Connect(this, &Backend::ResetKnowledgeCheck);
}

void Backend::OnServerError(Networking::ErrorCode code, const std::string& message) {
    engine::Log::Warning(engine::Format("ServerError: Code:{0} Message:{1}", code, message));
    Utilities::AnalyticsHelper::ServerError(code, message);
    // An error can arrive before the UI exists; then it is only logged and counted.
    if (UIManager::IsInitialized()) UIManager::ShowErrorMessage(code, message);
}
