#pragma once

#include "engine/ui/events/EventSystem.h"
#include "ui/framework/lists/AbstractListView.h"

namespace UI::Shop {

/// A card whose button buys. The button has click="Act"; keys and gamepad press it by submitting the selected card.
template <class Base> class SellingCard : public Base {
protected:
    void OnClick() override {
        const bool buys = this->IsSelected() && engine::EventSystem::Current().IsLedByKeys() && this->List();
        buys ? this->List()->ItemActed.Raise({this}) : Base::OnClick();
    }
};

}  // namespace UI::Shop
