#include "ui/screens/match/controls/MatchActionButton.h"

void MatchActionButton::PlaceIn(engine::RectTransform& slot, bool isRightSlot) {
    Rectangle().SetParent(slot, engine::RectTransform::Reparent::Fill);
    if (!_keyIcon) return;

    const glm::vec2 edge{isRightSlot ? 1 : 0, 0.5f};
    _keyIcon->SetAnchors(edge, edge);
    _keyIcon->SetAnchoredPosition({0, 0});
}
