#pragma once

#include "engine/ui/graphics/Text.h"

/// Shows the label beside it for a while, on game time.
class TextDisplayer : public engine::UiComponent {
public:
    engine::Text& Text() const;

    /// Shows the text for `displayDuration` seconds. With `isFromRight` it grows to the right of its pivot, otherwise
    /// to the left.
    void SetAndDisplayText(std::string text, float displayDuration, bool isFromRight);
    void Hide() { Text().SetEnabled(false); }

private:
    void OnFrame() override;

    float _secondsLeft = 0;
};
