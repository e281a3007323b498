#include "ui/player/equipment/DiscountView.h"

#include <algorithm>

#include "core/text/LocalizationManager.h"
#include "core/util/TimeUtility.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"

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
    const std::int64_t left = _expirationTime - PlayerController::ServerTime();
    _timerLabel->Set(TimeUtility::MillisecondsToString(std::max<std::int64_t>(left, 0)));
}

}  // namespace UI
