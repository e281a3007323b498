#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/screens/files/FileUploadWindow.h"

namespace Networking {
class LoadRecordingTask;
}

/// Shows the progress of a recording's download, until that ends.
class FileLoadBtn : public engine::Component {
public:
    void Init(std::shared_ptr<const Networking::LoadRecordingTask> task);

    template <class V> static void Fields(V& v) { v("_progressText", &FileLoadBtn::_progressText); }

private:
    void OnFrame() override;

    engine::Ref<engine::Text> _progressText;
    std::shared_ptr<const Networking::LoadRecordingTask> _task;
};

/// Shows that files are being sent or fetched, whatever screen is shown.
class FileManagerUI : public engine::Component {
public:
    static inline engine::Ref<FileManagerUI> Instance;

    ::FileLoadBtn& FileLoadBtn() const { return *_fileLoadBtn; }

    static void OpenAgentUploadWindow(const std::string& title, const std::string& text,
                                      FileUploadWindow::ConfirmCallback confirm,
                                      FileUploadWindow::CancelCallback cancel);

    template <class V> static void Fields(V& v) {
        v("FileUploadGo", &FileManagerUI::_uploadIndicator);
        v("_fileLoadBtn", &FileManagerUI::_fileLoadBtn);
        v("_serverName", &FileManagerUI::_serverName);
    }

protected:
    void OnCreate() override;

private:
    void OnFrame() override;
    void ShowServerName() const;

    engine::Ref<engine::SceneObject> _uploadIndicator;
    engine::Ref<::FileLoadBtn> _fileLoadBtn;
    engine::Ref<engine::Text> _serverName;
};
