#include "tutorial/windows/ShotCircleMessageWindow.h"

#include "core/diagnostics/Log.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gestures/Court.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI::Tutorial {
namespace {

constexpr float PreviewRadius = 1;

const engine::LayoutClass<ShotCircleMessageWindow> shotCircleMessageWindowClass{"ShotCircleMessageWindow"};
const WindowSample shotCircleMessageSample{
    "TutorialShotCircleMessageWindow", [] {
        const std::string longest = LocalizationManager::Text("tutorial.adaptive.outofcourtshot.tap");
        ShotCircleMessageWindow::Show(longest, ShotCircleGizmoTypes::None,
                                      /*dontDisplayAgainToggle*/ true, /*callback*/ nullptr, "sample",
                                      ShotCircleMessageWindow::ShotCircleAnimationType::Middle);
    }};

}  // namespace

ShotCircleMessageWindow& ShotCircleMessageWindow::Show(const std::string& text, ShotCircleGizmoTypes type,
                                                       bool dontDisplayAgainToggle, Callback callback,
                                                       std::string_view source, ShotCircleAnimationType animationType) {
    Log::WriteFormat("Show Shot Circle Message: {0}", source);
    auto& window = UIManager::Open<ShotCircleMessageWindow>("TutorialShotCircleMessageWindow", /*closeOthers*/ false,
                                                            "Cannot open ShotCircleMessageWindow");
    window._courtTouches = Court::CourtTouching.Connect([](CourtTouchingEventArgs& touch) {
        engine::Log::Warning("Prevent court touching in ShotCircleMessageWindow");
        touch.Cancel = true;
    });
    MoveTo(window._places, static_cast<std::size_t>(animationType), *window._panel);
    window._messageText->Set(text);
    window._preview.reset();
    if (type != ShotCircleGizmoTypes::None) window._preview.emplace(type, PreviewRadius, TimingState::None);
    window._dontShowAgain->Object().SetActive(dontDisplayAgainToggle);
    window._dontShowAgain->Set(false, /*notify*/ false);
    window._callback = std::move(callback);
    return window;
}

void ShotCircleMessageWindow::OnClosed() {
    _courtTouches.Disconnect();
    _preview.reset();
    if (const Callback callback = std::exchange(_callback, nullptr)) callback(_dontShowAgain->IsOn());
}

}  // namespace UI::Tutorial
