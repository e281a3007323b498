#include "ui/framework/widgets/ComparisonBar.h"

#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"

namespace UI::Controls {

const engine::LayoutClass<ComparisonBar> comparisonBarClass{"ComparisonBar"};

void ComparisonBar::Set(float own, float other) {
    Set(own, other, engine::ToText(own, "0.#"), engine::ToText(other, "0.#"));
}

void ComparisonBar::Set(float own, float other, std::string ownText, std::string otherText) {
    constexpr float leastShare = 0.03f;  // a side with nothing is still seen as a dot

    const float lead = _isLessBetter ? other - own : own - other;
    _ownLabel->Set(std::move(ownText));
    _ownLabel->SetColor(engine::StyleSheet::Colors(lead >= 0 ? "white" : "muted"));
    _otherLabel->Set(std::move(otherText));
    _otherLabel->SetColor(engine::StyleSheet::Colors(lead <= 0 ? "white" : "muted"));

    const float share = own + other > 0 ? engine::Clamp(own / (own + other), leastShare, 1 - leastShare) : 0.5f;
    _ownSide->SetGrow(share);
    _otherSide->SetGrow(1 - share);
}

}  // namespace UI::Controls
