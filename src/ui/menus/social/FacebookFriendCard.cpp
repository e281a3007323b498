/*
 * Loads a friend's portrait and shows it on the card, or a default picture if the request fails.
 * The member _profilePictureRequest marks the load that still counts: OnSetData replaces it,
 * OnDisable clears it, and the routine compares against it after waiting.
 */
#include "ui/menus/social/FacebookFriendCard.h"

#include "core/session/Grid.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/files/LayoutClass.h"
#include "services/facebook/IFacebookService.h"

namespace UI {

const engine::LayoutClass<FacebookFriendCard> facebookFriendCardClass{"FacebookFriendCard"};

void FacebookFriendCard::OnEnable() {
    ListItem::OnEnable();
    // Picks up a request that OnSetData made while the card was inactive.
    if (_profilePictureRequest) Start(LoadProfilePicture());
}

void FacebookFriendCard::OnDisable() {
    // A load that resumes after this no longer matches and leaves the photo alone.
    _profilePictureRequest = nullptr;
    ListItem::OnDisable();
}

void FacebookFriendCard::OnSetData() {
    _profilePictureRequest = Grid::Facebook().LoadPortrait(Data().UserId);
    if (Object().IsActiveInHierarchy()) Start(LoadProfilePicture());
}

engine::Routine FacebookFriendCard::LoadProfilePicture() {
    // The local copy keeps the request alive and gives the later comparison something to compare.
    const auto request = _profilePictureRequest;
    co_await request;
    // The card may have got another friend meanwhile.
    if (request != _profilePictureRequest) co_return;

    const bool hasPicture = request->ErrorCode() == Networking::ErrorCode::NoError;
    _profilePhoto->SetSprite(hasPicture ? request->Result() : engine::UiSprite::Named(_defaultProfilePicture));
    _profilePictureRequest = nullptr;
}

}  // namespace UI
