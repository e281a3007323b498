#pragma once

#include "ui/screens/match/controls/CharacterInfoUI.h"

class Character;
namespace engine {
struct Placement;
}

/// For developers: what the two characters of a match are doing, written over them. In a replay that shows its errors,
/// the texts tell those errors instead, also over the ball.
class CharactersPanelUI : public engine::Component {
public:
    static inline bool IsUpdatePanels = false;

    static std::string GetPanelInfo_RealtimeGame(const Character& character);

    int Order() const override { return engine::order::Projections; }

    template <class V> static void Fields(V& v) {
        v("_playerInfoPanel", &CharactersPanelUI::_playerInfoPanel);
        v("_opponentInfoPanle", &CharactersPanelUI::_opponentInfoPanle);
        v("BallPanel", &CharactersPanelUI::_ballPanel);
    }

private:
    void OnLateFrame() override;

    engine::Ref<CharacterInfoUI> _playerInfoPanel, _opponentInfoPanle, _ballPanel;
};
