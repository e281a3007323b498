/*
 * Declares a screen whose handlers and scene references are bound by name through Fields. Show
 * brings the screen up, OnEnable puts the indicator and the menu panel into their starting state,
 * and from then on control comes in through the bound handlers.
 */
#pragma once

#include "engine/base/Fields.h"
#include "ui/framework/windows/UIScreen.h"

namespace Screens {

/// The developers' entrance to their windows, in place of the main screen. Holding the menu button goes there and back.
class MainScreenDev : public UI::UIScreen {
public:
    static MainScreenDev& Show();

    // Each string is a key for the visitor and not checked against the member's name, so a renamed
    // member may keep its old key.
    template <class V> static void Fields(V& v) {
        v("_loadingIndicator", &MainScreenDev::_loadingIndicator);
        v("_menuPanel", &MainScreenDev::_menuPanel);
        v("OnMainMenuToggled", &MainScreenDev::OnMainMenuToggled);
        v("OnMainMenuHeld", &MainScreenDev::OnMainMenuHeld);
        v("OnFreeHitsClicked", &MainScreenDev::OnFreeHitsClicked);
        v("OnLoadLastRecordingClicked", &MainScreenDev::OnLoadLastRecordingClicked);
        v("OnHighlightsClicked", &MainScreenDev::OnHighlightsClicked);
        v("OnTournamentsClicked", &MainScreenDev::OnTournamentsClicked);
        v("OnControlsClicked", &MainScreenDev::OnControlsClicked);
        v("OnPlayerStatisticsClicked", &MainScreenDev::OnPlayerStatisticsClicked);
        v("OnOffersClicked", &MainScreenDev::OnOffersClicked);
        v("OnServerClicked", &MainScreenDev::OnServerClicked);
    }

protected:
    void OnEnable() override;

private:
    void OnMainMenuToggled(bool isShown);
    void OnMainMenuHeld();
    void OnFreeHitsClicked();
    void OnLoadLastRecordingClicked();
    void OnHighlightsClicked();
    void OnTournamentsClicked();
    void OnControlsClicked();
    void OnPlayerStatisticsClicked();
    void OnOffersClicked();
    void OnServerClicked();
    // Continues after its network waits and then uses this screen's members again;
    // OnLoadLastRecordingClicked starts it.
    engine::Routine LoadLastRecording();

    engine::Ref<engine::SceneObject> _loadingIndicator, _menuPanel;
};

}  // namespace Screens
