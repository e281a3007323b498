#include "ui/screens/start/StartNotice.h"

#include "engine/platform/App.h"
#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<StartNotice> startNoticeClass{"StartNotice"};

StartNotice& StartNotice::Show(std::string text, std::function<void()> proceed) {
    auto& notice = engine::Template::Load("Start/StartNotice").Instantiate<StartNotice>();
    notice.SetText(std::move(text));
    notice._continueButton->SetActive(proceed != nullptr);
    notice._proceed = std::move(proceed);
    return notice;
}

void StartNotice::OnContinueClicked() {
    engine::Destroy(Object());
    _proceed();
}

void StartNotice::OnQuitClicked() {
    engine::App::Quit();
}
