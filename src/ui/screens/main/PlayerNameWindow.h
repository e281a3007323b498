#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI {

/// Asks a new player for the name under which they enter the league. It closes only when the server has taken one.
class PlayerNameWindow : public UIWindow {
public:
    static void Show();

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_nameField", &PlayerNameWindow::_nameField);
        v("_errorLabel", &PlayerNameWindow::_errorLabel);
        v("_okButton", &PlayerNameWindow::_okButton);
        v("OnNameChanged", &PlayerNameWindow::OnNameChanged);
        v("OnOkClicked", &PlayerNameWindow::OnOkClicked);
    }

protected:
    void OnOpened() override;

private:
    void OnNameChanged();
    void OnOkClicked() { Start(SaveName()); }
    engine::Routine SaveName();

    engine::Ref<engine::InputField> _nameField;
    engine::Ref<engine::Text> _errorLabel;
    engine::Ref<engine::Button> _okButton;
};

}  // namespace UI
