#pragma once

#include "backend/requests/IBackend.h"
#include "backend/requests/RequestQueue.h"
#include "engine/scene/Component.h"

namespace Networking {

/// Numbers and stamps the requests, runs their queue, keeps the server's clock, and signs the account in and out.
class ServerCommunicationBehaviour : public engine::Component, public IBackend {
public:
    /// Whether a request is being repeated or a download is slow. The connection indicator shows this outside matches.
    static inline bool BadConnectionStatus = false;

    /// Sets the server's clock. A time outside this century must be wrong: then nothing changes, and the result is
    /// false.
    static bool UpdateServerTime(std::int64_t serverTime);

    std::int64_t ServerTimestamp() const override;
    const RequestMessage* LastRequest() const override { return _queue.LastRequest(); }
    bool HasRunningRequest() const override { return _queue.HasRunningRequest(); }
    RequestsQueueLock LockRequestsQueue() override { return _queue.Lock(); }

    /// For developers: the request that is running, or none.
    BaseParseRequestTask* ActiveRequest() const { return _queue.ActiveRequest(); }

    /// For a game that is unloaded: cancels every request without running its continuation.
    void ResetState() { _queue.Clear(); }

    NetworkTaskPtr<> Login(std::int32_t server, std::string userName, std::string password);
    NetworkTaskPtr<> SignUp(std::int32_t server, std::string userName, std::string password);
    /// Finds out whether the stored session belongs to the current profile and is still valid.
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
    /// Called when a strict request has failed for good.
    virtual void OnServerError(ErrorCode /*code*/, const std::string& /*message*/) {}

private:
    void OnFrame() override;
    void SetRequestParames(RequestMessage& message) override;
    void Enqueue(RequestTaskPtr<> task, RequestStrategy strategy) override { _queue.Add(std::move(task), strategy); }

    RequestQueue _queue{*this};
    std::int32_t _requestNumber = 0;
};

}  // namespace Networking
