/*
 * Adjusts scroll views and their entries: the edges by kind of device, an entry's scale by its
 * distance from the middle, and a head row by its table's position. The edges are chosen on
 * enabling; scale and head row change only when UpdateScale or OnScrollValueChanged is called.
 */
#include "ui/framework/fitting/ScrollHelpers.h"

#include "engine/platform/Device.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<UI::ScrollRectTypeSelector> scrollRectTypeSelectorClass{"ScrollRectTypeSelector"};
const engine::LayoutClass<ScrollItem> scrollItemClass{"ScrollItem"};
const engine::LayoutClass<ResultsTableScroll> resultsTableScrollClass{"ResultsTableScroll"};
const engine::LayoutClass<ScrollRectHandler> scrollRectHandlerClass{"ScrollRectHandler"};

void UI::ScrollRectTypeSelector::OnEnable() {
    const bool isPhone = engine::Device::Current().Kind() == engine::DeviceKind::Handheld;
    engine::Ref(Object().Get<engine::ScrollView>())->Edges =
        isPhone ? engine::ScrollEdges::Elastic : engine::ScrollEdges::Clamped;
}

void ScrollItem::UpdateScale(float parentCenter, float parentWidth) {
    constexpr float smallest = 0.82f, largest = 1.2f, onTopAbove = 1.1f;

    // 1 in the middle and 0.5 a full width away. At a quarter of the width it is 0.875, which
    // gives a scale of 0.875 with the new scale and 1.05 without.
    const float nearness = 1 - std::abs(parentCenter - Rectangle().ToCanvas().Offset.x) / (2 * parentWidth);
    const float scale = _useNewScale ? engine::Clamp(nearness, smallest, 1.0f) : engine::Max(largest * nearness, 1.0f);
    Rectangle().Scale = glm::vec2(scale);

    // Without the new scale, this holds for entries closer to the middle than a sixth of the
    // width.
    const bool isOnTop = scale > onTopAbove;
    if (_infoButton) _infoButton->SetInteractable(isOnTop);
    if (auto* canvas = Object().Get<engine::Canvas>()) {
        canvas->SetOverridesSorting(isOnTop);
        canvas->SetSortingOrder(isOnTop ? 1 : 0);
    }
}

void ResultsTableScroll::OnStart() {
    if (_content) _content->SetSizeDelta({SCROLL_WIDTH, SCROLL_HEIGHT});
}

void ResultsTableScroll::OnScrollValueChanged() const {
    // Only the sideways position is copied; the head row keeps its vertical one.
    if (_header && _table) _header->SetPosition(engine::Axis::X, _table->Position(engine::Axis::X));
}
