#pragma once

#include "server/store/Store.h"

/// The link between an account and its player's id in the social network.
namespace Server::SocialLinks {

/// The only provider that is supported.
inline constexpr std::string_view Provider = "facebook";
inline constexpr std::size_t LongestId = 128;

/// Whether the token belongs to the id. No token belongs to the id of a computer player.
bool Verify(Store& store, std::string_view socialId, std::string_view token);

/// Changes the link in the account and in the profile; an empty id removes it. The first link of a profile is rewarded.
void Set(Store& store, Account account, const std::string& socialId);

}  // namespace Server::SocialLinks
