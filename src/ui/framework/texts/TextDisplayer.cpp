/*
 * Shows a text for a limited time: SetAndDisplayText enables the label and starts the countdown,
 * and OnFrame hides it when the time is over. A new text restarts the countdown.
 */
#include "ui/framework/texts/TextDisplayer.h"

#include "engine/scene/Clock.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"

namespace {
const engine::LayoutClass<TextDisplayer> textDisplayerClass{"TextDisplayer"};
}

engine::Text& TextDisplayer::Text() const {
    return *Object().Get<engine::Text>();
}

void TextDisplayer::SetAndDisplayText(std::string text, float displayDuration, bool isFromRight) {
    Text().SetAlign(isFromRight ? engine::TextAlign::Left : engine::TextAlign::Right);
    Text().SetVerticalAlign(engine::TextVerticalAlign::Baseline);
    // The pivot matches the alignment, x 0 for left and 1 for right.
    Rectangle().SetPivot({isFromRight ? 0 : 1, Rectangle().Pivot().y});
    Text().Set(std::move(text));
    Text().SetEnabled(true);
    _secondsLeft = displayDuration;
}

void TextDisplayer::OnFrame() {
    // Time is only counted while the label is enabled.
    if (Text().IsEnabled() && (_secondsLeft -= engine::Time().GameDelta()) < 0) Hide();
}
