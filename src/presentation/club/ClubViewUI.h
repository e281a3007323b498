#pragma once

#include "ui/framework/views/UIElement.h"

/// The developers' buttons of the club. In a club that the player only visits for a match, there is just the way home.
class ClubViewUI : public View {
public:
    /// Hides them all, and shows those that fit a second later, when the view has settled.
    void SetGuestClubState();
    void UpdateState() const;

    template <class V> static void Fields(V& v) {
        View::Fields(v);
        v("TrainingMatchButton", &ClubViewUI::_trainingMatchButton);
        v("LeagueController", &ClubViewUI::_leagueController);
        v("ReturnButton", &ClubViewUI::_returnButton);
        v("OnTrainingMatchButtonPress", &ClubViewUI::OnTrainingMatchButtonPress);
        v("OnLeagueButtonPress", &ClubViewUI::OnLeagueButtonPress);
        v("OnReturnButtonPress", &ClubViewUI::OnReturnButtonPress);
    }

private:
    void OnTrainingMatchButtonPress();
    void OnLeagueButtonPress();
    void OnReturnButtonPress();

    engine::Ref<engine::SceneObject> _trainingMatchButton, _leagueController, _returnButton;
};
