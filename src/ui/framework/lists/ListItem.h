#pragma once

#include <optional>

#include "engine/ui/controls/Button.h"
#include "ui/framework/lists/ListData.h"

namespace UI {

class AbstractListView;
class IListItem;

struct ListItemEventArgs {
    IListItem* Item;  // none where a selection has become empty

    template <class T> const T& Data() const;
};

/// A row or a card of a ListView or a VirtualListView, without its datum's type: derive from ListItem<T>. In its layout
/// "on" means selected, so when="on" and on.color work.
class IListItem : public engine::Button {
public:
    engine::Event<const ListItemEventArgs&> Clicked, Held;

    /// Its place in the list's data.
    int DataIndex = 0;
    /// The slot in which a virtual list has put it; it may lie before or behind the data, which repeat.
    int DisplayIndex = 0;

    const ListDatum& Datum() const { return _datum; }
    void SetDatum(ListDatum datum);
    /// Takes the datum away.
    void CleanUp();

    /// Chosen in its list. It is the list that has the gamepad's focus, never an item.
    bool IsSelected() const { return _isChosen; }
    virtual void OnSelected(bool isSelected);
    engine::SceneObject* SelectionGo() const { return _selection.Get(); }

    /// 0 and 1 by turns; the odd ones show their stripe.
    int AlternationIndex() const { return _alternationIndex; }
    void SetAlternation(int index);

    /// None for an item that stands alone.
    AbstractListView* List() const;

    /// As a click does.
    void Press();

    /// In a virtual list the selected item may use the scroll key itself, by answering true.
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
    /// Fills the labels and pictures.
    virtual void OnSetData() {}
    /// Before another datum comes.
    virtual void OnClearData() {}

    void OnClick() override;
    void OnStateTransition(engine::ControlState state, bool atOnce) override;
    bool LooksOn() const override { return _isChosen; }

private:
    /// For a button inside the item, click="Act": the list's ItemActed tells whose it was.
    void Act();
    engine::Routine WaitForHold();

    ListDatum _datum;
    engine::Ref<engine::SceneObject> _selection, _stripe;
    float _holdTime = 2;  // seconds of real time
    int _alternationIndex = 0;
    bool _isChosen = false;
    engine::Handle _hold;
};

/// An item that shows a T, which must be the very type of the vector that its list is given.
template <class T, class Base = IListItem> class ListItem : public Base {
public:
    const T& Data() const { return this->Datum().template As<T>(); }
    void SetData(T data) { this->SetDatum(ListDatum(std::make_shared<const T>(std::move(data)))); }
};

/// Both kinds of list take the same items.
template <class T> using VirtualListItem = ListItem<T>;

template <class T> const T& ListItemEventArgs::Data() const {
    return engine::Ref(Item)->Datum().template As<T>();
}

}  // namespace UI
