#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/player/person/NameForm.h"

namespace UI::Player {

/// Asks a new player for a name. The window does not close itself: its opener closes it on PlayerNameChanged.
class NewCharWindow : public UIWindow {
public:
    engine::Button& OkButton() const { return *_okButton; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_form", &NewCharWindow::_form);
        v("_okButton", &NewCharWindow::_okButton);
        v("_indicatorGo", &NewCharWindow::_indicatorGo);
        v("OnOkClicked", &NewCharWindow::OnOkClicked);
    }

private:
    void OnOpened() override;
    void OnFrame() override;
    void OnEditingEnded();
    void OnOkClicked();
    /// A static routine, because it goes on if the window is hidden.
    static engine::Routine SaveName(engine::Ref<NewCharWindow> window);

    engine::Ref<NameForm> _form;
    engine::Ref<engine::Button> _okButton;
    engine::Ref<engine::SceneObject> _indicatorGo;
    std::int32_t _attempt = 1;
};

}  // namespace UI::Player
