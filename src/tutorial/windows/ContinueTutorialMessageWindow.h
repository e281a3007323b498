#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI::Tutorial {

/// Asks a player who has left the game during the first run whether to go on with it.
class ContinueTutorialMessageWindow : public UIWindow {
public:
    static ContinueTutorialMessageWindow& Show(const std::string& title, const std::string& text,
                                               std::function<void()> yesCallback, std::function<void()> noCallback);

    bool IsTutorialWindow() const override { return true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_titleLabel", &ContinueTutorialMessageWindow::_titleLabel);
        v("_textLabel", &ContinueTutorialMessageWindow::_textLabel);
        v("OnYesClicked", &ContinueTutorialMessageWindow::OnYesClicked);
        v("OnNoClicked", &ContinueTutorialMessageWindow::OnNoClicked);
    }

private:
    void OnYesClicked() { Answer(_yesCallback); }
    void OnNoClicked() { Answer(_noCallback); }
    void Answer(std::function<void()> callback);

    engine::Ref<engine::Text> _titleLabel, _textLabel;
    std::function<void()> _yesCallback, _noCallback;
};

}  // namespace UI::Tutorial
