#pragma once

#include <vector>

#include "engine/ui/graphics/Image.h"
#include "ui/framework/lists/AbstractListView.h"
#include "ui/framework/lists/ListViewSelection.h"

namespace engine {
class Picker;
}

namespace UI {

/// A short list: one item object for every datum, created by each SetData. The group that arranges the items, a column,
/// row, grid or picker, decides how it scrolls and what the stick does.
///
/// <List name="_rows" select-item="OnRowSelected">
/// <Column gap="0"><RowItem name="_itemTemplate" template="true" class="FriendItem">...</RowItem></Column>
/// </List>
class ListView : public AbstractListView {
public:
    /// Raised with the item that has joined the selection; with none when an item has left it, and after SetData.
    engine::Event<const ListItemEventArgs&> SelectionChanged;
    /// Raised when the stick is let go after it has moved the selection of a column.
    engine::Event<const ListItemEventArgs&> SelectionFinished;

    /// When true, clicks and the stick do not change the selection, except in a grid.
    bool IsSelectionLocked = false;
    /// True while the stick is held up or down on a column.
    bool IsGamepadScrolling = false;

    void SetData(ListData data);
    const std::vector<IListItem*>& Items() const { return _items; }
    /// The parent of the items.
    engine::RectTransform& Content() const;

    ListViewSelection& Selection() { return _selection; }
    /// The selected item, the first of them if there are several, or none.
    IListItem* SelectedItem() const { return _selection.SelectedItem(); }
    void SetSelectedItem(IListItem* item) { _selection.SetSelectedItem(item); }
    int SelectedIndex() const override { return SelectedItem() ? SelectedItem()->DataIndex : -1; }
    void SetSelectedIndex(int index) override;

    /// Unselects all, without an event.
    void ClearSelection() { _selection.ClearSelection(); }
    /// Changing to Single keeps only the first selected item.
    void SetSelectionMode(ListSelectionMode mode);

    /// Scrolls the selected item to the top of a column, or to the middle of a row, both a frame later; only a picker
    /// glides. A hidden list does so when it is shown.
    void ScrollToSelection(bool immediate) override;

    /// Scrolls a list whose content has just changed, whose size is known a frame later. 0 is the left end, 1 the
    /// right.
    static engine::Routine ForceSetHorizontalNormalizedPosition(engine::Ref<engine::ScrollView> rect, float value);

    /// A given neighbour that can be used comes before the nearest control.
    engine::Selectable* FindNeighbour(engine::MoveDirection direction) const override;

    bool IsRestingAt(const IListItem& item) const override;
    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        AbstractListView::Fields(v);
        v("_itemsHost", &ListView::_itemsHost, engine::MayBeAbsent);
        v("_splitterTemplate", &ListView::_splitterTemplate, engine::MayBeAbsent);
        v("_gamepadLeftSprite", &ListView::_gamepadLeftSprite, engine::MayBeAbsent);
        v("_gamepadRightSprite", &ListView::_gamepadRightSprite, engine::MayBeAbsent);
        v("scroll-hold", &ListView::_useScrollHold);
        v("cycle", &ListView::_cycleScrollig);
        v("leave-key", &ListView::_deselectionKey);
        v("other-leave-key", &ListView::_alternativeDeselectionKey);
        v("always-leaves", &ListView::_allwaysDeselectOnKey);
        v("select-item", &ListView::SelectionChanged);
        v("selection-finished", &ListView::SelectionFinished);
    }

protected:
    /// The template for a datum's item. To be overridden by a list with several kinds of item.
    virtual const engine::Template& SelectPrefab(const ListDatum&) const { return _itemTemplate; }

    void OnCreate() override;
    void OnEnable() override;

    IListItem* ShownSelection() const override { return SelectedItem(); }
    int StepFor(engine::MoveDirection direction) const override;
    void StepTo(int index) override;
    bool OwnsStick(engine::MoveDirection direction) const override;
    void OnItemClicked(const ListItemEventArgs& args) override;

private:
    enum class Shape { None, Column, Row, Grid, Picker };

    Shape ShapeOfItems() const;
    engine::Picker* Picker() const;
    void OnPickerRested(const engine::SceneObject* entry);
    engine::Routine JumpToSelection();

    bool IsDeselectionKeyPressed() const;
    bool IsAllowDeselection();
    /// Selects the next or the previous item; after the last comes the first. Returns false when the selection is
    /// locked.
    bool StepRound(int step);
    void DetectSelectionFinished();
    void ProcessGridInput();
    bool ProcessRowInput();
    bool ProcessRoundInput(GamepadKey back, GamepadKey on);

    engine::Ref<engine::RectTransform> _itemsHost;
    engine::Template _splitterTemplate;
    engine::Ref<engine::Image> _gamepadLeftSprite, _gamepadRightSprite;
    GamepadKey _deselectionKey = GamepadKey::None, _alternativeDeselectionKey = GamepadKey::None;
    bool _useScrollHold = false, _cycleScrollig = true, _allwaysDeselectOnKey = false;

    std::vector<IListItem*> _items;  // valid until the next SetData
    ListViewSelection _selection{*this};
    std::vector<engine::Ref<engine::SceneObject>> _splitters;
    bool _scrollsWhenEnabled = false;
    std::int64_t _leaveFrame = -1, _stepFrame = -1;  // in which a key has let the focus go, or moved the selection
};

}  // namespace UI
