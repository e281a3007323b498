#include "ui/screens/results/MatchStatisticItem.h"

#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"

const engine::LayoutClass<MatchStatisticItem> matchStatisticItemClass{"MatchStatisticItem"};

void MatchStatisticItem::SetValues(std::string_view labelKey, int left, int right, bool inverse) {
    _label->Set(LocalizationManager::Text(labelKey));
    _leftValue->Set(std::to_string(left));
    _rightValue->Set(std::to_string(right));

    const int leftLead = inverse ? right - left : left - right;
    _leftBackground->SetColor(engine::StyleSheet::Colors(leftLead < 0 ? "stop" : "go"));
    _rightBackground->SetColor(engine::StyleSheet::Colors(leftLead > 0 ? "stop" : "go"));
    _share->Set(left == right ? 0.5f : static_cast<float>(left) / static_cast<float>(left + right));
}
