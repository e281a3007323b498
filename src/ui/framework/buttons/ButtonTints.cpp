#include "ui/framework/buttons/ButtonTints.h"

#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<UI::Controls::MultigraphicsButton> multigraphicsButtonClass{"MultigraphicsButton"};
const engine::LayoutClass<ButtonHighlighter> buttonHighlighterClass{"ButtonHighlighter"};
const engine::LayoutClass<UIBlinker> uiBlinkerClass{"UIBlinker"};

void UI::Controls::MultigraphicsButton::OnStateTransition(engine::ControlState state, bool atOnce) {
    Button::OnStateTransition(state, atOnce);
    for (const auto& [graphic, colors] : AttachedGraphics) {
        if (graphic) graphic->CrossFade(colors.Of(state), atOnce ? 0 : colors.FadeSeconds);
    }
}

void ButtonHighlighter::SetHighlighted(bool isHighlighted) {
    _isHighlighted = isHighlighted;
    engine::Ref(Object().Get<engine::Selectable>())->SetTints(isHighlighted ? HighlightedColors : engine::StateTints());
}

void UIBlinker::OnStart() {
    if (BlinkOnStart) SetBlinking(true);
}

void UIBlinker::SetBlinking(bool state) {
    if (std::exchange(_isBlinking, state) == state) return;

    _blink.Stop();
    if (!state) {
        SetNormalTint(_defaultColor);
        return;
    }
    _defaultColor = Target().Tints().Normal;
    if (IsActiveAndEnabled()) _blink = Start(Blink());
}

engine::Routine UIBlinker::Blink() {
    for (bool isLit = true; Frequency > 0; isLit = !isLit) {
        SetNormalTint(isLit ? BlinkColor : _defaultColor);
        co_await engine::RealSeconds{Frequency / 2};
    }
}

void UIBlinker::SetNormalTint(engine::Color tint) const {
    engine::StateTints tints = Target().Tints();
    tints.Normal = tint;
    Target().SetTints(tints);
}
