#include "ui/competition/coach/CoachWindow.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "ui/competition/coach/ChallengesTab.h"
#include "ui/competition/coach/CoachFigure.h"
#include "ui/competition/coach/CoachesTabPage.h"
#include "ui/competition/coach/TrainingTabPage.h"
#include "ui/framework/windows/UIManager.h"

namespace UI::Coach {
namespace {

bool IsLessonOpen(std::initializer_list<TutorialStepId> steps) {
    const engine::Ref<TutorialManager> tutorial = TutorialManager::Instance;
    return tutorial && std::ranges::any_of(steps, [&](TutorialStepId step) { return tutorial->IsStepOpened(step); });
}

}  // namespace

const engine::LayoutClass<CoachWindow> coachWindowClass{"CoachWindow"};

CoachWindow& CoachWindow::Show() {
    using enum TutorialStepId;

    if (IsLessonOpen({TrainingSelectCoach, AdaptivePlayTutorial}))
        return Show(*GameConfig::GetTrainingMode(TrainingType::Basic));
    if (IsLessonOpen({AdaptivePlayMirror})) {
        Grid::PLC->AddFreeMirrorTraining();
        return Show(*GameConfig::GetTrainingMode(TrainingType::Mirror));
    }
    return Show(Grid::PLC->LastOrDefaultTrainingMode());
}

CoachWindow& CoachWindow::Show(const TrainingMode& mode) {
    auto& window = UIManager::Open<CoachWindow>(Id, /*closeOthers*/ true);
    CoachFigure::CloseUp();  // only now: the windows that have just closed sent the camera home
    dynamic_cast<CoachesTabPage&>(*window._coachesTabHeader->TabContent()).Initialize();
    window.TrainingTabPage().Initialize(&mode);
    window._trainingTabHeader->Set(true);
    return window;
}

TrainingTabPage& CoachWindow::TrainingTabPage() const {
    return dynamic_cast<class TrainingTabPage&>(*_trainingTabHeader->TabContent());
}

ChallengesTab& CoachWindow::ChallengesTab() const {
    return dynamic_cast<class ChallengesTab&>(*_challengesTabHeader->TabContent());
}

void CoachWindow::OnClosed() {
    // In the club stands the coach of the training that was started last, not of one that was only selected.
    const TrainingMode &selected = TrainingTabPage().SelectedTrainingMode(),
                       &last = Grid::PLC->LastOrDefaultTrainingMode();
    if (!Grid::PLC->IsCoachHired(selected.CoachId) || selected.Type != last.Type)
        CoachFigure::Dress(*GameConfig::GetCoach(last.CoachId));
    CoachFigure::End();
}

}  // namespace UI::Coach
