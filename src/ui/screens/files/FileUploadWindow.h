#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/ui/controls/InputField.h"
#include "ui/framework/windows/UIWindow.h"

struct Record;

/// Asks before a file is sent to the server. The window closes first, then the callback for the answer runs, and then
/// the function of the subclass. The window closes only through its buttons.
class FileUploadWindow : public UIWindow {
public:
    using ConfirmCallback = std::function<void(std::shared_ptr<Record> record, const std::string& fileName)>;
    using CancelCallback = std::function<void(const std::string& fileName)>;

    /// Opens the window in place of all others. Without a cancel callback there is no cancel button.
    void Init(std::shared_ptr<Record> record, const std::string& title, const std::string& text,
              ConfirmCallback confirm, CancelCallback cancel);

    /// The name as the player typed it; "file" if the field is empty or there is none.
    std::string GetFileName() const;

    void OnBackButtonPressed(UI::BackButtonEventArgs& args) override { args.IsHandled = true; }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_titleText", &FileUploadWindow::_titleText);
        v("_messageText", &FileUploadWindow::_messageText);
        v("input", &FileUploadWindow::_input, engine::MayBeAbsent);
        v("_yesText", &FileUploadWindow::_yesText);
        v("btnOffGo", &FileUploadWindow::_cancelButton);
        v("OnClickUpload", &FileUploadWindow::OnClickUpload);
        v("OnClickCancel", &FileUploadWindow::OnClickCancel);
    }

protected:
    virtual void OnUploadEvent() = 0;
    virtual void OnCancelEvent() = 0;

private:
    void OnClickUpload();
    void OnClickCancel();

    engine::Ref<engine::Text> _titleText, _messageText, _yesText;
    engine::Ref<engine::InputField> _input;
    engine::Ref<engine::SceneObject> _cancelButton;

    std::shared_ptr<Record> _record;
    ConfirmCallback _confirm;
    CancelCallback _cancel;
};

/// Asks whether the player's agent is to keep what it has learned in the last match.
class AgentUpload : public FileUploadWindow {
public:
    /// Raised when the answer has been carried out.
    static inline engine::Event<> AgentUploadWindowClosed_E;

    /// The window, which is still closed: Init opens it.
    static AgentUpload& Get();

protected:
    void OnUploadEvent() override;
    void OnCancelEvent() override;
};

/// Asks before the recording of a match is sent to the server, and for the name that it gets there.
class RecordUpload : public FileUploadWindow {
protected:
    void OnUploadEvent() override {}
    void OnCancelEvent() override {}
};
