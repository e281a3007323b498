#pragma once

#include "server/store/Store.h"

/// The link between an account and its player's id in the social network.
namespace Server::SocialLinks {

/// The only one.
inline constexpr std::string_view Provider = "facebook";

/// Whether the token opens the id. None opens that of a computer player.
bool Verify(Store& store, std::string_view socialId, std::string_view token);

/// In the account and in the profile; an empty id removes the link. A profile's first link is rewarded.
void Set(Store& store, Account account, const std::string& socialId);

}  // namespace Server::SocialLinks
