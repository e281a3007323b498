#pragma once

#include "services/facebook/ISocialNetwork.h"

namespace Facebook {

/// A social network on this machine: one account, whose friends are six of the server's computer players, with pictures
/// from the game's portraits. App events go to the AnalyticsJournal.
///
/// The account's id and token are made once and kept among the secrets for good, through every refresh and log-out: the
/// server cannot ask this network, and so takes the first token that it sees as the account's password.
class LocalSocialNetwork : public ISocialNetwork {
public:
    engine::Task<> Init() override;
    bool IsInitialized() const override { return _isInitialized; }

    engine::Task<NetworkAnswer> LogIn(std::vector<std::string> permissions) override;
    engine::Task<NetworkAnswer> RefreshToken() override;
    void LogOut() override { CurrentToken.reset(); }

    engine::Task<NetworkAnswer> Get(std::string_view path) override;
    /// Only shows the link: there is nobody on this machine to send it to.
    engine::Task<NetworkAnswer> InviteFriends(std::string appLink, std::string pictureUrl) override;

    void ActivateApp() override;
    void LogAppEvent(std::string_view name, std::optional<float> value, const EventParameters& parameters) override;
    void LogPurchase(float amount, std::string_view currency, const EventParameters& parameters) override;

private:
    NetworkAnswer OpenSession(std::vector<std::string> permissions);
    bool HasValidToken() const;

    bool _isInitialized = false;
};

}  // namespace Facebook
