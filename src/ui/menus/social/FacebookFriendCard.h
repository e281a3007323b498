#pragma once

#include <string>

#include "backend/tasks/INetworkTask.h"
#include "engine/ui/draw/UiSprite.h"
#include "engine/ui/graphics/Image.h"
#include "ui/framework/lists/ListItem.h"

/// A friend in the social network, whether they play the game or not.
struct FacebookFriendInfo {
    std::string UserId;
    std::string Name;
    std::string PictureUrl;
};

namespace UI {

/// Shows the friend's picture on the social network.
class FacebookFriendCard : public ListItem<FacebookFriendInfo> {
public:
    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_profilePhoto", &FacebookFriendCard::_profilePhoto);
        v("_defaultProfilePicture", &FacebookFriendCard::_defaultProfilePicture);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnSetData() override;

private:
    engine::Routine LoadProfilePicture();

    engine::Ref<engine::Image> _profilePhoto;
    std::string _defaultProfilePicture;  // for friends without a picture
    Networking::NetworkTaskPtr<engine::UiSprite> _profilePictureRequest;
};

}  // namespace UI
