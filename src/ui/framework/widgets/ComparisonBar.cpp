#include "ui/framework/widgets/ComparisonBar.h"

#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"

namespace UI::Controls {

const engine::LayoutClass<ComparisonBar> comparisonBarClass{"ComparisonBar"};

void ComparisonBar::Set(float own, float other) {
    Set(own, other, engine::ToText(own, "0.#"), engine::ToText(other, "0.#"));
}

void ComparisonBar::Set(std::optional<float> own, std::optional<float> other, std::string ownText,
                        std::string otherText) {
    constexpr float leastShare = 0.03f;  // a side with nothing is still seen as a dot

    float ownSide = own.value_or(0), otherSide = other.value_or(0);
    if (_isLessBetter) std::swap(ownSide, otherSide);
    const float lead = own && other ? ownSide - otherSide : 0, whole = ownSide + otherSide;
    _ownLabel->Set(std::move(ownText));
    _ownLabel->SetColor(engine::StyleSheet::Colors(lead >= 0 ? "white" : "muted"));
    _otherLabel->Set(std::move(otherText));
    _otherLabel->SetColor(engine::StyleSheet::Colors(lead <= 0 ? "white" : "muted"));

    const float share = whole > 0 ? engine::Clamp(ownSide / whole, leastShare, 1 - leastShare) : 0.5f;
    _ownSide->Object().Parent()->SetActive(own && other);
    _ownSide->SetGrow(share);
    _otherSide->SetGrow(1 - share);
}

}  // namespace UI::Controls
