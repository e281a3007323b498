#pragma once

#include <array>

#include "data/items/EquipmentItemData.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "ui/framework/navigation/IInputProcessor.h"
#include "ui/framework/widgets/PriceView.h"

namespace UI::Player {

/// Selects one of the garment's colours, and shows that colour.
class ColorToggle : public engine::Toggle {
public:
    void ShowColor(engine::Color color) const { _swatch->SetColor(color); }

    template <class V> static void Fields(V& v) {
        Toggle::Fields(v);
        v("_swatch", &ColorToggle::_swatch);
    }

private:
    engine::Ref<engine::Graphic> _swatch;
};

/// The panel that changes the colours of one piece of clothing. The character shows every change at once, but only the
/// apply button keeps it; the first time, that button also buys the right to colour the item. A click beside the panel
/// drops the changes.
class ColorizeWindow : public engine::Component, public IInputProcessor, public engine::ClickHandler {
public:
    static inline engine::Event<> Shown, Closed;

    /// Opens the panel for an item, which the character must wear.
    void Show(const Data::EquipmentItemData& item);
    void Hide();
    /// Puts the item's colours back and hides the panel, if it is open.
    void OnMisclick();

    /// The item whose colours are being changed; none while the panel is hidden.
    const Data::EquipmentItemData* SelectedItem() const { return _item; }
    bool IsColorChanged() const { return _colors != _oldColors; }
    /// What applying would cost now.
    Data::Price GetCurrentPrice() const;

    /// Stores the colours and hides the panel. If the player cannot pay, it stays open.
    engine::Routine ApplyRoutine();

    /// The area that catches clicks beside the panel.
    engine::SceneObject& FullScreenMisclick() const { return *_fullScreenMisclick; }

    /// Lets the gamepad's B drop the changes.
    bool ProcessInput() override;
    void OnPointerClick(const engine::PointerEvent& pointer) override;

    template <class V> static void Fields(V& v) {
        v("sliderR", &ColorizeWindow::_sliderR);
        v("sliderG", &ColorizeWindow::_sliderG);
        v("sliderB", &ColorizeWindow::_sliderB);
        v("_swatches", &ColorizeWindow::_swatches);
        v("colorToggles", &ColorizeWindow::_colorToggles);
        v("_applyColorPrice", &ColorizeWindow::_applyColorPrice);
        v("_applyButton", &ColorizeWindow::_applyButton);
        v("_indicatorPanel", &ColorizeWindow::_indicatorPanel);
        v("_fullScreenMisclick", &ColorizeWindow::_fullScreenMisclick);
        v("OnToggleClicked", &ColorizeWindow::OnToggleClicked);
        v("OnColorChanged", &ColorizeWindow::OnColorChanged);
        v("OnApply", &ColorizeWindow::OnApply);
        v("OnResetToDefault", &ColorizeWindow::OnResetToDefault);
    }

private:
    using Colors = std::array<engine::Color, 2>;  // the main and the second colour

    void OnCreate() override;
    void OnEnable() override;
    void OnToggleClicked();
    void OnColorChanged();
    void SetColor(engine::Color color);
    void OnApply();
    void OnResetToDefault();
    /// Shows the colours on the character, the swatches and the sliders.
    void SetColors(const Colors& colors);
    void UpdateView() const;

    std::vector<engine::Ref<engine::Button>> _swatches;        // each sets the colour that it shows
    engine::Ref<engine::Slider> _sliderR, _sliderG, _sliderB;  // for any other colour
    std::vector<engine::Ref<ColorToggle>> _colorToggles;
    engine::Ref<PriceView> _applyColorPrice;  // shown on the apply button
    engine::Ref<engine::Button> _applyButton;
    engine::Ref<engine::SceneObject> _indicatorPanel, _fullScreenMisclick;

    const Data::EquipmentItemData* _item = nullptr;
    Colors _colors, _oldColors;  // the present choice, and the colours from when the panel was opened
    int _colorId = 0;            // which of the two colours is being changed
};

}  // namespace UI::Player
