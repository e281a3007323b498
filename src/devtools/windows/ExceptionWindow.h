#pragma once

#include <deque>
#include <functional>
#include <string>

#include "engine/ui/controls/InputField.h"
#include "engine/ui/graphics/Text.h"
#include "ui/framework/windows/UIWindow.h"

/// Takes a developer's text about a fault, or about anything else. The game is paused while it is open. If Show is
/// called meanwhile, that question follows later.
class ExceptionWindow : public UIWindow {
public:
    using Callback = std::function<void(const std::string& text)>;

    struct Options {
        bool DisplayCancelButton = true;
        /// When true, the callback gets only the typed text; otherwise the window's own text comes before it.
        bool UseCustomTextAsBugName = false;
        bool EnableTextInput = true;
    };

    static void Show(std::string title, std::string text, Callback callback, Options options);

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_title", &ExceptionWindow::_title);
        v("_text", &ExceptionWindow::_text);
        v("_noBtn", &ExceptionWindow::_cancelButton);
        v("_customDescription", &ExceptionWindow::_customDescription);
        v("OnSendClicked", &ExceptionWindow::OnSendClicked);
    }

protected:
    void OnOpened() override;
    void OnClosed() override;

private:
    struct Question {
        std::string Title, Text;
        ExceptionWindow::Callback Callback;
        ExceptionWindow::Options Options;
    };

    void Ask(Question question);
    void OnSendClicked();

    engine::Ref<engine::Text> _title, _text;
    engine::Ref<engine::SceneObject> _cancelButton;
    engine::Ref<engine::InputField> _customDescription;
    Question _question;
    std::deque<Question> _waiting;
};
