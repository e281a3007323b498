#pragma once

#include <optional>
#include <vector>

#include "ui/framework/widgets/PriceView.h"

namespace UI::Player {

/// What several things cost together: one price for each currency. Free things add nothing.
class TotalPrice {
public:
    TotalPrice() = default;
    TotalPrice(Data::Price price) { Add(price); }

    void Add(Data::Price price);
    const std::vector<Data::Price>& Prices() const { return _prices; }

    /// The first price that the player cannot pay, or none.
    std::optional<Data::Price> FindUnaffordable() const;

private:
    std::vector<Data::Price> _prices;
};

/// Shows a total price as one price for each kind of coin. A kind that is not needed is hidden.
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
