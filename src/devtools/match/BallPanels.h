#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "ui/framework/views/UIElement.h"

namespace engine {
class InputField;
class Text;
}  // namespace engine

// Developer panels about the ball. Each has the layout of its name in assets/ui/Developer.

/// Shows what is reported through BallMotion::PhysicsBallHitInfo_E, the newest report first.
class BallHitParamsUI : public UIElement {
public:
    template <class V> static void Fields(V& v) { v("_textArea", &BallHitParamsUI::_textArea); }

protected:
    void OnEnable() override;

private:
    void OnReport(const std::string& text, bool replacesEarlier);

    engine::Ref<engine::Text> _textArea;
};

/// Sets how many trial flights are computed to warm up the return planner.
class MockShotSimulationUI : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_countField", &MockShotSimulationUI::_countField);
        v("OnCountEntered", &MockShotSimulationUI::OnCountEntered);
    }

protected:
    void OnEnable() override;

private:
    void OnCountEntered(const std::string& text);
    void ShowCount();

    engine::Ref<engine::InputField> _countField;
};

/// A panel that can be opened and closed. Its field and its shot button do nothing: there is no such simulation.
class BallShotSimulationUI : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_panel", &BallShotSimulationUI::_panel);
        v("OnOpenClicked", &BallShotSimulationUI::OnOpenClicked);
        v("OnExitClicked", &BallShotSimulationUI::OnExitClicked);
    }

private:
    void OnOpenClicked();
    void OnExitClicked();

    engine::Ref<engine::SceneObject> _panel;
};
