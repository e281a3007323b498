#include "ui/player/style/ColorizeWindow.h"

#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/CharacterBody.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/GuardedAction.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/dialogs/NotEnoughCoinsWindow.h"
#include "ui/player/window/CharacterPreview.h"

namespace UI::Player {
namespace {

const engine::LayoutClass<ColorToggle> colorToggleClass{"ColorToggle"};
const engine::LayoutClass<ColorizeWindow> colorizeWindowClass{"ColorizeWindow"};

void Paint(CharacterBody& body, EquipmentType place, int number, engine::Color color) {
    switch (place) {
        case EquipmentType::Shirt: body.SetBodyClothingColor(number, color); break;
        case EquipmentType::Pants: body.SetLegsClothingColor(number, color); break;
        case EquipmentType::Shoes: body.SetShoesColor(number, color); break;
        case EquipmentType::None: break;
    }
}

}  // namespace

void ColorizeWindow::OnCreate() {
    for (const auto& swatch : _swatches) {
        WhileAlive += swatch->Clicked_E.Connect(
            [this, color = swatch->Object().Get<engine::Graphic>()->OwnColor()] { SetColor(color); });
    }
}

void ColorizeWindow::OnEnable() {
    UIManager::AddInputProcessor(*this, InputLayer::Panels);
}

void ColorizeWindow::Show(const Data::EquipmentItemData& item) {
    _item = &item;
    _oldColors = {Grid::PLC->GetClothesColor(item, 0), Grid::PLC->GetClothesColor(item, 1)};
    Object().SetActive(true);
    _fullScreenMisclick->SetActive(true);

    const int count = CharacterPreview::CountColors(item);
    for (int number = 0; number < std::ssize(_colorToggles); ++number)
        _colorToggles[number]->Object().SetActive(number == 0 || number < count);
    _colorToggles.front()->Set(true);
    SetColors(_oldColors);
    Shown.Raise();
}

void ColorizeWindow::Hide() {
    Object().SetActive(false);
    _item = nullptr;
    _colors = _oldColors = {};
    Closed.Raise();
}

void ColorizeWindow::OnMisclick() {
    if (!_item) return;

    SetColors(_oldColors);
    Hide();
}

void ColorizeWindow::SetColors(const Colors& colors) {
    _colors = colors;
    if (CharacterBody* body = CharacterPreview::Body()) {
        for (int number = 0; number < std::ssize(colors); ++number) Paint(*body, _item->Type, number, colors[number]);
    }
    UpdateView();
}

void ColorizeWindow::UpdateView() const {
    for (std::size_t number = 0; number < _colorToggles.size(); ++number)
        _colorToggles[number]->ShowColor(_colors[number]);

    const engine::Color shown = _colors[_colorId];
    _sliderR->Set(shown.r, /*notify*/ false);
    _sliderG->Set(shown.g, /*notify*/ false);
    _sliderB->Set(shown.b, /*notify*/ false);
    _applyColorPrice->SetPrice(GetCurrentPrice());
    _applyButton->SetInteractable(!TutorialManager::IsCustomizationTutorialActive ||
                                  Grid::PLC->CanPay(GetCurrentPrice()));
}

void ColorizeWindow::OnToggleClicked() {
    const auto chosen = std::ranges::find_if(_colorToggles, [](const auto& toggle) { return toggle->IsOn(); });
    if (chosen == _colorToggles.end()) return;

    _colorId = static_cast<int>(chosen - _colorToggles.begin());
    UpdateView();
}

void ColorizeWindow::OnColorChanged() {
    SetColor({_sliderR->Value(), _sliderG->Value(), _sliderB->Value(), 1});
}

void ColorizeWindow::SetColor(engine::Color color) {
    Colors colors = _colors;
    colors[_colorId] = color;
    SetColors(colors);
}

/// The default colours are a change like any other: they are paid for, and can be dropped.
void ColorizeWindow::OnResetToDefault() {
    SetColors({_item->DefaultMainColor, _item->DefaultSecondColor});
}

Data::Price ColorizeWindow::GetCurrentPrice() const {
    const bool isFree = !_item || !IsColorChanged() || Grid::PLC->IsColorizerPurchasedForItem(*_item);
    return isFree ? Data::Price::Zero : GameConfig::ColorizerPrice;
}

void ColorizeWindow::OnApply() {
    if (_item) Start(ApplyRoutine());
}

engine::Routine ColorizeWindow::ApplyRoutine() {
    if (!IsColorChanged()) {
        Hide();
        co_return;
    }
    if (!Grid::PLC->CanPay(GetCurrentPrice())) {
        NotEnoughCoinsWindow::Show(GetCurrentPrice());
        co_return;
    }

    GuardedAction guard("Apply color", _indicatorPanel);
    const auto task = Grid::PLC->SetClothesColor(*_item, _colors[0], _colors[1]);
    co_await guard.Await(task);

    if (!task->HasSucceeded()) SetColors(_oldColors);
    Hide();
}

void ColorizeWindow::OnPointerClick(const engine::PointerEvent& pointer) {
    if (pointer.Press.Object == _fullScreenMisclick.Get()) OnMisclick();
}

bool ColorizeWindow::ProcessInput() {
    if (!JoystickInputController::IsKeyDown(GamepadKey::ButtonB)) return false;

    OnMisclick();
    return true;
}

}  // namespace UI::Player
