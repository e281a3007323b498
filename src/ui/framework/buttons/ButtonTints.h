#pragma once

#include <vector>

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Graphic.h"

namespace UI::Controls {

/// A button whose state also tints graphics that do not lie in it, each with its own colours.
class MultigraphicsButton : public engine::Button {
public:
    struct AttachedGraphicTransition {
        engine::Ref<engine::Graphic> TargetGraphic;
        engine::StateTints Colors;
    };

    std::vector<AttachedGraphicTransition> AttachedGraphics;

protected:
    void OnStateTransition(engine::ControlState state, bool atOnce) override;
};

}  // namespace UI::Controls

/// Switches the button beside it between its highlighted tints and the toolkit's.
class ButtonHighlighter : public engine::Component {
public:
    engine::StateTints HighlightedColors;

    bool IsHighlighted() const { return _isHighlighted; }
    void SetHighlighted(bool isHighlighted);

    template <class V> static void Fields(V& v) { v("highlight-tint", &ButtonHighlighter::SetTint); }

private:
    void SetTint(engine::Color tint) { HighlightedColors.Normal = HighlightedColors.Highlighted = tint; }

    bool _isHighlighted = false;
};

/// Lets the normal tint of the button beside it alternate with another colour, on real time.
class UIBlinker : public engine::Component {
public:
    bool BlinkOnStart = false;
    float Frequency = 0.5f;  // seconds for one blink
    engine::Color BlinkColor = engine::Color::White;

    /// Switched on while it is hidden, it does not blink.
    void SetBlinking(bool state);
    void SwitchBlinking() { SetBlinking(!_isBlinking); }

    template <class V> static void Fields(V& v) {
        v("blink-on-start", &UIBlinker::BlinkOnStart);
        v("blink-seconds", &UIBlinker::Frequency);
        v("blink-color", &UIBlinker::BlinkColor);
    }

protected:
    void OnStart() override;

private:
    engine::Selectable& Target() const { return *engine::Ref(Object().Get<engine::Selectable>()); }
    engine::Routine Blink();
    void SetNormalTint(engine::Color tint) const;

    bool _isBlinking = false;
    engine::Color _defaultColor = engine::Color::White;
    engine::Handle _blink;
};
