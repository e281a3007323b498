/*
 * Decides how a task ends. Both SetStatus overloads and SetFaulted lead to one place that accepts
 * only the first completion. Run wraps a routine in Watch, which turns an exception into such a
 * status, so waiting code sees a failure.
 */
#include "backend/tasks/AbstractNetworkTask.h"

#include "core/util/ConvertUtility.h"

namespace Networking {

void TaskCompletion::SetStatus(ErrorCode code, std::string_view message) {
    // A result that arrives after a cancellation is ignored, until ResetStatus opens the task
    // again.
    if (_isCompleted) return;

    _errorCode = code;
    _errorMessage = message;
    _isCompleted = true;
}

void TaskCompletion::SetStatus(ResponseStatus status, std::string_view message) {
    SetStatus(ConvertUtility::ResponseStatusToErrorCode(status), message);
}

void TaskCompletion::SetFaulted(const engine::TaskFailure& failure) {
    SetStatus(GetErrorCode(failure), GetInnerMessage(failure));
}

void TaskCompletion::ResetStatus() {
    _errorCode = ErrorCode::NoError;
    _errorMessage.clear();
    _isCompleted = false;
}

engine::Handle TaskCompletion::Run(engine::Routine routine) {
    // shared_from_this needs a task owned by a shared_ptr, as StartTask makes it; in a constructor
    // it would throw.
    return engine::Runner::Start(Watch(shared_from_this(), std::move(routine)));
}

engine::Routine TaskCompletion::Watch(std::shared_ptr<TaskCompletion> task, engine::Routine routine) {
    engine::Routine body = std::move(routine);  // a local variable, so that it ends before the task does
    try {
        co_await body;
    } catch (...) {
        task->FailWithCurrentException();
    }
}

void TaskCompletion::FailWithCurrentException() {
    try {
        // Rethrows the exception being handled, so this method may be called only from a catch
        // block.
        throw;
    } catch (const RequestException& exception) {
        SetStatus(exception.ErrorCode, exception.ErrorMessage);
    } catch (const engine::JsonError& exception) {
        SetStatus(ErrorCode::InvalidResponseFormat, exception.what());
    } catch (...) {
        SetStatus(ErrorCode::UnknownError, engine::TaskFailure::OfCurrentException().Message);
    }
    engine::LogCurrentException();  // a logged exception becomes a bug report
}

}  // namespace Networking
