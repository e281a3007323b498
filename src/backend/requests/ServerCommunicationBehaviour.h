#pragma once

#include "backend/requests/IBackend.h"
#include "backend/requests/RequestQueue.h"
#include "engine/scene/Component.h"

namespace Networking {

/// Stamps the requests, runs their queue, keeps the server's clock and starts the account's operations.
class ServerCommunicationBehaviour : public engine::Component, public IBackend {
public:
    /// A request is being repeated, or a download is slow. Outside matches the connection indicator shows it.
    static inline bool BadConnectionStatus = false;

    /// Sets the server's clock. A time outside this century cannot be right: it is ignored, and false.
    static bool UpdateServerTime(std::int64_t serverTime);

    std::int64_t ServerTimestamp() const override;
    const RequestMessage* LastRequest() const override { return _queue.LastRequest(); }
    bool HasRunningRequest() const override { return _queue.HasRunningRequest(); }
    RequestsQueueLock LockRequestsQueue() override { return _queue.Lock(); }

    /// For developers; none while nothing runs.
    BaseParseRequestTask* ActiveRequest() const { return _queue.ActiveRequest(); }

    /// For a game that is unloaded: every request ends as cancelled, without its continuation.
    void ResetState() { _queue.Clear(); }

    NetworkTaskPtr<> Login(std::int32_t server, std::string userName, std::string password);
    NetworkTaskPtr<> SignUp(std::int32_t server, std::string userName, std::string password);
    /// Whether the kept session is that of the session's current profile, and still valid.
    NetworkTaskPtr<bool> CheckSessionAsync();

    NetworkTaskPtr<Session::ProfileInfo> LoginWithFacebook(std::string userId, std::string tokenString,
                                                           engine::DateTime expirationTime) override;
    engine::Task<Session::ProfileInfo> LoginAsync(Session::ProfileInfo profile) override;
    NetworkTaskPtr<> Logout() override;
    engine::Task<> LogoutAsync() override;

    bool IsLinked(std::string_view authType) const override;
    engine::Task<ErrorCode> LinkAsync(std::string_view authType) override;
    engine::Task<> UnlinkAsync(std::string_view authType) override;

protected:
    /// A strict request has failed for good.
    virtual void OnServerError(ErrorCode /*code*/, const std::string& /*message*/) {}

private:
    void OnFrame() override;
    void SetRequestParames(RequestMessage& message) override;
    void Enqueue(RequestTaskPtr<> task, RequestStrategy strategy) override { _queue.Add(std::move(task), strategy); }

    RequestQueue _queue{*this};
    std::int32_t _requestNumber = 0;
};

}  // namespace Networking
