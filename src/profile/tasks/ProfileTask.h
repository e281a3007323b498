#pragma once

#include "backend/requests/IBackend.h"
#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/Grid.h"
#include "data/rules/PurchaseExceptions.h"
#include "profile/controller/PlayerController.h"

/// A change of the profile that the server must know. It sends one request and makes the same change here. What the
/// player wears or trains changes at once, and is not undone if the request fails. What the player buys or claims
/// changes after the reply.
///
/// const auto request = Send(HireCoachRequest{coach.Id});
/// co_await request;
/// if (FailedWith(*request) || !TryApply([&] { ... })) co_return;
/// _controller.CheckCurrency(CurrencyOf(*request), ...);
/// SetCompleted();
template <class T = void> class ProfileTask : public Networking::AbstractNetworkTask<T> {
public:
    explicit ProfileTask(PlayerController& controller) : _controller(controller), _profile(controller.PlayerData) {}

protected:
    /// The whole task, from top to bottom. If it throws, the task fails.
    virtual engine::Routine Perform() = 0;
    void Start() override { this->Run(Perform()); }

    /// The profile of the player who started the task.
    PlayerData& Profile() const { return *_profile; }

    static auto Send(const auto& message, Networking::RequestStrategy strategy = Networking::RequestStrategy::Strict) {
        return Grid::Backend->SendRequest(message, strategy);
    }

    /// None if the reply has no record, or if the record has no wallet.
    static std::optional<Data::PlayerCurrency> CurrencyOf(const auto& request) {
        return request.Response().Data ? request.Response().Data->Currency : std::nullopt;
    }

    /// Makes a change that the rules of the profile may refuse. If they do, the task fails, and `onFailure` gets the
    /// exception.
    bool TryApply(auto change, const std::function<void(const std::exception&)>& onFailure = {}) {
        try {
            change();
            return true;
        } catch (const std::exception& exception) {
            using enum Networking::ErrorCode;
            const bool cannotPay = dynamic_cast<const NotEnoughCurrencyException*>(&exception) != nullptr;
            this->SetStatus(cannotPay ? NotEnoughGold : UnknownError, exception.what());
            if (onFailure) onFailure(exception);
            return false;
        }
    }

    PlayerController& _controller;

private:
    const std::shared_ptr<PlayerData> _profile;
};
