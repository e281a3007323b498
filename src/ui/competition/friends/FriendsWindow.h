#pragma once

#include "engine/ui/controls/Button.h"
#include "services/facebook/IngameFriendInfo.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/tabs/PageView.h"
#include "ui/framework/widgets/PriceView.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/player/portrait/Portrait.h"

namespace UI::Friends {

class IngameFriendCard : public ListItem<IngameFriendInfo> {
public:
    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_portrait", &IngameFriendCard::_portrait);
        v("_ratingLabel", &IngameFriendCard::_ratingLabel);
    }

private:
    void OnSetData() override;

    engine::Ref<Portrait> _portrait;
    engine::Ref<engine::Text> _ratingLabel;
};

/// The friends from the social network who play too, any of whom can be challenged. Until the player's account is
/// linked to that network, it offers to do so.
class FriendsWindow : public UIWindow {
public:
    static constexpr std::string_view Id = "FriendsWindow";

    /// Closes the other windows.
    static FriendsWindow& Show();

    engine::Button& LinkButton() const { return *_linkButton; }

    bool ProcessInput() override { return CloseByGamepad(); }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_ingameFriendsList", &FriendsWindow::_ingameFriendsList);
        v("_emptyNote", &FriendsWindow::_emptyNote);
        v("_emptyText", &FriendsWindow::_emptyText);
        v("_linkButton", &FriendsWindow::_linkButton);
        v("_linkButtonLabel", &FriendsWindow::_linkButtonLabel);
        v("_facebookRewardLabel", &FriendsWindow::_facebookRewardLabel);
        v("_playBtn", &FriendsWindow::_playBtn);
        v("_playPriceView", &FriendsWindow::_playPriceView);
        v("_hintPages", &FriendsWindow::_hintPages);
        v("_notLinkedPage", &FriendsWindow::_notLinkedPage);
        v("_unlinkedPage", &FriendsWindow::_unlinkedPage);
        v("_notLoggedInPage", &FriendsWindow::_notLoggedInPage);
        v("_loggedInPage", &FriendsWindow::_loggedInPage);
        v("_indicator", &FriendsWindow::_indicator);
        v("OnLinkClicked", &FriendsWindow::OnLinkClicked);
        v("OnPlayClicked", &FriendsWindow::OnPlayClicked);
        v("OnIngameFriendsSelectionChanged", &FriendsWindow::OnIngameFriendsSelectionChanged);
    }

private:
    void Init();
    void UpdatePages();
    void UpdatePlayBtn() const;
    /// Shows a text in place of the friends.
    void ShowNote(std::string_view key) const;

    void StartUpdatingFriends();
    engine::Routine UpdateFriendsRoutine();

    void OnLinkClicked();
    engine::Routine LinkFacebookRoutine();
    void OnPlayClicked();
    void OnIngameFriendsSelectionChanged(const ListItemEventArgs&) { UpdatePlayBtn(); }

    engine::Ref<ListView> _ingameFriendsList;
    engine::Ref<engine::Button> _linkButton, _playBtn;
    engine::Ref<engine::Text> _linkButtonLabel, _facebookRewardLabel, _emptyText;
    engine::Ref<PriceView> _playPriceView;
    engine::Ref<PageView> _hintPages;
    engine::Ref<UIPage> _notLinkedPage, _unlinkedPage, _notLoggedInPage, _loggedInPage;
    engine::Ref<engine::SceneObject> _indicator, _emptyNote;
    engine::Handle _updateFriends;
};

}  // namespace UI::Friends
