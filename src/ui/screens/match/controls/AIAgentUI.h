#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/screens/match/controls/MatchActionButton.h"

/// Hands the player's character to its learning agent, and takes it back; the agent then goes on learning.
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
