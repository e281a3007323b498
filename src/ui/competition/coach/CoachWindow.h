#pragma once

#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/windows/UIWindow.h"

struct TrainingMode;

namespace UI::Coach {

class ChallengesTab;
class CoachesTabPage;
class TrainingTabPage;

/// Where the player starts trainings and challenges, and hires coaches. Beside it stands whoever gives the training
/// that is selected.
class CoachWindow : public UIWindow {
public:
    static constexpr std::string_view Id = "CoachWindow";

    /// With the training that a lesson is about, or else the one that was started last.
    static CoachWindow& Show();
    /// Both close the other windows, and begin with the trainings.
    static CoachWindow& Show(const TrainingMode& mode);

    // For the lessons that point at the window.
    TabToggle& CoachesTabHeader() const { return *_coachesTabHeader; }
    TabToggle& ChallengesTabHeader() const { return *_challengesTabHeader; }
    class TrainingTabPage& TrainingTabPage() const;
    class ChallengesTab& ChallengesTab() const;

    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_trainingTabHeader", &CoachWindow::_trainingTabHeader);
        v("_coachesTabHeader", &CoachWindow::_coachesTabHeader);
        v("_challengesTabHeader", &CoachWindow::_challengesTabHeader);
    }

private:
    void OnClosed() override;

    engine::Ref<TabToggle> _trainingTabHeader, _coachesTabHeader, _challengesTabHeader;
};

}  // namespace UI::Coach
