#pragma once

#include <optional>
#include <string>

#include "engine/ui/graphics/Text.h"

namespace UI::Controls {

/// One line of a comparison: the player's number, what it counts, the opponent's number, and a bar that the two share.
/// Yellow is always the player, and the better one has the longer side. Its layout is <Comparison> with a key.
class ComparisonBar : public engine::Component {
public:
    void Set(float own, float other);
    /// Shows these texts in place of the bare numbers, for example with a unit. If a value is missing, there is no bar.
    void Set(std::optional<float> own, std::optional<float> other, std::string ownText, std::string otherText);
    void SetLessBetter(bool isLessBetter) { _isLessBetter = isLessBetter; }

    engine::Text& Caption() const { return *_caption; }

    template <class V> static void Fields(V& v) {
        v("caption", &ComparisonBar::_caption);
        v("own-label", &ComparisonBar::_ownLabel);
        v("other-label", &ComparisonBar::_otherLabel);
        v("own-side", &ComparisonBar::_ownSide);
        v("other-side", &ComparisonBar::_otherSide);
        v("less-is-better", &ComparisonBar::_isLessBetter);
        v("values", &ComparisonBar::SetBoth);
    }

private:
    void SetBoth(glm::vec2 values) { Set(values.x, values.y); }

    engine::Ref<engine::Text> _caption, _ownLabel, _otherLabel;
    engine::Ref<engine::RectTransform> _ownSide, _otherSide;
    bool _isLessBetter = false;
};

}  // namespace UI::Controls
