#pragma once

#include "engine/ui/controls/Selectable.h"

/// Switches the button beside it between its own highlighted tints and the usual ones.
class ButtonHighlighter : public engine::Component {
public:
    engine::StateTints HighlightedColors;

    bool IsHighlighted() const { return _isHighlighted; }
    void SetHighlighted(bool isHighlighted);

    template <class V> static void Fields(V& v) { v("highlight-tint", &ButtonHighlighter::SetTint); }

private:
    void SetTint(engine::Color tint) { HighlightedColors.Normal = HighlightedColors.Highlighted = tint; }

    bool _isHighlighted = false;
};
