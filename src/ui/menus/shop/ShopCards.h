#pragma once

#include "ui/framework/lists/CardListItem.h"
#include "ui/framework/lists/ListView.h"
#include "ui/menus/shop/ProductFace.h"
#include "ui/menus/shop/SellingCard.h"

namespace Data {
enum class ProductCategory;
}

// The cards of the shop. Windows that offer a product show them too.
namespace UI::Shop {

using ProductPtr = const Data::ProductInfo*;

/// The products of a category, in the catalogue's order.
std::vector<ProductPtr> ProductsOf(Data::ProductCategory category);

/// The base of the cards. A card is filled again when the store has news.
template <class Item> class ProductCard : public SellingCard<Item> {
    using Base = SellingCard<Item>;

public:
    void OnSelected(bool isSelected) override;

    template <class V> static void Fields(V& v) {
        Base::Fields(v);
        v("_face", &ProductCard::_face);
    }

protected:
    void OnEnable() override;
    void OnSetData() override;

    /// Removes the mark of something new in the next frame, if the card is still selected: a window that opens may
    /// select one card after the other, and the player sees only the last.
    engine::Routine BeSeen();

    engine::Ref<ProductFace> _face;
};

/// The card of a pack of coins in the bank.
class CoinsShipmentCard : public ProductCard<ListItem<ProductPtr>> {
public:
    void OnSelected(bool isSelected) override;

    template <class V> static void Fields(V& v) {
        ProductCard::Fields(v);
        v("_coinsLabel", &CoinsShipmentCard::_coinsLabel);
        v("_premiumCoinsLabel", &CoinsShipmentCard::_premiumCoinsLabel);
        v("_energyLabel", &CoinsShipmentCard::_energyLabel);
        v("_oldCoinsLabel", &CoinsShipmentCard::_oldCoinsLabel);
    }

private:
    void OnSetData() override;

    engine::Ref<engine::Text> _coinsLabel, _premiumCoinsLabel, _energyLabel, _oldCoinsLabel;
};

/// The card of what the lobby sells. It turns over to a description.
class ShopCardListItem : public ProductCard<CardListItem<ProductPtr>> {
public:
    void OnSelected(bool isSelected) override;

    template <class V> static void Fields(V& v) {
        ProductCard::Fields(v);
        v("_titleBackText", &ShopCardListItem::_titleBackText, engine::MayBeAbsent);
        v("_descriptionLabel", &ShopCardListItem::_descriptionLabel, engine::MayBeAbsent);
    }

protected:
    void OnSetData() override;
    void OnFlipCard() override;

private:
    engine::Ref<engine::Text> _titleBackText, _descriptionLabel;
};

// These two show only what all cards show.
class CustomMatchDurationListItem : public ShopCardListItem {};
class SubscriptionListItem : public ShopCardListItem {};

/// The card of a pack of coins among other products.
class CoinsPileListItem : public ShopCardListItem {
public:
    template <class V> static void Fields(V& v) {
        ShopCardListItem::Fields(v);
        v("_goldCoinsLabel", &CoinsPileListItem::_goldCoinsLabel);
        v("_premiumCoinsLabel", &CoinsPileListItem::_premiumCoinsLabel);
        v("_oldCoinsLabel", &CoinsPileListItem::_oldCoinsLabel);
    }

private:
    void OnSetData() override;

    engine::Ref<engine::Text> _goldCoinsLabel, _premiumCoinsLabel, _oldCoinsLabel;
};

class PremiumMembershipListItem : public ShopCardListItem {
public:
    template <class V> static void Fields(V& v) {
        ShopCardListItem::Fields(v);
        v("_durationLabel", &PremiumMembershipListItem::_durationLabel);
        v("_premiumCoinsLabel", &PremiumMembershipListItem::_premiumCoinsLabel);
        v("_oldCoinsLabel", &PremiumMembershipListItem::_oldCoinsLabel);
    }

private:
    void OnSetData() override;

    engine::Ref<engine::Text> _durationLabel, _premiumCoinsLabel, _oldCoinsLabel;
};

class UnlimitedGameplayListItem : public ShopCardListItem {
public:
    template <class V> static void Fields(V& v) {
        ShopCardListItem::Fields(v);
        v("_durationLabel", &UnlimitedGameplayListItem::_durationLabel);
        v("_bonusFront", &UnlimitedGameplayListItem::_bonusFront);
    }

private:
    void OnSetData() override;

    engine::Ref<engine::Text> _durationLabel;
    engine::Ref<engine::SceneObject> _bonusFront;  // shown when full matches are part of it
};

class SkillPointsListItem : public ShopCardListItem {
public:
    template <class V> static void Fields(V& v) {
        ShopCardListItem::Fields(v);
        v("_skillPointsText", &SkillPointsListItem::_skillPointsText);
    }

private:
    void OnSetData() override;

    engine::Ref<engine::Text> _skillPointsText;
};

/// A list of products of all kinds, each on the card for its kind: <ProductCards/>.
class ProductsListView : public ListView {
public:
    template <class V> static void Fields(V& v) {
        ListView::Fields(v);  // whose template is the pile of coins
        v("_premiumMembershipPreab", &ProductsListView::_premiumMembershipPreab);
        v("_unlimitedGameplayPrefab", &ProductsListView::_unlimitedGameplayPrefab);
        v("_specialOfferPrefab", &ProductsListView::_specialOfferPrefab);
        v("_customMatchDurationPrefab", &ProductsListView::_customMatchDurationPrefab);
        v("_skillPointsPrefab", &ProductsListView::_skillPointsPrefab);
    }

private:
    const engine::Template& SelectPrefab(const ListDatum& datum) const override;

    engine::Template _premiumMembershipPreab, _unlimitedGameplayPrefab, _specialOfferPrefab, _customMatchDurationPrefab,
        _skillPointsPrefab;
};

/// Gives "4 weeks", or the text for something that never ends.
std::string DurationText(std::int64_t milliseconds);

}  // namespace UI::Shop
