#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/competition/coach/TrainingListItems.h"
#include "ui/framework/tabs/TabPage.h"

namespace UI::Coach {

/// The trainings, of which the selected one can be started. It also dresses the coach of the club as whoever gives it.
class TrainingTabPage : public TabPage {
public:
    /// The training that was started last from this page; none again when the page is next shown. The lessons read it.
    static inline const TrainingMode* StartedTrainingMode = nullptr;

    /// Fills the list and selects `mode`, a training of the configuration, or the first one for none.
    void Initialize(const TrainingMode* mode);

    engine::Button& StartTrainingButton() const { return *_startTrainingButton; }
    ListView& TrainingModesList() const { return *_trainingModesList; }
    /// The selected training, or the first one while none is selected.
    const TrainingMode& SelectedTrainingMode() const;

    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_trainingModesList", &TrainingTabPage::_trainingModesList);
        v("_cost", &TrainingTabPage::_cost);
        v("_startTrainingButton", &TrainingTabPage::_startTrainingButton);
        v("_opponentsList", &TrainingTabPage::_opponentsList);
        v("_messageBox", &TrainingTabPage::_messageBox);
        v("_messageBoxText", &TrainingTabPage::_messageBoxText);
        v("_messageBoxButton", &TrainingTabPage::_messageBoxButton);
        v("OnTrainingCardSelected", &TrainingTabPage::OnTrainingCardSelected);
        v("OnStartTrainingClicked", &TrainingTabPage::OnStartTrainingClicked);
        v("OnMessageBoxButtonClicked", &TrainingTabPage::OnMessageBoxButtonClicked);
    }

private:
    void OnShow() override;
    void OnFrame() override;

    void OnTrainingCardSelected(const ListItemEventArgs& selected);
    void OnStartTrainingClicked();
    void OnMessageBoxButtonClicked();

    /// Updates everything below the cards for the selected training.
    void ShowSelectedMode() const;
    void UpdateMessageBox() const;
    void UpdateStartButtonInteractivity() const;
    bool IsMirrorTrainingAvailable() const;

    engine::Ref<ListView> _trainingModesList;
    engine::Ref<PriceView> _cost;
    engine::Ref<engine::Button> _startTrainingButton, _messageBoxButton;
    engine::Ref<MirrorOpponentsList> _opponentsList;
    engine::Ref<engine::SceneObject> _messageBox;
    engine::Ref<engine::Text> _messageBoxText;
};

}  // namespace UI::Coach
