#pragma once

#include <optional>

#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

namespace UI {

/// The black that hides a change of scene. There is one, in the scene "PUI"; it fades on real time.
class BlackScreen : public engine::Component {
public:
    /// These fade to black and to a clear screen; at once for 0 seconds.
    static void Show(float fadeInTime);
    static void Hide(float time);

    /// Fades from the picture to black, and back. Each of the two blocks all input while it runs, 0.6 s, and stops the
    /// other. A routine can wait for the handle, which also completes when the transition is stopped.
    static engine::Handle AnimateFadeInTransition();
    static engine::Handle AnimateFadeOutTransition();

    /// Lets input through although a transition runs.
    static void DisposeBlocker();

    /// 0 is clear and 1 black.
    static float Opacity();

    template <class V> static void Fields(V& v) { v("_image", &BlackScreen::_image); }

protected:
    void OnCreate() override;

private:
    enum class Towards { Black, Clear };

    static engine::Handle StartTransition(Towards end);
    static engine::Routine Transition(Towards end);

    void FadeTo(Towards end, float seconds);
    engine::Routine Fade(Towards end, float seconds);
    void SetOpacity(float opacity);

    static inline engine::Ref<BlackScreen> _instance;

    engine::Ref<engine::Graphic> _image;
    engine::Ref<engine::Canvas> _canvas;
    engine::Handle _fade, _transition;
    std::optional<FullScreenBlocker> _blocker;
};

}  // namespace UI
