/*
 * Carries out what lists do alike: it creates items and passes on their events, checks indices,
 * and turns moves and submits into a new selection or a click. The selection itself, the step of a
 * move and the scrolling come from the derived list through virtual methods. A move that the list
 * can't use goes on to Selectable, which lets the focus leave.
 */
#include "ui/framework/lists/AbstractListView.h"

#include "core/diagnostics/Log.h"
#include "engine/ui/events/EventSystem.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {

AbstractListView::AbstractListView() {
    Transition = engine::ControlTransition::None;
}

void AbstractListView::OnEnable() {
    Selectable::OnEnable();
    InputProcessors::Current().Add(*this, _inputLayer);
}

IListItem& AbstractListView::CreateItem(const engine::Template& recipe, engine::SceneObject& host, bool isActive) {
    auto& item = recipe.Instantiate<IListItem>(&host, isActive);
    // The items take no part in navigation, so the focus stays with the list.
    item.Navigation = engine::NavigationMode::None;
    // A click goes to the derived list, which decides what it means; a hold is raised unchanged as
    // the list's own event.
    Subscribe(item.Clicked, this, &AbstractListView::OnItemClicked, true);
    Subscribe(item.Held, &ItemHeld, &engine::Event<const ListItemEventArgs&>::Raise, true);
    return item;
}

int AbstractListView::Checked(int index) const {
    // -1 means no selection and so passes without a warning.
    if (index == -1 || _data.Has(index)) return index;

    Log::WriteWarning(LogCategory::UI, "The list '{0}' has no item {1}", Object().Name, index);
    return -1;
}

void AbstractListView::StopScrolling() {
    ScrollToSelection(/*immediate*/ true);
    // Speed left over from a drag or a glide would carry the view away from the selection again.
    if (engine::ScrollView* view = ScrollRect()) view->Velocity = {};
}

void AbstractListView::GoTo(const IListItem& item) {
    SetSelectedIndex(item.DataIndex);
    ScrollToSelection(/*immediate*/ false);
}

void AbstractListView::SetHeldStill(bool isHeld) {
    if (engine::ScrollView* view = ScrollRect()) view->SetEnabled(!isHeld);
}

float AbstractListView::PreferredSize(engine::Axis axis) {
    engine::ScrollView* view = Object().Get<engine::ScrollView>();
    return view ? view->PreferredSize(axis) : 0;
}

bool AbstractListView::ShowsFocus() const {
    return IsSelected() && engine::EventSystem::Current().IsLedByKeys();
}

/// The selected item wears the ring; the list itself only if it has no such item.
void AbstractListView::OnStateTransition(engine::ControlState, bool atOnce) {
    // The state passed in is ignored; focus and selection alone decide how the list looks.
    IListItem* item = ShownSelection();
    Selectable::OnStateTransition(
        ShowsFocus() && !item ? engine::ControlState::Highlighted : engine::ControlState::Normal, atOnce);
    if (item) item->RefreshState();
}

GamepadKey AbstractListView::StickKeyOf(engine::MoveDirection direction) {
    switch (direction) {
        case engine::MoveDirection::Left: return GamepadKey::LSLeft;
        case engine::MoveDirection::Right: return GamepadKey::LSRight;
        case engine::MoveDirection::Up: return GamepadKey::LSUp;
        default: return GamepadKey::LSDown;
    }
}

void AbstractListView::OnMove(engine::MoveDirection direction) {
    // ProcessInput handles these moves, so acting here too would step twice. An empty list lets
    // them through, or the stick could not leave it.
    if (_data.Count() > 0 && OwnsStick(direction)) return;

    const int step = StepFor(direction);
    // Without a selection, a forward move starts at the first item whatever the step. A backward
    // one gives an index below 0, and so leaves the list, as does a step of 1 from the last item.
    const int index = SelectedIndex() < 0 && step > 0 ? 0 : SelectedIndex() + step;
    if (step != 0 && _data.Has(index)) {
        StepTo(index);
    } else {
        Selectable::OnMove(direction);
    }
}

void AbstractListView::OnSubmit() {
    if (const IListItem* item = ShownSelection()) engine::EventSystem::Current().SimulateClick(item->Object());
}

}  // namespace UI
