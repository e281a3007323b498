#include "ui/framework/buttons/ButtonHighlighter.h"

#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<ButtonHighlighter> buttonHighlighterClass{"ButtonHighlighter"};

void ButtonHighlighter::SetHighlighted(bool isHighlighted) {
    _isHighlighted = isHighlighted;
    engine::Ref(Object().Get<engine::Selectable>())->SetTints(isHighlighted ? HighlightedColors : engine::StateTints());
}
