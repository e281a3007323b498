#pragma once

#include "data/items/DiscountInfo.h"
#include "engine/ui/graphics/Text.h"

namespace UI {

/// The percentage by which an item is cheaper, and how long it stays so.
class DiscountView : public engine::Component {
public:
    void Init(const Data::DiscountInfo& discount, Data::Price oldPrice);

    template <class V> static void Fields(V& v) {
        v("_discountLabel", &DiscountView::_discountLabel);
        v("_timerLabel", &DiscountView::_timerLabel);
    }

private:
    void OnFrame() override;

    engine::Ref<engine::Text> _discountLabel, _timerLabel;
    std::int64_t _expirationTime = 0;
};

}  // namespace UI
