#include "backend/recordings/LoadRecordingTask.h"

#include "backend/account/BackendManager.h"
#include "backend/parse/ParseClient.h"
#include "core/text/LocalizationManager.h"
#include "engine/net/Http.h"
#include "engine/scene/Clock.h"
#include "recording/format/Record.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"

namespace Networking {

engine::Routine LoadRecordingTask::Download() {
    const std::string url = BackendManager::ProxyRecordingUrl(_url);
    if (!ParseClient::IsWebAddress(url)) {
        SetStatus(ErrorCode::DownloadFailed, "Not a web address");
        co_return;
    }

    const engine::HttpRequest request = engine::Http::Get(url);
    double deadline = engine::Time().Real() + FirstTimeout;
    bool hasAsked = false;
    while (!request.Done()) {
        _progress = request.DownloadProgress();
        if (engine::Time().Real() <= deadline) {
            co_await engine::NextFrame();
        } else if (std::exchange(hasAsked, true)) {
            SetStatus(ErrorCode::TimeOut, "Download failed with timeout 30s");
        } else {
            if (UIManager::IsInitialized()) co_await AskToKeepWaiting();
            deadline = engine::Time().Real() + SecondTimeout;
        }
        if (IsCompleted()) co_return;
    }

    _progress = 1;
    if (const engine::HttpAnswer& answer = request.Answer(); answer.Error.empty()) {
        Decode(answer.Body);
    } else {
        SetStatus(ErrorCode::DownloadFailed, answer.Error);
    }
}

engine::Routine LoadRecordingTask::AskToKeepWaiting() {
    UI::MessageBox& box = UI::MessageBox::Show(
        LocalizationManager::Text("recording.timeout.title"), LocalizationManager::Text("recording.timeout.message"),
        /*yesCallback*/ nullptr, Handler([this] { SetCanceled(); }), /*closeOtherWindows*/ false);
    const WaitForClosing closing(box);
    co_await closing;
}

void LoadRecordingTask::Decode(engine::ByteView bytes) {
    try {
        const auto record = std::make_shared<Record>("action replay");
        record->DecompressAndLoadFromBytes(bytes);
        SetCompleted(record);
    } catch (const std::exception& exception) {
        SetStatus(ErrorCode::InvalidResponseFormat, std::string("Cannot decode recording:") + exception.what());
    }
}

}  // namespace Networking
