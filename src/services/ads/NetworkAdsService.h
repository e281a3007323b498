#pragma once

#include <cstdint>
#include <string>

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/util/TimeUtility.h"
#include "services/ads/IAdNetwork.h"
#include "services/ads/IAdsService.h"

namespace Advertisements {

/// The base of the services for single networks. It stores whether the network had a video, and, if it had none, when
/// to ask again. A service must live longer than its tasks.
class NetworkAdsService : public IAdsService {
public:
    static constexpr std::int64_t NoFillRequestCooldownProd = 15 * TimeUtility::MinuteLength;
    static constexpr std::int64_t NoFillRequestCooldownDev = 2 * TimeUtility::MinuteLength;
    /// How many real seconds a network may take to answer. A video that has begun has no limit.
    static constexpr double RequestTimeout = 30;

    const std::string Name;
    const std::unique_ptr<IAdNetwork> Network;

    /// For developers: every video ends with `FakeStatus`, without asking the network.
    bool UseFakeStatus = false;
    Networking::ErrorCode FakeStatus = Networking::ErrorCode::NoError;

    /// Does nothing, because the mediation has the settings.
    void SetConfiguration(const Data::AdsConfiguration&) override {}
    void Init() override;

    bool IsRewardedVideoAvailable() const override { return _isRewardedVideoAvailable; }
    void SetIsRewardedVideoAvailable(bool isAvailable);
    /// Unix milliseconds. Before this time no video is loaded in advance; the player can still ask for one.
    std::int64_t NextRequestTime() const { return _nextRequestTime; }
    void SetNextRequestTime(std::int64_t time);

    /// Returns the request that is running, or starts one.
    Networking::NetworkTaskPtr<bool> RequestRewardedVideoAsync() override;
    bool IsShowingAds() const override { return _isShowingAds; }
    bool IsRewardedVideoSupported() const override { return true; }

protected:
    /// Mutes the game while it exists.
    class Silence {
    public:
        Silence();
        Silence(const Silence&) = delete;
        ~Silence();
    };

    /// One attempt to show a video, from the request to its end, whatever that is.
    class Attempt {
    public:
        explicit Attempt(NetworkAdsService& service);
        ~Attempt() { _service._isShowingAds = false; }

        IAdNetwork::Loading Load();
        IAdNetwork::Showing Show();
        /// Tells the analytics how it ended, and how long loading and watching took.
        void Report(Networking::ErrorCode outcome) const;

    private:
        NetworkAdsService& _service;
        const Silence _silence;
        std::optional<double> _requestStartTime, _watchStartTime;
    };

    /// The keys of its two preferences begin with `prefsPrefix`.
    NetworkAdsService(std::string name, std::string prefsPrefix, std::unique_ptr<IAdNetwork> network)
        : Name(std::move(name)), Network(std::move(network)), _prefsPrefix(std::move(prefsPrefix)) {}

    virtual Networking::NetworkTaskPtr<bool> StartRequest() = 0;

    /// Called before every request. Without an answer from the player, there is no consent.
    void PassConsent();
    void NoteNoFill();
    /// Ends when the answer comes, or after RequestTimeout.
    static engine::Routine AwaitAnswer(IAdNetwork::Loading loading);
    std::string NoResponseMessage() const { return "No response from " + Name; }

private:
    const std::string _prefsPrefix;
    bool _isRewardedVideoAvailable = true;
    std::int64_t _nextRequestTime = 0;
    bool _isShowingAds = false;
    Networking::NetworkTaskPtr<bool> _currentRequest;
};

}  // namespace Advertisements
