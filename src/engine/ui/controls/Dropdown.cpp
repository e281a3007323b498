#include "engine/ui/controls/Dropdown.h"

#include "engine/ui/controls/DropdownList.h"
#include "engine/ui/events/EventSystem.h"

namespace engine {

void Dropdown::SetOptions(std::vector<Option> options) {
    Close();
    _options = std::move(options);
    if (_index >= std::ssize(_options)) _index = -1;
    ShowChoice();
}

void Dropdown::SetTexts(std::vector<std::string> texts) {
    std::vector<Option> options;
    for (std::string& text : texts) options.push_back({std::move(text)});
    SetOptions(std::move(options));
}

void Dropdown::Set(int index, bool notify) {
    index = Clamp(index, -1, static_cast<int>(_options.size()) - 1);
    if (std::exchange(_index, index) == index) return;
    ShowChoice();
    if (notify) ValueChanged_E.Raise(index);
}

void Dropdown::ShowChoice() {
    const Option chosen = _index < 0 ? Option{} : _options[_index];
    _caption->Set(chosen.Text);
    if (!_picture) return;
    _picture->SetSprite(chosen.Picture);
    _picture->Object().SetActive(static_cast<bool>(chosen.Picture));
}

void Dropdown::OnClick() {
    IsOpen() ? Close() : Open();
    Button::OnClick();
}

void Dropdown::OnStateTransition(ControlState state, bool atOnce) {
    if (state == ControlState::Disabled) Close();
    // The list hangs below this object: a pointer over it is over the dropdown too, and a tint would darken it.
    Button::OnStateTransition(IsOpen() ? ControlState::Normal : state, atOnce);
}

void Dropdown::Open() {
    if (IsOpen() || !CanAct() || _options.empty()) return;
    _open = &_list.Instantiate<DropdownList>(&Object());
    _open->Show(*this);
    RefreshState();
}

void Dropdown::Close(float afterSeconds) {
    if (!IsOpen()) return;

    const Ref<DropdownList> list = std::exchange(_open, nullptr);
    const SceneObject* selected = EventSystem::Current().Selected();
    if (!selected || selected->IsWithin(list->Object())) Select();
    list->Vanish(afterSeconds);
    RefreshState();
}

void Dropdown::OnDisable() {
    Button::OnDisable();
    if (IsOpen()) std::exchange(_open, nullptr)->Vanish(0);
}

}  // namespace engine
