#pragma once

#include "backend/requests/IBackend.h"
#include "backend/tasks/AbstractNetworkTask.h"
#include "core/session/Grid.h"
#include "data/rules/PurchaseExceptions.h"
#include "profile/controller/PlayerController.h"

/// A change of the profile that the server must know. It sends one request and makes the same change here: what the
/// player wears and trains changes at once and is not undone; what is bought or claimed changes after the reply.
///
///     const auto request = Send(HireCoachRequest{coach.Id});
///     co_await request;
///     if (FailedWith(*request) || !TryApply([&] { ... })) co_return;
///     _controller.CheckCurrency(CurrencyOf(*request), ...);
///     SetCompleted();
template <class T = void> class ProfileTask : public Networking::AbstractNetworkTask<T> {
public:
    explicit ProfileTask(PlayerController& controller) : _controller(controller), _profile(controller.PlayerData) {}

protected:
    /// The task from top to bottom. Whatever it throws completes the task as failed.
    virtual engine::Routine Perform() = 0;
    void Start() override { this->Run(Perform()); }

    /// That of the player who started the task.
    PlayerData& Profile() const { return *_profile; }

    static auto Send(const auto& message, Networking::RequestStrategy strategy = Networking::RequestStrategy::Strict) {
        return Grid::Backend->SendRequest(message, strategy);
    }

    /// None when the reply has no record, or no wallet in it.
    static std::optional<Data::PlayerCurrency> CurrencyOf(const auto& request) {
        return request.Response().Data ? request.Response().Data->Currency : std::nullopt;
    }

    /// Runs a change that the profile's rules may refuse. If they do, the task fails and `onFailure` hears why.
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
