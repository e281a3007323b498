#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/files/Template.h"
#include "match/input/gamepad/GamepadKey.h"
#include "ui/framework/lists/ListItem.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace UI {

enum class ListSelectionMode { Single, Multiple };
ENUM_NAMES(ListSelectionMode, Single, Multiple)

/// What ListView and VirtualListView share: the data, the events of their items, and the gamepad's focus. The whole
/// list is one stop for the gamepad; while it has the focus its selected item wears the ring. The stick follows each
/// list's own rules; directional pad and arrow keys move the selection to the end and then leave the list, and a move
/// across the list always leaves it.
class AbstractListView : public engine::Selectable, public IInputProcessor, public engine::SubmitHandler {
public:
    engine::Event<const ListItemEventArgs&> ItemClicked, ItemHeld;
    /// A button with click="Act" inside this item was pressed.
    engine::Event<const ListItemEventArgs&> ItemActed;

    /// When true, the scroll keys work also while another control has the focus.
    bool IsProcessInputWithoutSelection = false;

    AbstractListView();

    const ListData& Data() const { return _data; }

    /// The selected item's place in the data; -1 for none.
    virtual int SelectedIndex() const = 0;
    /// An index outside the data selects none, with a warning.
    virtual void SetSelectedIndex(int index) = 0;
    /// The selected item's datum; none without a selection.
    template <class T> const T* SelectedValue() const {
        return _data.Has(SelectedIndex()) ? &_data[SelectedIndex()].As<T>() : nullptr;
    }
    ListSelectionMode SelectionMode() const { return _selectionMode; }

    virtual void ScrollToSelection(bool immediate) = 0;
    /// Jumps to the selection, and stops the movement of the scroll view.
    void StopScrolling();

    /// The scroll view on the list's object or below it; none for a list that does not scroll.
    engine::ScrollView* ScrollRect() const {
        return Object().GetInChildren<engine::ScrollView>(/*includeInactive*/ true);
    }
    engine::Event<glm::vec2>& Scrolled() const { return engine::Ref(ScrollRect())->ValueChanged_E; }

    // For the list's items
    bool ShowsFocus() const;
    virtual bool IsRestingAt(const IListItem& item) const { return item.DataIndex == SelectedIndex(); }
    /// Selects the item and scrolls to it.
    virtual void GoTo(const IListItem& item);
    void SetHeldStill(bool isHeld);
    /// That of the content, also while the list is held still.
    float PreferredSize(engine::Axis axis) override;

    void OnMove(engine::MoveDirection direction) override;
    /// Clicks the selected item.
    void OnSubmit() override;

    template <class V> static void Fields(V& v) {
        Selectable::Fields(v);
        v("_itemTemplate", &AbstractListView::_itemTemplate);
        v("selection-mode", &AbstractListView::_selectionMode);
        v("left-key", &AbstractListView::_scrollLeftKey);
        v("right-key", &AbstractListView::_scrollRightKey);
        v("without-focus", &AbstractListView::IsProcessInputWithoutSelection);
        v("list-layer", &AbstractListView::_inputLayer);
        v("item-click", &AbstractListView::ItemClicked);
        v("item-hold", &AbstractListView::ItemHeld);
        v("item-action", &AbstractListView::ItemActed);
    }

protected:
    void OnEnable() override;
    void OnStateTransition(engine::ControlState state, bool atOnce) override;

    /// The selected item; none when nothing is selected, or when no object shows it at present.
    virtual IListItem* ShownSelection() const = 0;
    /// By how many places a move in that direction changes the selection; 0 for a move across the list.
    virtual int StepFor(engine::MoveDirection direction) const = 0;
    /// Selects this index after such a move, and keeps it in view.
    virtual void StepTo(int index) = 0;
    /// Whether the stick makes this move: then the list's ProcessInput handles it, not OnMove.
    virtual bool OwnsStick(engine::MoveDirection direction) const = 0;
    virtual void OnItemClicked(const ListItemEventArgs& args) = 0;

    IListItem& CreateItem(const engine::Template& recipe, engine::SceneObject& host, bool isActive);
    bool TakesKeys() const { return _data.Count() > 0 && (IsProcessInputWithoutSelection || IsSelected()); }
    /// Returns the index, or -1 if it is outside the data.
    int Checked(int index) const;
    static GamepadKey StickKeyOf(engine::MoveDirection direction);

    ListData _data;
    engine::Template _itemTemplate;
    ListSelectionMode _selectionMode = ListSelectionMode::Single;
    GamepadKey _scrollLeftKey = GamepadKey::LSLeft, _scrollRightKey = GamepadKey::LSRight;

private:
    int _inputLayer = InputLayer::Screens;
};

}  // namespace UI
