#include "ui/framework/widgets/ItemViews.h"

#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace UI::Controls {

const engine::LayoutClass<RacketView> racketViewClass{"RacketView"};
const engine::LayoutClass<ShoesView> shoesViewClass{"ShoesView"};
const engine::LayoutClass<ShortItemView> shortItemViewClass{"ShortItemView"};

void ItemView::Show(const std::optional<::Data::ShortItemInfo>& item) const {
    if (auto* background = Object().Get<engine::Graphic>()) {
        background->SetColor(UISpriteManager::GetEquipmentBackgroundColors(item ? item->level : 1));
    }
    if (_icon) _icon->SetEnabled(item.has_value());
    if (_levelBackground) _levelBackground->Object().SetActive(item.has_value());
    if (!item) return;

    if (_icon) _icon->SetSprite(engine::UiSprite::Named(item->iconSprite));
    if (_levelBackground) _levelBackground->SetSprite(UISpriteManager::GetRacketLevelBackground(item->level));
    if (_levelLabel) _levelLabel->Set(std::to_string(item->level));
}

void RacketView::SetData(const ::Data::RacketInfo* racket) {
    _data = racket;
    racket ? Show({{racket->Level, UISpriteManager::GetRacketIcon(*racket).Name}}) : Show(std::nullopt);
}

void ShoesView::SetData(const ::Data::EquipmentItemData* shoes) {
    _data = shoes;
    if (!shoes) return Show(std::nullopt);
    Show({{shoes->Level, UISpriteManager::OrErrorSprite(UISpriteManager::GetEquipmentIcon(*shoes)).Name}});
}

}  // namespace UI::Controls
