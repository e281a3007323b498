#pragma once

#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "match/input/gamepad/GamepadKey.h"
#include "ui/framework/buttons/ICustomSelectable.h"
#include "ui/framework/tabs/TabPage.h"

namespace UI {

/// A tab, which shows its page while it is on: <Tab class="TabToggle" page="#Skills">. The shoulder buttons go to the
/// tabs beside it. The open tab takes no click, but looks normal, and the gamepad can still reach it.
class TabToggle : public engine::Toggle, public IInputProcessor, public Controls::ICustomSelectable {
public:
    TabPage* TabContent() const { return _tab.Get(); }
    /// Its place in the row of tabs, unless the layout gives another.
    int TabIndex() const { return _index.value_or(Object().SiblingIndex()); }

    bool Interactable() const override { return OwnInteractable() && !IsOn(); }
    bool ProcessInput() override;
    void OnPointerClick(const engine::PointerEvent& pointer) override;

    void OnBound();

    template <class V> static void Fields(V& v) {
        Toggle::Fields(v);
        v("page", &TabToggle::_tab, engine::MayBeAbsent);
        v("_gamepadSprite", &TabToggle::_gamepadSprite, engine::MayBeAbsent);
        v("index", &TabToggle::_index);
        v("left-key", &TabToggle::_leftKey);
        v("right-key", &TabToggle::_rightKey);
    }

protected:
    void OnEnable() override;
    void OnClick() override;
    void OnStateTransition(engine::ControlState state, bool atOnce) override;

    virtual void UpdateTabVisibility();
    /// For a subclass that shows by more than its style that it is on.
    virtual void UpdateGraphics() {}
    /// Whether the page is asked before another tab is opened, and may refuse.
    virtual bool AsksItsPage() const { return false; }

private:
    void OnValueChanged();
    bool ClickNeighbour(GamepadKey key, int step) const;
    engine::Selectable* NeighbourInRow(int step) const;

    engine::Ref<TabPage> _tab;
    engine::Ref<engine::Image> _gamepadSprite;
    std::optional<int> _index;
    GamepadKey _leftKey = GamepadKey::LeftButton, _rightKey = GamepadKey::RightButton;
    std::optional<std::pair<engine::ControlState, bool>> _toldState;
};

/// A tab whose page is asked before it is left, for pages with unsaved changes.
class FolderToggle : public TabToggle {
protected:
    bool AsksItsPage() const override { return true; }
};

}  // namespace UI
