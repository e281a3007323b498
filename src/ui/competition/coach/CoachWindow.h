#pragma once

#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/player/window/CharacterPreview.h"

struct TrainingMode;

namespace UI::Coach {

class ChallengesTab;
class CoachesTabPage;
class TrainingTabPage;

/// The window in which the player starts trainings and challenges, and hires coaches. The coach who gives the selected
/// training stands beside it.
class CoachWindow : public UIWindow {
public:
    static constexpr std::string_view Id = "CoachWindow";

    /// Opens with the training that the current lesson is about, or else with the one that was started last.
    static CoachWindow& Show();
    /// Opens with that training. Like the function above it closes the other windows.
    static CoachWindow& Show(const TrainingMode& mode);

    // For the lessons that point at the window.
    TabToggle& CoachesTabHeader() const { return *_coachesTabHeader; }
    TabToggle& ChallengesTabHeader() const { return *_challengesTabHeader; }
    class TrainingTabPage& TrainingTabPage() const;
    class ChallengesTab& ChallengesTab() const;

    bool ProcessInput() override { return CloseByGamepad(); }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_trainingTabHeader", &CoachWindow::_trainingTabHeader);
        v("_coachesTabHeader", &CoachWindow::_coachesTabHeader);
        v("_challengesTabHeader", &CoachWindow::_challengesTabHeader);
    }

private:
    void OnClosed() override;
    void OnFrame() override { Player::CharacterPreview::FollowScreen(); }

    engine::Ref<TabToggle> _trainingTabHeader, _coachesTabHeader, _challengesTabHeader;
};

}  // namespace UI::Coach
