/*
 * A change wipes the old text away, waits, then sets the new text and lets it appear; an immediate
 * request or an inactive object skips the first two steps.
 */
#include "ui/framework/effects/TextWithDustEffect.h"

#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"

namespace {

constexpr double SecondsUntilNewText = 1;

const engine::LayoutClass<TextWithDustEffect> textWithDustEffectClass{"TextWithDustEffect"};

}  // namespace

void TextWithDustEffect::SetText(std::string text, bool immediately) {
    if (!immediately && text == _newText) return;

    // Ends a change that is still waiting, so that of several quick calls only the text of the
    // last one appears.
    _change.Stop();
    _newText = std::move(text);
    if (immediately || !Object().IsActiveInHierarchy()) {
        ShowNewText(/*immediately*/ true);
    } else {
        _change = Start(ChangeText());
    }
}

engine::Routine TextWithDustEffect::ChangeText() {
    Vanish(/*immediately*/ false);
    co_await engine::RealSeconds{SecondsUntilNewText};
    ShowNewText(/*immediately*/ false);
}

void TextWithDustEffect::ShowNewText(bool immediately) {
    engine::Ref(Object().Get<engine::Text>())->Set(_newText);
    Appear(immediately);
}
