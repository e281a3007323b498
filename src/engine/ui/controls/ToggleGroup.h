#pragma once

#include <vector>

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/animation/Tween.h"

namespace engine {

class Toggle;

/// Keeps at most one of its toggles on. The new one already reads on while the others go off, each with its event, and
/// its own event comes last: an old page is hidden before the new one shows.
class ToggleGroup : public UiComponent {
public:
    bool MayBeAllOff = false;

    /// The one that is on, if any.
    Toggle* Chosen() const;

    void Arrange(Axis axis) override;

    template <class V> static void Fields(V& v) {
        v("marker", &ToggleGroup::_marker, MayBeAbsent);
        v("may-be-all-off", &ToggleGroup::MayBeAllOff);
    }

private:
    friend class Toggle;

    bool MaySwitchOff(const Toggle& toggle) const;
    void OnSwitched(const Toggle& toggle, bool notify);

    std::vector<Ref<Toggle>> _toggles;

    Ref<RectTransform> _marker;  // a sibling of the toggles that slides over the chosen one
    Rect _markerFrom, _markerAt;
    float _slideProgress = 1;
    Tween _slide;
};

}  // namespace engine
