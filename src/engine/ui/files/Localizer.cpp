#include "engine/ui/files/Localizer.h"

#include "engine/ui/graphics/Text.h"

namespace engine {
namespace {

constinit const Localizer::Source* tables = nullptr;

}  // namespace

Localizer::Source::Source(Lookup text, Event<>& languageChanged)
    : _text(text), _languageChanged(languageChanged), _before(std::exchange(tables, this)) {}

Localizer::Source::~Source() {
    tables = _before;
}

void Localizer::SetKey(std::string key) {
    _key = std::move(key);
    if (IsActiveAndEnabled()) Refresh();
}

void Localizer::OnEnable() {
    if (tables) WhileEnabled += tables->_languageChanged.Connect(this, &Localizer::Refresh);
    Refresh();
}

void Localizer::Refresh() {
    Text* label = Object().Get<Text>();
    if (label && !_key.empty()) label->Set(tables ? tables->_text(_key) : _key);
}

}  // namespace engine
