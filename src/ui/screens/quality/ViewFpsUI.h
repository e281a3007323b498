#pragma once

#include <optional>

#include "engine/ui/RectTransform.h"
#include "engine/ui/events/Handlers.h"
#include "engine/ui/graphics/Text.h"

/// The frame rate in the screen's lower left corner, on test servers and for developers. Holding the corner down hides
/// it, and shows it again.
class ViewFpsUI : public engine::Component, public engine::PressHandler {
public:
    static constexpr float HoldSeconds = 3;

    /// To be set by whoever changes UISettings::ShowFpsCounter.
    static inline bool IsVisibilityDirty = false;

    /// Make room in the corner: a panel there calls MoveRight when it appears and MoveLeft when it disappears.
    static void MoveRight();
    static void MoveLeft();

    void OnPointerDown(const engine::PointerEvent&) override;
    void OnPointerUp(const engine::PointerEvent&) override { _holdEndsAt.reset(); }
    void UpdateVisibility();

    template <class V> static void Fields(V& v) {
        v("_fpsText", &ViewFpsUI::_fpsText);
        v("_fpsObject", &ViewFpsUI::_fpsObject);
    }

protected:
    void OnEnable() override;

private:
    void OnFrame() override;

    engine::Ref<engine::Text> _fpsText;
    engine::Ref<engine::RectTransform> _fpsObject;
    std::optional<double> _holdEndsAt;  // in real time; none while the corner is not pressed
    bool _turnFPStextOn = true;
    int _oldFpsValue = 0;
};
