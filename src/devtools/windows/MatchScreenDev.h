#pragma once

#include "engine/ui/RectTransform.h"
#include "ui/framework/views/UIElement.h"
#include "ui/framework/windows/UIScreen.h"

/// The developers' view of a match: shows the raw score and the ball's data, ends the match, and takes bug reports. It
/// is the `Court` view of Grid::UI.
class CourtViewUI : public View {
public:
    static constexpr float ButtonDelay = 1;  // seconds

    CourtViewUI() { ViewType = UIViewTypes::Court; }

    void Show(bool state) override;
    void ShowScorePanel() const { _scorePanel->Object().SetActive(true); }

    template <class V> static void Fields(V& v) {
        View::Fields(v);
        v("_scorePanel", &CourtViewUI::_scorePanel);
        v("_gameReplayLabel", &CourtViewUI::_gameReplayLabel);
        v("_developerShotSimBtn", &CourtViewUI::_developerShotSimBtn);
        v("OnEndMatchButtonClick", &CourtViewUI::OnEndMatchButtonClick);
        v("OnBugReportButtonClick", &CourtViewUI::OnBugReportButtonClick);
        v("OnScoreHeld", &CourtViewUI::OnScoreHeld);
    }

protected:
    void OnEnable() override;

private:
    void UpdateSimBtnState() const;
    void OnEndMatchButtonClick();
    void OnBugReportButtonClick();
    /// Returns to the players' match screen.
    void OnScoreHeld();

    engine::Ref<engine::RectTransform> _scorePanel;
    engine::Ref<engine::SceneObject> _gameReplayLabel, _developerShotSimBtn;
};

namespace Screens {

/// Replaces the match screen while the match goes on. Holding the score down goes there and back.
class MatchScreenDev : public UI::UIScreen {
public:
    static MatchScreenDev& Show();

    template <class V> static void Fields(V& v) { v("OnDevMenuToggled", &MatchScreenDev::OnDevMenuToggled); }

private:
    void OnDevMenuToggled(bool isShown);
};

}  // namespace Screens
