#pragma once

#include "engine/ui/controls/Toggle.h"
#include "ui/framework/tabs/PageView.h"
#include "ui/player/comparison/ComparePages.h"

/// The panel that compares the player with another, on three pages: the layout "Comparison/CompareUserInfo". It stands
/// beside a list of players, whose owner shows and hides it.
class CompareUserInfo : public UI::UIPage {
public:
    /// The player wants it gone; it stays until its owner hides it.
    engine::Event<> Closed;

    void SetTargetPlayerData(const PlayerData& playerData, const PlayerData& targetData, bool enableClose) const;
    void ResetToDefaultPage() const { _summaryToggle->Set(true); }

    /// For an owner that leads the gamepad by itself: from all pages `right` lies to the right, and to the left of that
    /// lies the control which this gives back. Without it the toolkit finds the way.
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
    /// Its other neighbours stay.
    static void UpdateTabNavigation(engine::Selectable& control, engine::Selectable& right);
    void OnCloseClicked() { Closed.Raise(); }

    engine::Ref<CompareSummaryWindow> _summaryWindow;
    engine::Ref<CompareStatisticsWindow> _statisticWindow;
    engine::Ref<CompareParamsWindow> _paramsWindow;
    engine::Ref<engine::Toggle> _summaryToggle;
    engine::Ref<engine::SceneObject> _closeButton;
};
