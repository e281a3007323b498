#pragma once

#include <optional>

#include "engine/ui/RectTransform.h"
#include "engine/ui/events/Handlers.h"
#include "engine/ui/graphics/Text.h"

/// The frame rate in the screen's lower left corner, on test servers and for developers. Holding the corner hides it,
/// and shows it again.
class ViewFpsUI : public engine::Component, public engine::PressHandler {
public:
    static constexpr float HoldSeconds = 3;

    /// For whoever changes UISettings::ShowFpsCounter.
    static inline bool IsVisibilityDirty = false;

    /// A panel that needs the corner calls the first when it comes and the second when it goes.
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
    std::optional<double> _holdEndsAt;  // real time
    bool _turnFPStextOn = true;
    int _oldFpsValue = 0;
};
