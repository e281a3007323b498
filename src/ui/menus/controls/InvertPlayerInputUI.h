#pragma once

#include "engine/scene/Component.h"

/// A developer's switch: which mouse button commands which of the two characters.
class InvertPlayerInputUI : public engine::Component {
public:
    void OnToggle(bool isInverted);

    template <class V> static void Fields(V& v) { v("OnToggle", &InvertPlayerInputUI::OnToggle); }
};
