/*
 * Builds one item per datum and turns clicks, keys and a picker coming to rest into changes of
 * _selection. The group on the content object gives the shape, which decides how far a step goes,
 * which keys count and how the view scrolls. Keys arrive through ProcessInput and mostly end in
 * StepTo, while moves of the stick are answered by StepFor and OwnsStick. These paths share
 * _stepFrame and _leaveFrame, so that one push is not used twice in a frame.
 */
#include "ui/framework/lists/ListView.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/ui/controls/Picker.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/layout/GridGroup.h"
#include "engine/ui/layout/LinearGroup.h"
#include "engine/ui/layout/PickerGroup.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "ui/framework/navigation/GamepadHints.h"
#include "ui/framework/navigation/ScrollViewAutoScroller.h"

namespace UI {
namespace {

const engine::LayoutClass<ListView> listViewClass{"ListView"};

bool Ticks(GamepadKey key) {
    return JoystickInputController::IsKeyHoldWithTimeInterval(key);
}

}  // namespace

// The named host comes first, then the content of the scroll view; a list with neither holds its
// items itself.
engine::RectTransform& ListView::Content() const {
    if (_itemsHost) return *_itemsHost;
    return ScrollRect() && ScrollRect()->Content() ? *ScrollRect()->Content() : Rectangle();
}

engine::Picker* ListView::Picker() const {
    return dynamic_cast<engine::Picker*>(ScrollRect());
}

ListView::Shape ListView::ShapeOfItems() const {
    const engine::SceneObject& host = Content().Object();
    if (host.Get<engine::GridGroup>()) return Shape::Grid;
    if (host.Get<engine::VerticalGroup>()) return Shape::Column;
    if (host.Get<engine::HorizontalGroup>()) return Shape::Row;
    return host.Get<engine::PickerGroup>() ? Shape::Picker : Shape::None;
}

void ListView::OnCreate() {
    if (engine::Picker* picker = Picker())
        WhileAlive += picker->ItemSelected_E.Connect(this, &ListView::OnPickerRested);
}

void ListView::OnEnable() {
    AbstractListView::OnEnable();
    // Makes up for a ScrollToSelection that was asked for while the list was hidden.
    if (_scrollsWhenEnabled) ScrollToSelection(/*immediate*/ true);
    ShowGamepadKey(_gamepadLeftSprite.Get(), _scrollLeftKey);
    ShowGamepadKey(_gamepadRightSprite.Get(), _scrollRightKey);
    IsGamepadScrolling = false;
}

void ListView::SetData(ListData data) {
    // Must come before the items are destroyed: the selection holds bare pointers and calls
    // OnSelected(false) on each. It raises no event, so listeners hear of the change once, at the
    // end, when the new items are in place.
    ClearSelection();
    _scrollsWhenEnabled = false;
    for (IListItem* item : std::exchange(_items, {})) {
        item->CleanUp();
        engine::Destroy(item->Object());
    }
    for (const auto& splitter : std::exchange(_splitters, {})) engine::Destroy(*splitter);

    _data = std::move(data);
    engine::SceneObject& host = Content().Object();
    for (int index = 0; index < _data.Count(); ++index) {
        // Splitters stand only between items: three data get two.
        if (index > 0 && _splitterTemplate) _splitters.push_back(&_splitterTemplate.Instantiate(&host));

        IListItem& item = CreateItem(SelectPrefab(_data[index]), host, /*isActive*/ true);
        _items.push_back(&item);
        // The indices and the stripe are set before the datum, so OnSetData can already rely on
        // them.
        item.DataIndex = item.DisplayIndex = index;
        item.SetAlternation(index % 2);
        item.SetDatum(_data[index]);
        item.OnSelected(false);
    }
    SelectionChanged.Raise({nullptr});
}

void ListView::SetSelectedIndex(int index) {
    index = Checked(index);
    SetSelectedItem(index < 0 ? nullptr : _items.at(index));
}

void ListView::SetSelectionMode(ListSelectionMode mode) {
    _selectionMode = mode;
    if (mode == ListSelectionMode::Single) _selection.ToSingleSelection();
}

void ListView::OnItemClicked(const ListItemEventArgs& args) {
    // Held as a Ref and not as a bare pointer, because a listener that calls SetData destroys the
    // item during the event.
    const engine::Ref<IListItem> item = args.Item;
    ItemClicked.Raise(args);
    if (IsSelectionLocked || !item) return;  // a listener may have bound other data

    if (_selectionMode == ListSelectionMode::Single) {
        SetSelectedItem(item.Get());
    } else if (!_selection.Remove(*item)) {
        _selection.Add(*item);
    }
    // The item is tested again because listeners of SelectionChanged, too, may have replaced the
    // data.
    if (item && Picker() && item->IsSelected()) ScrollToSelection(/*immediate*/ false);
}

void ListView::OnPickerRested(const engine::SceneObject* entry) {
    // Without an entry the selection stays as it is.
    if (entry) SetSelectedItem(entry->Get<IListItem>());
}

bool ListView::IsRestingAt(const IListItem& item) const {
    return AbstractListView::IsRestingAt(item) && !(Picker() && Picker()->NeedsToScroll(item.Object()));
}

void ListView::ScrollToSelection(bool immediate) {
    if (!SelectedItem()) return;

    // A hidden list only notes the wish, which OnEnable carries out; a call on a visible list
    // clears the note.
    _scrollsWhenEnabled = !IsActiveAndEnabled();
    if (_scrollsWhenEnabled || !ScrollRect()) return;
    if (engine::Picker* picker = Picker()) {
        picker->ScrollTo(SelectedItem()->Object(), immediate);
    } else {
        Start(JumpToSelection());
    }
}

engine::Routine ListView::JumpToSelection() {
    co_await engine::NextFrame{};
    // The selection may have been cleared during the wait.
    if (!SelectedItem()) co_return;

    engine::ScrollView& view = *ScrollRect();
    const engine::Rect item = SelectedItem()->Rectangle().BoundsIn(Content()), host = Content().LocalRect();
    const glm::vec2 window = view.Viewport().Size(), hidden = host.Size() - window;
    // In a row 0 is the left end. With content 1000 wide, a window of 400 and an item whose middle
    // is at 500, 600 are hidden and the position is (500 - 200) / 600 = 0.5. Content that fits is
    // left alone, which also avoids dividing by zero.
    if (ShapeOfItems() == Shape::Row) {
        const float middle = item.Center().x - host.Min().x;
        if (hidden.x > 0) view.SetPosition(engine::Axis::X, engine::Clamp01((middle - window.x / 2) / hidden.x));
    } else if (hidden.y > 0) {
        const float above = host.Max().y - item.Max().y - view.Fade();  // so that the item is not pale
        // Here 1 is the top. With 600 hidden, no fade and an item 150 below the top, the position
        // is 1 - 150 / 600 = 0.75.
        view.SetPosition(engine::Axis::Y, engine::Clamp01(1 - above / hidden.y));
    }
}

// Takes the view as a Ref, since it may be destroyed before the next frame.
engine::Routine ListView::ForceSetHorizontalNormalizedPosition(engine::Ref<engine::ScrollView> rect, float value) {
    co_await engine::NextFrame{};
    if (rect) rect->SetPosition(engine::Axis::X, value);
}

// Returns how far the index moves for a push, or 0 if the push is not for the selection: across
// the shape, while locked, or in the frame in which a key has let the focus go.
int ListView::StepFor(engine::MoveDirection direction) const {
    using engine::MoveDirection;
    const bool isSideways = direction == MoveDirection::Left || direction == MoveDirection::Right;
    const int sign = direction == MoveDirection::Left || direction == MoveDirection::Up ? -1 : 1;
    if (IsSelectionLocked || _leaveFrame == engine::Time().Frames()) return 0;

    switch (ShapeOfItems()) {
        case Shape::Grid: {
            const int columns = Content().Object().Get<engine::GridGroup>()->Columns();
            // A sideways step stays in its line. With 4 columns, index 7 is in column 3, so right
            // would reach 4 and gives 0, while left gives -1. No selection counts as column 0.
            const int column = engine::Max(SelectedIndex(), 0) % columns + sign;
            return !isSideways ? sign * columns : column >= 0 && column < columns ? sign : 0;
        }
        case Shape::Column: return isSideways ? 0 : sign;
        case Shape::None: return 0;
        default: return isSideways ? sign : 0;
    }
}

engine::Selectable* ListView::FindNeighbour(engine::MoveDirection direction) const {
    Selectable* given = GivenNeighbour(direction);
    const bool isUsable = given && given->IsActiveAndEnabled() && given->IsInteractable();
    return isUsable ? given : AbstractListView::FindNeighbour(direction);
}

bool ListView::OwnsStick(engine::MoveDirection direction) const {
    const std::int64_t frame = engine::Time().Frames();
    // After StepTo the stick stays with the list for the rest of the frame.
    if (_stepFrame == frame || IsSelectionLocked) return true;

    // A push of the stick moves the selection of a row by one; while it is held, its repeated moves must be ignored.
    const GamepadKey key = StickKeyOf(direction);
    return _leaveFrame != frame && ShapeOfItems() == Shape::Row && (key == _scrollLeftKey || key == _scrollRightKey) &&
           JoystickInputController::IsKeyHold(key);
}

void ListView::StepTo(int index) {
    // Noted before the selection changes, so listeners that ask OwnsStick already get true.
    _stepFrame = engine::Time().Frames();
    SetSelectedIndex(index);
    if (!SelectedItem() || !ScrollRect()) return;

    if (Picker()) {
        ScrollToSelection(/*immediate*/ false);
    } else {
        ScrollIntoView(*ScrollRect(), SelectedItem()->Rectangle(),
                       ShapeOfItems() == Shape::Row ? engine::Axis::X : engine::Axis::Y);
    }
}

bool ListView::StepRound(int step) {
    if (IsSelectionLocked) return false;

    const int index = SelectedIndex(), count = _data.Count();
    // Only the sign of step matters. With 5 items, going on from 4 leads to 0 and going back from
    // 0 leads to 4; with none selected, the first or the last is chosen.
    StepTo(step > 0 ? (index + 1) % count : index > 0 ? index - 1 : count - 1);
    return true;
}

bool ListView::IsDeselectionKeyPressed() const {
    return JoystickInputController::IsKeyDown(_deselectionKey) ||
           JoystickInputController::IsKeyDown(_alternativeDeselectionKey);
}

bool ListView::IsAllowDeselection() {
    // The key leaves the list only from the first item or with none selected, unless
    // _allwaysDeselectOnKey lets it leave from anywhere. The noted frame makes StepFor return 0,
    // so the same push does not also move the selection.
    const bool isAllowed = IsDeselectionKeyPressed() && (SelectedIndex() <= 0 || _allwaysDeselectOnKey);
    if (isAllowed) _leaveFrame = engine::Time().Frames();
    return isAllowed;
}

bool ListView::ProcessInput() {
    if (!TakesKeys()) return false;

    switch (ShapeOfItems()) {
        case Shape::Grid: ProcessGridInput(); return false;
        // The release is looked for before the step, in each call, because a release itself makes
        // no step.
        case Shape::Column: DetectSelectionFinished(); return ProcessRoundInput(GamepadKey::LSUp, GamepadKey::LSDown);
        case Shape::Row: return ProcessRowInput();
        case Shape::Picker: return ProcessRoundInput(_scrollLeftKey, _scrollRightKey);
        default: return false;
    }
}

void ListView::DetectSelectionFinished() {
    const bool isHeld =
        JoystickInputController::IsKeyHold(GamepadKey::LSUp) || JoystickInputController::IsKeyHold(GamepadKey::LSDown);
    // Compares the last call with this one: held, held, free raises the event once, at the third.
    if (std::exchange(IsGamepadScrolling, isHeld) && !isHeld) SelectionFinished.Raise({SelectedItem()});
}

/// Returns true, which takes the input, only when the selection is locked.
bool ListView::ProcessRoundInput(GamepadKey back, GamepadKey on) {
    // Leaving is tested first, so a key that serves both purposes leaves and does not step.
    if (IsAllowDeselection() || _data.Count() == 0 || !(Ticks(back) || Ticks(on))) return false;
    return !StepRound(Ticks(back) ? -1 : 1);
}

bool ListView::ProcessRowInput() {
    const int last = _data.Count() - 1;
    // A row is left from its last item, not its first. In an empty list both sides are -1, so the
    // key works there too. A locked row keeps the input and the focus.
    if (IsDeselectionKeyPressed() && SelectedIndex() == last) {
        if (IsSelectionLocked) return true;
        _leaveFrame = engine::Time().Frames();
    }

    const auto fires = [this](GamepadKey key) {
        // With scroll-hold a held key steps again and again; otherwise each press makes one step.
        return _useScrollHold ? Ticks(key) : JoystickInputController::IsKeyDown(key);
    };
    const bool goesLeft = fires(_scrollLeftKey) && (SelectedIndex() > 0 || _cycleScrollig);
    const bool goesRight = fires(_scrollRightKey) && (SelectedIndex() < last || _cycleScrollig);
    // Left wins if both fire. The result of StepRound is not used, so a locked row still takes the
    // key.
    if (goesLeft || goesRight) StepRound(goesLeft ? -1 : 1);
    return goesLeft || goesRight;
}

void ListView::ProcessGridInput() {
    const int columns = Content().Object().Get<engine::GridGroup>()->Columns();
    const auto tryStep = [this](GamepadKey key, int step) {
        // Unlike StepFor, this checks only that the index exists, so right from the end of a line
        // goes on to the next. With 4 columns and 10 items, down from 7 would be 11 and is
        // refused.
        const bool steps = Ticks(key) && _data.Has(SelectedIndex() + step);
        if (steps) StepTo(SelectedIndex() + step);
        return steps;
    };
    if (!tryStep(GamepadKey::LSUp, -columns)) tryStep(GamepadKey::LSDown, columns);
    // Starts from the index that the vertical step has left, so a diagonal push can move both ways
    // in one frame.
    if (!tryStep(GamepadKey::LSRight, 1)) tryStep(GamepadKey::LSLeft, -1);
}

}  // namespace UI
