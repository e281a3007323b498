#pragma once

#include "engine/ui/graphics/Text.h"

/// For developers: what the checks of the frame rate had found when this was enabled.
class FPSMeasurmentTableUI : public engine::Component {
public:
    template <class V> static void Fields(V& v) { v("_text", &FPSMeasurmentTableUI::_text); }

protected:
    void OnEnable() override;

private:
    engine::Ref<engine::Text> _text;
};
