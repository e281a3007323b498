#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "backend/requests/IRequestTask.h"
#include "backend/tasks/INetworkTask.h"
#include "core/session/ProfileInfo.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Routine.h"
#include "engine/tasks/Task.h"

namespace Networking {

/// While somebody holds such a lock, no queued request is started. `reset()` releases it early.
using RequestsQueueLock = std::shared_ptr<const void>;

/// How the game reaches its server: Grid::Backend. Requests run one at a time, in the order of sending.
///
///     const auto request = Grid::Backend->SendRequest(Messages::HireCoachRequest{.CoachId = id});
///     co_await request;
///     if (request->Outcome() == ErrorCode::NoError) Compare(request->Data().Currency);
///
/// An engine::Task of this interface fails with a BackendException's failure.
class IBackend {
public:
    virtual ~IBackend() = default;

    /// The server's time in Unix milliseconds. Until a first reply has told it, this is the device's time.
    virtual std::int64_t ServerTimestamp() const = 0;

    /// The message that was queued last, or none before the first one.
    virtual const RequestMessage* LastRequest() const = 0;
    virtual bool HasRunningRequest() const = 0;

    template <Message M>
    RequestTaskPtr<ReplyOf<M>> SendRequest(const M& message, RequestStrategy strategy = RequestStrategy::Strict) {
        return SendRequest<ReplyOf<M>>(RequestMessage(message), strategy);
    }

    /// Queues a message. It gets a number and a time stamp, unless it has them already.
    template <class T = void>
    RequestTaskPtr<T> SendRequest(RequestMessage message, RequestStrategy strategy = RequestStrategy::Strict) {
        SetRequestParames(message);
        const auto task = std::make_shared<IRequestTask<T>>(std::move(message));
        Enqueue(task, strategy);
        return task;
    }

    /// Sends a message without showing the player a failure. The task ends with the record of the reply; a refusal by
    /// the server makes it fail.
    template <Message M> engine::Task<ReplyOf<M>> SendRequestAsync(const M& message) {
        const engine::TaskSource<ReplyOf<M>> source;
        engine::Runner::Start(Forward(SendRequest(message, RequestStrategy::Silent), source));
        return source.GetTask();
    }

    [[nodiscard]] virtual RequestsQueueLock LockRequestsQueue() = 0;

    virtual NetworkTaskPtr<Session::ProfileInfo> LoginWithFacebook(std::string userId, std::string tokenString,
                                                                   engine::DateTime expirationTime) = 0;
    /// Signs in through the profile's provider, or with its login and password if it names no provider.
    virtual engine::Task<Session::ProfileInfo> LoginAsync(Session::ProfileInfo profile) = 0;
    virtual NetworkTaskPtr<> Logout() = 0;
    virtual engine::Task<> LogoutAsync() = 0;

    /// Returns whether the account is linked to the sign-in provider `authType`.
    virtual bool IsLinked(std::string_view authType) const = 0;
    /// The task never fails: its result tells whether the link was made.
    virtual engine::Task<ErrorCode> LinkAsync(std::string_view authType) = 0;
    virtual engine::Task<> UnlinkAsync(std::string_view authType) = 0;

private:
    virtual void SetRequestParames(RequestMessage& message) = 0;
    virtual void Enqueue(RequestTaskPtr<> task, RequestStrategy strategy) = 0;

    template <class T> static engine::Routine Forward(RequestTaskPtr<T> request, engine::TaskSource<T> source) {
        co_await request;
        if (request->IsCanceled()) {
            source.SetCanceled();
        } else if (request->Outcome() != ErrorCode::NoError) {
            source.SetFailure(BackendException(request->Outcome(), request->OutcomeMessage()).Failure);
        } else if constexpr (std::is_void_v<T>) {
            source.SetResult();
        } else if (request->Response().Data) {
            source.SetResult(std::move(request->Data()));
        } else {
            const engine::TaskFailure cause{.Message = std::string(ErrorString::ResponseDataIsNull)};
            source.SetFailure(BackendException(ErrorCode::InvalidResponseFormat, cause).Failure);
        }
    }
};

}  // namespace Networking
