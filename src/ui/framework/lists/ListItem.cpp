/*
 * Carries a datum into a list item and turns pointer input into list events. SetDatum lets go of
 * the old datum before OnSetData shows the new one, and a click ends in Press, which raises
 * Clicked only if the item can act. What concerns the whole list goes to the view found among the
 * parents, which may be none.
 */
#include "ui/framework/lists/ListItem.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/lists/AbstractListView.h"

namespace UI {

const engine::LayoutClass<IListItem> listItemClass{"ListItem"};

void IListItem::SetDatum(ListDatum datum) {
    // Runs while _datum still holds the old value, so OnClearData can read what it has to undo.
    CleanUp();
    _datum = std::move(datum);
    if (_selection) _selection->SetActive(_isChosen);
    OnSetData();
}

void IListItem::CleanUp() {
    if (!_datum) return;
    OnClearData();
    _datum = {};
}

void IListItem::OnSelected(bool isSelected) {
    if (_selection) _selection->SetActive(isSelected);
    // The selection object is switched even when nothing has changed; only the refreshing below is
    // saved.
    if (std::exchange(_isChosen, isSelected) == isSelected) return;

    RefreshState();
    if (AbstractListView* list = List()) list->RefreshState();
}

void IListItem::SetAlternation(int index) {
    _alternationIndex = index;
    if (auto* stripe = _stripe ? _stripe->Get<engine::RectTransform>() : nullptr)
        stripe->StateTint.a = index % 2 ? 1 : 0;
}

AbstractListView* IListItem::List() const {
    return Object().GetInParents<AbstractListView>();
}

void IListItem::Press() {
    if (CanAct()) Clicked.Raise({this});
}

void IListItem::OnClick() {
    Button::OnClick();
    Press();
}

void IListItem::Act() {
    if (AbstractListView* list = List()) list->ItemActed.Raise({this});
}

void IListItem::OnSelect() {
    Button::OnSelect();
    if (AbstractListView* list = List()) list->Select();
}

void IListItem::OnStateTransition(engine::ControlState state, bool atOnce) {
    const AbstractListView* list = _isChosen && state == engine::ControlState::Normal ? List() : nullptr;
    Button::OnStateTransition(list && list->ShowsFocus() ? engine::ControlState::Highlighted : state, atOnce);
}

void IListItem::OnPointerDown(const engine::PointerEvent& pointer) {
    Button::OnPointerDown(pointer);
    // A second press restarts the wait, so one hold never has two timers running.
    _hold.Stop();
    if (IsActiveAndEnabled()) _hold = Start(WaitForHold());
}

void IListItem::OnPointerUp(const engine::PointerEvent& pointer) {
    Button::OnPointerUp(pointer);
    _hold.Stop();
}

void IListItem::OnPointerExit(const engine::PointerEvent& pointer) {
    Button::OnPointerExit(pointer);
    _hold.Stop();
}

engine::Routine IListItem::WaitForHold() {
    co_await engine::RealSeconds{_holdTime};
    Held.Raise({this});
}

}  // namespace UI
