#pragma once

#include <optional>

#include "engine/ui/controls/Button.h"
#include "ui/framework/lists/ListData.h"

namespace UI {

class AbstractListView;
class IListItem;

struct ListItemEventArgs {
    IListItem* Item;  // none when nothing is selected any more

    template <class T> const T& Data() const;
};

/// The base of a row or a card of a ListView or a VirtualListView: derive from ListItem<T>. In its layout "on" means
/// selected, so when="on" and on.color work.
class IListItem : public engine::Button {
public:
    engine::Event<const ListItemEventArgs&> Clicked, Held;

    /// The place of its datum in the list's data.
    int DataIndex = 0;
    /// The slot in which a virtual list has put the item. It may lie before or behind the data, which repeat there.
    int DisplayIndex = 0;

    const ListDatum& Datum() const { return _datum; }
    void SetDatum(ListDatum datum);
    /// Takes the datum away from the item.
    void CleanUp();

    /// Whether the item is selected in its list. The gamepad's focus has the list, never an item.
    bool IsSelected() const { return _isChosen; }
    virtual void OnSelected(bool isSelected);
    engine::SceneObject* SelectionGo() const { return _selection.Get(); }

    /// 0 and 1 by turns along the list; an item with 1 shows its stripe.
    int AlternationIndex() const { return _alternationIndex; }
    void SetAlternation(int index);

    /// The list to which the item belongs; none for an item that stands alone.
    AbstractListView* List() const;

    /// Does what a click on the item does.
    void Press();

    /// Called for the selected item of a virtual list before a scroll key moves the selection. Returning true keeps the
    /// key for the item.
    virtual bool HandleScrollLeft() { return false; }
    virtual bool HandleScrollRight() { return false; }

    void OnPointerDown(const engine::PointerEvent& pointer) override;
    void OnPointerUp(const engine::PointerEvent& pointer) override;
    void OnPointerExit(const engine::PointerEvent& pointer) override;
    void OnSelect() override;

    template <class V> static void Fields(V& v) {
        Button::Fields(v);
        v("_selection", &IListItem::_selection, engine::MayBeAbsent);
        v("stripe", &IListItem::_stripe, engine::MayBeAbsent);
        v("hold-time", &IListItem::_holdTime);
        v("Act", &IListItem::Act);
    }

protected:
    /// Called when the item has got a datum, to fill the labels and pictures.
    virtual void OnSetData() {}
    /// Called before the datum is taken away or replaced.
    virtual void OnClearData() {}

    void OnClick() override;
    void OnStateTransition(engine::ControlState state, bool atOnce) override;
    bool LooksOn() const override { return _isChosen; }

private:
    /// Called by a button inside the item that has click="Act": raises the list's ItemActed with this item.
    void Act();
    engine::Routine WaitForHold();

    ListDatum _datum;
    engine::Ref<engine::SceneObject> _selection, _stripe;
    float _holdTime = 2;  // seconds of real time
    int _alternationIndex = 0;
    bool _isChosen = false;
    engine::Handle _hold;
};

/// An item that shows a T, which must be exactly the type of the vector that its list is given.
template <class T, class Base = IListItem> class ListItem : public Base {
public:
    const T& Data() const { return this->Datum().template As<T>(); }
    void SetData(T data) { this->SetDatum(ListDatum(std::make_shared<const T>(std::move(data)))); }
};

/// The name for an item of a VirtualListView; both kinds of list take the same items.
template <class T> using VirtualListItem = ListItem<T>;

template <class T> const T& ListItemEventArgs::Data() const {
    return engine::Ref(Item)->Datum().template As<T>();
}

}  // namespace UI
