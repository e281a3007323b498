#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/screens/match/controls/MatchActionButton.h"

/// The button that lets the player's learning agent play in their place, and ends that again. From then on the agent
/// goes on learning.
class AIAgentUI : public MatchActionButton {
public:
    void OnAIButtonClick();
    void UpdateState();

    template <class V> static void Fields(V& v) {
        MatchActionButton::Fields(v);
        v("_buttonText", &AIAgentUI::_buttonText, engine::MayBeAbsent);
        v("agent", &AIAgentUI::_agent);
        v("OnAIButtonClick", &AIAgentUI::OnAIButtonClick);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    engine::Ref<engine::Text> _buttonText;
    engine::Ref<engine::RectTransform> _agent;  // shown while the agent plays
};
