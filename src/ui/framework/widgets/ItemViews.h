#pragma once

#include <optional>

#include "data/items/Equipment.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Data {
struct EquipmentItemData;
struct RacketInfo;
}  // namespace Data

namespace UI::Controls {

/// An item's picture on the colours of its level, with the level on a plate. Its layout is <ItemPicture class="...">.
class ItemView : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_icon", &ItemView::_icon, engine::MayBeAbsent);
        v("_levelBackground", &ItemView::_levelBackground, engine::MayBeAbsent);
        v("_levelLabel", &ItemView::_levelLabel, engine::MayBeAbsent);
    }

protected:
    /// Shows the item, or for none an empty picture of level 1.
    void Show(const std::optional<::Data::ShortItemInfo>& item) const;

private:
    engine::Ref<engine::Image> _icon, _levelBackground;
    engine::Ref<engine::Text> _levelLabel;
};

class RacketView : public ItemView {
public:
    const ::Data::RacketInfo* Data() const { return _data; }
    void SetData(const ::Data::RacketInfo* racket);

private:
    const ::Data::RacketInfo* _data = nullptr;
};

class ShoesView : public ItemView {
public:
    const ::Data::EquipmentItemData* Data() const { return _data; }
    void SetData(const ::Data::EquipmentItemData* shoes);

private:
    const ::Data::EquipmentItemData* _data = nullptr;
};

class ShortItemView : public ItemView {
public:
    const std::optional<::Data::ShortItemInfo>& Data() const { return _data; }
    void SetData(std::optional<::Data::ShortItemInfo> item) { Show(_data = std::move(item)); }

private:
    std::optional<::Data::ShortItemInfo> _data;
};

}  // namespace UI::Controls
