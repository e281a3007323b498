#include "ui/player/window/TotalPrice.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"

namespace UI::Player {

const engine::LayoutClass<TotalPriceView> totalPriceViewClass{"TotalPriceView"};

void TotalPrice::Add(Data::Price price) {
    if (price.IsFree()) return;

    const auto same = std::ranges::find(_prices, price.Currency, &Data::Price::Currency);
    if (same == _prices.end()) {
        _prices.push_back(price);
    } else {
        same->Value += price.Value;
    }
}

std::optional<Data::Price> TotalPrice::FindUnaffordable() const {
    for (const Data::Price& price : _prices) {
        if (!Grid::PLC->CanPay(price)) return price;
    }
    return std::nullopt;
}

void TotalPriceView::SetPrice(const TotalPrice& price) const {
    std::size_t index = 0;
    for (PriceView* view : {_firstPrice.Get(), _secondPrice.Get()}) {
        const bool isUsed = index < price.Prices().size();
        view->Object().SetActive(isUsed);
        if (isUsed) view->SetPrice(price.Prices()[index++]);
    }
}

}  // namespace UI::Player
