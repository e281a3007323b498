/*
 * Takes one request from its start to its completion. Run() repeats CallWithAttempts() until there
 * is a reply for OnResponseReceived(), or a failure that goes to AskToRetry() or Fail(). The
 * routines share _call, which holds the latest attempt. A request ends by completing _task and
 * then running its continuation; Abort() alone does neither and leaves that to its caller.
 */
#include "backend/requests/BaseParseRequestTask.h"

#include "backend/files/Stopwatch.h"
#include "backend/parse/ParseClient.h"
#include "backend/requests/Backend.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "services/facebook/IFacebookService.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/menus/dialogs/ServerErrorWindow.h"

using engine::Format;

namespace Networking {
namespace {

const engine::StaticReset restoreTimeouts{[] {
    BaseParseRequestTask::ShortTimeout = BaseParseRequestTask::DefaultShortTimeout;
    BaseParseRequestTask::MedTimeout = BaseParseRequestTask::DefaultMedTimeout;
    BaseParseRequestTask::LongTimeout = BaseParseRequestTask::DefaultLongTimeout;
}};

/// The refusals that make a request fail at once. All others are left to whoever has sent the request.
ErrorCode GetStatusErrorCode(ResponseStatus status) {
    switch (status) {
        case ResponseStatus::ErrorUpdateRequired: return ErrorCode::UpdateRequired;
        case ResponseStatus::NotEnoughMoney: return ErrorCode::NotEnoughGold;
        case ResponseStatus::BadTimeStamp: return ErrorCode::BadTimeStamp;
        default: return ErrorCode::NoError;
    }
}

/// Logs the player in once more. This device does not know the password of a career that the social network has opened.
engine::Routine RenewSession() {
    const std::optional<Session::ProfileInfo> player = Grid::SEC->CurrentProfile();
    // Kept from before the login, to be compared with the user found afterwards. If there is no
    // current user then, value_or makes the two equal and nothing is restored.
    const std::optional<ParseUser> user = ParseUser::Current();
    if (!player || !user) co_return;

    const Facebook::IFacebookService& network = Grid::Facebook();
    if (player->AuthType.empty() && network.IsLoggedIn() && user->IsLinked(ParseClient::Facebook)) {
        const auto login = Grid::Backend->LoginWithFacebook(network.CurrentUserId().value(), network.TokenString(),
                                                            network.TokenExpirationTime());
        co_await login;
    } else {
        const engine::Task<Session::ProfileInfo> login = Grid::Backend->LoginAsync(*player);
        // The result is not examined: if the login failed, the next attempt of the request will
        // show it.
        co_await login;
    }
    // If the link leads to another account by now, nothing of this career may be saved there.
    if (ParseUser::Current().value_or(*user).ObjectId != user->ObjectId) ParseUser::SetCurrent(user);
}

}  // namespace

// _arguments is built from _task, because the parameter has been moved from by then. This relies
// on _task being declared before _arguments.
BaseParseRequestTask::BaseParseRequestTask(ParseTransport& transport, RequestTaskPtr<> task, RequestStrategy strategy)
    : _transport(transport),
      _task(std::move(task)),
      _strategy(strategy),
      _arguments(_task->Request().SerializeToDictionary()) {}

void BaseParseRequestTask::Start(engine::Component& backend) {
    _isStarted = true;
    // The task is owned by this object, so a strong pointer in its callback would form a cycle and
    // neither would be freed.
    _task->_abort = [weak = weak_from_this()] {
        if (const auto self = weak.lock()) self->Abort();
    };
    _routine = backend.Start(Run(shared_from_this()));
}

void BaseParseRequestTask::OnManualFailed() {
    if (_task->IsCompleted()) return;

    // The routine is stopped first, so that it cannot complete the task a second time after
    // Fail().
    Abort();
    Fail(ErrorCode::ManualError, "Artificial failure");
}

// Static, with the owner as a parameter: the coroutine's frame holds the pointer and keeps the
// object alive while it waits, even if the queue has let go of it.
engine::Routine BaseParseRequestTask::Run(std::shared_ptr<BaseParseRequestTask> self) {
    while (!self->_task->IsCompleted()) {
        co_await self->CallWithAttempts();
        if (self->_call->HasSucceeded()) {
            self->OnResponseReceived(self->_call->Result());
            co_return;
        }

        const ErrorCode code = GetErrorCode(self->_call->Failure());
        const std::string message = GetInnerMessage(self->_call->Failure());
        // Here the server did answer, but the trouble may be temporary. Only a Persistent request
        // asks the player about it, whereas a server out of reach brings up the window for every
        // strategy but Silent. Without a UI nobody can be asked, and the request fails.
        const bool isPassing = code == ErrorCode::InternalServerError || code == ErrorCode::ServerMoved;
        const bool mayPass = self->_strategy == RequestStrategy::Persistent && isPassing;
        const bool mayAsk = self->_strategy != RequestStrategy::Silent && UIManager::IsInitialized();
        if (mayAsk && (IsOutOfReach(code) || mayPass)) {
            co_await self->AskToRetry(code, message);
        } else {
            self->Fail(code, message);
        }
    }
}

// Leaves the last attempt in _call, whether it succeeded or not, for Run() to judge.
engine::Routine BaseParseRequestTask::CallWithAttempts() {
    for (std::int32_t attempt = 1;; ++attempt) {
        const Stopwatch stopwatch;
        _call = ParseClient::CallFunction(_task->Request().Type(), _arguments,
                                          {.Timeout = _timeout, .Cancellation = _cancellation.get_token()});
        co_await *_call;

        _elapsedMilliseconds = stopwatch.Milliseconds();
        // A developer's switch can discard a first attempt that succeeded. _call then holds no
        // failure, which is why IsFaulted() is tested below before Failure() is read.
        const bool isIgnored = attempt == 1 && Grid::BE && Grid::BE->IgnoreFirstAttempt;
        if (_call->HasSucceeded() && !isIgnored) break;

        // Covers failed and ignored attempts; the latency of an accepted one is reported by
        // OnResponseReceived().
        ReportLatency(_elapsedMilliseconds);
        if (attempt == AttemptLimit) break;

        // Stays set during the next attempt, and is cleared when the attempts are over or by
        // Abort().
        ServerCommunicationBehaviour::BadConnectionStatus = true;
        _timeout = attempt == 1 ? MedTimeout : LongTimeout;
        // A server may forget a session while somebody plays.
        if (_call->IsFaulted() && GetErrorCode(_call->Failure()) == ErrorCode::InvalidSessionToken)
            co_await RenewSession();
        // Logs the number of the attempt that is about to begin: "2" after the first.
        BackendLog::Send(LogEvent::BackendRetry, "", std::to_string(attempt + 1));
    }
    ServerCommunicationBehaviour::BadConnectionStatus = false;
}

// Returning without completing the task means "try again", since Run() loops until the task is
// completed.
engine::Routine BaseParseRequestTask::AskToRetry(ErrorCode code, std::string message) {
    auto& window = UIManager::Open<UI::ServerErrorWindow>(UI::ServerErrorWindow::WindowName, /*closeOthers*/ false);
    const bool isAnswered = !IsOutOfReach(code);  // by a server that fails, or by a network that wants a sign-in
    // While the server is out of reach, only AllowCancel lets the player give up; other strategies
    // can just retry.
    const bool allowCancel = _strategy == RequestStrategy::AllowCancel || isAnswered;
    window.Init(code, message, /*reloadGame*/ false, allowCancel);
    if (code == ErrorCode::InternalServerError) window.ShowReason(message);
    const WaitForClosing closing(window);
    co_await closing;
    if (!window.IsCanceled) co_return;

    if (isAnswered) {
        Fail(code, message);
    } else {
        // The player's own choice is no error, so unlike Fail() this leaves LastError alone.
        _task->Complete(ErrorCode::Canceled);
        _task->RunContinuation();
    }
}

void BaseParseRequestTask::OnResponseReceived(engine::Json reply) {
    const bool isEnvelope = _task->Receive(std::move(reply));
    const ResponseMessage<>& envelope = _task->_envelope;
    const ErrorCode code = isEnvelope ? GetStatusErrorCode(envelope.Status) : ErrorCode::InvalidResponseFormat;

    if (code == ErrorCode::NoError) {
        // If the reply's time is not accepted, the envelope gets the backend's current time, so
        // the sender still finds a usable value.
        if (!ServerCommunicationBehaviour::UpdateServerTime(envelope.ServerTime))
            _task->_envelope.ServerTime = Grid::Backend->ServerTimestamp();
        ReportLatency(envelope.ExecutionTime.value_or(_elapsedMilliseconds));
        // The order matters: the outcome is set first, then the notifications are read, and only
        // then does the sender go on.
        _task->Complete(code);
        if (Grid::PLC->IsInitialized)
            engine::Guarded([&] { NotificationManager::ReadNotifications(envelope.RawMessages, /*onStart*/ false); });
        _task->RunContinuation();
        return;
    }

    const std::string message = isEnvelope ? envelope.ErrorMessage : Format("Response: {0}", _task->RawResponse());
    if (code == ErrorCode::InvalidResponseFormat) Grid::BugReporter->SendAutoReport(message);
    ReportLatency(_elapsedMilliseconds);
    if (code == ErrorCode::BadTimeStamp) {
        Grid::BugReporter->SendAutoReport(Format("Bad timestamp for {0}", _task->Request().Type()),
                                          Format("\nRequest:{0}\nResponse:{1}", _arguments, _task->RawResponse()));
    }
    Fail(code, message);
}

// Sends two figures that may differ. If the server reports 200 ms of execution and the attempt
// took 1500 ms, the text is "200" and the number 1.5 seconds.
void BaseParseRequestTask::ReportLatency(std::int64_t loggedMilliseconds) const {
    BackendLog::Send(LogEvent::backendLatency, _task->Request().Type(), std::to_string(loggedMilliseconds),
                     static_cast<float>(_elapsedMilliseconds) / 1000);
}

// Only Strict and Persistent failures are stored for the error window; senders with other
// strategies must check the outcome themselves. LastError is set before the continuation runs, so
// the sender's code can already find it.
void BaseParseRequestTask::Fail(ErrorCode code, const std::string& message) {
    _task->Complete(code, message);
    engine::Log::Warning(Format("Request '{0}' failed with code: {1}", _task->Request().Type(), code));
    const bool isShown = _strategy == RequestStrategy::Strict || _strategy == RequestStrategy::Persistent;
    if (isShown) _transport.LastError = ErrorMessage{code, message, _task->Request()};
    _task->RunContinuation();
}

// Final for this request: the stop source is never renewed, so a later call would start out
// canceled. The status is cleared here because the stopped routine no longer reaches the line that
// does it.
void BaseParseRequestTask::Abort() {
    _cancellation.request_stop();
    _routine.Stop();
    ServerCommunicationBehaviour::BadConnectionStatus = false;
}

}  // namespace Networking
