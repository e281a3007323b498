#include "server/world/SocialLinks.h"

#include "data/catalogue/LocalFriends.h"
#include "data/rules/Rewards.h"

namespace Server::SocialLinks {

bool Verify(Store& store, std::string_view socialId, std::string_view token) {
    if (socialId.empty() || socialId.size() > LongestId || token.empty()) return false;
    if (std::ranges::count(Data::LocalFriends, socialId, &Data::LocalFriend::SocialId) > 0) return false;

    return store.Accounts.AcceptsSocialToken(socialId, token);
}

void Set(Store& store, Account account, const std::string& socialId) {
    account.SocialId = socialId;
    store.Accounts.Save(account);

    PlayerData& profile = store.Players.Edit(account.Id).Profile;
    profile.FacebookId = socialId;
    if (!socialId.empty()) PlayerDataUtility::AcceptFacebookLinkReward(profile);
}

}  // namespace Server::SocialLinks
