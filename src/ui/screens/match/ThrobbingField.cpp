#include "ui/screens/match/ThrobbingField.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/files/LayoutClass.h"
#include "presentation/effects/Suspense.h"

namespace UI::Match {

namespace {
constexpr float LargestBeat = 0.25f;
const engine::LayoutClass<ThrobbingField> throbbingFieldClass{"ThrobbingField"};
}  // namespace

void ThrobbingField::OnFrame() {
    Rectangle().Scale = glm::vec2(1 + LargestBeat * Suspense::Beat());
}

}  // namespace UI::Match
