#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI::Help {

/// Sends a message that the player writes to support, with the recording of the last match.
class SupportWindow : public UIWindow {
public:
    static SupportWindow& Show();

    void OnSendClicked();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_descriptionField", &SupportWindow::_descriptionField);
        v("_sendButton", &SupportWindow::_sendButton);
        v("OnDescriptionChanged", &SupportWindow::OnDescriptionChanged);
        v("OnSendClicked", &SupportWindow::OnSendClicked);
    }

private:
    void OnDescriptionChanged() { _sendButton->SetInteractable(!_descriptionField->Get().empty()); }

    engine::Ref<engine::InputField> _descriptionField;
    engine::Ref<engine::Button> _sendButton;
};

}  // namespace UI::Help
