#pragma once

#include "engine/ui/files/Template.h"
#include "ui/framework/lists/ListItem.h"
#include "ui/menus/roadmap/UnlockableCard.h"

namespace UI::Roadmap {

/// One level in the roadmap's strip: its number, then its cards. One of the cards is selected while the row is.
class RoadmapListItem : public VirtualListItem<LevelInfo> {
public:
    /// The row that was selected last, from which a newly selected row knows at which end to begin; -1 for none.
    static inline int LastIndex = -1;

    /// The width that a row takes in the strip.
    static float CalculateWidth(const LevelInfo& row);

    /// The card that is selected in this row, or none.
    UnlockableCard* SelectedCard() const;
    /// Selects the card and this row, and brings the row into view.
    void OnUnlockableClicked(const UnlockableCard& card);
    void ClickSelectedCard() const;

    void OnSelected(bool isSelected) override;
    bool HandleScrollLeft() override { return StepToCard(_selectedItemIndex - 1); }
    bool HandleScrollRight() override { return StepToCard(_selectedItemIndex + 1); }

    template <class V> static void Fields(V& v) {
        ListItem::Fields(v);
        v("_leagueLevelLabel", &RoadmapListItem::_leagueLevelLabel);
        v("_reachedMark", &RoadmapListItem::_reachedMark);
        v("_cardTemplate", &RoadmapListItem::_cardTemplate);
    }

protected:
    void OnSetData() override;
    void OnClick() override;

private:
    void SelectCard(int index);
    /// Selects a card; open details then show that card's. Returns false when the row has no card with this index.
    bool StepToCard(int index);

    engine::Ref<engine::Text> _leagueLevelLabel;
    engine::Ref<engine::SceneObject> _reachedMark;
    engine::Template _cardTemplate;
    std::vector<engine::Ref<UnlockableCard>> _cards;  // never becomes shorter; the first `_cardsCount` are shown
    int _cardsCount = 0, _selectedItemIndex = -1;
};

}  // namespace UI::Roadmap
