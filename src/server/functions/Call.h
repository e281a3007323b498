#pragma once

#include "backend/messages/PurchaseResponse.h"
#include "core/types/ResponseStatus.h"
#include "server/functions/Arguments.h"
#include "server/functions/Views.h"

namespace Server {

namespace Messages = Networking::Messages;
using Status = Networking::ResponseStatus;

/// Thrown by a function that says no by the rules of the game. Whatever it has changed until then is undone.
struct Refusal {
    Server::Status Status;
};

inline void Require(bool holds, Status otherwise = Status::NoPermission) {
    if (!holds) throw Refusal{otherwise};
}

/// What a pointer or an optional holds; refuses when it holds nothing.
template <class T> T& Found(T* pointer, Status otherwise) {
    Require(pointer != nullptr, otherwise);
    return *pointer;
}
template <class T> T Found(std::optional<T> value, Status otherwise) {
    Require(value.has_value(), otherwise);
    return std::move(*value);
}

/// A function being called: by whom, when, and on what.
struct Call {
    Server::Store& Store;
    const Server::Account& Account;
    Server::Player& Player;
    PlayerData& Profile;  // the player's
    const std::int64_t Now;
    const Server::Views& Views;
    const engine::Json& Arguments;

    /// The arguments as this message, or a refusal.
    template <Networking::Message M> M Read() const {
        return Found(Arguments::Read<M>(Arguments), Status::ParamsNotDefined);
    }

    /// Refuses what the player cannot pay.
    void Pay(Data::Price price) const;
    /// Counts one of the day's advertisements, and refuses when they are used up.
    void CountAdvertisement() const;
    /// The name of a file that the caller has uploaded; refuses any other.
    std::string OwnFile(const std::string& name) const;

    Messages::PurchaseResponse Wallet() const { return {Profile.Currency}; }
};

/// Without the blanks at its ends; none when no name field would take it. For players and clans.
std::optional<std::string> ValidName(std::string_view typed);

}  // namespace Server
