#pragma once

#include "profile/notifications/OfferNotifications.h"
#include "ui/framework/lists/CardListItem.h"
#include "ui/framework/widgets/ItemViews.h"
#include "ui/framework/widgets/PriceView.h"
#include "ui/menus/notifications/NotificationWindow.h"
#include "ui/menus/shop/SellingCard.h"
#include "ui/player/equipment/DiscountView.h"
#include "ui/player/equipment/GearDetails.h"

namespace UI::Notifications {

/// The card of a racket or a pair of shoes at a lower price, with its details on the back.
class DiscountListItem : public Shop::SellingCard<CardListItem<::Data::DiscountInfo>> {
public:
    void OnSelected(bool isSelected) override;

    template <class V> static void Fields(V& v) {
        CardListItem<::Data::DiscountInfo>::Fields(v);
        v("_racket", &DiscountListItem::_racket);
        v("_shoes", &DiscountListItem::_shoes);
        v("_nameLabel", &DiscountListItem::_nameLabel);
        v("_actualPrice", &DiscountListItem::_actualPrice);
        v("_oldPrice", &DiscountListItem::_oldPrice);
        v("_discountView", &DiscountListItem::_discountView);
        v("_details", &DiscountListItem::_details);
    }

private:
    void OnSetData() override;
    void OnFlipCard() override;

    engine::Ref<Controls::RacketView> _racket;
    engine::Ref<Controls::ShoesView> _shoes;
    engine::Ref<engine::Text> _nameLabel;
    engine::Ref<PriceView> _actualPrice, _oldPrice;
    engine::Ref<DiscountView> _discountView;
    engine::Ref<Player::GearDetailsView> _details;
};

/// Offers discounted rackets and shoes as cards. What the player buys is put on, and its card is removed; the window
/// closes with the last card.
class DiscountNotificationWindow : public NotificationWindow<::Data::Notifications::DiscountsNotification> {
public:
    static DiscountNotificationWindow& Show(std::shared_ptr<::Data::Notifications::DiscountsNotification> record);

    void OnLaterClicked();
    void OnBrowseRacketsClicked();
    void OnBrowseShoesClicked();
    void OnPurchaseClicked() { Start(Purchase()); }

    template <class V> static void Fields(V& v) {
        NotificationWindow::Fields(v);
        v("_messageText", &DiscountNotificationWindow::_messageText);
        v("_discountsList", &DiscountNotificationWindow::_discountsList);
        v("_browseRacketsButton", &DiscountNotificationWindow::_browseRacketsButton);
        v("_browseShoesButton", &DiscountNotificationWindow::_browseShoesButton);
        v("_indicatorPanel", &DiscountNotificationWindow::_indicatorPanel);
        v("OnSelectionChanged", &DiscountNotificationWindow::OnSelectionChanged);
        v("OnItemActed", &DiscountNotificationWindow::OnItemActed);
        v("OnLaterClicked", &DiscountNotificationWindow::OnLaterClicked);
        v("OnBrowseRacketsClicked", &DiscountNotificationWindow::OnBrowseRacketsClicked);
        v("OnBrowseShoesClicked", &DiscountNotificationWindow::OnBrowseShoesClicked);
    }

private:
    void OnSetData() override;
    const ::Data::DiscountInfo* SelectedDiscount() const;
    void OnSelectionChanged();
    void OnItemActed(const ListItemEventArgs& card);

    engine::Routine Purchase();
    static engine::Routine PutOn(const ::Data::EquipmentItemData* shoes);
    /// Closes the window after its last entry.
    void RemoveEntry(const ::Data::DiscountInfo& removed);

    engine::Ref<engine::Text> _messageText;
    engine::Ref<ListView> _discountsList;
    engine::Ref<engine::SceneObject> _browseRacketsButton, _browseShoesButton, _indicatorPanel;
};

}  // namespace UI::Notifications
