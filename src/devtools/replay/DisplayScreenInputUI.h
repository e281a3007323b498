#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Toggle;
}

/// A developer's switch for the dots that show where the screen is touched.
class DisplayScreenInputUI : public engine::Component {
public:
    void OnToggleSwitch(bool isOn);

    template <class V> static void Fields(V& v) {
        v("_toggle", &DisplayScreenInputUI::_toggle);
        v("OnToggleSwitch", &DisplayScreenInputUI::OnToggleSwitch);
    }

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::Toggle> _toggle;
};
