#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Image.h"

namespace UI {

/// Softens a sudden change of the scene: what the camera saw before lies over it, below all windows, and melts into
/// what it sees now. There is one, in the scene "PUI".
class LastView : public engine::Component {
public:
    /// Keeps the present view as long as it lives. Create it before the scene changes. Where there are several, the
    /// first one's view stays until the last one's end.
    class Hold {
    public:
        Hold();
        Hold(const Hold&) = delete;
        ~Hold();

    private:
        engine::Ref<LastView> _view;
    };

    /// How long the view takes to melt away after the last hold, in real seconds.
    static constexpr float MeltSeconds = 0.5f;

    /// Whether some of it is still seen.
    static bool IsShown() { return _instance && _instance->_canvas->IsEnabled(); }

    template <class V> static void Fields(V& v) { v("_image", &LastView::_image); }

protected:
    void OnCreate() override;

private:
    void Take();
    engine::Routine Melt();
    void Clear();

    static inline engine::Ref<LastView> _instance;

    engine::Ref<engine::RawImage> _image;
    engine::Ref<engine::Canvas> _canvas;
    engine::Handle _melting;
    int _holds = 0;
};

}  // namespace UI
