#pragma once

#include "tutorial/windows/LessonWindow.h"

// The short messages of the lessons.

namespace UI::Tutorial {

/// One line about what to do now. It takes no click, and everything below it works but the menu, in whose corner it
/// stands; whoever has shown it closes it.
class ShortMessageWindow : public LessonWindow {
public:
    static ShortMessageWindow& Show(::Tutorial::LessonText text);

    bool ProcessInput() override { return false; }

    template <class V> static void Fields(V& v) {
        LessonWindow::Fields(v);
        v("_messageLabel", &ShortMessageWindow::_messageLabel);
    }

protected:
    void OnClicked() override {}
    void OnClosed() override { LeaveCorner(); }

private:
    void LeaveCorner();

    engine::Ref<engine::Text> _messageLabel;
    engine::Ref<engine::SceneObject> _menu;  // hidden meanwhile; none if it was not in the way
};

/// Explains the button that lets the agent play. The gamepad's B closes it too.
class AiMessageWindow : public LessonWindow {
public:
    /// All four are keys of texts.
    static AiMessageWindow& Show(std::string_view header, std::string_view case1, std::string_view case2,
                                 std::string_view note);

    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        LessonWindow::Fields(v);
        v("_headerText", &AiMessageWindow::_headerText);
        v("_noteText", &AiMessageWindow::_noteText);
        v("_caseOneText", &AiMessageWindow::_caseOneText);
        v("_caseTwoText", &AiMessageWindow::_caseTwoText);
    }

private:
    engine::Ref<engine::Text> _headerText, _noteText, _caseOneText, _caseTwoText;
};

/// Explains the serve. It takes no click; whoever has shown it closes it.
class ServeMessageWindow : public LessonWindow {
public:
    static ServeMessageWindow& Show();
    bool ProcessInput() override { return false; }

protected:
    void OnClicked() override {}
};

/// Tells that the assistant can be switched off.
class AssistantMessageWindow : public UIWindow {
public:
    static AssistantMessageWindow& Show();
    bool IsTutorialWindow() const override { return true; }
};

/// Explains the stamina. The tutorial's hand is hidden while it is open.
class TutorialStaminaMessage : public LessonWindow {
public:
    static TutorialStaminaMessage& Show();

protected:
    void OnClosed() override;
};

}  // namespace UI::Tutorial
