#pragma once

#include "ui/framework/blocking/BlockingStates.h"

// States of a card's animator. A card with a canvas of its own lies over its neighbours while it turns.
namespace UI::Shop {

class FlipCardState : public BlockingState {
public:
    void OnEnter(engine::UiAnimator& animator) override;

protected:
    std::string Reason(const std::string& objectName) const override { return "Flip card " + objectName; }
};

/// Puts the card back among its neighbours.
class NormalCardState : public engine::UiStateBehaviour {
public:
    void OnEnter(engine::UiAnimator& animator) override;
};

}  // namespace UI::Shop
