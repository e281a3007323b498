#pragma once

#include <optional>
#include <vector>

#include "ui/framework/widgets/PriceView.h"

namespace UI::Player {

/// What several things cost together: one price for each currency, and none for what is free.
class TotalPrice {
public:
    TotalPrice() = default;
    TotalPrice(Data::Price price) { Add(price); }

    void Add(Data::Price price);
    const std::vector<Data::Price>& Prices() const { return _prices; }

    /// The first that the player cannot pay.
    std::optional<Data::Price> FindUnaffordable() const;

private:
    std::vector<Data::Price> _prices;
};

/// One Price for each kind of coin, of which only those that count are shown.
class TotalPriceView : public engine::Component {
public:
    void SetPrice(const TotalPrice& price) const;

    template <class V> static void Fields(V& v) {
        v("_firstPrice", &TotalPriceView::_firstPrice);
        v("_secondPrice", &TotalPriceView::_secondPrice);
    }

private:
    engine::Ref<PriceView> _firstPrice, _secondPrice;
};

}  // namespace UI::Player
