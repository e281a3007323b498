#pragma once

#include <cstdint>
#include <string>

#include "engine/ui/graphics/Text.h"

namespace Data {
struct IAPDiscountInfo;
struct IAPPriceInfo;
struct ProductInfo;
}  // namespace Data

// What shows how much time is left of a deal that ends some day.
namespace UI {

/// The time until the deal ends, in the player's language, or that it has ended.
std::string DealCountdown(std::int64_t expirationTime);

/// How many more coins than usual a product grants, and for how long.
class IAPDiscountView : public engine::Component {
public:
    /// Hides itself when there is no discount, or one that raises no amount.
    void Init(const Data::ProductInfo& product, const Data::IAPDiscountInfo* discount);

    template <class V> static void Fields(V& v) {
        v("_coinsLabel", &IAPDiscountView::_coinsLabel);
        v("_timerLabel", &IAPDiscountView::_timerLabel);
        v("_premiumIcon", &IAPDiscountView::_premiumIcon);
        v("_goldIcon", &IAPDiscountView::_goldIcon);
    }

private:
    void OnFrame() override { _timerLabel->Set(DealCountdown(_expirationTime)); }

    engine::Ref<engine::Text> _coinsLabel, _timerLabel;
    engine::Ref<engine::SceneObject> _premiumIcon, _goldIcon;
    std::int64_t _expirationTime = 0;
};

/// For how long a product has a special price.
class IAPPriceView : public engine::Component {
public:
    /// Hides itself when there is no price, or when it is the catalogue's own.
    void Init(const Data::IAPPriceInfo* price);

    template <class V> static void Fields(V& v) { v("_timerLabel", &IAPPriceView::_timerLabel); }

private:
    void OnFrame() override { _timerLabel->Set(DealCountdown(_expirationTime)); }

    engine::Ref<engine::Text> _timerLabel;
    std::int64_t _expirationTime = 0;
};

/// Shows how long the player stays a premium member; nothing for a membership without an end.
class PremiumMembershipTimerView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_timerPanel", &PremiumMembershipTimerView::_timerPanel);
        v("_timerText", &PremiumMembershipTimerView::_timerText);
    }

private:
    void OnEnable() override { Refresh(); }
    void OnFrame() override { Refresh(); }
    void Refresh() const;

    engine::Ref<engine::SceneObject> _timerPanel;
    engine::Ref<engine::Text> _timerText;
};

}  // namespace UI
