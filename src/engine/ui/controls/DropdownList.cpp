#include "engine/ui/controls/DropdownList.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Dropdown.h"

namespace engine {
namespace {

constexpr float GapToOwner = 2;

}  // namespace

void DropdownList::Show(Dropdown& owner) {
    _owner = &owner;
    std::vector<Button*> rows;
    for (int index = 0; index < std::ssize(owner.Options()); ++index) {
        Button& row = AddRow(index);
        if (!rows.empty()) {
            row.NeighbourUp = rows.back();
            rows.back()->NeighbourDown = &row;
        }
        rows.push_back(&row);
    }

    StayOnScreen();
    const int current = Max(owner.Index(), 0);
    _scroll->SetPosition(Axis::Y, 1 - InverseLerp(0, rows.size() - 1.0f, current));
    rows[current]->Select();
}

Button& DropdownList::AddRow(int index) {
    const Dropdown::Option& option = _owner->Options()[index];
    Button& row = _row.Instantiate<Button>(&_scroll->Content()->Object());
    row.Navigation = NavigationMode::Explicit;
    WhileAlive += row.Clicked_E.Connect([this, index] { Choose(index); });

    const SceneObject& parts = row.Object();
    if (const SceneObject* label = parts.FindBelow("Label")) label->Get<Text>()->Set(option.Text);
    if (SceneObject* tick = parts.FindBelow("Tick")) tick->SetActive(index == _owner->Index());
    if (SceneObject* picture = parts.FindBelow("Picture")) {
        picture->Get<Image>()->SetSprite(option.Picture);
        picture->SetActive(static_cast<bool>(option.Picture));
    }
    return row;
}

void DropdownList::StayOnScreen() {
    const float beyondOwner = _owner->Rectangle().Size().y + GapToOwner;
    Rectangle().SetTop(beyondOwner);
    if (Rectangle().ScreenRect().Y >= 0) return;
    Rectangle().SetTop(std::nullopt);
    Rectangle().SetBottom(beyondOwner);
}

void DropdownList::Choose(int index) {
    const Ref<Dropdown> owner = _owner;
    owner->Close();
    owner->Set(index);
}

void DropdownList::Vanish(float seconds) {
    CanvasGroup& group = Object().GetOrAdd<CanvasGroup>();
    group.TakesPointer = false;
    for (Selectable* row : Object().GetAllInChildren<Selectable>()) row->Navigation = NavigationMode::None;
    _fade.Play(*this, seconds, Ease::Linear, [this, &group](float progress) {
        group.Opacity = 1 - progress;
        if (progress == 1) Destroy(Object());
    });
}

void DropdownList::OnPointerDown(const PointerEvent& pointer) {
    if (pointer.Press.Object == _outside) OnCancel();
}

void DropdownList::OnCancel() {
    if (_owner) _owner->Close();
}

}  // namespace engine
