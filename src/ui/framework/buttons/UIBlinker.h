#pragma once

#include "engine/ui/controls/Selectable.h"

/// Lets the normal tint of the button beside it alternate with another colour, on real time.
class UIBlinker : public engine::Component {
public:
    bool BlinkOnStart = false;
    float Frequency = 0.5f;  // seconds for one blink
    engine::Color BlinkColor = engine::Color::White;

    /// Has no effect on the look of a button that is hidden: it will not blink when it is shown, either.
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
