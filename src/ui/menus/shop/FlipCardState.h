#pragma once

#include "ui/framework/blocking/BlockingStates.h"

// States of a card's animator. While a card turns over, it is drawn over its neighbours if it has a canvas of its own.
namespace UI::Shop {

class FlipCardState : public BlockingState {
public:
    void OnEnter(engine::UiAnimator& animator) override;

protected:
    std::string Reason(const std::string& objectName) const override { return "Flip card " + objectName; }
};

/// The card is at rest, and is drawn like its neighbours again.
class NormalCardState : public engine::UiStateBehaviour {
public:
    void OnEnter(engine::UiAnimator& animator) override;
};

}  // namespace UI::Shop
