#include "devtools/gizmos/SwipeInputTest.h"

#include "engine/math/Math.h"
#include "engine/render/renderers/Gizmos.h"
#include "match/input/gestures/Court.h"
#include "match/input/gestures/TouchInfo.h"

void SwipeInputTest::OnEnable() {
    WhileEnabled += engine::Gizmos::Draw_E.Connect(&SwipeInputTest::Draw);
}

void SwipeInputTest::Draw(engine::Gizmos& gizmos) {
    const TouchInfo* touch = Court::Instance ? Court::Instance->LastTouch() : nullptr;
    if (!touch) return;

    const glm::vec3 start = touch->PointerDownWorldPosition, end = touch->PointerUpWorldPosition;
    gizmos.Line(start, end, engine::Color::Cyan);
    gizmos.Line(end, start + ExtensionLength * engine::Normalize(end - start), engine::Color::Cyan);
}
