#include "ui/player/equipment/DiscountView.h"

#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/menus/shop/DealViews.h"

namespace UI {

const engine::LayoutClass<DiscountView> discountViewClass{"DiscountView"};

void DiscountView::Init(const Data::DiscountInfo& discount, Data::Price oldPrice) {
    _expirationTime = discount.ExpirationTime;
    const bool isComparable = oldPrice.Currency == discount.NewPrice().Currency;
    _discountLabel->Set(isComparable ? engine::Format("-{0}%", oldPrice.GetRoundDiscountValue(discount.NewPrice()))
                                     : LocalizationManager::Text("discount.sale"));
    OnFrame();
}

void DiscountView::OnFrame() {
    _timerLabel->Set(DealCountdown(_expirationTime));
}

}  // namespace UI
