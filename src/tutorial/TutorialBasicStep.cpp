#include "tutorial/TutorialBasicStep.h"

#include <utility>

#include "core/diagnostics/Log.h"
#include "core/runtime/AutoDisposeAction.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/input/gestures/Court.h"
#include "match/referee/Judge.h"
#include "match/referee/MatchInfo.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/windows/LessonMessages.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/blocking/RaycastFilter.h"
#include "ui/framework/masks/GrayscalePostEffect.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/match/MatchScreen.h"

using UI::Tutorial::TutorialConversationWindow;
using UI::Tutorial::TutorialMessageWindow;

namespace {

constexpr engine::RealSeconds PollInterval{0.3};

const MatchInfo* CurrentOrLastMatch() {
    return Grid::JDG ? Grid::JDG->CurrentOrPreviousMatch().get() : nullptr;
}

}  // namespace

void TutorialBasicStep::OnBound() {
    const auto id = engine::ParseEnum<TutorialStepId>(Object().Name);
    if (!id) throw engine::Exception("There is no TutorialStepId " + Object().Name);
    _stepId = *id;
}

void TutorialBasicStep::SetTag(const std::string& tag) {
    Object().Tag = tag;
}

// The match

::TutorialType TutorialBasicStep::TutorialType() {
    const MatchInfo* match = CurrentOrLastMatch();
    return match ? match->TutorialType : ::TutorialType::Common;
}

Tutorial::MatchTutorialType TutorialBasicStep::MatchTutorialType() {
    if (JoystickInputController::IsStickInHand()) return Tutorial::MatchTutorialType::Gamepad;
    return TutorialType() == ::TutorialType::Tap ? Tutorial::MatchTutorialType::Tap
                                                 : Tutorial::MatchTutorialType::Swipe;
}

bool TutorialBasicStep::IsMainTutorialMatch() {
    return CurrentOrLastMatch() && TutorialType() == ::TutorialType::Common;
}

// Arming

void TutorialBasicStep::InitStep(TutorialManager&) {
    if (Grid::PLC->IsTutorialStepDisabled(static_cast<std::int32_t>(_stepId))) {
        SetObjectActive(false);
    } else {
        Listen();
    }
}

void TutorialBasicStep::Listen() {
    WhileListening.Clear();
    WhileListening += Court::CourtTouching.Connect(this, &TutorialBasicStep::OnCourt);
    RegisterListener();
}

void TutorialBasicStep::StopListening() {
    WhileListening.Clear();
    OnDisabled();
}

void TutorialBasicStep::ActivateStep() {
    if (_isActivated) return Object().SetActive(true);
    if (Grid::PLC->IsTutorialStepDisabled(static_cast<std::int32_t>(_stepId))) EnableStep();

    Log::WriteAndSend(LogEvent::tutorial, "Activate", StepName());
    _isActivated = true;
    Object().SetActive(true);
    OnActivated();
}

void TutorialBasicStep::DeactivateStep() {
    if (!_isActivated) return;

    Log::WriteAndSend(LogEvent::tutorial, "Deactivate", StepName());
    _isActivated = false;
    SetObjectActive(false);
    _afterClose.Stop();
    WhileArmed.Clear();
    OnDeactivated();
}

void TutorialBasicStep::EnableStep() {
    Log::Write(LogCategory::Tutorial, "Enable step {0}", StepName());
    _afterClose.Stop();
    _disableAfterClose = false;
    Object().SetActive(true);
    Grid::PLC->EnableTutorialStep(static_cast<std::int32_t>(_stepId));
    Listen();
}

void TutorialBasicStep::DisableStep(bool saveImmediately) {
    Log::Write(LogCategory::Tutorial, "Disable step {0}", StepName());
    SetObjectActive(false);
    StopListening();
    Grid::PLC->DisableTutorialStep(static_cast<std::int32_t>(_stepId));
    if (saveImmediately) Grid::PLC->SaveHintsData();
}

void TutorialBasicStep::SetObjectActive(bool isActive) {
    if (!isActive) GiveUpOpening();
    Object().SetActive(isActive);
}

void TutorialBasicStep::ResetState() {
    if (TutorialManager::Instance->IsStepOpened(_stepId)) CloseStepRequest();
    DeactivateStep();
    GiveUpOpening();
    _afterClose.Stop();
    _disableAfterClose = false;
    StopListening();
    Object().SetActive(true);
}

// Opening

void TutorialBasicStep::Open() {
    ActivateStep();
    OpenStepRequest();
}

void TutorialBasicStep::OpenNext(TutorialStepId id) {
    if (TutorialBasicStep* step = TutorialManager::Instance->GetStepWithId(id)) step->Open();
}

bool TutorialBasicStep::OpenStepRequest() {
    if (_isOpenRequested || !Object().IsActiveInHierarchy()) return false;

    _isOpenRequested = true;
    _opening = Start(OpenWhenFree());
    return true;
}

engine::Routine TutorialBasicStep::OpenWhenFree() {
    TutorialManager& manager = *TutorialManager::Instance;
    while (OnlyAfterStepComplete && !manager.IsStepComplete(OnlyAfterStepComplete->StepId())) co_await PollInterval;
    while (TutorialManager::isOpenedStepsExist()) co_await PollInterval;

    manager.OnStepOpening(*this);
    Log::Write(LogCategory::Tutorial, "Open step {0}", StepName());
    _isSkipped = false;
    _isOpening = true;
    try {
        co_await Display();
        co_return;
    } catch (...) {
        engine::LogCurrentException();
    }
    // A step that failed while it was opening would keep every other one from opening.
    if (manager.IsStepOpened(_stepId)) SkipStep();
}

engine::Routine TutorialBasicStep::Display() {
    const UI::FullScreenBlocker blocker("Display tutorial step: " + StepName(), BlockGamepadInputOnWaiting());
    while (_isOpening && !UIManager::IsInitialized()) co_await engine::NextFrame();
    if (_isOpening) co_await engine::RealSeconds{_waitForTime};
    if (!_isOpening) co_return;

    if (!FindStepTarget() && TargetRequired) {
        const std::string fault = engine::Format("Cannot find step target for {0}!", StepName());
        Log::WriteWarning(LogCategory::Tutorial, "{0}", fault);
        Grid::BugReporter->SendAutoReport(fault);
        SkipStep();
        co_return;
    }
    co_await engine::While([this] { return _isOpening; }, Waiting());
    if (!std::exchange(_isOpening, false)) co_return;

    PrepareStep();
}

engine::Routine TutorialBasicStep::Waiting() {
    co_return;
}

void TutorialBasicStep::PrepareStep() {
    StepPauseIfNeeded();
    if (StopStep()) {
        _isSkipped = true;
        StepResumeIfNeeded();
        return;
    }
    _isDontShowAgainToggled = false;
    SetStepOpened(true);
    CreateBlockerEx();
    DoOpenStep();
}

void TutorialBasicStep::SetStepOpened(bool isOpened) {
    _isStepOpened = isOpened;
    if (StepCanvas) StepCanvas->SetActive(isOpened);
}

void TutorialBasicStep::DoOpenStep() {
    TutorialManager::Instance->LastOpenedStep = this;
    if (GrayscalePostEffect* grey = GrayscalePostEffect::OfMainCamera()) {
        grey->SetEnabled(bUseGrayscaleFill);
        grey->type = GrayscalePostEffect::GrayscalePostEffectType::TypeFill;
    }
}

void TutorialBasicStep::GiveUpOpening() {
    if (TutorialManager::Instance && TutorialManager::Instance->IsStepOpened(_stepId)) SkipStep();
    _opening.Stop();
    _isOpenRequested = false;
}

// The pause

void TutorialBasicStep::StepPauseIfNeeded() {
    if (!IsPauseNeeded || _pause) return;

    Log::Write(LogCategory::Tutorial, "StepPause for {0} old time scale: {1}", StepName(), engine::Time().Scale());
    _pause = engine::Time().Pause("Tutorial step " + StepName());
}

void TutorialBasicStep::StepResumeIfNeeded() {
    if (!_pause) return;

    _pause.Release();
    Log::Write(LogCategory::Tutorial, "StepResume for {0} old time scale: {1}", StepName(), engine::Time().Scale());
}

// Closing

void TutorialBasicStep::CloseStepRequest() {
    TutorialManager::Instance->OnClosingStep(*this);
}

void TutorialBasicStep::SkipStep() {
    _isSkipped = true;
    TutorialManager::Instance->OnClosingStep(*this);
    OnSkip();
}

void TutorialBasicStep::CloseStep() {
    StepResumeIfNeeded();
    // Before DoCloseStep, in which the next step may open and point the hand at something.
    if (TutorialPointer::Instance) TutorialPointer::Instance->Hide();
    engine::Guarded([this] { DoCloseStep(_isSkipped); });
    WhileOpen.Clear();
    HoldBackAll();
    CloseMessage();

    _isOpenRequested = false;
    _isOpening = false;
    if (!_isStepOpened) return;

    SetStepOpened(false);
    // The manager runs the routine, because this step becomes inactive in the middle of it.
    if (Object().IsActiveInHierarchy()) _afterClose = TutorialManager::Instance->Start(SendEvents());
}

void TutorialBasicStep::DoCloseStep(bool) {
    if (GrayscalePostEffect* grey = GrayscalePostEffect::OfMainCamera()) grey->SetEnabled(false);
}

engine::Routine TutorialBasicStep::SendEvents() {
    const UI::FullScreenBlocker blocker("After tutorial step " + StepName());
    const bool wasSkipped = _isSkipped;
    co_await engine::EndOfFrame();
    co_await engine::EndOfFrame();
    if (wasSkipped) co_await engine::RealSeconds{SendEventAfterTime};

    const bool staysActive = Object().Tag == TutorialManager::TRIGGER_STEP_EVENT;
    if (!staysActive && !_isOpenRequested) Object().SetActive(false);
    if (NextStep && !wasSkipped) NextStep->OpenStepRequest();
    OnAfterStepClose(wasSkipped);
    if (_disableAfterClose) {
        DeactivateStep();
        DisableStep(/*saveImmediately*/ true);
    }
}

// The court

void TutorialBasicStep::OnCourt(CourtTouchingEventArgs& touch) {
    if (_isStepOpened && !touch.Cancel) OnCourtTouching(touch);
}

bool TutorialBasicStep::OnCourtTouching(CourtTouchingEventArgs& touch) {
    if (!ValidateClick(touch.ScreenPosition)) {
        Log::Write(LogCategory::Tutorial, "Cancel touch ({1}) by {0}", StepName(), touch.ScreenPosition);
        touch.Cancel = true;
    }
    return !touch.Cancel;
}

void TutorialBasicStep::LetThrough(engine::SceneObject& object) {
    if (_letThrough.empty()) {
        _questions = UIWindow::WindowOpened.Connect([this](const UI::WindowEventArgs& opened) {
            if (opened.Window.InputPriority() == InputLayer::MessageBox) LetThrough(opened.Window);
        });
    }
    UI::RaycastFilter::AddFilteredObject(object);
    _letThrough.push_back(&object);
}

void TutorialBasicStep::LetPlay() {
    LetThrough(*Court::Instance);
    LetThrough(*UIManager::GetWindow("PauseWindow"));
    if (const auto* screen = Screens::MatchScreen::Current()) {
        LetThrough(screen->LeaveMatchButton());
        LetThrough(screen->CameraButton());
        LetThrough(screen->PauseButton());
    }
}

void TutorialBasicStep::HoldBack(engine::SceneObject& object) {
    UI::RaycastFilter::RemoveFilteredObject(object);
    std::erase(_letThrough, &object);
}

void TutorialBasicStep::HoldBackAll() {
    _questions.Disconnect();
    for (const auto& object : std::exchange(_letThrough, {})) {
        if (object) UI::RaycastFilter::RemoveFilteredObject(*object);
    }
}

// What it says

void TutorialBasicStep::CloseMessage() {
    _messageEvents.Clear();
    UIWindow* message = std::exchange(_messageWindow, nullptr).Get();
    if (message && message->IsOpened()) message->Close();
}

void TutorialBasicStep::OpenShortMessage(Tutorial::LessonText text) {
    SpeakThrough(UI::Tutorial::ShortMessageWindow::Show(std::move(text)));
}

void TutorialBasicStep::SpeakThrough(UIWindow& window) {
    _messageEvents.Clear();
    _messageWindow = &window;
    // The next step may use the same window before this step has closed. Then the window is no longer this step's.
    _messageEvents += UIWindow::WindowOpened.Connect([this](const UI::WindowEventArgs& opened) {
        if (&opened.Window != _messageWindow.Get()) return;
        _messageWindow = nullptr;
        _messageEvents.Clear();
    });
}

TutorialMessageWindow& TutorialBasicStep::Keep(TutorialMessageWindow& window) {
    SpeakThrough(window);
    _messageEvents += window.SkipClicked().Connect(this, &TutorialBasicStep::OnSkipClicked);
    _messageEvents += window.DontShowToggled().Connect([this](bool isOn) { _disableAfterClose = isOn; });
    _messageEvents += window.Closed.Connect([this] { _messageEvents.Clear(); });
    return window;
}

TutorialConversationWindow& TutorialBasicStep::Keep(TutorialConversationWindow& window) {
    SpeakThrough(window);
    _messageEvents += window.Closed.Connect([this] { CloseStepRequest(); });
    return window;
}

void TutorialBasicStep::OnSkipClicked() {
    _isDontShowAgainToggled = _disableAfterClose;
    SkipStep();
}

TutorialMessageWindow& TutorialBasicStep::OpenMessageWindow(std::string_view textKey, MessageLayout layout,
                                                            MessageButtons buttons) {
    return Keep(TutorialMessageWindow::Show(textKey, layout, buttons, /*isDisplayCoachPortrait*/ true));
}

TutorialMessageWindow& TutorialBasicStep::OpenMessageWindowText(Tutorial::LessonText text, MessageLayout layout,
                                                                MessageButtons buttons) {
    return Keep(TutorialMessageWindow::ShowText(std::move(text), layout, buttons));
}

TutorialConversationWindow& TutorialBasicStep::OpenConversationWindow(ConversationLayout layout,
                                                                      const std::vector<std::string>& textKeys) {
    return Keep(TutorialConversationWindow::Show(layout, textKeys));
}

TutorialConversationWindow& TutorialBasicStep::OpenConversationWindow(std::string_view textKey,
                                                                      ConversationLayout layout) {
    return OpenConversationWindow(layout, {std::string(textKey)});
}

TutorialConversationWindow& TutorialBasicStep::OpenConversationWindowText(ConversationLayout layout,
                                                                          std::vector<Tutorial::LessonText> texts) {
    return Keep(TutorialConversationWindow::ShowText(layout, std::move(texts)));
}
