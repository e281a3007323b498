#pragma once

#include "engine/ui/controls/Toggle.h"
#include "ui/framework/tabs/PageView.h"
#include "ui/player/comparison/ComparePages.h"

/// The panel that compares the player with another, on three pages: the layout "Comparison/CompareUserInfo". It stands
/// beside a list of players, whose owner shows and hides it.
class CompareUserInfo : public UI::UIPage {
public:
    /// The player has pressed the close button. The panel does not hide itself: its owner does.
    engine::Event<> Closed;

    void SetTargetPlayerData(const PlayerData& playerData, const PlayerData& targetData, bool enableClose) const;
    void ResetToDefaultPage() const { _summaryToggle->Set(true); }

    /// For an owner that arranges the gamepad's way itself: makes `right` the neighbour on the right of all pages, and
    /// returns the control that lies to the left of `right`. If this is not called, the toolkit finds the neighbours.
    engine::Selectable& UpdateGamepadNavigation(engine::Selectable& right) const;
    /// The list of the page that is shown.
    engine::Selectable& GetNavigationObjectOfActiveTab() const;

    template <class V> static void Fields(V& v) {
        v("summaryWindow", &CompareUserInfo::_summaryWindow);
        v("statisticWindow", &CompareUserInfo::_statisticWindow);
        v("paramsWindow", &CompareUserInfo::_paramsWindow);
        v("_summaryToggle", &CompareUserInfo::_summaryToggle);
        v("_closeButton", &CompareUserInfo::_closeButton);
        v("OnCloseClicked", &CompareUserInfo::OnCloseClicked);
    }

private:
    void OnEnable() override;
    void OnDisable() override;
    /// Changes only the neighbour on the right.
    static void UpdateTabNavigation(engine::Selectable& control, engine::Selectable& right);
    void OnCloseClicked() { Closed.Raise(); }

    engine::Ref<CompareSummaryWindow> _summaryWindow;
    engine::Ref<CompareStatisticsWindow> _statisticWindow;
    engine::Ref<CompareParamsWindow> _paramsWindow;
    engine::Ref<engine::Toggle> _summaryToggle;
    engine::Ref<engine::SceneObject> _closeButton;
};
