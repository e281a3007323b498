/*
 * Starting remembers the normal tint of the Selectable and runs a routine that alternates it with
 * BlinkColor; stopping ends the routine and puts the remembered tint back.
 */
#include "ui/framework/buttons/UIBlinker.h"

#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<UIBlinker> uiBlinkerClass{"UIBlinker"};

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
        // Each colour gets half of the blink: the default of 0.5 gives 0.25 seconds lit and 0.25
        // seconds in the old tint.
        co_await engine::RealSeconds{Frequency / 2};
    }
}

void UIBlinker::SetNormalTint(engine::Color tint) const {
    engine::StateTints tints = Target().Tints();
    tints.Normal = tint;
    Target().SetTints(tints);
}
