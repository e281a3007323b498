#pragma once

#include <cstdint>
#include <string>

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/util/TimeUtility.h"
#include "services/ads/IAdNetwork.h"
#include "services/ads/IAdsService.h"

namespace Advertisements {

/// What the services of single networks have in common: they remember from run to run whether their network had a
/// video, and when it may be asked again after it had none. A service must outlive its tasks.
class NetworkAdsService : public IAdsService {
public:
    static constexpr std::int64_t NoFillRequestCooldownProd = 15 * TimeUtility::MinuteLength;
    static constexpr std::int64_t NoFillRequestCooldownDev = 2 * TimeUtility::MinuteLength;
    /// Real seconds that a network has to answer. A video that has begun may take as long as it likes.
    static constexpr double RequestTimeout = 30;

    const std::string Name;
    const std::unique_ptr<IAdNetwork> Network;

    /// For developers: every show ends with `FakeStatus`, and the network is not asked.
    bool UseFakeStatus = false;
    Networking::ErrorCode FakeStatus = Networking::ErrorCode::NoError;

    /// The mediation holds the settings.
    void SetConfiguration(const Data::AdsConfiguration&) override {}
    void Init() override;

    bool IsRewardedVideoAvailable() const override { return _isRewardedVideoAvailable; }
    void SetIsRewardedVideoAvailable(bool isAvailable);
    /// Unix milliseconds. It holds back only the loading ahead, never a show.
    std::int64_t NextRequestTime() const { return _nextRequestTime; }
    void SetNextRequestTime(std::int64_t time);

    /// The request that is running, or a new one.
    Networking::NetworkTaskPtr<bool> RequestRewardedVideoAsync() override;
    bool IsShowingAds() const override { return _isShowingAds; }
    bool IsRewardedVideoSupported() const override { return true; }

protected:
    /// The game is silent while one exists.
    class Silence {
    public:
        Silence();
        Silence(const Silence&) = delete;
        ~Silence();
    };

    /// One attempt at a video, from its request to its end, however that comes.
    class Attempt {
    public:
        explicit Attempt(NetworkAdsService& service);
        ~Attempt() { _service._isShowingAds = false; }

        IAdNetwork::Loading Load();
        IAdNetwork::Showing Show();
        /// To the analytics, with the times that loading and watching took.
        void Report(Networking::ErrorCode outcome) const;

    private:
        NetworkAdsService& _service;
        const Silence _silence;
        std::optional<double> _requestStartTime, _watchStartTime;
    };

    /// `prefsPrefix` begins the keys of its two preferences.
    NetworkAdsService(std::string name, std::string prefsPrefix, std::unique_ptr<IAdNetwork> network)
        : Name(std::move(name)), Network(std::move(network)), _prefsPrefix(std::move(prefsPrefix)) {}

    virtual Networking::NetworkTaskPtr<bool> StartRequest() = 0;

    /// Before every request. A player who has not been asked has not consented.
    void PassConsent();
    void NoteNoFill();
    /// Ends with the answer, or without it after RequestTimeout.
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
