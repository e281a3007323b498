#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/TutorialManager.h"
#include "ui/screens/files/FileUploadWindow.h"
#include "ui/screens/main/MainScreen.h"

namespace Tutorial {
namespace {

/// After the player's first training: asks whether the agent is to keep what it has learned. It is shown only once.
class StepAgentRecording : public TutorialBasicStep {
    void DoOpenStep() override {
        WhileOpen += AgentUpload::AgentUploadWindowClosed_E.Connect([this] {
            CloseStepRequest();
            Utilities::AnalyticsHelper::TutorialStep("SaveKnowledge");
        });
        AgentUpload::Get().Init(
            /*record*/ nullptr, LocalizationManager::Text("tutorial.step20.main.title"),
            LocalizationManager::Text("file.upload.textKnowledge"),
            [](const auto&, const std::string& name) {
                Screens::MainScreen::Show();
                Grid::PLC->SaveKnowledgeFiles(name, /*update_ACLS*/ true);
            },
            [](const auto&) {
                Screens::MainScreen::Show();
                Grid::PLC->OnAcFileCancel();
            });
        TutorialBasicStep::DoOpenStep();
    }

    void DoCloseStep(bool isSkipped) override {
        TutorialManager::IsTutorialMatch = false;
        TutorialBasicStep::DoCloseStep(isSkipped);
    }

    void OnAfterStepClose(bool) override { DisableStep(/*saveImmediately*/ true); }
};
const engine::LayoutClass<StepAgentRecording> stepAgentRecordingClass{"StepAgentRecording"};

}  // namespace
}  // namespace Tutorial
